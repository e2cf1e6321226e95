/*
 * Creates one inactive node for each screen below a shared root and gives the list to the
 * SceneManager, which starts at the splash. A second method ties scene names to the builders that
 * fill them.
 */
namespace Purlpaws;

/// <summary>All screens of the game: a line for each.</summary>
static class GameScreens
{
    public static void Build()
    {
        var root = new Node("Screens");
        var start = Add<Splash>("Splash");
        PseudoScene[] screens = [start, Add<Game>("Game"), Add<MapBridge>("Map")];
        root.Add(new SceneController());
        root.Add(new FadeController());
        root.Add(new SceneManager { scenes = screens, startScene = start });

        // The initializer runs before Add, so the component joins a node that is already inactive.
        T Add<T>(string name) where T : PseudoScene, new() => new Node(name, root) { Active = false }.Add<T>();
    }

    public static void RegisterEngineScenes()
    {
        Scenes.Register(ProjectScenes.splashSceneName, SplashScene.Build);
        Scenes.Register(ProjectScenes.menuSceneName, static () => { });
        Scenes.Register(ProjectScenes.mainSceneName, Game.BuildScene);
    }
}
