using SkiaSharp;

namespace Purlpaws;

/// <summary>
/// A stitched band along some sides of a cell; those of neighbouring cells join to one around them all.
/// </summary>
public sealed class CellOutline : Drawable
{
    const float Width = 30, StitchWidth = 16, StitchLength = 42;
    const int StitchesOnASide = 3;

    readonly bool[] isShown = new bool[5];

    public Color StitchColor { get; init; } = Color.White;

    public override Area LocalBounds => Area.Around(Vector2.Zero, new Vector2(ProjectParameters.SlotOffset + Width));

    public void Show(Side side, bool isVisible)
    {
        isShown[(int)side] = isVisible;
        Enabled = Array.IndexOf(isShown, true) >= 0;
    }

    public void Hide()
    {
        Array.Clear(isShown);
        Enabled = false;
    }

    protected override void Draw(Painter painter)
    {
        float cell = ProjectParameters.SlotOffset;
        foreach (var side in Sorrel.Utils.Utils.straightSides)
        {
            if (!isShown[(int)side]) continue;
            painter.DrawRect(PieceOf(side, at: 0, cell + Width, Width), Color);
            for (int i = 0; i < StitchesOnASide; i++)
            {
                // They keep out of the corners, where the next band is drawn over this one.
                float at = (cell - Width) * ((i + 0.5f) / StitchesOnASide - 0.5f);
                painter.DrawRect(PieceOf(side, at, StitchLength, StitchWidth), StitchColor);
            }
        }
    }

    /// <summary>A stretch of a side, this far from its middle; the painter's y runs downwards.</summary>
    static SKRect PieceOf(Side side, float at, float length, float width)
    {
        var edge = side.Step() * ProjectParameters.SlotOffset / 2;
        return side.IsVertical()
            ? SKRect.Create(at - length / 2, -edge.Y - width / 2, length, width)
            : SKRect.Create(edge.X - width / 2, at - length / 2, width, length);
    }
}
