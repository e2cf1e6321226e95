/*
 * Gives the level limits and intervals for fetching content, syncing saves and asking the servers
 * for news, as static properties over the settings object's fields. Down to
 * allowPingToCheckConnection the values have a configuration key; those after it are plain and
 * have none. The intervals are bare numbers in different units, so a caller must convert each by
 * its own unit.
 */
namespace Purlpaws;

// Content, saves and news from the servers.
// The files in content/settings/profile go before these values.
public sealed partial class ProjectParameters
{
    // From which level on content is fetched
    public static int MinLevelFirstPriorityDownload => Own.minLevelFirstPriorityDownload;
    /// <summary>
    /// The defaults rise from 6 over 15 to 41, so content comes in steps as the player advances.
    /// Each has its own key, and nothing here keeps that order.
    /// </summary>
    ConfigInt minLevelFirstPriorityDownload = new(nameof(MinLevelFirstPriorityDownload), 6);
    public static int MinLevelQuestPriorityDownload => Own.minLevelQuestPriorityDownload;
    ConfigInt minLevelQuestPriorityDownload = new(nameof(MinLevelQuestPriorityDownload), 15);
    public static int MinLevelLevelsPriorityDownload => Own.minLevelLevelsPriorityDownload;
    ConfigInt minLevelLevelsPriorityDownload = new(nameof(MinLevelLevelsPriorityDownload), 41);
    public static int MinLevelFashionPriorityDownload => Own.minLevelFashionPriorityDownload; // clothes
    /// <summary>
    /// Equal to the 41 for levels but under a key of its own: moving one does not move the other.
    /// </summary>
    ConfigInt minLevelFashionPriorityDownload = new(nameof(MinLevelFashionPriorityDownload), 41);
    public static int ShopClothesLevelToDisplayBeforeReachingMinLevelToDownload =>
        Own.shopClothesLevelToDisplayBeforeReachingMinLevelToDownload;
    /// <summary>
    /// Stands above the 41 of minLevelFashionPriorityDownload, though nothing here enforces it.
    /// </summary>
    ConfigInt shopClothesLevelToDisplayBeforeReachingMinLevelToDownload =
        new(nameof(ShopClothesLevelToDisplayBeforeReachingMinLevelToDownload), 63);

    // Saves
    public static int ProfileSyncTime => Own.profileSyncTime; // seconds
    ConfigInt profileSyncTime = new(nameof(ProfileSyncTime), 5);
    public static int MinLevelToPushProfile => Own.minLevelToPushProfile;
    ConfigInt minLevelToPushProfile = new(nameof(MinLevelToPushProfile), 5);

    // News from the servers
    public static int IncomingUpdateCheckInterval => Own.incomingUpdateCheckInterval; // minutes
    ConfigInt incomingUpdateCheckInterval = new(nameof(IncomingUpdateCheckInterval), 60);
    public static int ConfigsUpdateCheckIntervalMinutes => Own.configsUpdateCheckIntervalMinutes;
    ConfigInt configsUpdateCheckIntervalMinutes = new(nameof(ConfigsUpdateCheckIntervalMinutes), 60);
    public static int CensorUpdateCheckInterval => Own.censorUpdateCheckInterval; // seconds
    /// <summary>
    /// 21600 seconds are six hours; the 60 of the intervals above, copied here, would mean a check
    /// each minute.
    /// </summary>
    ConfigInt censorUpdateCheckInterval = new(nameof(CensorUpdateCheckInterval), 21600);
    public static bool AllowPingToCheckConnection => Own.allowPingToCheckConnection;
    ConfigBool allowPingToCheckConnection = new(nameof(AllowPingToCheckConnection), false);

    // Shop page, notifications and statistics
    public static string IosAppID => Own.iosAppID;
    string iosAppID = "";
    public static string ShareRewardQuestGuid => Own.shareRewardQuestGuid;
    string shareRewardQuestGuid = "";
    public static int DailyrewardHour => Own.dailyrewardHour;
    int dailyrewardHour = 10;
    public static int NotifPermReqLevel => Own.notifPermReqLevel;
    int notifPermReqLevel = 0;
    public static int NotifPermReqsMaxCountLevel => Own.notifPermReqsMaxCountLevel;
    int notifPermReqsMaxCountLevel = 0;
}
