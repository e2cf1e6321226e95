namespace Purlpaws;

// After each move: how near the goal is, and how far that is from the level's curve.
public sealed partial class SessionAssistant
{
    /// <summary>The board and the counters as <see cref="UpdateState"/> found them last.</summary>
    public Sorrel.FieldState? mainState { get; private set; }

    /// <summary>How near the goal was, after each move and after each booster or plate that followed it.</summary>
    public List<MoveCloseness> moveCloseness { get; } = new();

    /// <summary>How near the goal is, in whole per cent.</summary>
    public int closeness => _lastCloseness;

    /// <summary>What has changed the board last.</summary>
    public ClosenessCheck closenessCheck { get; private set; }

    int _lastCloseness, _lastDeviationMoves;

    public void OnPlayerSwap() => closenessCheck = ClosenessCheck.Move;
    public void OnCatBowlUse() => closenessCheck = ClosenessCheck.Bowl;

    [MemberNotNull(nameof(mainState))]
    public void UpdateState()
    {
        mainState ??= new Sorrel.FieldState(level.width, level.height);
        mainState.CacheDynamicData();
        mainState.match3GameData = GetGameData();
    }

    public void LogClosenessMove() => LogClosenessMove(closenessCheck == ClosenessCheck.Booster,
        closenessCheck == ClosenessCheck.Bowl, closenessCheck == ClosenessCheck.Colors);

    public void LogClosenessMove(bool isBooster, bool isCatBowl, bool isChameleonChange)
    {
        UpdateState();
        // A copy of the board knows nothing of points.
        float percent = level.target == FieldTarget.None ? 0 : ClosenessHelper.CalcClosenessPrecisePercent(mainState);
        _lastCloseness = (int)percent;
        _lastDeviationMoves = level.ddLevelConfig?.GetCurveDeviationMoves(userStats.SelectedActiveAbilityType,
            new LevelMoveData(totalMoves + extraMovesBought, movesDone, percent)) ?? 0;
        PlayerTracker.Track(TrackerConditionOption.Closeness_Deviation_Move, _lastDeviationMoves, increment: false);
        if (DebugPanel.GetCategoryStatus(DDCategory))
        {
            DebugPanel.Log("Current Closeness", DDCategory, _lastCloseness);
            DebugPanel.Log("Current move deviation", DDCategory, _lastDeviationMoves);
        }

        var entry = new MoveCloseness(movesDone, _lastCloseness, isBooster, isCatBowl, isChameleonChange);
        int known = moveCloseness.FindIndex(other => other with { percent = entry.percent } == entry);
        if (known >= 0) moveCloseness[known] = entry;
        else moveCloseness.Add(entry);
    }

    void ResetCloseness()
    {
        mainState?.Dispose();
        mainState = null;
        moveCloseness.Clear();
        _lastCloseness = _lastDeviationMoves = 0;
        closenessCheck = ClosenessCheck.Move;
    }
}
