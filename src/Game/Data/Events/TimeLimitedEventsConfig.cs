namespace Purlpaws;

/// <summary>When the seasonal quests run, by the player's own clock.</summary>
public sealed class TimeLimitedEventsConfig : ScriptableSettings<TimeLimitedEventsConfig>
{
    TimeLimitedEvents _defaultData = new();

    public static TimeLimitedEvents DefaultData => GetInstance()._defaultData;

    /// <summary>The configuration's schedule if it has one, even an empty one.</summary>
    public static TimeLimitedEvents Data => Configuration.TimeLimitedEvents ?? DefaultData;

    /// <summary>A quest's first window; null if it has none.</summary>
    public static TimeLimitedEventData? GetQuestData(string guid) => Data.Data.Find(entry => entry.QuestGuid == guid);

    /// <summary>
    /// Writes the table into the local configuration. For designers' tools: the running game refuses to write it.
    /// </summary>
    public static void SaveToConfiguration()
    {
        Configuration.TimeLimitedEvents = DefaultData;
        Configuration.SaveLocal();
    }

    public static void LoadFromConfiguration()
    {
        Configuration.Refresh();
        GetInstance()._defaultData = Configuration.TimeLimitedEvents ?? new TimeLimitedEvents();
    }

    public sealed class TimeLimitedEvents
    {
        public List<TimeLimitedEventData> Data = [];
    }

    public sealed class TimeLimitedEventData
    {
        public string QuestGuid = "";
        public string minClientVersion = "";

        /// <summary>From this time on, the quest is announced.</summary>
        public SerializableDateTime AnounceTime;

        public SerializableDateTime StartTime, EndTime;
    }
}

public static partial class Configuration
{
    public static TimeLimitedEventsConfig.TimeLimitedEvents? TimeLimitedEvents
    {
        get => Section<TimeLimitedEventsConfig.TimeLimitedEvents>();
        set => SetSection(value);
    }
}
