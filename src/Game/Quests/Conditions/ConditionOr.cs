namespace Purlpaws;

/// <summary>
/// Either of two conditions; it shows the progress of the one that is further. A child that the game doesn't know is
/// null, and never met.
/// </summary>
public sealed class ConditionOr : BaseCondition
{
    public ConditionOr() { }

    public ConditionOr(ICondition? conditionA, ICondition? conditionB) =>
        (this.conditionA, this.conditionB) = (conditionA, conditionB);

    public ICondition? conditionA { get; set => field = Adopt(value, inPlaceOf: field); }
    public ICondition? conditionB { get; set => field = Adopt(value, inPlaceOf: field); }

    /// <summary>B, unless A has done a greater share of its target.</summary>
    public ICondition? leadingCondition =>
        Leads(Measured(conditionA), Measured(conditionB)) ? conditionA : conditionB;

    public override bool isMet => conditionA?.isMet == true || conditionB?.isMet == true;

    public override int currentProgress
    {
        get => Measured(this)?.currentProgress ?? 0;
        set
        {
            conditionA?.currentProgress = value;
            conditionB?.currentProgress = value;
        }
    }

    /// <summary>The target; 1 without children, because 0 of 0 would complete the quest.</summary>
    public override int targetProgress
    {
        get => Measured(this)?.targetProgress ?? 1;
        set
        {
            conditionA?.targetProgress = value;
            conditionB?.targetProgress = value;
        }
    }

    public override bool LogicalEquals(ICondition? c) => c is ConditionOr other && base.LogicalEquals(c)
        && conditionA?.LogicalEquals(other.conditionA) == true && conditionB?.LogicalEquals(other.conditionB) == true;

    protected override void OnStart()
    {
        conditionA?.Start();
        conditionB?.Start();
    }

    protected override void OnStop()
    {
        conditionA?.Stop(ignoreReset: false);
        conditionB?.Stop(ignoreReset: false);
    }

    ICondition? Adopt(ICondition? child, ICondition? inPlaceOf)
    {
        inPlaceOf?.onUpdate -= OnChildProgressUpdate;
        child?.onUpdate += OnChildProgressUpdate;
        return child;
    }

    void OnChildProgressUpdate(ICondition child) => OnProgressUpdate();

    /// <summary>The plain condition that leads. Asking each nested Or in turn would take exponential time.</summary>
    static ICondition? Measured(ICondition? condition)
    {
        if (condition is not ConditionOr either) return condition;
        var (a, b) = (Measured(either.conditionA), Measured(either.conditionB));
        return Leads(a, b) ? a : b;
    }

    static bool Leads(ICondition? a, ICondition? b) => a != null && (b == null || Share(a) > Share(b));

    static float Share(ICondition condition) => (float)condition.currentProgress / condition.targetProgress;
}
