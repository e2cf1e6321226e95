using Purlpaws.Abilities;

namespace Purlpaws;

// Conditions that count won levels.

/// <summary>Levels won for the first time with an ability of the pet.</summary>
public sealed class ConditionLevelPassedWithAbility : BaseCondition
{
    public AbilityType AbilityType;

    /// <summary>The ability's level; it matters only with <see cref="SpecificLevel"/>.</summary>
    public int Level;

    public bool SpecificLevel;

    public override bool LogicalEquals(ICondition? c) =>
        c is ConditionLevelPassedWithAbility other && base.LogicalEquals(c)
        && (AbilityType, Level, SpecificLevel) == (other.AbilityType, other.Level, other.SpecificLevel);

    protected override void OnStart()
    {
        // The ability of a level that is under way was chosen before anybody asked for it.
        var underWay = Core.GetOrDefault<SessionEventBus>();
        Watch<SessionEventBus>(bus =>
        {
            if (bus != underWay) bus.onFirstWinWithAbility += Check;
        }, bus => bus.onFirstWinWithAbility -= Check);
    }

    void Check(AbilityType type, int level)
    {
        if (type == AbilityType && (!SpecificLevel || level == Level)) currentProgress++;
    }
}

/// <summary>Levels won that have a certain kind of goal.</summary>
public sealed class ConditionFieldTargetWin : BaseCondition
{
    public FieldTarget FieldTarget;

    public override bool LogicalEquals(ICondition? c) =>
        c is ConditionFieldTargetWin other && base.LogicalEquals(c) && FieldTarget == other.FieldTarget;

    protected override void OnStart() =>
        Watch<SessionEventBus>(bus => bus.onFieldTargetWin += Check, bus => bus.onFieldTargetWin -= Check);

    void Check(FieldTarget target)
    {
        if (target == FieldTarget) currentProgress++;
    }
}
