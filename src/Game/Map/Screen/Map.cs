using Purlpaws.DLC;
using Purlpaws.RewardsCalendar;

namespace Purlpaws;

/// <summary>
/// The map screen: it shows one world in a <see cref="MapView"/>, starts levels and travels between worlds. It is a
/// service from the beginning of its entry until it is left. README.md tells which file holds what.
/// </summary>
public sealed partial class Map : PseudoScene, IMapScreen, IYarnRewardPopup
{
    bool _acceptInput, _mapFullyLoaded;

    public Map() => nextWorldDownload = new(this);

    public override string SceneName => Purlpaws.SceneName.Map;
    public override EngineScene Level => EngineScene.Menu;
    public override bool DoShowOverlayOnLoad => true;

    /// <summary>The view of the shown world; null while the map is not shown.</summary>
    public MapView? mapView { get; private set; }

    /// <summary>The world that is shown, or was shown last.</summary>
    public World? CurrentWorld { get; private set; }

    /// <summary>
    /// The map answers taps and drags. The greeting, a trip and a change of screen hold the input by
    /// themselves, so nobody's <see cref="SetAcceptInput"/> gives it back too early.
    /// </summary>
    public bool acceptInput => _acceptInput && !IsBusy && !Screens.IsInTransition;

    public bool IsOpeningSomething => Bar.IsButtonPressed || Calendar is { IsShowingRewardsCalendar: true };

    /// <summary>How many arrows on the map have not ended by themselves. Nothing reads this.</summary>
    public int _showingArrowsCount { get; private set; }

    public bool CanBack => acceptInput && Node.Active && !IsOpeningSomething;

    /// <summary>The bar may refuse a key, and the next one has to come here too.</summary>
    public bool CanBackMore => true;

    // All of these start before the first screen is left.
    static UIBottomPanelManager Bar => Core.Get<UIBottomPanelManager>()!;
    static SceneManager Screens => Core.Get<SceneManager>()!;
    static UIManager Popups => Core.Get<UIManager>()!;
    static WorldDB Worlds => Core.Get<WorldDB>()!;
    static Resolver Downloads => Core.Get<Resolver>()!;
    static UserProfile Profile => Core.Get<SaveGameAssistant>()!.userProfile;
    static ImportantData Saved => Profile.persistedData.importantData;

    static QuestController? questController => Core.GetOrDefault<QuestController>();
    static RewardsCalendarLogic? Calendar => Core.GetOrDefault<RewardsCalendarLogic>();

    /// <summary>How many levels lie in the worlds before the shown one.</summary>
    int StartLevel => CurrentWorld == null ? 0 : Worlds.GetStartLevel(CurrentWorld);

    /// <summary>The two can overlap: a popup of the greeting may send the player to another world.</summary>
    bool IsBusy => isGreeting || isTravelling;

    public bool IsAcceptInput() => acceptInput;

    public void SetAcceptInput(bool accept) => _acceptInput = accept;

    /// <summary>Switches the input of the map and of all that stands round it.</summary>
    public void SetInputEnabled(bool on)
    {
        _acceptInput = on;
        _curtainMenu.Alive()?.SetInputEnabled(on);
        ShowPlatformButton(on, OrvantaController.OverlayState.None);
        SetBlocked(OverlayBlockables(withCoinView: true), !on);
        Bar.AcceptInput(on && !IsBusy);
    }

    public void Back()
    {
        if (acceptInput) Bar.GoToPrevScene();
    }

    /// <summary>Where a level lies, seen from the shown world.</summary>
    public WorldType WorldForLevel(int level) =>
        level > GetEndLevelInWorld() ? WorldType.Next : level > StartLevel ? WorldType.Current : WorldType.Previous;

    public WorldType WorldRelativeToWorld(string worldGuid) =>
        Worlds.WorldRelativeWorld(CurrentWorld?.worldGUID, worldGuid);

    public int GetEndLevelInWorld() => StartLevel + (CurrentWorld?.GetLevelsCount() ?? 0);

    /// <summary>How many levels of the whole map lie before the location; 0 for one that no world has.</summary>
    public int GetStartLevel(MapLocation location)
    {
        int levels = 0;
        foreach (var place in Worlds.dataList.SelectMany(static world => world.locations))
        {
            if (place.guid == location.locationGUID) return levels;
            levels += place.levelsCount;
        }
        return 0;
    }

    /// <summary>The button of a level; null if its location has not come into view.</summary>
    public LevelButton? GetLevelButton(int level) => mapView?.GetLocations()
        .Select(location => location.GetLevelButton(level)).FirstOrDefault(static button => button != null);

    public void ShowMapOnLevel(int level, bool force) => mapView?.ScrollTo(level, force, withArrow: true);

    public void ShowMapOnAvatar(int level, bool force) => mapView?.ScrollToAvatar(level, force, withArrow: true);

    public void ShowMapOnEventButton(string guid, bool force, bool withArrow) =>
        mapView?.ScrollTo(guid, force, withArrow);

    public void OnMapArrowShow() => _showingArrowsCount++;
    public void OnMapArrowHide() => _showingArrowsCount--;

    public static void DEBUG_AddLevel(int levels)
    {
        if (Core.Get<ProfileAssistant>() is not { } profile) return;
        if (Core.Get<LevelDB>()?.FindLevelInfo(profile.CurrentLevel + levels) == null) return;
        profile.AddLevel(levels);
        Core.GetOrDefault<Map>()?.NavigateAvatar();
    }

    protected override void OnCreate()
    {
        Screens.SceneLoaded += OnSceneLoaded;
        if (Screens.GetScene<Game>() is { } game)
            game.onLevelEnd += OnLevelEnd;
        else
            EngineLog.Warning("Game subsystem is null. Smooth background world downloading may not work in some cases");
    }

    void OnSceneLoaded(Scene scene)
    {
        greetings.HasPlayed |= scene.IsGameScene();
        if (scene != Scene.Map) return;
        _mapFullyLoaded = true;
        // The change of screen has just opened the bar.
        if (IsBusy) Bar.AcceptInput(false);
    }

    static void ShowPlatformButton(bool isShown, OrvantaController.OverlayState state) =>
        Core.GetOrDefault<OrvantaController>()?.ShowMenuButton(isShown, state);

    static void HidePlatformButton() => ShowPlatformButton(false, OrvantaController.OverlayState.None);

    static void UnlockPlatformButton() => ShowPlatformButton(true, OrvantaController.OverlayState.Unlocked);

    /// <summary>Leaves for a screen that has no bottom bar.</summary>
    internal static void LeaveFor(string sceneName, SceneContext? context)
    {
        Screens.LoadScene(sceneName, context);
        Bar.DestroyUi();
    }
}
