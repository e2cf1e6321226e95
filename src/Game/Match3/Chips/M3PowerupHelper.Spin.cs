namespace Sorrel.M3Helpers;

public static partial class M3PowerupHelper
{
    /// <summary>How far the two swing out before they meet, in the short whirl and in the long one.</summary>
    const float Swing = 110, WideSwing = 150;

    /// <summary>Two chips whirl around each other and become one, on the cell of the swipe. The caller clears
    /// <see cref="Chip.busy"/>.</summary>
    /// <param name="swapFinalChips">The one on the swipe's cell goes, else the other.</param>
    public static void SpinChips2(Chip chipA, Chip chipB, int2 swipeCoord, Side swipeDirection, float duration,
        bool swapFinalChips)
    {
        int order = BeginSpin(ref chipA, ref chipB, swipeCoord);
        var (stays, goes) = swapFinalChips ? (chipB, chipA) : (chipA, chipB);

        var end = chipA.Node.Position;
        var swing = Swing * StraightStep(swipeDirection);
        // Not quite a third: else the two tweens that shrink the leaving chip end together, and it may keep some size.
        float half = duration / 2, third = 0.33f * duration;

        // Of two tweens of the same thing, the one that starts later takes over.
        new Sequence()
            .Insert(0, chipB.Node.MoveTo(end + swing, half).WithEase(Ease.InQuad))
            .Insert(0, chipB.Node.ScaleTo(1.25f, half).WithEase(Ease.Linear))
            .Insert(0, chipA.Node.MoveTo(end - swing, half).WithEase(Ease.InQuad))
            .Insert(0, chipA.Node.ScaleTo(1.05f, half).WithEase(Ease.Linear))
            .Insert(third, goes.Node.ScaleTo(0.6f, third).WithEase(Ease.Linear))
            .Insert(third, stays.Node.MoveTo(end, half).WithEase(Ease.InOutQuad))
            .Insert(third, stays.Node.ScaleTo(1.5f, half).WithEase(Ease.Linear))
            .Insert(half, () => PutInFront(stays, of: goes, order))
            .Insert(half, goes.Node.MoveTo(end, half).WithEase(Ease.InOutQuad))
            .Insert(half, goes.Node.ScaleTo(0, third / 2).WithEase(Ease.Linear));
    }

    /// <summary>A longer whirl than <see cref="SpinChips2"/>, with trails: the two pass each other twice.</summary>
    /// <param name="swapFinalChips">The one on the swipe's cell is left in the end, else the other.</param>
    public static void SpinChips(Chip chipA, Chip chipB, int2 swipeCoord, Side swipeDirection, float duration,
        bool swapFinalChips)
    {
        const float near = 2.15f, far = 1.05f, last = 1.75f;
        int order = BeginSpin(ref chipA, ref chipB, swipeCoord);
        var (goes, stays) = swapFinalChips ? (chipB, chipA) : (chipA, chipB);

        var end = chipA.Node.Position;
        var swing = WideSwing * StraightStep(swipeDirection);
        float leg = 0.33f * duration;
        var spin = new Sequence()
            .Insert(0, chipB.Node.ScaleTo(near, leg).WithEase(Ease.Linear))
            .Insert(0, chipA.Node.ScaleTo(far, leg / 2).WithEase(Ease.Linear))
            .Insert(leg, () => PutInFront(goes, of: stays, order))
            .Insert(leg, chipB.Node.ScaleTo(far, leg / 2).WithEase(Ease.Linear))
            .Insert(leg, chipA.Node.ScaleTo(near, leg / 2).WithEase(Ease.Linear))
            .Insert(2 * leg, () => PutInFront(stays, of: goes, order))
            .Insert(2 * leg, stays.Node.ScaleTo(last, leg / 2).WithEase(Ease.Linear))
            .Insert(2 * leg, goes.Node.ScaleTo(0, leg / 2).WithEase(Ease.Linear));
        AddLeg(0, leg, Ease.InQuad, swing, isBInFront: true);
        AddLeg(leg, leg, Ease.InOutQuad, -swing, isBInFront: false);
        AddLeg(2 * leg, leg / 2, Ease.InOutQuad, Vector2.Zero, isBInFront: true);

        void AddLeg(float at, float seconds, Ease ease, Vector2 toB, bool isBInFront)
        {
            foreach (var (chip, to) in (ReadOnlySpan<(Chip, Vector2)>)[(chipA, end - toB), (chipB, end + toB)])
            {
                int trailOrder = chip == chipB == isBInFront ? order + 1 : order;
                spin.Insert(at, () => ShowTrail(chip, trailOrder)?.MoveTo(to, seconds).WithEase(ease))
                    .Insert(at, chip.Node.MoveTo(to, seconds).WithEase(ease));
            }
        }
    }

    /// <summary>Makes both busy, and A the one on the swipe's cell, behind B.</summary>
    /// <returns>A's place in the drawing order.</returns>
    static int BeginSpin(ref Chip chipA, ref Chip chipB, int2 swipeCoord)
    {
        chipA.busy = chipB.busy = true;
        if (chipA.slot?.coord != swipeCoord) (chipA, chipB) = (chipB, chipA);
        int order = chipA.animator?.skeleton.SortingOrder ?? 0;
        PutInFront(chipB, of: chipA, order);
        return order;
    }

    /// <summary>Zero for a corner, and for no side.</summary>
    static Vector2 StraightStep(Side side) =>
        side is Side.Left or Side.Right or Side.Top or Side.Bottom ? side.Step() : Vector2.Zero;

    static void PutInFront(Chip chip, Chip of, int order)
    {
        chip.animator?.skeleton.SortingOrder = order + 2;
        of.animator?.skeleton.SortingOrder = order;
    }

    static Node? ShowTrail(Chip chip, int order)
    {
        if (PoolManager.GetParticles("fx-powerup-spin", chip.Node.Position)?.Node is not { } trail) return null;
        if (chip.animator?.skeleton.SortingLayer is { } layer) SortingLayers.MoveAll(trail, layer);
        SortingLayers.SetOrderOfAll(trail, order);
        return trail;
    }
}
