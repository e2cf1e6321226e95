using SkiaSharp;

namespace Purlpaws;

/// <summary>
/// The picture of a tube in one cell. It is drawn twice: whole behind the chips, and before them without its openings,
/// so that chips go in and come out.
/// </summary>
public sealed class TubeLook : Drawable
{
    /// <summary>Where the art has the middle of its openings, as seen from the middle of the cell,
    /// and their size.</summary>
    const float OpeningHeight = 48, OpeningWidth = 58, OpeningDepth = 23;

    static readonly SKPath wall = OutlineOfWall();

    readonly Sprite first = Art.Get("board/tube_in"), middle = Art.Get("board/tube_middle"),
        last = Art.Get("board/tube_out");

    public required bool IsFront { get; init; }

    /// <summary>The tube has an opening where chips come in, and one where they leave.</summary>
    public bool HasMouth { get; set; }
    public bool HasExit { get; set; }

    static float Cell => ProjectParameters.SlotOffset;

    public override Area LocalBounds => Area.Around(Vector2.Zero, new Vector2(Cell));

    protected override void Draw(Painter painter)
    {
        DrawHalf(painter, HasMouth, first, top: -Cell / 2);
        DrawHalf(painter, HasExit, last, top: 0);
    }

    void DrawHalf(Painter painter, bool isOpen, Sprite open, float top)
    {
        painter.Canvas.Save();
        painter.Canvas.ClipRect(SKRect.Create(-Cell / 2, top, Cell, Cell / 2));
        if (isOpen && IsFront) painter.Canvas.ClipPath(wall, antialias: true);
        painter.DrawSprite(isOpen ? open : middle, SKRect.Create(-Cell / 2, -Cell / 2, Cell, Cell), Color);
        painter.Canvas.Restore();
    }

    /// <summary>
    /// The outline of the tube's wall, from the near rim of the upper opening to the far rim of the lower one.
    /// </summary>
    static SKPath OutlineOfWall()
    {
        const float side = 96;
        using var path = new SKPathBuilder();
        path.MoveTo(-side, -OpeningHeight);
        path.LineTo(-OpeningWidth, -OpeningHeight);
        path.ArcTo(Opening(-OpeningHeight), 180, -180, false);
        path.LineTo(side, -OpeningHeight);
        path.LineTo(side, OpeningHeight);
        path.LineTo(OpeningWidth, OpeningHeight);
        path.ArcTo(Opening(OpeningHeight), 0, -180, false);
        path.LineTo(-side, OpeningHeight);
        path.Close();
        return path.Detach();

        static SKRect Opening(float y) => new(-OpeningWidth, y - OpeningDepth, OpeningWidth, y + OpeningDepth);
    }
}
