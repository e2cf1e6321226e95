/*
 * Show and Hide keep a flag for each side and leave drawing enabled only while some flag is set.
 * Draw turns the canvas for each shown side, so the one routine for the upper side serves all
 * four.
 */
using SkiaSharp;

namespace Purlpaws;

/// <summary>
/// Stitches along some sides of a cell; those of neighbouring cells join to one seam around them all.
/// </summary>
public sealed class CellOutline : Drawable
{
    const int StitchesOnASide = 3;

    readonly bool[] isShown = new bool[5];

    public required Sprite Stitch { get; init; }

    /// <summary>
    /// Stitches are centred on the cell's border, so half their width sticks out at either end.
    /// </summary>
    public override Area LocalBounds =>
        Area.Around(Vector2.Zero, new Vector2(ProjectParameters.SlotOffset + Stitch.Size.Y));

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
        foreach (var side in Sorrel.Utils.Utils.straightSides)
        {
            if (!isShown[(int)side]) continue;
            painter.Canvas.Save();
            painter.Canvas.RotateDegrees(
                side switch { Side.Right => 90, Side.Bottom => 180, Side.Left => 270, _ => 0 });
            DrawUpperSide(painter);
            painter.Canvas.Restore();
        }
    }

    void DrawUpperSide(Painter painter)
    {
        float cell = ProjectParameters.SlotOffset, step = cell / StitchesOnASide;
        var (length, width) = (Stitch.Size.X, Stitch.Size.Y);
        for (int i = 0; i < StitchesOnASide; i++)
        {
            // The middles lie at -1/3, 0 and 1/3 of the cell, so the distance to a neighbouring
            // cell's first stitch is a third too and the seam stays even.
            float middle = (i + 0.5f) * step - cell / 2;
            painter.DrawSprite(Stitch, SKRect.Create(middle - length / 2, -(cell + width) / 2, length, width), Color);
        }
    }
}
