using GameLogging;

namespace Purlpaws;

/// <summary>
/// The game's log, by category: <c>GameLogger.Backend.Warn("No answer from {0}", address)</c>. Without a category
/// it is the general one.
/// </summary>
public static partial class GameLogger
{
    static LoggerConfig config = new();

    /// <summary>The game's own categories by their names.</summary>
    public static IReadOnlyDictionary<string, Category> Categories { get; } =
        GameLoggerCategories.All.ToDictionary(static category => category.Name);

    /// <summary>A logger for any category, also a new one.</summary>
    public static CatLogger GetLogger(Category category) => new(category);

    public static CatLoggerBuilder GetLoggerBuilder(Category category) => new(GetLogger(category));

    /// <summary>Sets how much the categories tell; those that aren't named go back to the usual.</summary>
    public static void Setup(LoggerConfig config) => GameLogger.config = config;

    public static void SetMinLevel(Category category, LogLevel level) =>
        config.CategoryConfigMap[category] = ConfigOf(category) with { MinLevel = level };

    public static void Debug(string message, params ReadOnlySpan<object?> values) => General.Debug(message, values);
    public static void Log(string message, params ReadOnlySpan<object?> values) => General.Log(message, values);
    public static void Info(string message, params ReadOnlySpan<object?> values) => General.Info(message, values);
    public static void Warn(string message, params ReadOnlySpan<object?> values) => General.Warn(message, values);
    public static void Error(string message, params ReadOnlySpan<object?> values) => General.Error(message, values);

    public static void Debug(Category category, string message, params ReadOnlySpan<object?> values) =>
        GetLogger(category).Debug(message, values);
    public static void Log(Category category, string message, params ReadOnlySpan<object?> values) =>
        GetLogger(category).Log(message, values);
    public static void Info(Category category, string message, params ReadOnlySpan<object?> values) =>
        GetLogger(category).Info(message, values);
    public static void Warn(Category category, string message, params ReadOnlySpan<object?> values) =>
        GetLogger(category).Warn(message, values);
    public static void Error(Category category, string message, params ReadOnlySpan<object?> values) =>
        GetLogger(category).Error(message, values);

    internal static CategoryConfig ConfigOf(Category category) =>
        config.CategoryConfigMap.GetValueOrDefault(category) ?? CategoryConfig.Usual;
}
