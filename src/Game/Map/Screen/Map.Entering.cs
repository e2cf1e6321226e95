using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

// Entering and leaving: which world is shown, where the camera starts, and what is given back at the end.
public sealed partial class Map
{
    const float AvatarPatience = 5;

    /// <summary>How far the tap areas of a world's first and last button reach towards its ends.</summary>
    const float OuterButtonReach = 200;

    /// <summary>The templates of the shown world, from the bottom to the top.</summary>
    List<MapLocation> locations = [];

    /// <summary>The worlds whose templates are held; after a jump there is more than one.</summary>
    readonly HashSet<World> loadedWorlds = [];

    /// <summary>A location has come into view and has its buttons.</summary>
    public event Action? OnCreateLocationEv;

    public override IEnumerator OnEnter(SceneContext? context)
    {
        yield return base.OnEnter(context);
        if (Core.GetOrDefault<Map>() != this) yield break;

        // First, or the map would refuse the jump to a quest in another world.
        _acceptInput = true;
        if (context is MapSceneContext { guid.Length: > 0 } target)
            questController?.CheckQuestStart(target.guid, fromMap: true, prevQuestGuid: "", target.withArrow);
        StartFirstVisit(context is MapSceneContext { level: > 0 and var wanted } ? wanted : null);
        Core.GetOrDefault<OrvantaController>()?.CheckUserAuth();
        Core.GetOrDefault<QuestAnalytics>()?.Subscribe();
    }

    public override IEnumerator OnExit()
    {
        yield return base.OnExit();
        if (Core.GetOrDefault<Map>() != this) yield break;
        Core.Unregister(this);
        Core.Unregister<IMapScreen>(this);
        Core.Unregister<IYarnRewardPopup>(this);
    }

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        cameFrom = SceneHelper.CurrentScene;
        if (Core.GetOrDefault<Map>() is { } other)
        {
            GameLogger.Error("Map already exists");
            if (other != this) Node.Destroy();
            yield break;
        }

        _acceptInput = false;
        Core.RegisterIfNotExist(new MapEventBus());
        Popups.RegisterBackable(this);
        Core.Register(this);
        Core.Register<IMapScreen>(this);
        Core.Get<CameraManager>()?.MapSetUp();
        Downloads.EventBus.onContentLoadComplete += OnDLCLoadComplete;
        Downloads.EventBus.onBeforeLoadedContentRelease += OnBeforeDLCUpdate;
        UnlockPlatformButton();

        // Each in a routine of its own: if one fails, the player still gets the bar to leave by.
        yield return StartRoutine(CreateUI().AsIEnumerator());
        yield return StartRoutine(CreateMap(context as MapSceneContext));
        Core.Register<IYarnRewardPopup>(this);
        RequestNotificationsPermissions();
        isEventful = context is MapSceneContext;
        StartRoutine(OnEnterPostProcess());
        if (CanShowMapScroll()) LookPastCurrentLevel();
    }

    protected override IEnumerator OnBeforeExit()
    {
        HidePlatformButton();
        _mapFullyLoaded = isGreeting = isTravelling = false;
        Popups.UnRegisterBackable(this);
        questController?.onQuestCompleteFinish -= QuestCompleteFinish;
        Downloads.EventBus.onContentLoadComplete -= OnDLCLoadComplete;
        Downloads.EventBus.onBeforeLoadedContentRelease -= OnBeforeDLCUpdate;
        EndFirstVisit();
        // The bar and the curtain go on to other screens, in whatever state a trip, a lesson or a popup has left them.
        Bar.DisableEnableButtons(block: false);
        _curtainMenu.Alive()?.SetInputEnabled(true);
        _acceptInput = false;

        DestroyPopups();
        nextWorldDownload.Unwatch();
        DestroyOverlay();
        Core.Get<CameraManager>()?.CommonSetUp();
        DestroyView();
        ReleaseLoadedAssets();
        Core.GetOrDefault<QuestAnalytics>()?.Unsubscribe();
        yield break;
    }

    IEnumerator CreateMap(MapSceneContext? context)
    {
        var creation = Helpers.CreateInstanceAsync<MapView>(Footprint.MapViewPrefab);
        yield return creation;
        if ((mapView = creation.Result) is not { } view) yield break;
        view.onMoveToNextWorld += OnMoveToNextWorld;
        view.onMoveToPrevWorld += OnMoveToPrevWorld;
        view.onCreateLocation += OnCreateLocation;

        if (WorldAskedFor(context) is { } world && LevelsHelper.IsWorldDownloaded(world))
            yield return EnterMapWithConfig(view, world, context!);
        else
            yield return EnterWherePlayerIs(view);
    }

    /// <summary>The world of the context's level, or else of its party.</summary>
    static World? WorldAskedFor(MapSceneContext? context)
    {
        if (context == null) return null;
        if (context.level != 0) return Worlds.GetWorldWithLevel(context.level);
        var quest = context.guid == "" ? null : Core.Get<QuestManager>()?.GetQuest(context.guid);
        return quest?.questType == QuestType.VisitMapEvent ? EventButton.WorldOf(quest) : null;
    }

    IEnumerator EnterMapWithConfig(MapView view, World world, MapSceneContext context)
    {
        yield return Arrive(view, world);
        NavigateAvatar();
        if (context.level != 0)
        {
            view.ScrollTo(context.level, force: true, context.withArrow);
        }
        else
        {
            // A party's quest in the quest list names the one that the board goes by.
            string? party = Core.Get<QuestManager>()?.GetQuest(context.guid)?.PayloadText("quest");
            view.ScrollTo(party ?? context.guid, force: true, context.withArrow);
        }
        view.mapCameraInitialized = true;
    }

    IEnumerator EnterWherePlayerIs(MapView view)
    {
        int total = Worlds.GetTotalLevels(), current = Saved.currentLevel;
        // The flight begins where the last world ends. An endless level is offered at the map's end, wherever it lies.
        int target = LevelsHelper.WorldToFlyTo() is { } unseen ? Worlds.GetStartLevel(unseen)
            : Screens.CurrentScene is Game { WasEndless: false } ? Saved.lastVisitedLevel : Math.Min(current, total);
        var world = LevelsHelper.IsWorldReadyForLevel(target)
            ? Worlds.GetWorldWithLevel(target) : LevelsHelper.GetLastDownloadedWorld();
        if (world == null) yield break;

        yield return Arrive(view, world);
        yield return WorldForLevel(target) switch
        {
            WorldType.Previous => view.ScrollToDownCor(force: true),
            WorldType.Next => view.ScrollToTopCor(force: true),
            _ when target == total && LevelsHelper.IsUnlimitedLevels() =>
                view.ScrollToUnlimLevelCor(target, force: true, withArrow: false),
            // With that button in the middle, the ribbons would cover the signs at the world's end.
            _ when target == GetEndLevelInWorld() => view.ScrollToTopCor(force: true),
            // The pet hops from the level before, which can be more than half a screen away: both are in sight.
            _ when target == current - 1 || (target == current && Saved.lastClickedLevel < current) => view.ScrollToCor(
                (view.GetPositionForLevel(current - 1).Y + view.GetPositionForLevel(current).Y) / 2, force: true),
            _ => view.ScrollToLevelCor(target, force: true, withArrow: false),
        };
        NavigateAvatar();
        view.mapCameraInitialized = true;
    }

    IEnumerator Arrive(MapView view, World world)
    {
        // Before the first location is made, which may be the one that carries the endless button.
        yield return view.PreloadInfiniteLevelsPrefab();
        yield return ShowWorld(view, world, ZeppelinController.Side.Up);
        yield return AtMost(AvatarPatience, () => view.avatar != null);
    }

    async Task ShowWorld(MapView view, World world, ZeppelinController.Side side)
    {
        CurrentWorld = world;
        locations = await GetWorldLocations(world);
        if (view.IsAlive()) view.Setup(StartLevel, [.. locations], side);
    }

    /// <summary>A location whose template is missing is left out.</summary>
    async Task<List<MapLocation>> GetWorldLocations(World world)
    {
        if (!Downloads.IsWorldDownloaded(world.index)) await Downloads.PreloadWorld(world.index);
        loadedWorlds.Add(world);
        var templates = new List<MapLocation>();
        foreach (var place in world.locations)
        {
            if (await Core.Get<LocationDB>()!.GetLocationAsync(place.guid) is { } template)
                templates.Add(template);
            else
                EngineLog.Error("[Map] GetWorldLocations - GetLocationAsync - map location is null");
        }
        return templates;
    }

    void OnCreateLocation(MapLocation location) => InitLocation(location).Forget();

    async Task InitLocation(MapLocation location)
    {
        await location.Init(GetStartLevel(location));
        if (!location.IsAlive()) return;
        location.OnAvatarJump += OnAvatarJump;
        WidenOuterButtons(location);
        OnCreateLocationEv.SafeInvoke();
    }

    void WidenOuterButtons(MapLocation location)
    {
        if (locations.Count <= 2 || location.levelButtons is not [var lowest, ..]) return;
        var withLevels = locations.FindAll(static template => template.GetLevelCount() > 0);
        if (withLevels[0].locationGUID == location.locationGUID)
            lowest.ExtendCollider(OuterButtonReach, -Vector2.UnitY);
        if (withLevels[^1].locationGUID == location.locationGUID)
            location.levelButtons[^1].ExtendCollider(OuterButtonReach, Vector2.UnitY);
    }

    void DestroyView()
    {
        if (mapView.Alive() is { } view)
        {
            view.PrepareToExit();
            view.ReleaseLocationButtons();
            view.Node.Destroy();
        }
        (mapView, locations) = (null, []);
    }

    void ReleaseLoadedAssets()
    {
        foreach (var world in loadedWorlds.ToArray()) ReleaseLocations(world);
        foreach (string guid in _loadedItems) Core.GetOrDefault<ItemDB>()?.UnloadAsset(guid);
        _loadedItems.Clear();
    }

    void ReleaseLocations(World world)
    {
        loadedWorlds.Remove(world);
        foreach (var place in world.locations) Core.GetOrDefault<LocationDB>()?.ForceUnloadAsset(place.guid);
    }

    /// <summary>Waits for a condition that may never hold, but no longer than that.</summary>
    internal static IWaitable AtMost(float seconds, Func<bool> condition)
    {
        var patience = Wait.Seconds(seconds);
        return Wait.For(() => condition() || patience.IsDone);
    }
}
