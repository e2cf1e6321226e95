namespace Sorrel.M3Helpers;

public static partial class M3PowerupHelper
{
    /// <summary>How far the two swing out before they meet.</summary>
    const float Swing = 110;

    /// <summary>Two chips whirl around each other and become one, where the player has moved the one. The caller clears
    /// <see cref="Chip.busy"/>.</summary>
    /// <param name="swapFinalChips">The other one is left in the end.</param>
    public static void SpinChips2(Chip chipA, Chip chipB, int2 swipeCoord, Side swipeDirection, float duration,
        bool swapFinalChips)
    {
        chipA.busy = chipB.busy = true;
        if (chipA.slot?.coord != swipeCoord) (chipA, chipB) = (chipB, chipA);
        var (stays, goes) = swapFinalChips ? (chipB, chipA) : (chipA, chipB);

        var end = chipA.Node.Position;
        var swing = swipeDirection is Side.Null ? Vector2.Zero : Swing * swipeDirection.Step();
        float half = duration / 2, third = duration / 3;
        int order = OrderOf(chipA);
        SetOrder(chipA, order);
        SetOrder(chipB, order + 2);

        // Of two tweens of the same thing, the one that starts later takes over.
        new Sequence()
            .Insert(0, chipB.Node.MoveTo(end + swing, half).WithEase(Ease.InQuad))
            .Insert(0, chipB.Node.ScaleTo(1.25f, half).WithEase(Ease.Linear))
            .Insert(0, chipA.Node.MoveTo(end - swing, half).WithEase(Ease.InQuad))
            .Insert(0, chipA.Node.ScaleTo(1.05f, half).WithEase(Ease.Linear))
            .Insert(third, goes.Node.ScaleTo(0.6f, third).WithEase(Ease.Linear))
            .Insert(third, stays.Node.MoveTo(end, half).WithEase(Ease.InOutQuad))
            .Insert(third, stays.Node.ScaleTo(1.5f, half).WithEase(Ease.Linear))
            .Insert(half, () =>
            {
                SetOrder(stays, order + 2);
                SetOrder(goes, order);
            })
            .Insert(half, goes.Node.MoveTo(end, half).WithEase(Ease.InOutQuad))
            .Insert(half, goes.Node.ScaleTo(0, third / 2).WithEase(Ease.Linear));
    }

    static int OrderOf(Chip chip) => chip.animator?.skeleton.SortingOrder ?? 0;

    static void SetOrder(Chip chip, int order)
    {
        if (chip.animator != null) chip.animator.skeleton.SortingOrder = order;
    }
}
