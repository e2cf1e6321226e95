namespace Purlpaws;

/// <summary>Gives the effect of a line bomb the colour of its chip.</summary>
public sealed class CrossBumpColorizer : Component
{
    public required IReadOnlyList<SpriteRenderer> renderers { get; init; }

    /// <summary>The parts that are only shown when the line bomb is mixed with a flower.</summary>
    public IReadOnlyList<Node> petals { get; init; } = [];

    public void Colorize(ChipColor color) => Colorize(Types.GetChipColor(color));

    public void Colorize(Color color)
    {
        foreach (var renderer in renderers) renderer.Color = color;
    }

    public void DisablePetals()
    {
        foreach (var petal in petals) petal.Active = false;
    }
}
