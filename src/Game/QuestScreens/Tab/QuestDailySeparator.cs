namespace Purlpaws;

/// <summary>A heading in the quest tab with the time that the rows below it have left.</summary>
public sealed class QuestDailySeparator : Component
{
    public required Node _timerAnchor { get; init; }

    /// <param name="compareToWsTime">The time is by the server's clock, not by the player's.</param>
    public void Init(DateTime time, bool compareToWsTime) =>
        Helpers.CreateInstance<BaseTimer>(BaseTimer.RESOURCE_NAME, _timerAnchor)?.Setup(
            time, type: compareToWsTime ? BaseTimer.TimerTimeType.ServerTime : BaseTimer.TimerTimeType.Now);
}
