using System.Globalization;

namespace Purlpaws;

/// <summary>
/// Where the game's servers are, and the copies of their documents that come with the game. An address that begins with
/// <see cref="ContentHost.Scheme"/> or <see cref="LocalBackend.Scheme"/> leads to a server inside the game, so that
/// nothing needs a network.
/// </summary>
public sealed partial class ServerApi : ScriptableSettings<ServerApi>
{
    /// <summary>How many seconds an answer may make no progress before the request fails.</summary>
    public const float RequestTimeout = 20;

    /// <summary>How many seconds the upload of a save may make no progress before it fails.</summary>
    public const float PushRequestTimeout = 120;

    static ServerApi Own => GetInstance();

    /// <summary>The backend, ending in "/". A "{0}" in it stands for the name of the environment.</summary>
    public static EnvString TovariUri => Own.tovariUri;
    EnvString tovariUri = new(LocalBackend.Scheme);

    /// <summary>The downloadable content, in folders by operating system and then by version or bundles.</summary>
    public static EnvString DlcUrl => Own.dlcUrl;
    public static EnvString DlcVersion { get => Own.dlcVersion; set => Own.dlcVersion = value; }
    public static EnvString BundlesFolder => Own.bundlesFolder;
    EnvString dlcUrl = new();
    EnvString dlcVersion = new();
    EnvString bundlesFolder = new();

    /// <summary>Texts newer than the game's own, one folder a version if there are versions.</summary>
    public static EnvString LocalizationUrl => Own.localizationUrl;
    public static EnvBool LocalizationVersioned => Own.localizationVersioned;
    public static EnvString LocalizationVersion => Own.localizationVersion;
    EnvString localizationUrl = new();
    EnvBool localizationVersioned = new();
    EnvString localizationVersion = new();

    /// <summary>The global config, as it comes with the game; null if there is none.</summary>
    public static string? LocalGlobalConfig => BuiltIn(Own.localGlobalConfig);
    public static EnvString GlobalConfigUrl => Own.globalConfigUrl;
    string localGlobalConfig = "settings/profile/GlobalConfig.json";
    EnvString globalConfigUrl = new();

    /// <summary>The golden fishes' events, as they come with the game; null if there are none.</summary>
    public static string? LocalGoldFishConfig => BuiltIn(Own.localGoldFishConfig);
    public static EnvString GoldenFishesConfigUrl => Own.goldenFishesConfigUrl;
    string localGoldFishConfig = "";
    EnvString goldenFishesConfigUrl = new();

    /// <summary>The monthly collections, as they come with the game; null if there are none.</summary>
    public static string? LocalMonthlyCollectionConfig => BuiltIn(Own.localMonthlyCollectionConfig);
    public static EnvString MonthlyCollectionConfigUrl => Own.monthlyCollectionConfigUrl;
    string localMonthlyCollectionConfig = "";
    EnvString monthlyCollectionConfigUrl = new();

    /// <summary>The surveys, as they come with the game; null if there are none.</summary>
    public static string? LocalSurveyConfig => BuiltIn(Own.localSurveyConfig);
    public static EnvString SurveyConfigUrl => Own.surveyConfigUrl;
    string localSurveyConfig = "";
    EnvString surveyConfigUrl = new();

    /// <summary>The rewards calendars, as they come with the game; null if there are none.</summary>
    public static string? LocalRewardsCalendarConfig => BuiltIn(Own.localRewardsCalendarConfig);
    public static EnvString RewardsCalendarUrl => Own.rewardsCalendarConfigUrl;
    string localRewardsCalendarConfig = "";
    EnvString rewardsCalendarConfigUrl = new();

    /// <summary>The lists of bad words.</summary>
    public static EnvString CensorResourceUrl => Own.censorResourceUrl;
    EnvString censorResourceUrl = new();

    /// <summary>The link that goes with a shared photo.</summary>
    public static EnvString ShareUrl => Own.shareUrl;
    EnvString shareUrl = new();

    /// <summary>The configuration, as it comes with the game; null if there is none.</summary>
    public static string? LocalConfiguration => BuiltIn(Own.localConfiguration);
    public static EnvString ConfigurationUrl => Own.configurationUrl;
    internal static string LocalConfigurationPath => Path.Combine(Assets.Folder, Own.localConfiguration);
    string localConfiguration = "settings/profile/Configuration.json";
    EnvString configurationUrl = new();

    /// <summary>The page where players get the newest version; empty if updates come by themselves.</summary>
    public static string StorePage => Own.storePage;
    string storePage = "";

    public static string DlcFullPath => $"{SystemFolder}/{BundlesFolder.value}";
    public static string CatalogFullPath => $"{SystemFolder}/{DlcVersion.value}";
    public static string ContentMapListUrl => FormatCDN("contentMapList.json");

    /// <summary>The list of all downloadable content, unless a developer's overrides name another.</summary>
    public static string ContentMapUrl =>
        OverrideSettings.ContentMapUrl != "" ? OverrideSettings.ContentMapUrl
        : OverrideSettings.ContentMapFile != "" ? $"{SystemFolder}/{OverrideSettings.ContentMapFile}"
        : FormatCDN("contentMap.json");

    static string SystemFolder => $"{DlcUrl.value}/{PurlpawsEnvironment.operatingSystemStr}";

    /// <summary>Sets the version of the downloadable content for every environment, until the game ends.</summary>
    public static void SetDlcVersion(string version) => DlcVersion = new EnvString(version);

    /// <summary>
    /// Sets the version of the texts by the full version of a table, for every environment, until the game ends.
    /// </summary>
    public static void SetLocalizationVersion(string fullVersion) =>
        Own.localizationVersion = new EnvString(LocalizationVersionUtils.GetLocaleVersionValue(fullVersion));

    /// <summary>Fills the arguments into the format that the setting holds.</summary>
    public static string FormatURL(EnvString setting, params object?[] args) => Format(setting.value, args);

    /// <summary>Appends to an address a path with its arguments. Braces in the address itself are left alone.</summary>
    public static string FormatURL(string url, string format, params object?[] args) => url + Format(format, args);

    public static string FormatURL(EnvString setting, string format, params object?[] args) =>
        Format(setting.value + format, args);

    public static string FormatURL(EnvString setting, EnvType environment, string format, params object?[] args) =>
        Format(setting.GetValue(PurlpawsEnvironment.operatingSystem, environment) + format, args);

    /// <summary>An address below the content's current version.</summary>
    public static string FormatCDN(string format, params object?[] args) =>
        FormatURL(CatalogFullPath + "/", format, args);

    public static string AddParamToURL(string url, string name, string value)
    {
        int query = url.IndexOf('?');
        char separator = query > 0 && query < url.Length - 1 ? '&' : '?';
        return $"{url}{separator}{Uri.EscapeDataString(name)}={Uri.EscapeDataString(value)}";
    }

    static string Format(string format, object?[] args) => string.Format(CultureInfo.InvariantCulture, format, args);

    /// <summary>The text of a document that comes with the game; null if there is none.</summary>
    static string? BuiltIn(string path) => path == "" ? null : Assets.Get<string>(path);
}
