namespace Purlpaws;

// The state machine. Starting a list checks it at once, so one transition can run inside another: whoever is told of a
// transition may already find a later state. The order of the steps decides what is told when.
public sealed partial class Quest
{
    /// <summary>Rounds within one call, as when one large gain pays for several rounds of a repeating quest.</summary>
    const int MostNestedRounds = 32;

    readonly ConditionWatch enableWatch, disableWatch, successWatch, failureWatch, repeatWatch;

    int enableDepth, nestedRounds;

    public Quest()
    {
        enableWatch = new ConditionWatch(_ => CheckEnableConditions());
        disableWatch = new ConditionWatch(_ => CheckDisableConditions());
        successWatch = new ConditionWatch(_ => CheckSuccessConditions(), TellProgress);
        failureWatch = new ConditionWatch(_ => CheckFailureConditions(), TellProgress);
        repeatWatch = new ConditionWatch(_ => CheckRepeatConditions(), TellProgress);
    }

    // Each is raised after the same event of the QuestEventBus.
    public event Action<Quest>? onEnable, onDisable, onComplete, onFail, onRepeat, onProgressUpdate;

    QuestEventBus? eventBus => field ??= Core.GetOrDefault<QuestEventBus>();

    ConditionWatch[] Watches => [enableWatch, disableWatch, successWatch, failureWatch, repeatWatch];

    /// <summary>Begins to wait for its turn, which may have come already.</summary>
    public void StartEnableConditions()
    {
        if (!enableWatch.Start(enableConditions)) return;
        foreach (var condition in EnableConditions) condition.ForceCheck();
        CheckEnableConditions();
    }

    public void StartRepeatConditions()
    {
        if (repeatWatch.Start(repeatConditions)) CheckRepeatConditions();
    }

    /// <summary>
    /// Sets the state that fits the restored progress, without events. If a newer document asks for less, and only this
    /// completes the quest, it has yet to be told: the quest waits to be enabled, and completes then.
    /// </summary>
    /// <returns>Whether it was reset and lost progress by that.</returns>
    public bool ResolveStatus(bool isInitial)
    {
        if (OrEmpty(failureConditions).Any(IsMet)) state = State.Failed;
        else if (PaidRewards.IsEarned(this)) state = State.Completed;
        else if (HasSucceeded) state = State.None;
        else if (resetChildrenOnActivation && (questType != QuestType.TutorialQuest || isInitial))
            return Reset(recursive: true);
        return false;
    }

    /// <summary>Begins afresh, with rewards that can be earned again.</summary>
    /// <param name="recursive">Also resets the quests that its success conditions name.</param>
    /// <returns>Whether any progress was lost.</returns>
    public bool Reset(bool recursive = false)
    {
        bool hadProgress = false;
        foreach (var condition in SuccessConditions)
        {
            if (recursive) hadProgress |= condition.ResetChildren();
            hadProgress |= condition.Reset();
        }
        state = State.None;
        PaidRewards.Forget(this);
        enableWatch.Stop();
        StartEnableConditions();

        if (questType == QuestType.Seasonal) return hadProgress;
        foreach (var reward in Rewards)
        {
            (reward as IRewardWithGuid)?.AssignGuid(guid);
            reward.Reset();
        }
        return hadProgress;
    }

    public void ForceEnable()
    {
        if (state != State.None) return;
        Fill(enableConditions);
        CheckEnableConditions();
    }

    public void ForceComplete()
    {
        if (ForceTowards(State.Completed, successConditions)) CheckSuccessConditions();
    }

    /// <summary>Lets the quest fail. One without failure conditions only becomes active.</summary>
    public void ForceFail()
    {
        if (ForceTowards(State.Failed, failureConditions)) CheckFailureConditions();
    }

    /// <summary>Stops listening to conditions, and removes all subscribers.</summary>
    public void CleanupEvents()
    {
        onEnable = onDisable = onComplete = onFail = onRepeat = onProgressUpdate = null;
        foreach (var watch in Watches) watch.Detach();
    }

    /// <summary>Stops its conditions for good: a newer record takes its place.</summary>
    public void Kill()
    {
        foreach (var watch in Watches) watch.Kill();
        state = State.None;
    }

    /// <summary>
    /// Meets the conditions for a state, and makes the quest active so that it can get there; false if it is there
    /// already.
    /// </summary>
    bool ForceTowards(State end, List<ICondition>? conditions)
    {
        enableWatch.Stop();
        Fill(conditions);
        if (state == end) return false;
        state = State.Active;
        return true;
    }

    void CheckEnableConditions()
    {
        if (enableConditions != null && enableConditions.TrueForAll(IsMet)) Enable();
    }

    void CheckDisableConditions()
    {
        if (AllOfSomeAreMet(disableConditions)) Disable();
    }

    void CheckSuccessConditions()
    {
        if (currentProgress >= targetProgress) Complete();
    }

    void CheckFailureConditions()
    {
        if (AllOfSomeAreMet(failureConditions)) Fail();
    }

    void CheckRepeatConditions()
    {
        if (AllOfSomeAreMet(repeatConditions)) Repeat();
    }

    void Enable()
    {
        if (state != State.None) return;
        // Conditions that are all met for good would enable, end and repeat it until the stack overflows.
        nestedRounds = enableDepth == 0 ? 0 : nestedRounds + 1;
        if (nestedRounds >= MostNestedRounds)
        {
            GameLogger.Quests.Error("[{0}] starts over without end, and is left waiting", description);
            return;
        }
        enableDepth++;
        try
        {
            Activate();
        }
        finally
        {
            enableDepth--;
        }
    }

    void Activate()
    {
        GameLogger.Quests.Debug("[{0}] Enable", description);
        state = State.Active;
        enableWatch.Stop();
        StartDisableConditions();
        if (successWatch.Start(successConditions)) CheckSuccessConditions();
        if (failureWatch.Start(failureConditions)) CheckFailureConditions();
        foreach (var reward in Rewards) reward.OnStart(guid);
        eventBus?.EnableQuest(this);
        onEnable.SafeInvoke(this);
    }

    void StartDisableConditions()
    {
        if (!disableWatch.Start(disableConditions)) return;
        foreach (var condition in OrEmpty(disableConditions)) condition.ForceCheck();
        CheckDisableConditions();
    }

    void Disable()
    {
        if (state != State.Active) return;
        GameLogger.Quests.Debug("[{0}] Disable", description);
        state = State.None;
        successWatch.Stop();
        failureWatch.Stop();
        StartEnableConditions();
        disableWatch.Stop();
        eventBus?.DisableQuest(this);
        onDisable.SafeInvoke(this);
        if (resetOnDisable) Reset(recursive: true);
    }

    void Complete()
    {
        if (state != State.Active) return;
        eventBus?.BeforeCompleteQuest(this);
        state = State.Completed;
        StopSuccessConditionsAsTheyAre();
        failureWatch.Stop();
        // Marked before a repeat can open the next round.
        bool isUnpaid = PaidRewards.TryMark(this, PaidRewards.Occasion.Completion);
        StartRepeatConditions();
        if (isUnpaid)
            foreach (var reward in Rewards) reward.CollectKnittingOrAccessoryReward();
        eventBus?.CompleteQuest(this);
        onComplete.SafeInvoke(this);
    }

    /// <summary>
    /// Stops the success conditions and keeps their progress. Some read the game anew as they stop, which would undo a
    /// forced completion.
    /// </summary>
    void StopSuccessConditionsAsTheyAre()
    {
        var reached = SuccessConditions.Select(static condition => (condition, condition.currentProgress)).ToList();
        successWatch.Stop(ignoreReset: true);
        foreach (var (condition, progress) in reached)
            if (condition.currentProgress < progress) condition.LoadProgress(progress);
    }

    void Fail()
    {
        if (state != State.Active) return;
        state = State.Failed;
        successWatch.Stop();
        failureWatch.Stop();
        StartRepeatConditions();
        eventBus?.FailQuest(this);
        onFail.SafeInvoke(this);
    }

    void Repeat()
    {
        if (state is not (State.Completed or State.Failed)) return;
        state = State.None;
        PaidRewards.Forget(this);
        repeatWatch.Stop();
        foreach (var condition in OrEmpty(repeatConditions)) condition.Reset();
        foreach (var condition in SuccessConditions) condition.Repeat();
        foreach (var condition in OrEmpty(failureConditions)) condition.Repeat();
        StartEnableConditions();
        eventBus?.RepeatQuest(this);
        onRepeat.SafeInvoke(this);
        if (resetOnRepeat) Reset(recursive: true);
    }

    void TellProgress(ICondition changed)
    {
        eventBus?.UpdateQuestProgress(this);
        onProgressUpdate.SafeInvoke(this);
    }

    static bool IsMet(ICondition condition) => condition.isMet;

    static bool AllOfSomeAreMet(List<ICondition>? conditions) => conditions is [_, ..] && conditions.TrueForAll(IsMet);

    static void Fill(List<ICondition>? conditions)
    {
        foreach (var condition in OrEmpty(conditions)) condition.currentProgress = condition.targetProgress;
    }
}
