/*
 * Locks and frees the map's input for lessons, and runs the first visit from the opening scroll to
 * the naming of the pet. Progress is read from the saved quest data, so a visit that was cut short
 * goes on with the step still open. StartFirstVisit locks everything, the scroll's callback
 * records the flag, and the naming runs as a routine once the map has loaded. EndFirstVisit undoes
 * the lock at the end.
 */
using System.Collections;
using Purlpaws.Tutorial;

namespace Purlpaws;

// How lessons lock the map, and the two that it gives itself on the first visit: the scroll, and the pet's naming.
public sealed partial class Map
{
    /// <summary>One of the map's own lessons has switched all input off.</summary>
    bool isOnFirstVisit;

    /// <summary>
    /// This is the profile's own object, not a copy: a flag set through it changes the profile, and
    /// then only needs saving.
    /// </summary>
    static QuestProgressData FirstHour => Profile.persistedData.questProgressData;

    public static bool CanShowMapScroll() => !FirstHour.questFlags.HasFlag(QuestFlags.MapScroll);

    public static bool CanShowCatNameTutorial() =>
        FirstHour is { FTUECompleted: false, currentFTUEStep: FTUEStepType.ScrollMap };

    public static void MarkMapScrollCompleted()
    {
        FirstHour.questFlags |= QuestFlags.MapScroll;
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    public List<BlockableObject> GetMapBlockableObjects(bool withCoinView)
    {
        // A location's block object or a button's blockable may be missing. OfType drops the
        // nulls, and Distinct keeps a part that turns up twice from being handled twice.
        var onMap = (mapView?.GetLocations() ?? []).SelectMany(static location =>
            BlockablesOf(location.levelButtons).Prepend(location.blockObject));
        return [.. OverlayBlockables(withCoinView).Concat(onMap.OfType<BlockableObject>()).Distinct()];
    }

    public void BlockUnblockMap(TutorialBlockingType type, bool withCoinView)
    {
        // None leaves the curtain, the parts and the scroll as they are; it is only passed on to
        // the bottom panel.
        if (type != TutorialBlockingType.None)
        {
            bool blocks = type == TutorialBlockingType.Block;
            if (blocks) _curtainMenu.Alive()?.BlockUi();
            else _curtainMenu.Alive()?.UnBlockUi();
            SetBlocked(GetMapBlockableObjects(withCoinView), blocks);
            _acceptInput = !blocks;
            BlockMapScroll(blocks);
        }
        Bar.BlockBottomPanel(type);
    }

    public void BlockMapScroll(bool on) => mapView?.blockScroll = on;

    /// <summary>Leaves the player only the button of level 1.</summary>
    public void BlockForFirstLevelTutorial()
    {
        foreach (var location in mapView?.GetLocations() ?? [])
            if (location.levelButtons.Count > 0) BlockbuttonsForLocation(location);
    }

    public void BlockbuttonsForLocation(MapLocation location)
    {
        BlockMapScroll(true);
        // A location without level 1 loses all its buttons.
        SetBlocked(BlockablesOf(location.levelButtons.Where(static button => button.level != 1)), blocks: true);
    }

    static IEnumerable<BlockableObject> BlockablesOf(IEnumerable<LevelButton> buttons) =>
        buttons.Select(static button => button.Node.Get<BlockableObject>()).OfType<BlockableObject>();

    IEnumerable<BlockableObject> OverlayBlockables(bool withCoinView) =>
        [.. _ui?.blockObjs ?? [], .. (withCoinView ? MapCoinView.Alive()?.blockObjs : null) ?? []];

    static void SetBlocked(IEnumerable<BlockableObject> parts, bool blocks)
    {
        foreach (var part in parts)
        {
            if (blocks) part.Block();
            else part.Unblock();
        }
    }

    /// <summary>Half a screen above the player's level; below it near the world's top, for want of room.</summary>
    void LookPastCurrentLevel()
    {
        if (AvatarLevel is not { } level) return;
        float offset = Screen.Height / 2f;
        // If the world ends at level 20, level 18 still gets the positive offset, since 20 < 20 is
        // false; from level 19 on, 20 < 21 holds and the offset turns negative.
        mapView?.ScrollToLevelWithOffset(level, GetEndLevelInWorld() < level + 2 ? -offset : offset, force: true);
    }

    void StartFirstVisit()
    {
        if (!CanShowMapScroll() && !CanShowCatNameTutorial()) return;
        isOnFirstVisit = true;
        UIEvents.Enabled = false;
        BlockUnblockMap(TutorialBlockingType.Block, withCoinView: true);

        // If the scroll is already recorded, only the naming is left. Without a level to scroll
        // to, the scroll counts as done at once.
        if (!CanShowMapScroll()) StartRoutine(ShowCatNameTutorial());
        else if (mapView is { } view && AvatarLevel is { } level) view.ScrollToBottom(level, OnMapScrollCompleted);
        else OnMapScrollCompleted();
    }

    void OnMapScrollCompleted()
    {
        // A callback that comes after the visit has ended must not record or start anything.
        if (!isOnFirstVisit) return;
        MarkMapScrollCompleted();
        if (CanShowCatNameTutorial()) StartRoutine(ShowCatNameTutorial());
        else EndFirstVisit();
    }

    IEnumerator ShowCatNameTutorial()
    {
        yield return Wait.For(() => _mapFullyLoaded);
        ShowPlatformButton(false, OrvantaController.OverlayState.Locked);
        Popups.UnRegisterBackable(this);
        // The naming needs working UI events, while the map's own parts stay blocked until
        // EndFirstVisit.
        UIEvents.Enabled = true;
        // TODO(tutorial): open Footprint.TutorialChooseCatNameUI, with ChooseCatNameParams.Default after the scroll
        // and MapWithoutScroll otherwise. Its completion releases the CatView, destroys it, and makes this call
        CatNameOnComplete();
    }

    void CatNameOnComplete()
    {
        // Takes back what ShowCatNameTutorial changed, the platform button and the back handling,
        // before the general lock is lifted.
        UnlockPlatformButton();
        Popups.RegisterBackable(this);
        EndFirstVisit();
        TutorialHelper.CompleteFtue();
        TutorialHelper.RewardStartBalance();
    }

    void EndFirstVisit()
    {
        if (!isOnFirstVisit) return;
        isOnFirstVisit = false;
        UIEvents.Enabled = true;
        BlockUnblockMap(TutorialBlockingType.Unblock, withCoinView: true);
    }
}
