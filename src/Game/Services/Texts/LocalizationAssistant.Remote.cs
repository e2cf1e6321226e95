namespace Purlpaws;

public sealed partial class LocalizationAssistant
{
    /// <summary>The address of a language's newest texts; null if this build has none.</summary>
    public static string? GetUrl(string language) => GetUrl(language, PurlpawsEnvironment.envType);

    public static string? GetUrl(string language, EnvType environment) =>
        GetCdnUrl(environment) is { } folder ? $"{folder}/{language}.xml" : null;

    /// <summary>The folder with the tables of all languages.</summary>
    public static string? GetCdnUrl(EnvType environment)
    {
        var system = PurlpawsEnvironment.operatingSystem;
        string folder = ServerApi.LocalizationUrl.GetValue(system, environment);
        if (string.IsNullOrWhiteSpace(folder)) return null;
        return ServerApi.LocalizationVersioned.GetValue(system, environment)
            ? $"{folder}/{ServerApi.LocalizationVersion.GetValue(system, environment)}"
            : folder;
    }

    /// <summary>Hands over the texts of the last download at once, then the current ones. What is broken, or older than
    /// what is here, changes nothing: a host may lag behind the game or behind itself.</summary>
    public void LoadRemote(string url, Action<Dictionary<string, string>?> onTable)
    {
        GameLogger.Info("LocalizationAssistant.LoadRemote: begin loading of {0}", url);
        var request = Request<string>.Get(url).SetTextParser(static text => text).SetCacheableDownloadHandler();
        var version = ContentBuild.VersionOf(Assets.Folder);
        if (request.CachedText is { Length: > 0 } stored) Take(stored);
        this.WaitForSubsystem<Client>(client => client.Send(request,
            answered =>
            {
                if (!Take(answered.result!)) answered.ForgetAnswer();
            },
            failed => GameLogger.Warn(
                "LocalizationAssistant.LoadRemote: request failed with following error:\n{0}", failed.error)));

        bool Take(string text)
        {
            if (Load(text) is not { Count: > 0 } table) return false;
            if (VersionOf(text) is { } theirs)
            {
                if (theirs < version) return false;
                version = theirs;
            }
            onTable(table);
            return true;
        }
    }

    /// <summary>A table that arrives after the player has chosen another language comes too late.</summary>
    void LoadNewerPhrases()
    {
        string language = current_language;
        if (GetUrl(language) is not { } url) return;
        LoadRemote(url, table =>
        {
            if (current_language != language || table == null) return;
            LoadPhrases(table);
            RefreshLocalizedTexts();
        });
    }
}
