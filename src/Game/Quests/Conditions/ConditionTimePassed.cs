namespace Purlpaws;

/// <summary>
/// So many seconds have passed by the device's clock since it was first started. No event tells that they have: it is
/// found out by reading <see cref="BaseCondition.isMet"/>.
/// </summary>
public sealed class ConditionTimePassed : BaseCondition
{
    public sealed class Data
    {
        /// <summary>When the time began, in UTC.</summary>
        public DateTime startTime;
    }

    /// <summary>Null until the first start. It is kept when the condition stops, and saved with the progress.</summary>
    public Data? data;

    public ConditionTimePassed() { }

    public ConditionTimePassed(int seconds) => targetProgress = seconds;

    public override int currentProgress
    {
        get => state == State.Started && data != null
            ? (int)(Device.UtcNow - data.startTime).TotalSeconds : base.currentProgress;
        set => base.currentProgress = value;
    }

    public override bool Reset()
    {
        if (data == null && currentProgress == 0) return false;
        // First, so that the listeners read the new time. A running one is not started again, and needs its time now.
        data = state == State.Started ? FromNow() : null;
        currentProgress = 0;
        return true;
    }

    public override bool LogicalEquals(ICondition? c) =>
        c is ConditionTimePassed other && base.LogicalEquals(c) && data?.startTime == other.data?.startTime;

    protected override void OnStart() => data ??= FromNow();

    static Data FromNow() => new() { startTime = Device.UtcNow };
}
