using GameLogging;

namespace Purlpaws;

/// <summary>
/// The game's log, by category: <c>GameLogger.Backend.Warn("No answer from {0}", address)</c>. Without a category
/// it is the general one.
/// </summary>
public static class GameLogger
{
    static readonly Dictionary<string, CatLogger> categories = new();
    static IReadOnlyDictionary<string, LogLevel>? minLevels;

    public static readonly CatLogger General = GetLogger("General");
    public static readonly CatLogger Backend = GetLogger("Backend");
    public static readonly CatLogger UserProfile = GetLogger("UserProfile");
    public static readonly CatLogger Resolver = GetLogger("Resolver");
    public static readonly CatLogger DlcLevels = GetLogger("DlcLevels");
    public static readonly CatLogger DlcItems = GetLogger("DlcItems");
    public static readonly CatLogger DlcStore = GetLogger("DlcStore");
    public static readonly CatLogger DlcStats = GetLogger("DlcStats");
    public static readonly CatLogger DlcQuests = GetLogger("DlcQuests");
    public static readonly CatLogger DlcLocations = GetLogger("DlcLocations");
    public static readonly CatLogger DlcWorlds = GetLogger("DlcWorlds");
    public static readonly CatLogger DlcMisc = GetLogger("DlcMisc");
    public static readonly CatLogger DlcItemViews = GetLogger("DlcItemViews");
    public static readonly CatLogger Editor = GetLogger("Editor");
    public static readonly CatLogger Menu = GetLogger("Menu");
    public static readonly CatLogger Map = GetLogger("Map");
    public static readonly CatLogger Match3 = GetLogger("Match3");
    public static readonly CatLogger Selfie = GetLogger("Selfie");
    public static readonly CatLogger Shop = GetLogger("Shop");
    public static readonly CatLogger EventBus = GetLogger("EventBus");
    public static readonly CatLogger Inventory = GetLogger("Inventory");
    public static readonly CatLogger Quests = GetLogger("Quests");
    public static readonly CatLogger GA = GetLogger("GA");
    public static readonly CatLogger GAProfiler = GetLogger("GA_Profiler");

    public static IReadOnlyDictionary<string, CatLogger> Categories => categories;

    /// <summary>The logger of a category, which may be a new one.</summary>
    public static CatLogger GetLogger(string category)
    {
        if (categories.TryGetValue(category, out var logger)) return logger;
        logger = new CatLogger(category);
        SetUp(logger);
        return categories[category] = logger;
    }

    public static CatLoggerBuilder GetLoggerBuilder(CatLogger category) => new(category);

    /// <summary>Sets how much the categories tell; those that aren't named go back to the usual.</summary>
    public static void Setup(IReadOnlyDictionary<string, LogLevel> minLevels)
    {
        GameLogger.minLevels = minLevels;
        foreach (var logger in categories.Values) SetUp(logger);
    }

    public static void SetMinLevel(CatLogger category, LogLevel level) => category.MinLevel = level;

    static void SetUp(CatLogger logger) =>
        logger.MinLevel = minLevels?.GetValueOrDefault(logger.Category, LogLevel.INFO) ?? LogLevel.INFO;

    public static void Debug(string message, params ReadOnlySpan<object?> values) => General.Debug(message, values);
    public static void Log(string message, params ReadOnlySpan<object?> values) => General.Info(message, values);
    public static void Info(string message, params ReadOnlySpan<object?> values) => General.Info(message, values);
    public static void Warn(string message, params ReadOnlySpan<object?> values) => General.Warn(message, values);
    public static void Error(string message, params ReadOnlySpan<object?> values) => General.Error(message, values);
}
