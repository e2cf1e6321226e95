/*
 * Translates between the names of screens, the Scene values and the tabs of the bottom bar, and
 * names the engine scenes as well. ToScene and FromScene search one shared table from the top, so
 * its order decides which entry wins. Tabs go through switches of their own. An unknown name or
 * scene throws in the table lookups, whereas the tab methods log an error and fall back to the cat
 * screen.
 */
namespace Purlpaws;

/// <summary>The names by which screens are requested, and what they stand for elsewhere.</summary>
public static class SceneName
{
    public const string Map = "map";
    public const string Wardrobe = "wardrobe";
    public const string Shop = "shop";
    public const string Quest = "quest";
    /// <summary>
    /// Stands for Scene.PreLevel in the table, not for Scene.Game, which has no name here.
    /// </summary>
    public const string Game = "main";
    public const string Menu = "menu";
    public const string Cat = "mainmenu";
    public const string Knitting = "knitting";
    public const string PhotoAlbum = "photoAlbum";
    public const string MapEvent = "mapEvent";
    /// <summary>
    /// Begins with a capital, unlike the others, and ToScene compares case-sensitively:
    /// "achievements" would throw.
    /// </summary>
    public const string Achievements = "Achievements";
    public const string DailyReward = "dailyReward";
    public const string SplashScreen = "splash";
    public const string FashionHut = "fashionHut";
    public const string ReservedScreen = "reservedScreen";
    public const string VotingScreen = "votingScreen";
    public const string FashionLeaders = "fashionLeaderboard";
    public const string CollectionShop = "collection_shop";

    // "menu" is an old name of the map. ToScene still knows it, but no screen can be requested by it.
    static readonly (string Name, Scene Scene)[] scenes =
    [
        (Cat, Scene.CatScreen), (Shop, Scene.Shop), (Wardrobe, Scene.Wardrobe), (Quest, Scene.QuestScreen),
        (Map, Scene.Map), (Menu, Scene.Map), (Knitting, Scene.Knitting), (PhotoAlbum, Scene.PhotoAlbum),
        (MapEvent, Scene.MapEvent), (Achievements, Scene.Achievements), (DailyReward, Scene.DailyReward),
        (SplashScreen, Scene.Splash), (Game, Scene.PreLevel), (FashionHut, Scene.FashionHut),
        (VotingScreen, Scene.VotingScreen), (ReservedScreen, Scene.ReservedScreen),
        (FashionLeaders, Scene.FashionLeaders), (CollectionShop, Scene.CollectionShop),
    ];

    public static Scene ToScene(string name)
    {
        foreach (var entry in scenes)
            if (entry.Name == name) return entry.Scene;
        throw new ArgumentException($"Can't convert \"{name}\" to Scene. It's not supported yet");
    }

    /// <summary>
    /// Scene.Map occurs twice in the table. The entry of Map comes before that of Menu, so the
    /// result is "map"; with the two swapped it would be "menu". Scenes without an entry, such as
    /// Loading or WinScreen, throw.
    /// </summary>
    public static string FromScene(Scene scene)
    {
        foreach (var entry in scenes)
            if (entry.Scene == scene) return entry.Name;
        throw new ArgumentException($"Can't convert \"{scene}\" to SceneName. It's not supported yet");
    }

    public static string GetSceneName(this Scene scene) => FromScene(scene);

    public static string FromPanelType(PanelType panel)
    {
        switch (panel)
        {
            case PanelType.Shop: return Shop;
            case PanelType.Cat: return Cat;
            case PanelType.Play: return Map;
            case PanelType.Wardrobe: return Wardrobe;
            case PanelType.Quest: return Quest;
            // PanelType.None ends up here too and gives "mainmenu".
            default:
                EngineLog.Error($"PanelType {panel} is not supported yet. Returning default scene name (Cat screen)");
                return Cat;
        }
    }

    /// <summary>
    /// Reverses FromPanelType by way of ToScene: Play gives "map", that gives Scene.Map, and that
    /// gives Play again. For other scenes the result is Cat as well, so only the log tells the
    /// fallback from the real cat screen.
    /// </summary>
    public static PanelType ToPanelType(Scene scene)
    {
        switch (scene)
        {
            case Scene.CatScreen: return PanelType.Cat;
            case Scene.Shop: return PanelType.Shop;
            case Scene.Wardrobe: return PanelType.Wardrobe;
            case Scene.QuestScreen: return PanelType.Quest;
            case Scene.Map: return PanelType.Play;
            default:
                EngineLog.Error($"Scene {scene} is not supported yet. Returning default panel type (Cat)");
                return PanelType.Cat;
        }
    }
}

/// <summary>The names of the engine scenes.</summary>
public static class ProjectScenes
{
    /// <summary>
    /// These name engine scenes, not screens, though some texts coincide: "main" is also
    /// SceneName.Game.
    /// </summary>
    public const string splashSceneName = "splash";
    public const string menuSceneName = "menu";
    public const string mainSceneName = "main";
    public const string sandBoxSceneName = "m3sandbox";
}

public static class EngineSceneName
{
    /// <summary>
    /// Current is answered with Scenes.Active, so its result depends on the moment of the call.
    /// Unknown throws, and being 0 it is also what an unset EngineScene field holds.
    /// </summary>
    public static string ToEngineSceneName(this EngineScene scene) => scene switch
    {
        EngineScene.Splash => ProjectScenes.splashSceneName,
        EngineScene.Menu => ProjectScenes.menuSceneName,
        EngineScene.Main => ProjectScenes.mainSceneName,
        EngineScene.M3Sandbox => ProjectScenes.sandBoxSceneName,
        EngineScene.Current => Scenes.Active,
        _ => throw new ArgumentOutOfRangeException(nameof(scene), scene, null),
    };
}
