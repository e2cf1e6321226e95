using System.Collections;
using Purlpaws.Tutorial;

namespace Purlpaws;

// How lessons lock the map, and the two that it gives itself on the first visit: the scroll, and the pet's naming.
public sealed partial class Map
{
    /// <summary>One of the map's own lessons is under way.</summary>
    bool isOnFirstVisit;

    static QuestProgressData FirstHour => Profile.persistedData.questProgressData;

    /// <summary>The first visit or the greeting is under way; a lesson waits for their end.</summary>
    public bool IsBusyWithArrival => isOnFirstVisit || isGreeting;

    public static bool CanShowMapScroll() => !FirstHour.questFlags.HasFlag(QuestFlags.MapScroll);

    public static bool CanShowCatNameTutorial() => FirstHour.IsNamingDue();

    public static void MarkMapScrollCompleted()
    {
        FirstHour.questFlags |= QuestFlags.MapScroll;
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    public List<BlockableObject> GetMapBlockableObjects(bool withCoinView)
    {
        var onMap = (mapView?.GetLocations() ?? []).SelectMany(static location =>
            BlockablesOf(location.levelButtons).Prepend(location.blockObject));
        return [.. OverlayBlockables(withCoinView).Concat(onMap.OfType<BlockableObject>()).Distinct()];
    }

    public void BlockUnblockMap(TutorialBlockingType type, bool withCoinView)
    {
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

    /// <summary>Blocks scrolling, and all level buttons except that of level 1.</summary>
    public void BlockForFirstLevelTutorial()
    {
        foreach (var location in mapView?.GetLocations() ?? [])
            if (location.levelButtons.Count > 0) BlockbuttonsForLocation(location);
    }

    public void BlockbuttonsForLocation(MapLocation location)
    {
        BlockMapScroll(true);
        SetBlocked(BlockablesOf(location.levelButtons.Where(static button => button.level != 1)), blocks: true);
    }

    static IEnumerable<BlockableObject> BlockablesOf(IEnumerable<LevelButton> buttons) =>
        buttons.Select(static button => button.Node.Get<BlockableObject>()).OfType<BlockableObject>();

    IEnumerable<BlockableObject> OverlayBlockables(bool withCoinView) =>
        [.. _ui?.blockObjs ?? [], .. (withCoinView ? MapCoinView.Alive()?.blockObjs : null) ?? []];

    static void SetBlocked(IEnumerable<BlockableObject> parts, bool blocks)
    {
        if (blocks) TutorialHelper.BlockAll(parts);
        else TutorialHelper.UnblockAll(parts);
    }

    /// <summary>Half a screen above the player's level; below it near the world's top, for want of room.</summary>
    void LookPastCurrentLevel()
    {
        if (AvatarLevel is not { } level) return;
        float offset = Screen.Height / 2f;
        mapView?.ScrollToLevelWithOffset(level, GetEndLevelInWorld() < level + 2 ? -offset : offset, force: true);
    }

    /// <param name="wanted">
    /// The level that the visit is about; null for the player's, or for the last one if its garment was left behind.
    /// </param>
    void StartFirstVisit(int? wanted)
    {
        if (!CanShowMapScroll() && !CanShowCatNameTutorial()) return;
        isOnFirstVisit = true;
        UIEvents.Enabled = false;
        BlockUnblockMap(TutorialBlockingType.Block, withCoinView: true);
        if (Game.IsGarmentLeftBehind(Saved.currentLevel - 1)) wanted ??= Saved.currentLevel - 1;

        if (!CanShowMapScroll()) StartRoutine(ShowCatNameTutorial(hasScrolled: false));
        else if (mapView is { } view && (wanted ?? AvatarLevel) is { } level)
            view.ScrollToBottom(level, OnMapScrollCompleted);
        else OnMapScrollCompleted();
    }

    void OnMapScrollCompleted()
    {
        if (!isOnFirstVisit) return;
        MarkMapScrollCompleted();
        if (CanShowCatNameTutorial()) StartRoutine(ShowCatNameTutorial(hasScrolled: true));
        else EndFirstVisit();
    }

    IEnumerator ShowCatNameTutorial(bool hasScrolled)
    {
        yield return Wait.For(() => _mapFullyLoaded);
        ShowPlatformButton(false, OrvantaController.OverlayState.Locked);
        Popups.UnRegisterBackable(this);
        UIEvents.Enabled = true;
        var look = hasScrolled ? ChooseCatNameParams.Default : ChooseCatNameParams.MapWithoutScroll;
        if (TutorialChooseCatNameUI.Open(look) is not { } naming)
        {
            CatNameOnComplete();
            yield break;
        }
        // The money flies to the currency bar, which has to be seen for that.
        naming.OnEnvelopeOpen += () =>
        {
            if (MapCoinView.Alive() is { } purse) new CoinViewLoan(naming, purse).Lift();
        };
        naming.OnComplete += () => naming.HideAndDestroy(CatNameOnComplete);
    }

    void CatNameOnComplete()
    {
        UnlockPlatformButton();
        Popups.RegisterBackable(this);
        EndFirstVisit();
        Core.GetOrDefault<ILessons>()?.EndFirstHour();
    }

    void EndFirstVisit()
    {
        if (!isOnFirstVisit) return;
        isOnFirstVisit = false;
        UIEvents.Enabled = true;
        BlockUnblockMap(TutorialBlockingType.Unblock, withCoinView: true);
    }
}
