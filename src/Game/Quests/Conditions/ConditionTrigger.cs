/*
 * Turns the counts that a trigger reports into progress, listening only between start and stop.
 */
namespace Purlpaws;

/// <summary>Adds up what its trigger fires. With a trigger that the game doesn't know, it counts nothing.</summary>
public sealed class ConditionTrigger : BaseCondition
{
    public ITrigger? trigger;
    public bool allowProgressOverflow = true;

    public ConditionTrigger() { }

    public ConditionTrigger(ITrigger trigger, int count) => (this.trigger, targetProgress) = (trigger, count);

    public override bool AllowProgressOverflow => allowProgressOverflow;

    /// <summary>
    /// Without a trigger it equals nothing, not even itself.
    /// </summary>
    public override bool LogicalEquals(ICondition? c) =>
        c is ConditionTrigger other && base.LogicalEquals(c) && trigger?.LogicalEquals(other.trigger) == true;

    protected override void OnStart()
    {
        // Attached before the trigger starts, so that whatever it fires while starting is counted.
        trigger?.onTrigger += HandleEvent;
        trigger?.Start();
    }

    protected override void OnStop()
    {
        trigger?.onTrigger -= HandleEvent;
        trigger?.Stop();
    }

    /// <summary>
    /// At 4 of 5, a count of 3 gives 7 with overflow, and Repeat then leaves 2; without overflow it
    /// stays at 5.
    /// </summary>
    void HandleEvent(int count) => currentProgress += count;
}
