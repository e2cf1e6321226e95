using System.Text.Json.Serialization;

namespace Purlpaws.MonthlyCollection.Data;

/// <summary>
/// The document of all monthly collections, in the order in which they start. Its times are UTC. One with an impossible
/// date isn't read at all.
/// </summary>
public sealed class MonthlyCollectionConfig : IJsonOnDeserialized
{
    // When the next collection is expected, if the document doesn't have it yet.
    public const int DEFAULT_NEXT_COLLECTION_DAY = 15, DEFAULT_NEXT_COLLECTION_MONTH_INTERVAL = 1;

    [JsonPropertyName("_version")] public string? Version { get; init; }
    [JsonPropertyName("_userLevelRequired")] public int UserLevelRequired { get; init; }

    /// <summary>
    /// A player who has never taken part waits for the next collection if the current one closes within this time.
    /// </summary>
    [JsonIgnore]
    public TimeSpan FirstEntryMinTimeLeft
    {
        get => _firstEntryMinTimeLeft.TimeSpan;
        init => _firstEntryMinTimeLeft = new SerializableTimeSpan(value);
    }

    [JsonPropertyName("_collections")] public TasksPackData[] Collections { get; set; } = [];

    [JsonInclude] SerializableTimeSpan _firstEntryMinTimeLeft;

    public static MonthlyCollectionConfig Default() => new() { Version = "" };

    void IJsonOnDeserialized.OnDeserialized() => Collections = [.. Collections.OfType<TasksPackData>()];
}

/// <summary>One collection: its tasks, and the shop that takes its coupons.</summary>
public sealed class TasksPackData : IJsonOnDeserialized
{
    [JsonPropertyName("_id")] public string? Id { get; init; }
    [JsonPropertyName("_minClientVersion")] public string? MinClientVersion { get; init; }
    [JsonPropertyName("_mainTitle")] public LocalizedString MainTitle { get; init; } = new();

    /// <summary>The tasks of the month. Their times are those of the collection.</summary>
    [JsonPropertyName("_montlyTasks")] public TasksCollectionData? MontlyTasks { get; init; }

    [JsonPropertyName("_weeklyTasks")] public TasksCollectionData[] WeeklyTasks { get; set; } = [];
    [JsonPropertyName("_shop")] public MonthlyCollectionShopData[] Shop { get; set; } = [];

    void IJsonOnDeserialized.OnDeserialized()
    {
        WeeklyTasks = [.. WeeklyTasks.OfType<TasksCollectionData>()];
        Shop = [.. Shop.OfType<MonthlyCollectionShopData>()];
    }
}

/// <summary>The tasks of a month or of a week.</summary>
public sealed class TasksCollectionData : IJsonOnDeserialized
{
    [JsonPropertyName("_id")] public string? Id { get; init; }
    [JsonPropertyName("_startTime")] public SerializableDateTime StartTime { get; init; }

    /// <summary>From this time on, no task can be done.</summary>
    [JsonPropertyName("_endTime")] public SerializableDateTime EndTime { get; init; }

    [JsonPropertyName("_closeTime")] public SerializableDateTime CloseTime { get; init; }
    [JsonPropertyName("_tasks")] public TaskData[] Tasks { get; set; } = [];

    void IJsonOnDeserialized.OnDeserialized()
    {
        Tasks = [.. Tasks.OfType<TaskData>()];
        // Better refused here than an error at every tick.
        _ = (StartTime.DateTime, EndTime.DateTime, CloseTime.DateTime);
    }
}

public sealed class TaskData
{
    [JsonPropertyName("_id")] public string? Id { get; init; }
    [JsonPropertyName("_descLocale")] public LocalizedString DescLocale { get; init; } = new();

    /// <summary>What has to be done. While the task runs, this also counts the progress.</summary>
    [JsonPropertyName("_condition")] public ICondition? Condition { get; init; }

    /// <summary>The reward in coupons.</summary>
    [JsonPropertyName("_taskReward")] public int TaskReward { get; init; }
}

/// <summary>One offer of a collection's shop.</summary>
public sealed class MonthlyCollectionShopData
{
    [JsonPropertyName("_packageGuid")] public string PackageGuid { get; init; } = "";

    /// <summary>How many of it one player can buy.</summary>
    [JsonPropertyName("_limit")] public int Limit { get; init; }

    [JsonPropertyName("_hasAlternativeReward")] public bool HasAlternativeReward { get; init; }

    /// <summary>The package for players who already have what is in the first one.</summary>
    [JsonPropertyName("_altRewardGuid")] public string AltRewardGuid { get; init; } = "";
}

/// <summary>Holds a document for an editor; the game has none.</summary>
public sealed class MonthlyCollectionConfigContainer
{
    public MonthlyCollectionConfig monthlyCollectionConfig = MonthlyCollectionConfig.Default();
}

/// <summary>An offer as the shop shows it to this player.</summary>
/// <param name="package">The one to show: perhaps the alternative.</param>
/// <param name="limit">How many were bought, and how many can be.</param>
/// <param name="packageGuidForLimit">The offer's own package, under which all purchases count.</param>
public sealed class MonthlyCollectionShopPackage(Package package, int2 limit, string packageGuidForLimit)
{
    public Package Package { get; set; } = package;
    public int2 Limit { get; set; } = limit;
    public string PackageGuidForLimit { get; set; } = packageGuidForLimit;
}
