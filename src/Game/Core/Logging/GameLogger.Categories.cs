/*
 * Gives the game's categories ready loggers, and builders for messages put together in steps. The
 * loggers are made once, with GameLogger's static fields, by passing the fields of
 * GameLoggerCategories to GetLogger. A builder property wraps the logger of the same category in a
 * new CatLoggerBuilder at each read. No level is fixed here: it is looked up when a message is
 * written, so Setup and SetMinLevel also work on these fields.
 */
using GameLogging;

namespace Purlpaws;

// For each category a logger, and a builder for long messages.
public static partial class GameLogger
{
    /// <summary>
    /// GameLogger's methods that take no category write through this one. C# sets no order between
    /// the static initializers of a partial class that is spread over files, so GetLogger must not
    /// come to depend on config or Categories, which may still be null here.
    /// </summary>
    public static readonly CatLogger General = GetLogger(GameLoggerCategories.General);
    public static readonly CatLogger Backend = GetLogger(GameLoggerCategories.Backend);
    public static readonly CatLogger UserProfile = GetLogger(GameLoggerCategories.UserProfile);
    public static readonly CatLogger Resolver = GetLogger(GameLoggerCategories.Resolver);
    public static readonly CatLogger DlcLevels = GetLogger(GameLoggerCategories.DlcLevels);
    public static readonly CatLogger DlcItems = GetLogger(GameLoggerCategories.DlcItems);
    public static readonly CatLogger DlcStore = GetLogger(GameLoggerCategories.DlcStore);
    public static readonly CatLogger DlcStats = GetLogger(GameLoggerCategories.DlcStats);
    public static readonly CatLogger DlcQuests = GetLogger(GameLoggerCategories.DlcQuests);
    public static readonly CatLogger DlcLocations = GetLogger(GameLoggerCategories.DlcLocations);
    public static readonly CatLogger DlcWorlds = GetLogger(GameLoggerCategories.DlcWorlds);
    public static readonly CatLogger DlcMisc = GetLogger(GameLoggerCategories.DlcMisc);
    public static readonly CatLogger DlcItemViews = GetLogger(GameLoggerCategories.DlcItemViews);
    public static readonly CatLogger Editor = GetLogger(GameLoggerCategories.Editor);
    public static readonly CatLogger Menu = GetLogger(GameLoggerCategories.Menu);
    public static readonly CatLogger Map = GetLogger(GameLoggerCategories.Map);
    public static readonly CatLogger Match3 = GetLogger(GameLoggerCategories.Match3);
    public static readonly CatLogger Selfie = GetLogger(GameLoggerCategories.Selfie);
    public static readonly CatLogger Shop = GetLogger(GameLoggerCategories.Shop);
    public static readonly CatLogger EventBus = GetLogger(GameLoggerCategories.EventBus);
    public static readonly CatLogger Inventory = GetLogger(GameLoggerCategories.Inventory);
    public static readonly CatLogger Quests = GetLogger(GameLoggerCategories.Quests);
    public static readonly CatLogger GA = GetLogger(GameLoggerCategories.GA);
    public static readonly CatLogger GAProfiler = GetLogger(GameLoggerCategories.GAProfiler);

    /// <summary>
    /// A property and not a field, because a builder keeps its text: a shared one would mix the
    /// messages of different callers. Read it once into a using variable and append to that; a
    /// second read gives another, empty builder, and one that isn't disposed logs nothing.
    /// </summary>
    public static CatLoggerBuilder GeneralBuilder => new(General);
    public static CatLoggerBuilder BackendBuilder => new(Backend);
    public static CatLoggerBuilder UserProfileBuilder => new(UserProfile);
    public static CatLoggerBuilder ResolverBuilder => new(Resolver);
    public static CatLoggerBuilder DlcLevelsBuilder => new(DlcLevels);
    public static CatLoggerBuilder DlcItemsBuilder => new(DlcItems);
    public static CatLoggerBuilder DlcStoreBuilder => new(DlcStore);
    public static CatLoggerBuilder DlcStatsBuilder => new(DlcStats);
    public static CatLoggerBuilder DlcQuestsBuilder => new(DlcQuests);
    public static CatLoggerBuilder DlcLocationsBuilder => new(DlcLocations);
    public static CatLoggerBuilder DlcWorldsBuilder => new(DlcWorlds);
    public static CatLoggerBuilder DlcMiscBuilder => new(DlcMisc);
    public static CatLoggerBuilder DlcItemViewsBuilder => new(DlcItemViews);
    public static CatLoggerBuilder EditorBuilder => new(Editor);
    public static CatLoggerBuilder MenuBuilder => new(Menu);
    public static CatLoggerBuilder MapBuilder => new(Map);
    public static CatLoggerBuilder Match3Builder => new(Match3);
    public static CatLoggerBuilder SelfieBuilder => new(Selfie);
    public static CatLoggerBuilder ShopBuilder => new(Shop);
    public static CatLoggerBuilder EventBusBuilder => new(EventBus);
    public static CatLoggerBuilder InventoryBuilder => new(Inventory);
    public static CatLoggerBuilder QuestsBuilder => new(Quests);
    public static CatLoggerBuilder GABuilder => new(GA);
    /// <summary>
    /// Its text goes out at INFO, so a minimum of WARN for this category drops the whole message,
    /// but only at Dispose, after it has been put together.
    /// </summary>
    public static CatLoggerBuilder GAProfilerBuilder => new(GAProfiler);
}
