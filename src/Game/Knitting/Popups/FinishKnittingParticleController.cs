namespace Purlpaws;

/// <summary>Throws snippets of yarn in the colours of a garment that has just been finished.</summary>
public sealed class FinishKnittingParticleController : Component
{
    /// <param name="chipColor">None for a layer with a pattern.</param>
    /// <param name="color">Counts only for a pattern.</param>
    public readonly record struct ParticleParamEntry(ChipColor chipColor, Color color);

    public sealed class ParticleParams
    {
        /// <summary>The sparks of each layer.</summary>
        public List<ParticleParamEntry> entries = [];
    }

    static readonly ParticleSettings snippets = new()
    {
        Bursts = [new(0, 14), new(0.15f, 8)],
        Sprites = ["board/fx/thread", "board/fx/felt", "board/fx/star"],
        Speed = (700, 1700),
        Drag = 2,
        Gravity = new Vector2(0, -900),
        Lifetime = (1, 1.6f),
        Size = (60, 110),
        Rotation = (0, 360),
        Spin = (-240, 240),
    };

    public void Init(ParticleParams particleParams)
    {
        foreach (var (chipColor, patternColor) in particleParams.entries)
        {
            var color = patternColor;
            if (chipColor != ChipColor.None && !ColorViewSettings.TryGetColor(chipColor, out color)) continue;
            new Node("Snippets", Node) { Layer = Node.Layer }
                .Add(new Particles(snippets with { Color = color }) { SortingLayer = DrawLayers.Popup });
        }
    }
}
