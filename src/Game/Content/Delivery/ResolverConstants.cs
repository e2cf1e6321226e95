namespace Purlpaws.DLC;

/// <summary>The labels by which content is downloaded, and their order. content/catalog says what bears them.</summary>
public static class ResolverConstants
{
    public const string VERSION_DATA_LABEL = "version_data";
    public const string QUESTS_LABEL = "quests";
    public const string DATABASES_LABEL = "databases";
    public const string WORLDS_LABEL = "worlds";
    public const string ITEMS_LABEL = "items";
    public const string PATCH_LABEL = "patch";
    public const string DAILY_REWARD_LABEL = "daily_reward";
    public const string PATTERNS_LABEL = "patterns";
    public const string ACHIEVEMENTS_LABEL = "achievements";
    public const string PHOTO_BOOTH_LABEL = "photo_booth";
    public const string HOLIDAYS_LABEL = "holidays";
    public const string SURVEYS_LABEL = "surveys";
    public const string SPLASHES_LABEL = "splashes";
    public const string ICONS_LABEL = "icons";
    public const string PARTIES_LABEL = "parties";
    public const string CLOTH_LABEL = "cloth";
    public const string LEVELS_LABEL = "levels";
    public const string PINS_LABEL = "pins";
    public const string CALENDARS_LABEL = "calendars";
    public const string CATS_LABEL = "cats";
    public const string PATCH_LABEL_GROUP = "PatchDynamic";

    /// <summary>Filled with a world's index. The first world has no label.</summary>
    public const string WORLD_LABEL_FMT = "world_{0}";

    public const float DEFAULT_DOWNLOAD_TIMEOUT_SEC = 30;

    public static readonly IReadOnlyList<string> UPDATE_CHECK_EMPTY_RESULT = [];

    /// <summary>Downloaded before the databases are loaded.</summary>
    public static readonly string[] LabelsZeroPriority =
        [VERSION_DATA_LABEL, QUESTS_LABEL, DATABASES_LABEL, WORLDS_LABEL, ITEMS_LABEL, PATCH_LABEL];

    /// <summary>The groups that can be preloaded, in the order of their download. All resolvers share them.</summary>
    public static readonly IReadOnlyDictionary<string, DownloadGroup> DefaultDownloadGroups = GroupsOf(
        DAILY_REWARD_LABEL, PATTERNS_LABEL, ACHIEVEMENTS_LABEL, PHOTO_BOOTH_LABEL, HOLIDAYS_LABEL, SURVEYS_LABEL,
        SPLASHES_LABEL, ICONS_LABEL, PARTIES_LABEL, CLOTH_LABEL, LEVELS_LABEL, PINS_LABEL, CALENDARS_LABEL);

    // Each of these four is preloaded from a level on, which ProjectParameters names.
    public static readonly string[] LabelsFirstPriority =
        [ACHIEVEMENTS_LABEL, PHOTO_BOOTH_LABEL, ICONS_LABEL, SURVEYS_LABEL, DAILY_REWARD_LABEL];
    public static readonly string[] LabelsQuestsPriority =
        [PATTERNS_LABEL, HOLIDAYS_LABEL, PINS_LABEL, CALENDARS_LABEL];
    public static readonly string[] LabelsFashionWeekPriority = [CLOTH_LABEL, SPLASHES_LABEL];
    public static readonly string[] LabelsRemoteLevelsPriority = [LEVELS_LABEL];

    public static readonly IReadOnlyList<string> DailyRewardLabelList = [DAILY_REWARD_LABEL];
    public static readonly IReadOnlyList<string> CalendarsLabelList = [CALENDARS_LABEL];

    /// <summary>Items that old profiles may own, and whose views no start waits for.</summary>
    public static readonly string[] DeprecatedRequiredAssets =
    [
        "3420279c-7b09-43af-b260-22a12ed99235", "0c7db912-5a6d-4e9c-89fb-f1015f4a7445",
        "eae9f59b-1dc4-4404-8021-2b4ab15b9e80", "727e7c8c-028f-45f9-a8c4-a63274bfb9fc",
        "e395b00a-319d-11e7-949c-d3c3aa683a6a", "0d9c18c1-0286-443b-b3ab-09e1dea865cf",
        "1f1c5593-dd55-48fb-a6f4-4c6b172ee906", "3527571f-0bf5-4b60-973e-21fadd5673f7",
        "aad8de69-c7d5-4422-9fd5-dc86604af0d5", "254ee54c-4713-4e27-991d-ddd54a1ad000",
    ];

    static ResolverConstants() => Statics.OnReset(static () =>
    {
        foreach (var group in DefaultDownloadGroups.Values) group.DownloadComplete = false;
    });

    public static string WorldLabel(int index) => string.Format(WORLD_LABEL_FMT, index);

    static OrderedDictionary<string, DownloadGroup> GroupsOf(params string[] labels) => new(labels.Select(
        static label => KeyValuePair.Create(label, new DownloadGroup(label, DEFAULT_DOWNLOAD_TIMEOUT_SEC))));
}

/// <summary>Labels that are preloaded as soon as a condition holds.</summary>
public sealed record DownloadCondition<T>(Predicate<T> condition, IReadOnlyList<string> groups);
