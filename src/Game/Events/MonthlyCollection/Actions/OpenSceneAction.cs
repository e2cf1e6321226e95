using Purlpaws.Tutorial;

namespace Purlpaws.MonthlyCollection.Actions;

/// <summary>Changes to a screen, unless the player is there already.</summary>
public sealed class OpenSceneAction : ICollectionAction
{
    readonly SceneManager? _sceneManager = Core.Get<SceneManager>();
    SceneContext? _context;
    bool _withFading = true;

    public Scene SceneToOpen { get; init; } = Scene.Map;

    public bool FinishedLoading => _sceneManager is { IsSceneFullyLoaded: true };

    public void SetContext(SceneContext? context, bool withFading) => (_context, _withFading) = (context, withFading);

    public void Run()
    {
        string name = SceneToOpen.GetSceneName();
        if (_sceneManager == null || _sceneManager.CurrentScene?.SceneName == name) return;
        if (SceneToOpen == Scene.FashionHut && !(Connection.IsConnected && Connection._IsNetworkReachable))
            NetworkErrorPopup.CreateAndShow(NetworkErrorType.NoConnection);
        else _sceneManager.LoadScene(name, _context, _withFading);
    }
}

/// <summary>Opens the quest list on the map.</summary>
public sealed class OpenQuestsTabAction : ICollectionAction
{
    // With a context the map knows that the player comes for something, and offers nothing else.
    readonly OpenSceneAction _openMap = CollectionActionFactory.Open(Scene.Map, new MapSceneContext());
    readonly SceneManager? _sceneManager = Core.Get<SceneManager>();
    readonly UIBottomPanelManager? _bottomPanel = Core.Get<UIBottomPanelManager>();

    public void Run()
    {
        if (_sceneManager == null || _bottomPanel == null)
        {
            GameLogger.Error("Required modules not found!");
            return;
        }
        if (_sceneManager.CurrentScene?.SceneName == SceneName.Map)
        {
            OpenQuests();
            return;
        }
        // The change would be refused, and a later visit to the map would end at the quests.
        if (_sceneManager.IsInTransition) return;
        _sceneManager.SceneLoaded += OnSceneLoaded;
        _openMap.Run();
    }

    void OnSceneLoaded(Scene scene)
    {
        if (scene != Scene.Map) return;
        _sceneManager!.SceneLoaded -= OnSceneLoaded;
        OpenQuests();
    }

    void OpenQuests()
    {
        var map = Core.Get<IMapScreen>();
        map?.BlockUnblockMap(TutorialBlockingType.Block, withCoinView: true);
        _bottomPanel!.GoToQuestTab();
        map?.BlockUnblockMap(TutorialBlockingType.Unblock, withCoinView: true);
    }
}
