using System.Text;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>The win streaks and what they pay.</summary>
public sealed class WinStreakSettings : ScriptableSettings<WinStreakSettings>
{
    public const int MaxMicroRewardCount = 5;

    MapData _defaultData = new();

    public MapData DefaultData => _defaultData;

    /// <summary>The win streaks of the configuration, or else those that came with the game.</summary>
    public static MapData Data => Configuration.WinStreakData ?? GetInstance()._defaultData;

    public static StreakData? GetStreakData(string? streakName) =>
        Data.Collection.Find(data => data.streakName == streakName);

    /// <summary>Draws a different small gift for each win in a row, up to five: their amounts by item GUID.</summary>
    public static Dictionary<string, int> GetMicroRewards(int progress)
    {
        var gifts = new Dictionary<string, int>();
        var candidates = Data.MicroRewardsCollection.OrderBy(static gift => gift.weight).ToList();
        var account = Core.Exists<DebugPanel>() ? new StringBuilder() : null;
        for (int draw = 0; draw < Math.Min(progress, MaxMicroRewardCount); draw++)
        {
            int total = candidates.Sum(static gift => gift.weight);
            int rest = total > 1 ? RandomSource.Shared.Range(1, total) : 1;
            account?.Append($"Summ: {total} \nRandom number: {rest} \n");
            foreach (var gift in candidates)
            {
                rest -= gift.weight;
                account?.Append($"Object weight: {gift.weight}, random weight {rest}, random weight < 0 {rest < 1} \n");
                if (rest >= 1 || !gifts.TryAdd(gift.guid, gift.amount)) continue;
                candidates.Remove(gift);
                break;
            }
        }
        DebugPanel.Log("", "Micro rewards", account);
        return gifts;
    }

    public static void SaveToConfiguration()
    {
        Configuration.WinStreakData = GetInstance()._defaultData;
        Configuration.SaveLocal();
    }

    public static void LoadFromConfiguration()
    {
        Configuration.Refresh();
        GetInstance()._defaultData = Configuration.WinStreakData ?? new MapData();
    }

    public sealed class MapData
    {
        public List<StreakData> Collection = [];

        /// <summary>The small gifts on the way.</summary>
        public List<WinStreakMicroRewards> MicroRewardsCollection = [];
    }

    /// <summary>One streak and the time in which it runs.</summary>
    public sealed class StreakData
    {
        public string streakName = "";

        /// <summary>The streak also brings small gifts for every win.</summary>
        public bool microStreak;

        public string minClientVersion = "";
        public SerializableDateTime _startTime, _endTime;
        public LocalizedString title = new(), storyStart = new();

        /// <summary>The stages, from the first to the last.</summary>
        public List<StreakSettingsEntry> streakRange = [];

        [JsonIgnore] public bool NeedsNewerApp => VersionHelpers.IsAppVersionLowerThan(minClientVersion);
    }

    /// <summary>One stage of a streak.</summary>
    public sealed class StreakSettingsEntry
    {
        /// <summary>How many wins reach this stage.</summary>
        public int progress;

        public string rewardItem = "";
        public int quantity;

        /// <summary>The reward for players who own the first one already.</summary>
        public string alternativeRewardItem = "";

        public int alternativeQuantity;
        public LocalizedString title = new(), storyStart = new(), storyFinish = new();

        /// <summary>The item that this player would get now.</summary>
        [JsonIgnore]
        public (string Item, int Quantity) Reward => Inventory.AlreadyContains(rewardItem)
            ? (alternativeRewardItem, alternativeQuantity)
            : (rewardItem, quantity);

        /// <summary>The stage is still ahead.</summary>
        public bool IsActive(int currentProgress) => currentProgress < progress;
    }

    public sealed class WinStreakMicroRewards
    {
        public int minLvl, maxLvl;
        public string guid = "";
        public int amount;
        public int weight;
    }
}

public static partial class Configuration
{
    public static WinStreakSettings.MapData? WinStreakData
    {
        get => Section<WinStreakSettings.MapData>("WinStreakMap");
        set => SetSection(value, "WinStreakMap");
    }
}
