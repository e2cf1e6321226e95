/*
 * Create builds the arrow at zero scale, Show places it midway between two cells and grows it, and
 * Hide shrinks it before switching its node off. OnFrame sways it around the point that Show
 * stored.
 */
namespace Purlpaws;

/// <summary>Lies between the two cells of a hint, and says which chip goes where.</summary>
sealed class HintArrow : Component
{
    const float Size = 0.62f, Sway = 14, SwaysPerSecond = 1;

    Vector2 home, direction;
    double shownAt;

    /// <summary>Makes an arrow that is removed together with the board.</summary>
    public static HintArrow Create()
    {
        var arrow = new Node("Hint Arrow", Slot.flights) { Layer = Match3Scene.Layer, LocalScale = Vector2.Zero };
        arrow.Add(new SpriteRenderer
        {
            Sprite = Art.Get("board/hint_arrow"), SortingLayer = DrawLayers.SlotFront, SortingOrder = 30,
        });
        return arrow.Add<HintArrow>();
    }

    public void Show(Slot from, Slot to)
    {
        var side = Utils.SideFromCoords(from.coord, to.coord);
        (home, direction, shownAt) = ((from.Node.Position + to.Node.Position) / 2, side.Step(), Time.Now);
        (Node.Position, Node.Rotation) = (home, side.SideToAngle());
        // Stops a shrink still under way, whose completion would switch the node off again.
        Tweens.Kill(this);
        Node.Active = true;
        Node.ScaleTo(Size, Theme.Motion.Normal).WithEase(Theme.Motion.Come).Id(this);
    }

    public void Hide()
    {
        Tweens.Kill(this);
        Node.ScaleTo(0, Theme.Motion.Quick).WithEase(Theme.Motion.Go).Id(this).Completed(() => Node.Active = false);
    }

    /// <summary>
    /// The sine is 0 at the moment of showing, so the sway starts from home; a quarter second later
    /// it is 1 and the offset is direction * 14.
    /// </summary>
    protected override void OnFrame() =>
        Node.Position = home + direction * Sway * MathF.Sin((float)(Time.Now - shownAt) * SwaysPerSecond * MathF.Tau);
}
