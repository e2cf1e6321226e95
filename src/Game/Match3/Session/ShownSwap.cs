using System.Collections;

namespace Purlpaws;

/// <summary>
/// What is seen and heard of a swap: the player's chip passes in front of the other one, and both come back if nothing
/// matches. To which cells they belong meanwhile is up to the session.
/// </summary>
sealed class ShownSwap(Chip chipA, Slot slotB)
{
    /// <summary>The chip in front grows halfway to this size, and the other one shrinks as much.</summary>
    const float Lift = 1.3f;

    /// <summary>How hard chips bump into their own cells when they have to go back, in ways a second.</summary>
    const float Bump = 2.4f;

    readonly Slot slotA = chipA.slot!;
    readonly Chip? chipB = slotB.chip;

    /// <summary>How far the chips are on their way, in seconds; they go back as far as they have come.</summary>
    float elapsed;

    Vector2 Middle => (chipA.Node.Position + (chipB ?? chipA).Node.Position) / 2;

    public IEnumerator Go(float duration)
    {
        if (PoolManager.GetParticles("fx-swipe-in", slotA.Node.Position) is { } effect)
            effect.Node.Rotation = Utils.SideFromCoords(slotA.coord, slotB.coord).SideToAngle();
        // A selected chip is larger, and has just begun to shrink: that would hide what the swap shows.
        Tweens.Kill(chipA.Node);
        float size = chipA.Node.LocalScale.X;
        Raise(1);
        for (; elapsed < duration; elapsed += Time.Delta)
        {
            Pass(elapsed / duration, size);
            yield return null;
        }
        Pass(1, size);
        Raise(-1);
    }

    public void Accept()
    {
        AnimationAssistant.Explode(Middle, radius: 386, force: 3);
        AudioAssistant.Shot("SwapSuccess");
    }

    public void Refuse()
    {
        AnimationAssistant.Explode(Middle, radius: 434.25f, force: 2);
        AudioAssistant.Shot("SwapFailed");
    }

    public IEnumerator GoBack()
    {
        for (; elapsed > 0; elapsed -= Time.Delta)
        {
            Place(Ease.OutQuad.At(elapsed / Match3SettingsProxy.SwapDuration));
            yield return null;
        }
        Place(0);
        var back = slotA.Node.Position - slotB.Node.Position;
        chipA.impulse += Bump * back;
        if (chipB != null) chipB.impulse -= Bump * back;
    }

    /// <param name="size">The size with which the chip in front sets out.</param>
    void Pass(float way, float size)
    {
        Place(Ease.OutQuint.At(way));
        float lift = 1 + (Lift - 1) * Math.Min(way, 1 - way);
        chipA.Node.LocalScale = new Vector2(float.Lerp(size, 1, way) * lift);
        if (chipB != null) chipB.Node.LocalScale = new Vector2(1 / lift);
    }

    void Place(float way)
    {
        var (from, to) = (slotA.Node.Position, slotB.Node.Position);
        chipA.Node.Position = Vector2.Lerp(from, to, way);
        if (chipB != null) chipB.Node.Position = Vector2.Lerp(to, from, way);
    }

    /// <summary>Draws the player's chip in front of the others.</summary>
    void Raise(int by)
    {
        if (chipA.animator != null) chipA.animator.skeleton.SortingOrder += by;
    }
}
