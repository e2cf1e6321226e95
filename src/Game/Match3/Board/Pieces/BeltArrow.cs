namespace Purlpaws.Match3;

/// <summary>The arrow between two chips on a belt: shows which way it runs, also over pillows.</summary>
public sealed class BeltArrow : Drawable
{
    readonly Sprite art = Art.Get("board/belt_mark");

    public required Belt Belt { get; init; }

    public override Area LocalBounds => Belt.LocalBounds;

    protected override void Draw(Painter painter) => painter.DrawPart(art, art.Size, Belt.PlaceOfArrow, Color);
}
