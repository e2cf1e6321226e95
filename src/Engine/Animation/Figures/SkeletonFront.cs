/*
 * Draws chosen slots of another skeleton a second time, from this drawable's own turn. Setting
 * Figure looks the slots up; LocalBounds and Draw then walk that stored list. LocalBounds brings
 * the figure's pose up to date first, while Draw takes the pose as it finds it.
 */
namespace Purlpaws.Engine;

/// <summary>
/// Draws some slots of a figure once more, over what hangs on it: the paws that it holds before its glasses.
/// </summary>
public sealed class SkeletonFront : Drawable
{
    SkeletonSlot[] shown = [];

    public required IReadOnlyList<string> Slots { get; init; }

    public Skeleton? Figure
    {
        get;
        set
        {
            field = value;
            // Slots has to be set before Figure, since names are looked up here only; those
            // without a slot drop out.
            shown = [.. Slots.Select(name => value?.Slot(name)).OfType<SkeletonSlot>()];
        }
    }

    public override Area LocalBounds
    {
        get
        {
            if (Figure is not { IsActive: true }) return Area.None;
            Figure.UpdatePose();
            foreach (var slot in shown)
                if (slot.FindArt()) return Figure.LocalBounds.Transformed(FromFigure);
            return Area.None;
        }
    }

    /// <summary>
    /// A world matrix without an inverse, such as one scaled to zero, gives the identity.
    /// </summary>
    Matrix3x2 FromFigure =>
        Matrix3x2.Invert(Node.ToWorld, out var toOwn) ? Figure!.Node.ToWorld * toOwn : Matrix3x2.Identity;

    protected internal override void Draw(Painter painter)
    {
        if (Figure is not { IsActive: true }) return;
        var place = FromFigure;
        foreach (var slot in shown)
        {
            if (slot.FindArt())
                painter.DrawPart(slot.Sprite!, Skeleton.SizeOf(slot), Skeleton.PlaceOf(slot) * place,
                    Figure.Color * slot.Tint);
        }
    }
}
