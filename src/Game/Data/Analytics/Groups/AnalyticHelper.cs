namespace Purlpaws;

/// <summary>
/// The toolbox of analytics: first steps, the payloads that callers hand to loggers, and what the rest of the game
/// leaves here for the next event. <c>AnalyticHelper.Groups</c> builds the groups that events share.
/// </summary>
public static partial class AnalyticHelper
{
    /// <summary>
    /// The reward that is being granted. Whoever grants one fills this in, has it reported, and clears it.
    /// </summary>
    public static readonly RewardCollectGroupData rewardCollectGroupData = new();

    public static readonly KnittingCollectGroupDataBase knittingCollectGroupData = new();

    /// <summary>
    /// What a package without entries grants, by package, while it is being bought. That is an <see cref="Item"/>, a
    /// dictionary of <see cref="InventoryItem"/> to count, or the name of a booster.
    /// </summary>
    public static readonly Dictionary<string, object> noEntryPackagesRewards = new();

    public static readonly DateTime unassignedClockTime = DateTime.MinValue;

    /// <summary>
    /// When the level was started and ended. The end is <see cref="unassignedClockTime"/> while the level is played.
    /// </summary>
    public static DateTime wallClockStartTime, wallClockStopTime;

    static AnalyticHelper() => Statics.OnReset(OnAppReset);

    public static ISessionAnalyticsLogger? SessionAnalyticsLogger => Core.GetOrDefault<ISessionAnalyticsLogger>();

    // Never kept: a synchronisation replaces the whole document.
    static PersistedData? Document => Core.GetOrDefault<ProfileAssistant>()?.userProfile.persistedData;
    internal static ImportantData? Important => Document?.importantData;

    /// <summary>Reports a first step, once for each player.</summary>
    public static void LogFtue(FTUEEventType type, int value = 0)
    {
        if (Important?.analytics.completedFTUEFlags is not { } flags || type < 0 || (int)type >= flags.Count) return;
        if (!flags[(int)type]) flags[(int)type] = TrySendFtue(type.ToString(), value);
    }

    /// <inheritdoc cref="LogFtue"/>
    public static void LogFtueGS(FTUEEventType type, int value = 0) => LogFtue(type, value);

    /// <summary>Reports a first step that has no <see cref="FTUEEventType"/>, once for each player.</summary>
    public static void LogDynamicFtue(string name, int value = 0)
    {
        name = name.ToSnakeCasePattern();
        if (Important?.analytics.dynamicFTUEEvents is { } sent && !sent.Contains(name) && TrySendFtue(name, value))
            sent.Add(name);
    }

    /// <summary>The name by which events know the current screen; empty before the first one.</summary>
    public static string GetLocationName() => Core.GetOrDefault<ICurrentScreen>()?.Name switch
    {
        null => "",
        SceneName.Game => "game_screen",
        var name => name,
    };

    public static Payload GetTutorialData(string name, int order) => new TutorialGroupData(name, order).ToPayload();

    public static EAnalyticTargetType ConvertToTarget(FieldTarget target) => (EAnalyticTargetType)target;

    public static string GetCurrentPetGuid() => Document?.characterData.currentCatGUID ?? "";

    public static void OnAppReset()
    {
        _catLookJson = null;
        rewardCollectGroupData.Clear();
        knittingCollectGroupData.Clear();
        noEntryPackagesRewards.Clear();
        wallClockStartTime = wallClockStopTime = unassignedClockTime;
    }

    /// <summary>
    /// Reports a step of the first hour. False before analytics have started; the step then counts when it comes again.
    /// </summary>
    static bool TrySendFtue(string name, int value)
    {
        if (SessionAnalyticsLogger is not { } logger) return false;
        logger.LogFtue(name, value);
        // This only asks for a save, so the caller's mark is still in it.
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        return true;
    }
}
