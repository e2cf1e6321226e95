using SkiaSharp;

namespace Purlpaws;

/// <summary>A line along some sides of a cell; those of neighbouring cells join to one around them all.</summary>
public sealed class CellOutline : Drawable
{
    const float Width = 10;

    readonly bool[] isShown = new bool[5];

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
        float half = ProjectParameters.SlotOffset / 2, edge = Width / 2;
        if (isShown[(int)Side.Top])
            painter.DrawRect(new SKRect(-half - edge, -half - edge, half + edge, -half + edge), Color);
        if (isShown[(int)Side.Bottom])
            painter.DrawRect(new SKRect(-half - edge, half - edge, half + edge, half + edge), Color);
        if (isShown[(int)Side.Left])
            painter.DrawRect(new SKRect(-half - edge, -half - edge, -half + edge, half + edge), Color);
        if (isShown[(int)Side.Right])
            painter.DrawRect(new SKRect(half - edge, -half - edge, half + edge, half + edge), Color);
    }
}
