namespace Purlpaws;

/// <summary>Addresses and limits of what the game asks of platform and device.</summary>
public sealed class PlatformSettings : ScriptableSettings<PlatformSettings>
{
    static PlatformSettings Own => GetInstance();

    /// <summary>The game's id in the Android store and in crash reports.</summary>
    public static string ApplicationId => Own.applicationId;
    string applicationId = "purlpaws";

    /// <summary>The address for crash reports. If it is empty, they stay on the machine.</summary>
    public static string CrashSubmissionHost => Own.crashSubmissionHost;
    string crashSubmissionHost = "";

    /// <summary>The game does not start with this much free space or less.</summary>
    public static long MinRequiredSpaceMB => Own.minRequiredSpaceMB;
    long minRequiredSpaceMB = 50;

    public static StoreLinks AndroidStore { get => Own.androidStore; internal set => Own.androidStore = value; }
    public static StoreLinks IosStore => Own.iosStore;
    StoreLinks androidStore = new(), iosStore = new();

    /// <summary>The game's page in a store's own app and on the web; {0} is the game's id there.</summary>
    public sealed record StoreLinks(string Native = "", string Web = "");
}
