using Purlpaws.Abilities;

namespace Purlpaws.EventSystem.Triggers;

// The course of a level, and its win.

/// <summary>The plate fires the pet's ability.</summary>
public sealed class AbilityUseTrigger : BaseTrigger
{
    public AbilityType requiredType;

    protected override object? KeyFields => requiredType;

    protected override void OnStart() =>
        Listen<SessionEventBus>(
            bus => bus.onAbilityUsage += OnAbilityUsageHandler, bus => bus.onAbilityUsage -= OnAbilityUsageHandler);

    void OnAbilityUsageHandler(AbilityType type) => FireIf(type == requiredType);
}

/// <summary>A star beyond the level's best so far.</summary>
public sealed class GetStarTrigger : BaseTrigger
{
    public StarType starType = StarType.Any;

    /// <summary>The ability that has to be chosen for the level; None if it doesn't matter.</summary>
    public AbilityType abilityType;

    public GetStarTrigger() { }

    public GetStarTrigger(StarType starType) => this.starType = starType;

    protected override object? KeyFields => starType;

    protected override void OnStart() =>
        Listen<SessionEventBus>(bus => bus.onStarGet += OnStarGet, bus => bus.onStarGet -= OnStarGet);

    void OnStarGet(StarType star, AbilityType ability) => FireIf((starType == StarType.Any || starType == star)
        && (abilityType == AbilityType.None || abilityType == ability));
}

public enum MovesTriggerType
{
    None = 0,
    Percent = 1,
    Count = 2,
}

/// <summary>A level is won with a share of its moves left, or with exactly so many.</summary>
public sealed class MovesLeftTrigger : BaseTrigger
{
    public MovesTriggerType triggerType;
    public int percent;
    public CompOp percentCompOp = CompOp.Equal;
    public int count;
    public bool checkLevelNumber;
    public int levelNumber;

    protected override void OnStart() =>
        Listen<SessionEventBus>(bus => bus.onMovesLeft += OnMovesLeft, bus => bus.onMovesLeft -= OnMovesLeft);

    void OnMovesLeft(int movesLeft, int level)
    {
        if (checkLevelNumber && !Compare(level, levelNumber, compOp)) return;
        FireIf(triggerType switch
        {
            MovesTriggerType.Percent => Core.GetOrDefault<SessionAssistant>() is { totalMoves: > 0 and int total }
                && Compare((int)MathF.Floor((float)movesLeft / total * 100), percent, percentCompOp),
            MovesTriggerType.Count => movesLeft == count,
            _ => false,
        });
    }
}

/// <summary>The level goes from one state to another.</summary>
public sealed class SessionAssistantStateChangeTrigger : BaseTrigger
{
    public bool fromAnyState;
    public SessionAssistant.State fromState;
    public bool toAnyState;
    public SessionAssistant.State toState;

    protected override object? KeyFields => (fromAnyState, fromState, toAnyState, toState);

    protected override void OnStart() =>
        Listen<SessionEventBus>(bus => bus.onStateChange += OnStateChange, bus => bus.onStateChange -= OnStateChange);

    void OnStateChange(SessionAssistant.State from, SessionAssistant.State to) =>
        FireIf((fromAnyState || from == fromState) && (toAnyState || to == toState));
}
