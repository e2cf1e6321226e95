namespace Purlpaws;

/// <summary>
/// Where the game's servers are, and the copies of their documents that come with the game. An address that begins with
/// <see cref="ContentHost.Scheme"/> leads to the game's own content, so that nothing needs a network.
/// </summary>
public sealed class ServerApi : ScriptableSettings<ServerApi>
{
    /// <summary>Seconds that an answer may stand still.</summary>
    public const float RequestTimeout = 20;

    static ServerApi Own => GetInstance();

    /// <summary>The configuration.</summary>
    public static EnvString ConfigurationUrl => Own.configurationUrl;
    public static string? LocalConfiguration => Assets.Get<string>(Own.localConfiguration);
    internal static string LocalConfigurationPath => Path.Combine(Assets.Folder, Own.localConfiguration);
    EnvString configurationUrl = new();
    string localConfiguration = "settings/profile/Configuration.json";

    /// <summary>The global config.</summary>
    public static EnvString GlobalConfigUrl => Own.globalConfigUrl;
    public static string? LocalGlobalConfig => Assets.Get<string>(Own.localGlobalConfig);
    EnvString globalConfigUrl = new();
    string localGlobalConfig = "settings/profile/GlobalConfig.json";

    /// <summary>The golden fishes' events.</summary>
    public static EnvString GoldenFishesConfigUrl => Own.goldenFishesConfigUrl;
    EnvString goldenFishesConfigUrl = new();

    /// <summary>The downloadable content, in folders by operating system and version.</summary>
    public static EnvString DlcUrl => Own.dlcUrl;
    public static EnvString DlcVersion => Own.dlcVersion;
    EnvString dlcUrl = new();
    EnvString dlcVersion = new();

    /// <summary>The list of all downloadable content.</summary>
    public static string ContentMapUrl
    {
        get
        {
            if (OverrideSettings.ContentMapUrl != "") return OverrideSettings.ContentMapUrl;
            string file = OverrideSettings.ContentMapFile;
            if (file == "") file = $"{DlcVersion.value}/contentMap.json";
            return $"{DlcUrl.value}/{PurlpawsEnvironment.operatingSystemStr}/{file}";
        }
    }

    /// <summary>Texts newer than the game's own, one folder a version if there are versions.</summary>
    public static EnvString LocalizationUrl => Own.localizationUrl;
    public static EnvBool LocalizationVersioned => Own.localizationVersioned;
    public static EnvString LocalizationVersion => Own.localizationVersion;
    EnvString localizationUrl = new();
    EnvBool localizationVersioned = new();
    EnvString localizationVersion = new();

    /// <summary>Where players get the newest version; empty if it comes by itself.</summary>
    public static string StorePage => Own.storePage;
    string storePage = "";

    /// <summary>The lists of bad words.</summary>
    public static EnvString CensorResourceUrl => Own.censorResourceUrl;
    EnvString censorResourceUrl = new();
}
