using System.Runtime.CompilerServices;

namespace Purlpaws.Engine;

/// <summary>One visible character of a label, as the rectangle that carries it. Its corners can be moved.</summary>
public struct TextCharacter
{
    /// <summary>The corners of the rectangle: lower left, upper left, upper right, lower right.</summary>
    public FourCorners Corners;

    /// <summary>The character's place in the text without tags.</summary>
    public int Index { get; init; }

    /// <summary>The y of the line that it stands on.</summary>
    public float Baseline { get; init; }

    internal int Letter { get; init; }
}

[InlineArray(4)]
public struct FourCorners
{
    Vector2 first;
}
