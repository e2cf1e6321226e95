namespace Purlpaws;

/// <summary>A still picture of a spool of one colour.</summary>
public sealed class CoilProxy : Component
{
    public ChipColor chipColor { get; set; }
    public required Image fillImage { get; init; }
    public required Image downPartImage { get; init; }
    public required TextProxy text { get; init; }

    public void FillColor() => downPartImage.Color = fillImage.Color = ColorViewSettings.GetColor(chipColor);
}
