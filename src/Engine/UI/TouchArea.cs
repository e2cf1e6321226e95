namespace Purlpaws.Engine;

/// <summary>An invisible element that catches touches, to widen a small button or to block what lies behind.</summary>
public sealed class TouchArea : Drawable
{
    public TouchArea() => CatchesTouches = true;

    public override Area LocalBounds => Node.Rect?.Local ?? Area.None;

    protected internal override void Draw(Painter painter) { }
}
