using System.Collections;
using Side = Purlpaws.ZeppelinController.Side;

namespace Purlpaws;

// The two ways to another world, both behind clouds: the zeppelin's trip, and the jump to a level or a party.
public sealed partial class Map
{
    /// <summary>
    /// Seconds to wait for the clouds. If they are already as they should be, they never report that.
    /// </summary>
    const float CloudPatience = 3;

    const float LateLocationsWait = 0.1f;

    bool isTravelling;

    /// <summary>The new world to which the pet is about to fly from this one by itself.</summary>
    World? WorldToFlyTo => LevelsHelper.WorldToFlyTo() is { } next && next == NextWorld ? next : null;

    /// <summary>
    /// The player has won the last level of this world. After the map's last level, the player's level stays the same.
    /// </summary>
    public bool IsLastLevelPassed() => GetEndLevelInWorld() is var last
        && (Saved.currentLevel > last || Core.Get<ProfileAssistant>()!.userProfile.GetStars(last) > 0);

    public bool IsZeppelinAvailable() => NextWorld != null && IsLastLevelPassed();

    public bool CanCreateZeppelin(ZeppelinButton button) => button.movingSide == Side.Down || IsZeppelinAvailable();

    /// <summary>The zeppelin to a neighbouring world, if its location has come into view.</summary>
    public ZeppelinButton? GetInitedZeppelinButton(WorldType to) => to == WorldType.Current ? null
        : mapView?.GetLocations().Select(place => place.GetZeppelinButton(to == WorldType.Next ? Side.Up : Side.Down))
            .FirstOrDefault(static button => button != null);

    /// <summary>The zeppelin to a neighbouring world on the template of its location.</summary>
    public ZeppelinButton? GetZeppelinButton(WorldType to) => (to, locations) switch
    {
        (WorldType.Next, [.., var top]) => top.GetZeppelinButton(Side.Up),
        (WorldType.Previous, [var foot, ..]) => foot.GetZeppelinButton(Side.Down),
        _ => null,
    };

    public void OnMoveToNextWorld(ZeppelinButton? button)
    {
        if (button == null || !acceptInput || IsOpeningSomething || NextWorld is not { } next) return;
        if (!StartWorldDownloadSafe(button, showConnectionPopup: true)) Fly(button, next, Side.Up);
    }

    public void OnMoveToPrevWorld(ZeppelinButton? button)
    {
        if (button == null || !acceptInput || IsOpeningSomething) return;
        if (Worlds.GetPrevious(CurrentWorld?.worldGUID) is { enabled: true } previous
            && LevelsHelper.IsWorldDownloaded(previous))
            Fly(button, previous, Side.Down);
    }

    /// <summary>The first time, the pet flies to a new world by itself. A party still to be held goes first.</summary>
    IEnumerator FlyToNewWorld()
    {
        if (isTravelling || mapView is not { } view || WorldToFlyTo is not { } next) yield break;
        yield return Wait.For(() => _mapFullyLoaded);
        yield return view.ScrollToTopCor(force: false);
        if (EventButton.FindOpenParty(CurrentWorld) is { } party)
        {
            yield return OpenInvitation(party.guid).AsIEnumerator();
            bool isAccepted = _invitationPopup.IsAlive();
            _invitationPopup?.onCloseClick += () => isAccepted = false;
            yield return Wait.While(() => _invitationPopup.IsAlive() || Popups.IsShowingPopup);
            // If the player goes to the party, another visit brings the flight.
            if (isAccepted) yield break;
        }
        if (!Screens.IsInTransition && GetInitedZeppelinButton(WorldType.Next) is { } zeppelin)
            yield return Travel(next, MoveToWorld(view, zeppelin, next, Side.Up));
    }

    public IEnumerator ScrollToEdgeAndFlyToWorld(int level, bool moveUp)
    {
        yield return mapView?.ScrollToLevelCor(level, force: false, withArrow: false);
        if (moveUp) OnMoveToNextWorld(GetInitedZeppelinButton(WorldType.Next));
        else OnMoveToPrevWorld(GetInitedZeppelinButton(WorldType.Previous));
    }

    public void ShowLevel(int level, bool isCurrent)
    {
        if (WorldForLevel(level) == WorldType.Current)
        {
            if (isCurrent) ShowMapOnAvatar(level, force: false);
            else ShowMapOnLevel(level, force: false);
        }
        else if (Worlds.GetWorldWithLevel(level) is { } world)
        {
            var target = isCurrent ? MapNavigationType.ScrollToAvatar : MapNavigationType.ScrollToLevel;
            MoveToWorldWithoutZeppelin(world.worldGUID, new MapNavigationData(target, levelNumber: level));
        }
    }

    public void ShowParty(string questGuid, string worldGuid, bool withArrow)
    {
        if (WorldRelativeToWorld(worldGuid) == WorldType.Current)
            ShowMapOnEventButton(questGuid, force: false, withArrow);
        else
            MoveToWorldWithoutZeppelin(worldGuid, new MapNavigationData(MapNavigationType.ScrollToSign, questGuid));
    }

    /// <summary>
    /// Shows another world without a flight. If it is not downloaded, shows the top of the last one that is.
    /// </summary>
    public void MoveToWorldWithoutZeppelin(string worldGuid, MapNavigationData navigation)
    {
        if (!_acceptInput || isTravelling || mapView is not { } view) return;
        if (Worlds.GetWorld(worldGuid) is not { } world) return;
        if (!LevelsHelper.IsWorldDownloaded(world))
        {
            world = LevelsHelper.GetLastDownloadedWorld() ?? world;
            navigation.navigationType = MapNavigationType.ScrollToTop;
            if (world == CurrentWorld)
            {
                view.ScrollToTop(force: false);
                return;
            }
        }
        StartRoutine(Travel(world, Jump(view, world, navigation)));
    }

    void Fly(ZeppelinButton button, World world, Side side)
    {
        if (mapView is { } view) StartRoutine(Travel(world, MoveToWorld(view, button, world, side)));
    }

    /// <summary>Holds the input for the way, and gives it back however that ends.</summary>
    IEnumerator Travel(World world, IEnumerator way)
    {
        isTravelling = true;
        Profile.SetCurrentWorld(world);
        SaveGameAssistant.Save(ESaveCaterogy.MapProgress, force: false);
        while (!_mapFullyLoaded || IsOpeningSomething) yield return null;

        SetInputEnabled(false);
        Bar.SetupForLoading();
        yield return StartRoutine(way);
        mapView?.HideDLCClouds();
        Bar.SetupAfterLoading();
        isTravelling = false;
        SetInputEnabled(true);
    }

    IEnumerator MoveToWorld(MapView view, ZeppelinButton button, World world, Side side)
    {
        var left = CurrentWorld;
        yield return BoardCraft(view, button);
        yield return view.ShowDLCClouds(force: false);
        yield return view.MoveZeppelinToCenterRoutine(button, side);
        yield return ChangeWorld(view, world, side);

        if (side == Side.Down) view.ScrollToTop(force: true);
        else view.ScrollToDown(force: true);
        view.HideDLCClouds();
        NavigateAvatar();
        yield return view.MoveZeppelinToFinishRoutine(side);
        LeaveCraft(view, side);
        if (left != null) ReleaseLocations(left);
    }

    IEnumerator Jump(MapView view, World world, MapNavigationData navigation)
    {
        bool areShown = false, areGone = false;
        yield return view.ShowDLCClouds(force: false, () => areShown = true);
        view.SetCloudsLayer(DrawLayers.PopupTop);
        yield return AtMost(CloudPatience, () => areShown);
        yield return ChangeWorld(view, world, Side.Down);

        LookAt(view, navigation);
        view.HideDLCClouds(() => areGone = true);
        NavigateAvatar();
        Bar.SetupAfterLoading();
        yield return AtMost(CloudPatience, () => areGone);
    }

    IEnumerator ChangeWorld(MapView view, World world, Side side)
    {
        view.ReleaseLocationButtons();
        if (world.locations.Exists(static place => Core.Get<LocationDB>()?.Get(place.guid) == null))
            yield return Wait.Seconds(LateLocationsWait);
        yield return Assets.FreeUnused();
        yield return ShowWorld(view, world, side);
        yield return Wait.EndOfFrame;
    }

    void LookAt(MapView view, MapNavigationData navigation)
    {
        switch (navigation.navigationType)
        {
            case MapNavigationType.ScrollToSign:
                ShowMapOnEventButton(navigation.signGuid, force: true, withArrow: true);
                break;
            case MapNavigationType.ScrollToLevel:
                ShowMapOnLevel(navigation.levelNumber, force: true);
                break;
            case MapNavigationType.ScrollToAvatar:
                ShowMapOnAvatar(navigation.levelNumber, force: true);
                break;
            default:
                view.ScrollToTop(force: true);
                break;
        }
    }
}
