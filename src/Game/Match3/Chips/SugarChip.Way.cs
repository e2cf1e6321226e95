using System.Collections;

namespace Purlpaws;

// While chips may fall, a light with an arrow runs from the toy down to where it has to go.
public sealed partial class SugarChip
{
    const int ArrowOrder = 30;
    const float SecondsPerCell = 0.2f, FadeTime = 0.2f, PauseBetween = 2, SmallArrow = 0.5f;

    static readonly Color lightColor = Color.Parse("#FFC83D");

    static bool MayFall => Core.GetOrDefault<SessionAssistant>()?.HasAny(Unrest.NoGravity) == false;

    SpriteRenderer? glow, arrow;
    Sequence? run;

    IEnumerator ShowWay()
    {
        while (true)
        {
            // A toy that comes from the pool has no cell yet.
            while (chip.slot == null || !chip.IsAtLocalZero || !MayFall) yield return null;
            if (FindWay() is not { Cells: > 0 } way) yield break;

            float duration = SecondsPerCell * way.Cells;
            glow ??= AddPicture(Node, "board/fx/glow", Jelly.OrderAbove);
            arrow ??= AddPicture(glow.Node, "board/way_arrow", ArrowOrder);
            // The light shines between the chips; the arrow has to be seen over them. A chip's end moves both.
            (glow.SortingLayer, arrow.SortingLayer) = (DrawLayers.Slots, DrawLayers.SlotFront);
            (glow.Color, arrow.Alpha) = (lightColor, 1);
            (glow.Node.Active, glow.Node.LocalPosition) = (true, Vector2.Zero);
            arrow.Node.LocalScale = new Vector2(SmallArrow);
            arrow.Node.Rotation = chip.slot!.slotGravity.gravityDirection.SideToAngle();
            run = new Sequence()
                .Append(glow.Node.MoveTo(way.End, duration))
                .Insert(0, arrow.Node.ScaleTo(1, duration / 2).Loops(2, yoyo: true))
                .Insert(duration * 0.75f, glow.FadeTo(0, FadeTime))
                .Insert(duration * 0.75f, arrow.FadeTo(0, FadeTime))
                .LivingWith(glow);
            yield return Wait.Seconds(duration);
            HideWay();
            yield return Wait.Seconds(PauseBetween);
        }
    }

    void HideWay()
    {
        run?.Kill();
        run = null;
        glow?.Node.Active = false;
    }

    static SpriteRenderer AddPicture(Node parent, string art, int order) =>
        new Node(art, parent).Add(new SpriteRenderer { Sprite = Art.Get(art), SortingOrder = order });

    /// <summary>Finds the toy's way straight on as it falls, also over holes.</summary>
    (int Cells, Vector2 End)? FindWay()
    {
        if (chip.slot is not { } slot) return null;
        int cells = 0;
        var (coord, end) = (slot.coord, Vector2.Zero);
        for (int step = 0; step < LevelProfile.maxSize; step++)
        {
            coord += slot.slotGravity.gravityDirection;
            if (Slot.GetSlot(coord) is not { } next || next == slot) continue;
            cells++;
            end = next.Node.Position;
        }
        return (cells, end);
    }
}
