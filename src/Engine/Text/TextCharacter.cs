namespace Purlpaws.Engine;

/// <summary>One visible character of a label, as the rectangle that carries it. Its corners can be moved.</summary>
public struct TextCharacter
{
    /// <summary>Its place in the text without tags.</summary>
    public int Index { get; init; }

    /// <summary>The height of the line that it stands on.</summary>
    public float Baseline { get; init; }

    public Vector2 LowerLeft, UpperLeft, UpperRight, LowerRight;

    internal int Letter { get; init; }
}
