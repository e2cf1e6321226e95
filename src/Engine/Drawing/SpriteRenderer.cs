namespace Purlpaws.Engine;

/// <summary>A share of a picture, in whole cells: row by row from below, to and fro.</summary>
public readonly record struct RowFill(float Share, Vector2 Cell)
{
    /// <summary>The rows that are full, and what there is of the next one.</summary>
    internal (Area Rows, Area Begun) Of(Area whole)
    {
        int columns = (int)MathF.Ceiling(whole.Width / Cell.X), rows = (int)MathF.Ceiling(whole.Height / Cell.Y);
        var (row, column) = Math.DivRem((int)(Math.Clamp(Share, 0, 1) * columns * rows), columns);
        float width = column * Cell.X, left = row % 2 == 0 ? whole.Left : whole.Right - width;
        return (whole with { Height = row * Cell.Y }, new Area(left, whole.Bottom + row * Cell.Y, width, Cell.Y));
    }
}

/// <summary>A sprite in the world, at its own size.</summary>
public sealed class SpriteRenderer : Drawable
{
    public Sprite? Sprite { get; set; }
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    /// <summary>Shows only so much of the sprite; null for all of it.</summary>
    public RowFill? Fill { get; set; }

    public override Area LocalBounds
    {
        get
        {
            if (Sprite == null) return Area.None;
            var area = Sprite.Bounds;
            return new Area(FlipX ? -area.Right : area.Left, FlipY ? -area.Top : area.Bottom, area.Width, area.Height);
        }
    }

    protected internal override void Draw(Painter painter)
    {
        if (Sprite == null) return;
        var area = Sprite.Bounds;
        if (FlipX || FlipY) painter.Canvas.Scale(FlipX ? -1 : 1, FlipY ? -1 : 1);
        if (Fill?.Of(area) is not var (rows, begun))
        {
            painter.DrawSprite(Sprite, Painter.ToPaper(area), Color);
            return;
        }
        foreach (var part in (ReadOnlySpan<Area>)[rows, begun])
        {
            painter.Canvas.Save();
            painter.Canvas.ClipRect(Painter.ToPaper(part));
            painter.DrawSprite(Sprite, Painter.ToPaper(area), Color);
            painter.Canvas.Restore();
        }
    }
}
