using System.Collections;

namespace Purlpaws;

/// <summary>
/// A bubble over a cell. It neither holds nor protects the chip: a hit there hits both, unless an obstacle takes it.
/// </summary>
public sealed class SoapBubble : Component, IPoolObject, ICounterResetter
{
    const int Score = 1000;
    const float GrownSize = 1.15f, GrowTime = 0.2f;

    HitGuard hits;
    Skeleton art = null!;
    Slot? ownSlot;
    Routine? flashing;

    /// <summary>The cell that the bubble covers. The bubble grows when the player selects it.</summary>
    public Slot? Slot
    {
        get => ownSlot;
        set
        {
            if (ownSlot != null)
            {
                ownSlot.OnSlotActivation -= Grow;
                ownSlot.OnSlotDeactivation -= Shrink;
            }
            ownSlot = value;
            if (value == null) return;
            value.OnSlotActivation += Grow;
            value.OnSlotDeactivation += Shrink;
        }
    }

    /// <summary>How many hits the bubble still takes. With more than one it has a second skin.</summary>
    public int Level
    {
        get;
        set
        {
            field = value;
            art.Skin = value > 1 ? "bubble_2" : "bubble";
        }
    } = 1;

    bool IsBursting => Level <= 0;

    public void BubbleCrush()
    {
        if (!hits.Pass() || IsBursting || !Jelly.CanCrushOnSlot(Slot)) return;
        AnalyticHelper.LogFtue(FTUEEventType.destroy_bubble);
        Level--;
        if (IsBursting) StartRoutine(Burst(Slot!));
        else art.Play("react");
    }

    /// <summary>The board event in which the bubble takes no more hits.</summary>
    public int birth => hits.lastEvent;

    /// <summary>Protects the bubble from further hits in this board event.</summary>
    public void ResetCounter() => hits.Close();

    public void PlayAppear()
    {
        AudioAssistant.Shot("bubble_appear");
        art.Play("appear");
    }

    /// <summary>Lets the bubble react to a chip that has landed under it.</summary>
    public void PlayReact()
    {
        if (!IsBursting) art.Play("react");
    }

    /// <summary>Shows a hint until the board changes.</summary>
    public void Flashing(int eventCount)
    {
        if (IsBursting) return;
        flashing?.Stop();
        flashing = StartRoutine(Flash(eventCount));
    }

    protected override void OnCreate() => art = Node.GetBelow<Skeleton>()!;

    public void OnGet()
    {
        Level = 1;
        Slot = Node.GetAbove<Slot>();
        ResetCounter();
        art.Initialize();
        StartRoutine(Idle());
    }

    public void Release()
    {
        Slot = null;
        flashing = null;
        PoolManager.ReleaseOrDestroy(this);
    }

    IEnumerator Burst(Slot slot)
    {
        flashing?.Stop();
        slot.SetScore(Score * M3Helper.GetBonusMultiplier());
        Core.Map<SessionAssistant>(static session => session.currentBubbleCount++);
        AudioAssistant.Shot("bubble_burst");
        PoolManager.GetParticles("fx-burst-bubble", Node.Position);

        slot.soapBubble = null;
        Core.Map<SessionEventBus>(static bus => bus.CrushBubble());
        yield return Wait.Seconds(art.PlayFor("match"));
        Release();
    }

    IEnumerator Idle()
    {
        while (true)
        {
            yield return Wait.Seconds(RandomSource.Shared.Range(3f, 5f));
            if (!art.IsPlaying) art.Play("idle");
        }
    }

    IEnumerator Flash(int eventCount)
    {
        art.Play("hint", loop: true);
        while (Core.GetOrDefault<SessionAssistant>()?.eventCount == eventCount) yield return null;
        art.ClearAll();
        art.ToSetupPose();
    }

    void Grow() => Node.ScaleTo(GrownSize, GrowTime).WithEase(Ease.OutSine);
    void Shrink() => Node.ScaleTo(1, GrowTime).WithEase(Ease.Linear);
}
