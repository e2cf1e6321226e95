using System.Collections;

namespace Purlpaws;

/// <summary>
/// Loses a level with every move, and with every hit. Its face fills as it runs down, measured against the clock of
/// the level that began highest; when it is full, the clock rings and lets out what is in it.
/// </summary>
public sealed partial class ClockBlock : IBlock
{
    const int Score = 100;

    /// <summary>The longest time in seconds for which the clock's end keeps others waiting for its cell.</summary>
    const float LongestWait = 0.5f;

    static int maxLevel;

    HitGuard hits;
    PercentFill face = null!;
    Soap? awaitedSoap;
    Action? whenCleared;
    bool isRinging, isCleared;

    static ClockBlock() => Statics.OnReset(ResetStatics);

    /// <summary>All clocks, in the order in which they were made.</summary>
    public static List<ClockBlock> all { get; } = new();

    /// <summary>The session's <c>swapEvent</c> at the last tick.</summary>
    public static int lastClockCrush { get; set; }

    public static void ResetStatics()
    {
        maxLevel = 0;
        all.Clear();
    }

    /// <summary>The clocks' turn after a move; false if all of them are under soap or other obstacles.</summary>
    public static bool Tick()
    {
        bool isAnyHit = false;
        // By index: a clock that comes out of another one meanwhile ticks too.
        for (int i = 0; i < all.Count; i++)
        {
            var clock = all[i];
            // One that shows through a net or an egg doesn't run yet.
            if (!clock.IsOnSlot) continue;
            isAnyHit |= !clock.slot.soapLocked;
            if (clock.slot.soapLocked) clock.TickUnderSoap();
            else clock.BlockCrush(force: true, BlockCrushParams.None);
        }
        lastClockCrush = Session.swapEvent;
        return isAnyHit;
    }

    public override void Initialize()
    {
        BeginLife();
        hits.Close();
        isRinging = isCleared = false;
        all.Add(this);
        maxLevel = Math.Max(maxLevel, level);

        art.Initialize();
        art.SortingOrder = BlockerTemplates.SortingOrder;
        face = new PercentFill(art, "clock_fill");
        if (Session.isPlaying)
        {
            CheckFillAnimation();
            return;
        }
        // The highest clock may be yet to come.
        art.Play("static");
        Slot.OnSlotsInitialized += OnSlotsInitialized;
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        if (isLeaving || !hits.Pass(force)) return;
        BlockTick();
        if (level > 0)
        {
            AudioAssistant.Shot("clock_increment");
            return;
        }
        isLeaving = true;
        if (slot.soapLocked)
        {
            WaitForSoap();
            return;
        }
        BlockGravity();
        if (face.Track is not { } fill || fill.Time >= fill.EndTime) Ring(totalCrush: false);
    }

    public override void TotalCrush(Action? onComplete)
    {
        if (isCleared) onComplete.SafeInvoke();
        else whenCleared += onComplete;
        if (isRinging) return;
        Session.totalObstaclesKilled += level;
        Ring(totalCrush: true);
    }

    public override bool AllowsActivation()
    {
        art.Play("tap", track: 1);
        return false;
    }

    /// <summary>Moves the face to where the clock's level is.</summary>
    public void CheckFillAnimation() => face.RunTo((maxLevel - Math.Max(level, 0)) / (float)Math.Max(maxLevel, 1));

    /// <summary>Lets the clock lose a level, whatever lies on it.</summary>
    public void BlockTick()
    {
        if (level <= 0) return;
        isTakenTarget = false;
        hits.Close();
        level--;
        CheckFillAnimation();
        Session.totalObstaclesKilled++;
        TellHit(isGone: level == 0);
    }

    /// <summary>Lets a clock under soap run down; it rings only when the soap has moved on.</summary>
    public void TickUnderSoap()
    {
        BlockTick();
        WaitForSoap();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        art.EventReached += OnAnimationEvent;
    }

    protected override void OnDisable()
    {
        all.Remove(this);
        Slot.OnSlotsInitialized -= OnSlotsInitialized;
        StopWaitingForSoap();
        whenCleared = null;
    }

    void OnSlotsInitialized()
    {
        Slot.OnSlotsInitialized -= OnSlotsInitialized;
        CheckFillAnimation();
    }

    void OnAnimationEvent(TrackEntry entry, SkeletonEvent moment)
    {
        if (face.StopsAt(moment) && face.Target >= 1 && !slot.soapLocked) Ring(totalCrush: false);
    }

    void WaitForSoap()
    {
        if (awaitedSoap != null || slot.block is not Soap soap) return;
        awaitedSoap = soap;
        soap.onMoveAnimationDone += OnSoapMoveAnimationDone;
    }

    void OnSoapMoveAnimationDone(Soap soap)
    {
        if (slot.block == soap) return;
        StopWaitingForSoap();
        if (level < 1) Ring(totalCrush: false);
    }

    void StopWaitingForSoap()
    {
        awaitedSoap?.onMoveAnimationDone -= OnSoapMoveAnimationDone;
        awaitedSoap = null;
    }

    /// <summary>
    /// Ends the clock. A full face, a soap that leaves and the scissors can all ask for it; only the first call counts.
    /// </summary>
    void Ring(bool totalCrush)
    {
        if (isRinging) return;
        isRinging = isLeaving = true;
        StartRoutine(RingAndGo(totalCrush));
    }

    IEnumerator RingAndGo(bool totalCrush)
    {
        AddScore(Score);
        Session.DisableGravityForSecond(0.25f);
        AllowGravity();
        ClearSlot();
        art.SortingOrder = BlockerTemplates.LeavingOrder;
        if (totalCrush ? this.SpawnToChip() : this.SpawnBomb()) slot.chip?.ShowChip(0.35f);
        SlotGravity.Reshading();
        Session.GetMovementID();

        AudioAssistant.Shot("clock_explode");
        PoolManager.GetParticles("fx-ring-clock", Node.Position);
        float seconds = art.PlayFor("destroy");
        yield return Wait.Seconds(MathF.Min(seconds, LongestWait));

        isCleared = true;
        whenCleared.SafeInvoke();
        yield return Wait.Seconds(seconds - LongestWait);
        Release();
    }
}
