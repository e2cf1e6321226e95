using GameLogging;

namespace Purlpaws;

/// <summary>
/// The game's log, by category: <c>GameLogger.Backend.Warn("No answer from {0}", address)</c>. Without a category
/// it is the general one.
/// </summary>
public static class GameLogger
{
    public static readonly CatLogger General = new("General");
    public static readonly CatLogger Backend = new("Backend");
    public static readonly CatLogger UserProfile = new("UserProfile");
    public static readonly CatLogger Resolver = new("Resolver");
    public static readonly CatLogger DlcLevels = new("DlcLevels");
    public static readonly CatLogger DlcItems = new("DlcItems");
    public static readonly CatLogger DlcStore = new("DlcStore");
    public static readonly CatLogger DlcStats = new("DlcStats");
    public static readonly CatLogger DlcQuests = new("DlcQuests");
    public static readonly CatLogger DlcLocations = new("DlcLocations");
    public static readonly CatLogger DlcWorlds = new("DlcWorlds");
    public static readonly CatLogger DlcMisc = new("DlcMisc");
    public static readonly CatLogger DlcItemViews = new("DlcItemViews");
    public static readonly CatLogger Editor = new("Editor");
    public static readonly CatLogger Menu = new("Menu");
    public static readonly CatLogger Map = new("Map");
    public static readonly CatLogger Match3 = new("Match3");
    public static readonly CatLogger Selfie = new("Selfie");
    public static readonly CatLogger Shop = new("Shop");
    public static readonly CatLogger EventBus = new("EventBus");
    public static readonly CatLogger Inventory = new("Inventory");
    public static readonly CatLogger Quests = new("Quests");
    public static readonly CatLogger GA = new("GA");
    public static readonly CatLogger GAProfiler = new("GA_Profiler");

    static readonly CatLogger[] all =
    [
        General, Backend, UserProfile, Resolver, DlcLevels, DlcItems, DlcStore, DlcStats, DlcQuests, DlcLocations, DlcWorlds,
        DlcMisc, DlcItemViews, Editor, Menu, Map, Match3, Selfie, Shop, EventBus, Inventory, Quests, GA, GAProfiler,
    ];

    /// <summary>Sets how much the categories tell; those that aren't named go back to the usual.</summary>
    public static void Setup(IReadOnlyDictionary<string, LogLevel> minLevels)
    {
        foreach (var logger in all) logger.MinLevel = minLevels.GetValueOrDefault(logger.Category, LogLevel.INFO);
    }

    public static void Debug(string message, params ReadOnlySpan<object?> values) => General.Debug(message, values);
    public static void Log(string message, params ReadOnlySpan<object?> values) => General.Info(message, values);
    public static void Info(string message, params ReadOnlySpan<object?> values) => General.Info(message, values);
    public static void Warn(string message, params ReadOnlySpan<object?> values) => General.Warn(message, values);
    public static void Error(string message, params ReadOnlySpan<object?> values) => General.Error(message, values);
}
