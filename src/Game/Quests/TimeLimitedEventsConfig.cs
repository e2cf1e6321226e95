namespace Purlpaws;

/// <summary>When the quests of the seasons run.</summary>
public sealed partial class TimeLimitedEventsConfig
{
    public sealed class TimeLimitedEvents
    {
        public List<TimeLimitedEventData> Data = [];
    }

    public sealed class TimeLimitedEventData
    {
        public string QuestGuid = "";
        public string minClientVersion = "";

        /// <summary>From here on it is shown as coming.</summary>
        public SerializableDateTime AnounceTime;

        public SerializableDateTime StartTime, EndTime;
    }
}
