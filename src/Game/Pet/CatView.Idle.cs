using System.Collections;

namespace Purlpaws;

// What the pet does when nothing happens: it breathes, and now and then it blinks, twitches or looks around.
public sealed partial class CatView
{
    readonly record struct MinMax(float Min, float Max);

    const float IdleCheck = 0.2f;
    const int BlinkTrack = 1, BigIdleTrack = 2, SmallIdleTrack = 3;

    // Seconds between two pastimes of a kind.
    static readonly MinMax _blinkingPeriods = new(2, 5), _bigIdlePeriods = new(9, 18), _smallPeriods = new(4, 9);
    static readonly MinMax _votingIdlePeriods = new(5, 11), _homeIdlePeriods = new(3, 8);

    // Each view has its own: a choice without repeats changes the weights.
    readonly CatAnimation[] _breathMixAnimations = [new("IDLE_MIX_BREATH", 3), new("IDLE_MIX_BREATH_TAIL", 1)];
    readonly CatAnimation[] _votingBreathMixAnimations = Clips("FW_IDLE_LOOP_MIX");
    readonly CatAnimation[] _inGameBlinkingAnimations = Clips("IDLE_MIX_BLUM_LONG", "IDLE_MIX_BLUM_SHORT");
    readonly CatAnimation[] _inGameBigIdleAnimations = Clips("IDLE_MIX_MOVE", "IDLE_MIX_MOVE2", "LADYBUG");
    readonly CatAnimation[] _inGameSmallIdleAnimations = Clips("IDLE_MIX_EAR_L", "IDLE_MIX_EAR_R", "IDLE_MIX_NOSE");

    /// <summary>These take more room than a shelf or a stool has.</summary>
    readonly CatAnimation[] _homeIdleAnimations =
        Clips("HOME_WASH", "HOME_KNEAD", "HOME_ROLL", "HOME_NAP", "HOME_LOOK_OUT");

    readonly CatAnimation[] _votingIdleAnims = Clips("FW_IDLE_1", "FW_IDLE_2", "FW_IDLE_3");

    /// <summary>The routine to start when the view is next switched on.</summary>
    Func<IEnumerator>? _breathLoopCor;

    Routine[]? _votingIdleAnim;

    /// <summary>The clip with a ladybug. It lands on the nose, so only a pet without accessories plays it.</summary>
    CatAnimation Ladybug => _inGameBigIdleAnimations[^1];

    /// <summary>The pet has room to lie down. Set this before <see cref="SetCat"/>.</summary>
    public bool IsAtHome { get; set; }

    /// <summary>It keeps the pose that it has, as in a photo.</summary>
    public bool HoldsStill
    {
        get;
        set
        {
            field = value;
            Figure?.TimeScale = value ? 0 : 1;
        }
    }

    /// <summary>The pet sits up and looks into the camera, wherever the pointer is.</summary>
    public bool _photoMode
    {
        get;
        set
        {
            field = value;
            if (value && IsAnimationPlaying(_homeIdleAnimations)) StopCatAnimation();
        }
    }

    public void PlayIdleAnim() => RestartIdle(NormalIdle);

    /// <summary>Starts the idle clips with the way of breathing that pets have on the catwalk.</summary>
    public void PlayFWIdleAnim() => RestartIdle(() => Idle(_votingBreathMixAnimations));

    /// <summary>Starts the idle clips of a pet that waits for votes.</summary>
    public void StartVotingIdle()
    {
        if (_votingIdleAnim != null || !this.IsAlive() || !Node.ActiveInHierarchy) return;
        _interruptAnimByNew = true;
        PlayLoopedAnimation(_votingBreathMixAnimations, noRepeat: true);
        // Rivals side by side must not breathe as one.
        if (Figure?.Current() is { } breath) breath.Time = RandomSource.Shared.Range(0, breath.EndTime);
        _votingIdleAnim =
        [
            StartRoutine(Breathe(_votingBreathMixAnimations)),
            StartRoutine(Amuse(BigIdleTrack, _votingIdlePeriods, _votingIdleAnims, breaksBreath: true)),
            StartRoutine(Amuse(BlinkTrack, _blinkingPeriods, _inGameBlinkingAnimations)),
        ];
    }

    public void StopVotingIdle()
    {
        foreach (var routine in _votingIdleAnim ?? []) routine.Stop();
        _votingIdleAnim = null;
    }

    public void StartMenuIdleCoroutine()
    {
        _interruptAnimByNew = true;
        if (PlayerSave.Character.equippedAccessories is []) Ladybug.Enable();
    }

    public void StartWardrobeIdleCoroutine() => _interruptAnimByNew = true;

    public void ResetInterruptionAnimations() => _interruptAnimByNew = false;

    void RestartIdle(Func<IEnumerator> idle)
    {
        _breathLoopCor ??= idle;
        StopIdling();
        if (Node.ActiveInHierarchy) StartRoutine(idle());
    }

    void StopIdling()
    {
        StopAllRoutines();
        _votingIdleAnim = null;
    }

    IEnumerator NormalIdle() => Idle(_breathMixAnimations);

    IEnumerator Idle(CatAnimation[] breaths)
    {
        StartRoutine(Amuse(BlinkTrack, _blinkingPeriods, _inGameBlinkingAnimations));
        StartRoutine(Amuse(BigIdleTrack, _bigIdlePeriods, _inGameBigIdleAnimations, breaksBreath: true));
        StartRoutine(Amuse(SmallIdleTrack, _smallPeriods, _inGameSmallIdleAnimations));
        if (IsAtHome) StartRoutine(Amuse(BigIdleTrack, _homeIdlePeriods, _homeIdleAnimations, breaksBreath: true));
        yield return Breathe(breaths);
    }

    IEnumerator Breathe(CatAnimation[] breaths)
    {
        while (true)
        {
            if (IsAtRest && !_lookAtBowlState && !HoldsStill) PlayLoopedAnimation(breaths, noRepeat: true);
            yield return WaitSeconds(IdleCheck);
        }
    }

    /// <summary>Plays one of the clips every now and then.</summary>
    IEnumerator Amuse(int track, MinMax periods, CatAnimation[] clips, bool breaksBreath = false)
    {
        while (true)
        {
            yield return WaitSeconds(RandomSource.Shared.Range(periods.Min, periods.Max));
            if (_bonusGameStarted) yield break;
            if (HoldsStill) continue;
            if (!(IsAtRest || IsBreathing) || _lookAtBowlState || Temper != CatTemper.Calm) continue;
            if (_photoMode && clips == _homeIdleAnimations) continue;
            if (clips.GetRandomElementWithPropotion(noRepeats: true) is not { } clip) continue;
            if (breaksBreath) StopCatAnimation(track: 0);
            Play(clip.AnimName, loop: false, track);
        }
    }

    bool IsAtRest => !IsAnimationPlaying() || IsAnimationPlaying(StaticAnimation);

    internal IWaitable WaitSeconds(float seconds) =>
        Clock == Clock.Scaled ? Wait.Seconds(seconds) : Wait.RealSeconds(seconds);
}
