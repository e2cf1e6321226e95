namespace Purlpaws;

/// <summary>The win streaks and what they pay.</summary>
public sealed partial class WinStreakSettings
{
    public sealed partial class MapData
    {
        public List<StreakData> Collection = [];

        /// <summary>The small gifts on the way.</summary>
        public List<WinStreakMicroRewards> MicroRewardsCollection = [];
    }

    /// <summary>One streak and the time in which it runs.</summary>
    public sealed partial class StreakData
    {
        public string streakName = "";

        /// <summary>It has small gifts too.</summary>
        public bool microStreak;

        public string minClientVersion = "";
        public SerializableDateTime _startTime, _endTime;
        public LocalizedString title = new(), storyStart = new();

        /// <summary>The stages, from the first to the last.</summary>
        public List<StreakSettingsEntry> streakRange = [];
    }

    /// <summary>One stage of a streak.</summary>
    public sealed partial class StreakSettingsEntry
    {
        /// <summary>So many wins reach it.</summary>
        public int progress;

        public string rewardItem = "";
        public int quantity;

        /// <summary>For players who own the reward already.</summary>
        public string alternativeRewardItem = "";

        public int alternativeQuantity;
        public LocalizedString title = new(), storyStart = new(), storyFinish = new();
    }

    public sealed partial class WinStreakMicroRewards
    {
        public int minLvl, maxLvl;
        public string guid = "";
        public int amount;
        public int weight;
    }
}
