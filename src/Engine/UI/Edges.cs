namespace Purlpaws.Engine;

/// <summary>A width for each side of a rectangle: paddings, borders, margins. One number stands for all four.</summary>
public readonly record struct Edges(float Left, float Right, float Top, float Bottom)
{
    public static readonly Edges None;

    public float Across => Left + Right;
    public float Down => Top + Bottom;

    public static Edges Of(float across, float down) => new(across, across, down, down);

    public static implicit operator Edges(float all) => new(all, all, all, all);
}
