namespace Purlpaws.Survey;

/// <summary>The document of all surveys.</summary>
public sealed class SurveyConfig
{
    /// <summary>The version of the document, which is sent with every answer.</summary>
    public string? version;

    public Models.Survey[] surveys = [];

    public static SurveyConfig Default() => new();

    /// <summary>A copy; what isn't given stays as it is.</summary>
    public SurveyConfig Migrate(string? newVersion, Models.Survey[]? newSurveys) => new()
    {
        version = string.IsNullOrWhiteSpace(newVersion) ? version : newVersion,
        surveys = newSurveys ?? surveys,
    };
}

/// <summary>Holds a document for those who edit one; the running game goes by its provider.</summary>
public sealed class SurveyConfigContainer
{
    public SurveyConfig config = new();
}

public interface ISurveyConfigProvider
{
    bool IsReady { get; }
    SurveyConfig? Config { get; }

    event Action<SurveyConfig>? OnConfigUpdated;
}

/// <summary>Has the document: first a stored copy, then the newest.</summary>
public sealed class SurveyConfigProvider : Component, ISurveyConfigProvider
{
    public event Action<SurveyConfig>? OnConfigUpdated;

    public bool IsReady => Config != null && UnbiasedTime.Synced;

    public SurveyConfig? Config
    {
        get;
        set
        {
            field = value;
            if (value != null) OnConfigUpdated.SafeInvoke(value);
        }
    }

    protected override void OnCreate()
    {
        if (Core.Exists<ISurveyConfigProvider>())
        {
            Destroy();
            return;
        }
        Core.Register<ISurveyConfigProvider>(this);
        new SurveyConfigDataSource().LoadDto(document =>
        {
            EngineLog.Info("Loaded config");
            Config = document;
        }, null);
    }

    protected override void OnDestroy()
    {
        if (Core.GetOrDefault<ISurveyConfigProvider>() == this) Core.Unregister<ISurveyConfigProvider>(this);
    }
}

sealed class SurveyConfigDataSource() : BaseConfigLoader<SurveyConfig>("Survey", ServerApi.LocalSurveyConfig)
{
    /// <summary>Fetches nothing, so that the built-in copy can be tried.</summary>
    public static bool DevMode { get; set; }

    protected override string GetCdnConfigPath() => DevMode ? "" : ServerApi.SurveyConfigUrl.value;
}
