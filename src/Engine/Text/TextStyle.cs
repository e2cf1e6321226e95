namespace Purlpaws.Engine;

public enum FontWeight { SemiBold, ExtraBold }

/// <summary>How a text looks. Every measure but the size itself is in parts of the size, so that a style keeps its
/// proportions at any size.</summary>
public sealed record TextStyle
{
    public static readonly TextStyle Plain = new();

    public FontWeight Weight { get; init; } = FontWeight.ExtraBold;
    public float Size { get; init; } = 48;
    public Color Color { get; init; } = Color.White;

    /// <summary>A round stroke of the text's own colour that makes its letters heavier.</summary>
    public float Thickening { get; init; }

    /// <summary>How far the outline reaches beyond the letters.</summary>
    public float OutlineWidth { get; init; }
    public Color OutlineColor { get; init; } = Color.Black;

    public TextShadow? Shadow { get; init; }

    /// <summary>The distance of two baselines, as a multiple of the size.</summary>
    public float LineSpacing { get; init; } = 1.2f;
}

/// <summary>A copy of the letters, outline included, that lies below them.</summary>
/// <param name="Offset">In parts of the text's size; y points up.</param>
public sealed record TextShadow(Color Color, Vector2 Offset);
