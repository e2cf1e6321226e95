using System.Diagnostics;

namespace Purlpaws;

// Before chips fall, the player tracker says whether the level should be easier or harder. If so, the planner chooses
// what the generators drop.
public sealed partial class SessionAssistant
{
    /// <summary>A developer's choice in place of the player tracker's.</summary>
    public enum ConfigOverride
    {
        Off = 0,
        Easy = 1,
        Hard = 2,
        /// <summary>Easy when the player is well behind the level's curve, hard when well ahead.</summary>
        Closeness = 3,
    }

    const string DDCategory = DynamicDifficulty.DebugCategory;

    /// <summary>Moves from the level's curve beyond which <see cref="ConfigOverride.Closeness"/> steers.</summary>
    const int OverrideDeviation = 4;

    /// <summary>A steered basket takes one of the best or of the worst of so many throws.</summary>
    const int BasketThrows = 10;

    DynamicDifficulty? _dd;

    static SessionAssistant() =>
        Statics.OnReset(static () => (_ddConfigOverride, _ddDisabledOverride) = (ConfigOverride.Off, false));

    /// <summary>Overrides the steering of all levels from now on.</summary>
    public static ConfigOverride _ddConfigOverride { get; set; }
    public static bool _ddDisabledOverride { get; set; }

    /// <summary>
    /// Each move's steering is told to the log, while somebody looks at its category in the debug panel.
    /// </summary>
    public bool _drawDDTimer { get; set; } = true;

    bool IsSteeringWatched => _drawDDTimer && DebugPanel.GetCategoryStatus(DDCategory);

    /// <summary>A developer's switch that each run of the planner is handed.</summary>
    public bool _ddLog { get; set; }

    /// <summary>How often the planner has run in this level, and how long it took the last time.</summary>
    public int ddWorkCount { get; private set; }
    public TimeSpan lastDDWorkTime { get; private set; }

    /// <summary>The planner; made when it is first needed, for the board that stands then.</summary>
    public DynamicDifficulty DD => _dd ??= new(balancer.smartRandom, [.. Match3Settings.Combinations], level: null);

    /// <summary>The profile's, unless other data was set; null on a board without a profile.</summary>
    public PlayerTrackerData? playerTrackerData
    {
        get => field ?? Core.GetOrDefault<ProfileAssistant>()?.userProfile?.GetPlayerTrackerData();
        set;
    }

    public bool ddCanWork => (level.ddEnabled || GetActualConfigOverrideValue() != ConfigOverride.Off)
        && !_ddDisabledOverride && playerTrackerData != null;

    /// <summary>The override as it stands after the last move: never <see cref="ConfigOverride.Closeness"/>.</summary>
    public ConfigOverride GetActualConfigOverrideValue()
    {
        if (_ddConfigOverride != ConfigOverride.Closeness) return _ddConfigOverride;
        bool isBehind = _lastDeviationMoves < 0;
        int limit =
            PlayerTracker.GetMaxMoveDeviationValue(movesCount, isBehind ? -OverrideDeviation : OverrideDeviation);
        return isBehind && _lastDeviationMoves < limit ? ConfigOverride.Easy
            : !isBehind && _lastDeviationMoves > limit ? ConfigOverride.Hard
            : ConfigOverride.Off;
    }

    /// <summary>Whether the level should be easier or harder now; null for neither.</summary>
    public ConditionResult? GetDDConditionResult() => GetDDConditionResult(out _);

    public ConditionResult? GetDDConditionResult(out string conditionName)
    {
        conditionName = "";
        if (_ddConfigOverride == ConfigOverride.Off)
        {
            if (playerTrackerData is not { } data) return null;
            return PlayerTracker.AnyConditionPassed(data, out conditionName, out var result) ? result : null;
        }

        var actual = GetActualConfigOverrideValue();
        conditionName = (_ddConfigOverride == ConfigOverride.Closeness ? "override: closeness: " : "override: ")
            + (actual == ConfigOverride.Off ? "None" : actual.ToString());
        return actual switch
        {
            ConfigOverride.Easy => new ConditionResult(TrackerConditionType.Easier),
            ConfigOverride.Hard => new ConditionResult(TrackerConditionType.Harder),
            _ => null,
        };
    }

    /// <summary>Plans what the generators drop after that move, if the level is to be steered.</summary>
    public void ChangeDifficulty(Move? move)
    {
        if (move == null) return;
        if (!ddCanWork)
        {
            DebugPanel.Log("Condition Name", DDCategory, "disabled");
        }
        else if (GetDDConditionResult(out string conditionName) is { } result)
        {
            DDWork(move, result, conditionName);
        }
        else
        {
            if (IsSteeringWatched) GameLogger.Log("[DynamicDifficulty]: No conditions matched");
            DebugPanel.Log("Condition Name", DDCategory, "none");
        }
    }

    /// <inheritdoc cref="DynamicDifficulty.FillBranchFlySlotIndexes(List{int}, int)"/>
    public void FillBranchFlySlotIndexes(List<int> valuesArray, int currentIndex) =>
        DD.FillBranchFlySlotIndexes(valuesArray, currentIndex);

    /// <summary>Winds the level's dice to where the baskets that are about to open throw well, or badly.</summary>
    public void DefineBasketRandomStateBalanced()
    {
        if (!ddCanWork || GetDDConditionResult() is not { } result) return;
        var (least, most) = result.type == TrackerConditionType.Easier ? (0.7f, 1f) : (0f, 0.3f);
        balancer.DefineBasketBalancedRandomState(BasketThrows, least, most);
    }

    /// <summary>The developer's switches, for the survey.</summary>
    public static (bool Disabled, ConfigOverride Override) DebugSetRandomDifficulty() =>
        (_ddDisabledOverride, _ddConfigOverride);

    /// <summary>Takes the wishes of the bots, and ignores them: their levels are steered as the players' are.</summary>
    public static void DebugSetDDOverrides(bool doOverride, bool ddDisable, TrackerConditionType helpType) { }

    public void DDLogState(string name) => DD.CacheAndLogState(name);

    public void DDHighlightMove(Move? move)
    {
        if (move == null || !ddCanWork) return;
        if (IsSteeringWatched) GameLogger.Log("[PlayerTracker] Data: {0}", playerTrackerData);
        if (GetDDConditionResult() == null) return;
        DDHighlightChips(move.solution?.chips ?? [], new Color(0, 0, 1));
        DDHighlightChips(move.extraSolution?.chips ?? [], new Color(1, 0, 1));
    }

    public void DDHighlightChips(List<Chip> chips, Color color)
    {
        foreach (var chip in chips) DDHighlightSlot(chip.slot, color);
    }

    public void DDHighlightSlots(List<Slot> slots, Color color)
    {
        foreach (var slot in slots) DDHighlightSlot(slot, color);
    }

    public void DDHighlightSlot(Slot? slot, Color color)
    {
        if (slot != null && mainState != null) DD.HighlightStateSlot(slot.index, color);
    }

    /// <summary>A plan lasts for a whole cascade: the next is made when the generators have used it up.</summary>
    void BalanceGravity()
    {
        if (!isPlaying || movesDone == 0 || !ddCanWork) return;
        foreach (var slot in Slot.allIndexed)
            if (slot?.slotGenerator is { spawnList.Count: > 0 }) return;
        if (DD.GravitySteps() > 0) ChangeDifficulty(Move.Empty);
    }

    void DDWork(Move move, ConditionResult result, string conditionName)
    {
        var planner = DD;
#pragma warning disable RS0030 // It measures the machine, and the game doesn't depend on it.
        long start = Stopwatch.GetTimestamp();
        var plan = planner.Work(move, lastMovementId, result, choiceData, _ddLog, conditionName);
        lastDDWorkTime = Stopwatch.GetElapsedTime(start);
#pragma warning restore RS0030
        ddWorkCount++;
        if (IsSteeringWatched) LogDDWork(conditionName);
        AssignGenerators(plan);
    }

    void LogDDWork(string conditionName)
    {
        string time = $"{(long)lastDDWorkTime.TotalMilliseconds} ms, {(long)lastDDWorkTime.TotalNanoseconds} ns";
        GameLogger.Log("[DynamicDifficulty]: Condition Name: {0}. Moves count: {1}", conditionName, movesCount);
        GameLogger.Log("[DynamicDifficulty]: DD time: {0}", time);
        DebugPanel.Log("Condition Name", DDCategory, conditionName);
        DebugPanel.Log("DD last work time", DDCategory, time);
        DebugPanel.Log("Last move closeness", DDCategory, closeness);
        DebugPanel.Log("Last move deviation", DDCategory, _lastDeviationMoves);
    }

    void ResetSteering()
    {
        _dd?.Dispose();
        _dd = null;
        ddWorkCount = 0;
        choiceData.Clear();
    }
}
