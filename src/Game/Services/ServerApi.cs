namespace Purlpaws;

/// <summary>
/// Where the game's servers are. An address that begins with "content:/" is a file among the game's own content, which
/// stands in for the content host: so nothing here needs a network.
/// </summary>
public sealed partial class ServerApi : ScriptableSettings<ServerApi>
{
    /// <summary>Seconds that an answer may take.</summary>
    public const float RequestTimeout = 20;

    static ServerApi Own => GetInstance();

    /// <summary>The configuration: its current address and the copy that comes with the game.</summary>
    public static EnvString ConfigurationUrl => Own.configurationUrl;
    EnvString configurationUrl = new();
    public static string? LocalConfiguration => ContentFiles.Read(Own.localConfiguration);
    string localConfiguration = "settings/profile/Configuration.json";
}
