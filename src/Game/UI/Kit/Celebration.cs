namespace Purlpaws;

/// <summary>The confetti of prizes and parties.</summary>
static class Celebration
{
    /// <summary>Thrown up from a gift.</summary>
    public static readonly ParticleSettings Fountain = new()
    {
        Bursts = [new Burst(0, 44)], Lifetime = (0.9f, 1.5f),
        Shape = EmitterShape.Circle(60), Direction = (40, 140), Speed = (700, 1700), Drag = 2, Gravity = new(0, -1100),
        Sprites = ["board/fx/confetti", "board/fx/thread", "board/fx/star"], Size = (44, 80),
        Rotation = (0, 360), Spin = (-300, 300),
        Color = StartColor.AnyOf(Theme.Colors.Reward, Theme.Colors.Second, Theme.Colors.Lilac, Theme.Colors.Blush),
    };

    /// <summary>Falls across a whole popup.</summary>
    public static readonly ParticleSettings Shower = Fountain with
    {
        Shape = EmitterShape.Box(Theme.Sizes.PanelWidth, 60),
        Direction = (0, 180),
        Speed = (200, 700),
        Lifetime = (1.2f, 2),
    };
}
