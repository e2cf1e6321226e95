namespace GameLogging;

/// <summary>A channel of the log. Two of one name are the same.</summary>
public sealed record Category(string Name);

/// <param name="MinLevel">What is less important than this is dropped.</param>
/// <param name="Color">Of the category's name where a label shows the log; empty for none.</param>
public sealed record CategoryConfig(LogLevel MinLevel = LogLevel.INFO, string Color = "")
{
    public static readonly CategoryConfig Usual = new();
}

/// <summary>How much each category tells.</summary>
public sealed class LoggerConfig
{
    const string CONFIGURATION_FILE = "settings/core/loggerConfig.json";

    public Dictionary<Category, CategoryConfig> CategoryConfigMap { get; init; } = new();

    /// <summary>The game's own; empty without a file.</summary>
    public static LoggerConfig Load() => new()
    {
        CategoryConfigMap = FileUtils
            .ReadJSON<Dictionary<string, CategoryConfig>>(Path.Combine(Assets.Folder, CONFIGURATION_FILE))
            .ToDictionary(static entry => new Category(entry.Key), static entry => entry.Value),
    };
}
