/*
 * Declares the game's log categories, whose names tie loggers to their settings. GameLogger makes
 * its loggers from the fields and its Categories dictionary from All. Categories are equal when
 * their names are, so a key read by LoggerConfig.Load reaches a category here only if spelling and
 * case agree.
 */
using GameLogging;

namespace Purlpaws;

/// <summary>The categories of the game's log. <c>content/settings/core/loggerConfig.json</c> names them.</summary>
public static class GameLoggerCategories
{
    public static readonly Category General = new("General");
    public static readonly Category Backend = new("Backend");
    public static readonly Category UserProfile = new("UserProfile");
    public static readonly Category Resolver = new("Resolver");
    public static readonly Category DlcLevels = new("DlcLevels");
    public static readonly Category DlcItems = new("DlcItems");
    public static readonly Category DlcStore = new("DlcStore");
    public static readonly Category DlcStats = new("DlcStats");
    public static readonly Category DlcQuests = new("DlcQuests");
    public static readonly Category DlcLocations = new("DlcLocations");
    public static readonly Category DlcWorlds = new("DlcWorlds");
    public static readonly Category DlcMisc = new("DlcMisc");
    public static readonly Category DlcItemViews = new("DlcItemViews");
    public static readonly Category Editor = new("Editor");
    public static readonly Category Menu = new("Menu");
    public static readonly Category Map = new("Map");
    public static readonly Category Match3 = new("Match3");
    public static readonly Category Selfie = new("Selfie");
    public static readonly Category Shop = new("Shop");
    public static readonly Category EventBus = new("EventBus");
    public static readonly Category Inventory = new("Inventory");
    public static readonly Category Quests = new("Quests");
    public static readonly Category GA = new("GA");
    /// <summary>
    /// The underscore counts: settings under "GAProfiler" would belong to a different category, and
    /// this one would stay at CategoryConfig.Usual.
    /// </summary>
    public static readonly Category GAProfiler = new("GA_Profiler");

    /// <summary>
    /// Must stay below the fields: static initializers run from top to bottom, so above them it
    /// would hold nulls, and building Categories would fail. A new category is found there only if
    /// it is added here too, and a name used twice makes ToDictionary throw.
    /// </summary>
    internal static readonly Category[] All =
    [
        General, Backend, UserProfile, Resolver, DlcLevels, DlcItems, DlcStore, DlcStats, DlcQuests,
        DlcLocations, DlcWorlds, DlcMisc, DlcItemViews, Editor, Menu, Map, Match3, Selfie, Shop,
        EventBus, Inventory, Quests, GA, GAProfiler,
    ];
}
