namespace Purlpaws;

// Conditions on where the player is among the levels. Each is 0 or 1 of 1; its compOp compares level numbers.

/// <summary>The player has got to a level on the map.</summary>
public sealed class ConditionCurrentLevelNumber : BaseCondition
{
    public int levelNumber;

    public ConditionCurrentLevelNumber() => targetProgress = 1;

    public override bool isMet => currentProgress == targetProgress;

    public override void ForceCheck()
    {
        if (Core.GetOrDefault<ProfileAssistant>() is not { } profile) return;
        currentProgress = 0;
        currentProgress = Compare(profile.CurrentLevel, levelNumber, compOp) ? 1 : 0;
    }

    public override bool LogicalEquals(ICondition? c) => c is ConditionCurrentLevelNumber && base.LogicalEquals(c);

    protected override void OnStart() => CheckOnEachLevel();
}

public enum DynamicLevelType
{
    None = 0,
    Max = 1,
}

/// <summary>The player has got to a level that is counted from the end of the map.</summary>
public sealed class ConditionDynamicLevelNumber : BaseCondition
{
    public DynamicLevelType levelType;

    /// <summary>Added to the number of the last level.</summary>
    public int dynamicValue;

    public ConditionDynamicLevelNumber() => targetProgress = 1;

    public override bool isMet => currentProgress == targetProgress;

    public override void ForceCheck()
    {
        if (levelType != DynamicLevelType.Max) return;
        currentProgress = 0;
        targetProgress = 1;
        if (Core.GetOrDefault<ProfileAssistant>() is { } profile && Core.GetOrDefault<WorldDB>() is { } worlds)
            currentProgress = Compare(profile.CurrentLevel, worlds.GetTotalLevels() + dynamicValue, compOp) ? 1 : 0;
    }

    public override bool LogicalEquals(ICondition? c) => c is ConditionDynamicLevelNumber && base.LogicalEquals(c);

    protected override void OnStart() => CheckOnEachLevel();
}

/// <summary>The level is being played right now.</summary>
public sealed class ConditionLevel : ConditionSubsystem
{
    public enum IdType
    {
        Number = 0,
    }

    public int levelNumber;
    public IdType idType;

    public override void ForceCheck()
    {
        base.ForceCheck();
        if (Core.Exists<SessionEventBus>() && LevelInPlay.Profile != null) HandleGameStart();
        else currentProgress = 0;
    }

    public override bool LogicalEquals(ICondition? c) => c is ConditionLevel other && base.LogicalEquals(c)
        && (levelNumber, idType) == (other.levelNumber, other.idType);

    protected override void OnStart()
    {
        SetSubsystemType(typeof(SessionEventBus));
        Watch<SessionEventBus>(bus => bus.onGameStart += HandleGameStart, bus => bus.onGameStart -= HandleGameStart);
        Watch<SessionEventBus>(bus => bus.onGameEnd += HandleGameEnd, bus => bus.onGameEnd -= HandleGameEnd);
        base.OnStart();
    }

    // The bus comes before the level's number is known.
    protected override void OnSubsystemRegister() { }

    void HandleGameStart()
    {
        if (idType == IdType.Number) currentProgress = Compare(LevelInPlay.Number, levelNumber, compOp) ? 1 : 0;
    }

    void HandleGameEnd() => currentProgress = 0;
}
