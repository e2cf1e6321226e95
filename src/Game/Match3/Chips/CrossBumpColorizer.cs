namespace Purlpaws;

/// <summary>Gives the effect of a line bomb the colour of its chip.</summary>
public sealed class CrossBumpColorizer : Component
{
    public required IReadOnlyList<SpriteRenderer> renderers { get; init; }

    /// <summary>What a flower adds to a mix.</summary>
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
