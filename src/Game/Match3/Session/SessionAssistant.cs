namespace Purlpaws;

/// <summary>
/// Plays one level. <c>SessionAssistant.Moves</c> takes swaps, <c>.Cascade</c> clears matches, <c>.Gravity</c> lets
/// chips fall and <c>.Steering</c> chooses the new ones, <c>.Rest</c> knows when the board rests and what comes between
/// two moves, <c>.Hints</c> and <c>.Shuffle</c> help when nothing goes, <c>.Goals</c> and <c>.Limits</c> watch for the
/// end, <c>.Ending</c> decides and <c>.Bonus</c> celebrates. They share the state of this file and the counters of
/// <c>.Counters</c>.
/// </summary>
public sealed partial class SessionAssistant : SingleCoreController
{
    readonly SessionEventBus eventBus = new() { IsGuarded = true };
    Balancer? _balancer;

    public State currentState { get; private set; }

    /// <summary>True from the session's start to the loss or the end of the feast, but not during a shuffle.</summary>
    public bool isPlaying { get; private set; }

    /// <summary>While any chip is in it, matches wait and no swap starts.</summary>
    public List<Chip> matchBlockers { get; } = new();

    /// <summary>The level's own dice.</summary>
    public Random random { get; } = new();

    public ChoiceData choiceData { get; } = new();
    public Balancer balancer => _balancer ??= new Balancer(Match3Settings.SquareCombination);
    public UserStats userStats => UserStats.Current;

    /// <summary>The speed that the player has chosen for the board; null until the profile is known.</summary>
    public M3TimeScaleService? TimeScaleService => M3TimeScaleService.Current;

    /// <summary>No cake is falling apart: they go one after the other.</summary>
    public bool canCrushCake { get; private set; } = true;

    /// <summary>A won level plays itself out, and points count more. Never on a timed one.</summary>
    public bool IsBonusMode => IsTargetRoutineOver && !limitationRoutineIsOver
        && (currentState == State.BonusGame || currentState == State.None && AnimationCt.IsCancellationRequested);

    /// <summary>Null on a board that is played alone.</summary>
    public IMulticolorRewardManager? mcRewardManager { get; set; }

    LevelProfile level { get; set; } = new();

    FieldAssistant board => Core.Get<FieldAssistant>()!;

    public void ChangeState(State state)
    {
        if (state == currentState) return;
        var last = currentState;
        currentState = state;
        eventBus.StateChange(last, state);
        // A subscriber may have changed the state again.
        if (currentState == State.Field)
        {
            EventCounter();
            board.ChangeState(FieldAssistant.State.Idle);
        }
        else if (last == State.Field)
        {
            board.ChangeState(FieldAssistant.State.None);
            Slot.activeSlot?.Deactivate();
            StopHint(null);
        }
        GravityUpdate();
    }

    public void CakeCrushingAllow(bool value) => canCrushCake = value;

    /// <summary>All counters as at the start of the current level; called before its board is built.</summary>
    public void Reset()
    {
        StopAllRoutines();
        level = LevelInPlay.Profile!;
        _balancer = null;
        currentState = State.None;
        board.ChangeState(FieldAssistant.State.None);
        isPlaying = swaping = pendingSolution = isMoveDue = IsBusy = false;
        canCrushCake = true;
        matchBlockers.Clear();
        ResetCounters();
        ResetFigures();
        ResetCloseness();
        ResetHints();
        ResetGravity();
        ResetSteering();
        ResetEnding();
        Core.Map<IPlate>(static plate =>
        {
            // A bot plays on after a feast, which has shut the plate.
            plate.BlockedByTutorial = false;
            plate.Refresh(animated: false, resetUsage: true);
        });
    }

    /// <summary>Starts all that runs during a level; the board is built.</summary>
    public void StartSession(FieldTarget sessionType, Limitation limitationType)
    {
        StopAllRoutines();
        SetTimerSaveEnabled(false);
        isPlaying = true;
        PoolManager.OnLevelProfileLoaded(level);
        Core.Get<LogicPool>()?.FillSimpleChipsPool(2 * level.width * level.height);
        PrepareGoal();
        StartRoutine(MoveCycleRoutine());
        StartRoutine(limitationType == Limitation.Time ? TimeLimitation() : MovesLimitation());
        StartRoutine(TargetSession(sessionType));
        StartRoutine(BaseSession());
        StartRoutine(ShuffleRoutine());
        StartRoutine(ShowingHintRoutine());
        StartRoutine(FindingSolutionsRoutine());
        StartRoutine(IdleRoutine());
        StartRoutine(BranchIdleRoutine());
        Core.Map<GameCamera>(static camera => camera.ShowField());
    }

    /// <summary>The screens are done: the player may begin.</summary>
    public void OnGameplayStart()
    {
        ChangeState(State.Field);
        eventBus.GameplayStart();
    }

    protected override void OnRegister()
    {
        Core.Register(eventBus);
        CancelOnClick = Node.Add(new CancelOnClick { Enabled = false });
        Device.Quitting += ConcludeWin;
    }

    protected override void OnStart()
    {
        board.onExtraChipGeneration += eventBus.GenerateExtraChip;
        SetupDebugPanel();
    }

    protected override void OnFrame()
    {
        PassGravityPause();
        // What the board does after a move can carry off a chip that the player has selected meanwhile.
        Slot.DeactivateIfChipLeft();
    }

    protected override void OnDestroy()
    {
        Device.Quitting -= ConcludeWin;
        if (Core.GetOrDefault<SessionAssistant>() != this) return;
        SetTimerSaveEnabled(true);
        ResetTimescale();
        ResetSteering();
        cheats?.Remove();
        CancelOnClick.Destroy();
        Core.Map<FieldAssistant>(board => board.onExtraChipGeneration -= eventBus.GenerateExtraChip);
        Core.Unregister(eventBus);
        eventBus.Dispose();
        base.OnDestroy();
    }
}
