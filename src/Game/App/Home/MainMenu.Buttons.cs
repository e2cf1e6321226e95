/*
 * Handles the buttons and ribbons round the pet, and lets the curtain menu and the toy storage
 * take over the screen and give it back. Handlers are attached and removed in pairs: TakeCurtain
 * with ReleaseCurtain, WatchEvents with UnwatchEvents, ToysOnClick with ToysOnPreHide. The flag
 * _acceptInput is shared with the rest of the class and keeps clicks out while something else is
 * in front.
 */
using System.Collections;

namespace Purlpaws;

// What stands round the pet: the events' ribbons, the toys, sharing and the curtain.
public sealed partial class MainMenu
{
    /// <summary>
    /// Toys come with level 7, as HasToys asks for a level above this one.
    /// </summary>
    const int LastLevelWithoutToys = 6;

    readonly MainMenuArrowBehaviour _arrowBehaviour = new();
    IFashionWeekController? _fw;
    GoldenFishesController? _gf;

    static ToyStorageController? Toys => Core.GetOrDefault<ToyStorageController>();

    /// <summary>
    /// Without a profile the comparison with null gives false, so there are no toys.
    /// </summary>
    static bool HasToys => Core.Get<ProfileAssistant>()?.CurrentLevel > LastLevelWithoutToys;

    public void ShowArrowOnShare()
    {
        if (View?.shareButton.Node.Position is not { } button) return;
        // The arrow starts 300 below the button and aims at a point 100 below it, turned by 180
        // degrees.
        Core.Get<MapArrowProvider>()?.Show(_arrowBehaviour.SetTargetPosition(button - new Vector2(0, 100))
            .SetInitialPosition(button - new Vector2(0, 300)).SetInitialRotation(180).SetLayer("UI"));
    }

    public void OnCurtainMenuOpened()
    {
        _acceptInput = false;
        AnalyticHelper.LogFtue(FTUEEventType.tap_menu_cat_screen);
    }

    /// <summary>
    /// Input comes back only when the menu has finished closing, not when the closing begins.
    /// </summary>
    public void OnCurtainMenuAnimationEnd() => _acceptInput = true;

    void TakeCurtain()
    {
        _uiCurtainMenu = CurtainMenuUI.Obtain();
        _uiCurtainMenu.OnOpenMenuButtonClickEvent += OnCurtainMenuOpened;
        _uiCurtainMenu.OnCloseMenuAnimationEndEvent += OnCurtainMenuAnimationEnd;
        _uiCurtainMenu.Activate();
        _uiCurtainMenu.Init(ECurtainMenuLocation.MainMenu);
    }

    /// <summary>
    /// The handlers are taken off before the menu is disabled, so it can no longer change this
    /// screen's input flag.
    /// </summary>
    void ReleaseCurtain()
    {
        _uiCurtainMenu?.OnOpenMenuButtonClickEvent -= OnCurtainMenuOpened;
        _uiCurtainMenu?.OnCloseMenuAnimationEndEvent -= OnCurtainMenuAnimationEnd;
        _uiCurtainMenu.Alive()?.Disable();
        _uiCurtainMenu = null;
    }

    void WatchEvents()
    {
        (_fw, _gf) = (Core.GetOrDefault<IFashionWeekController>(), Core.GetOrDefault<GoldenFishesController>());
        // Shows the present state at once, since the events below only tell of later changes.
        HandleUiSocialLook();
        _fw?.ActiveFashionWeekUpdated += HandleUiSocialLook;
        _gf?.ActiveGoldenFishUpdated += HandleUiSocialLook;
    }

    void UnwatchEvents()
    {
        _fw?.ActiveFashionWeekUpdated -= HandleUiSocialLook;
        _gf?.ActiveGoldenFishUpdated -= HandleUiSocialLook;
    }

    void HandleUiSocialLook()
    {
        // While the booth or the edit panel is open, changes are passed over. OnCatEditHide calls
        // this again afterwards, so the ribbons catch up.
        if (_fw == null || _gf == null || View is not { } view || _isBoothOpen || IsShowingCatEditingPopup) return;
        view.FashionWeekRibbon.ShowContest(_fw);
        view.GoldenFishesRibbon.ShowFishes(_gf);
    }

    static void OnFashionWeekButtonClick()
    {
        Bar.SwitchButtonToType(PanelType.Play, null, saveTab: false, withSound: false);
        Core.Get<SceneManager>()?.LoadScene(Purlpaws.SceneName.FashionHut, null);
        Bar.DestroyUi();
    }

    void OnGoldenFishesButtonClick() => _gf?.ShowGoldenFishesLeaderboard();

    /// <summary>
    /// Opens the storage and clears the screen for it: the count of new toys is reset and saved
    /// before the badge is refreshed, then the bar, the top panel and the curtain button make way.
    /// ToysOnPreHide brings them back.
    /// </summary>
    void ToysOnClick()
    {
        // The button can still be hit while it makes way for the booth.
        if (!_acceptInput || _isBottomPanelHided || Toys is not { } toys) return;
        Saved?.toysNewCount = 0;
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
        Bar.UpdateCatToyBadge();
        View?.UIToysOnShow();
        _uiCurtainMenu?.HideCurtainButton();
        toys.ShowUI();
        // Attached at each opening and removed in ToysOnPreHide; otherwise a second visit would
        // run the return twice.
        toys.onPreHideUI += ToysOnPreHide;
        Bar.HideUI(animated: true);
        View?.FadeOutTopPanel();
        AnalyticHelper.LogFtue(FTUEEventType.tap_toys_button);
    }

    void ToysOnPreHide()
    {
        Toys?.onPreHideUI -= ToysOnPreHide;
        Bar.ShowUI(animated: true);
        View?.FadeInTopPanel();
        View?.UIToysOnHide();
        _uiCurtainMenu?.ShowCurtainButton();
    }

    void ShareOnClick()
    {
        if (Helpers.CreateInstance<ShareBackground>(Footprint.ShareBackground) is not { } share) return;
        share.SetupLinkShare("share_text", "share_text_title", EAnalyticShareName.SelfieLink);
        share.onShareComplete += () =>
        {
            share.Node.Destroy();
            // The share may end after this screen has been left, and then no routine is started on
            // it.
            if (IsActive) StartRoutine(CheckQuests());
        };
        share.ShareLink();

        static IEnumerator CheckQuests()
        {
            // The quests are checked at the end of the frame, after the share screen has been told
            // to go.
            yield return Wait.EndOfFrame;
            Core.Get<QuestController>()?.CheckCompletedQuests(afterPurchase: false);
        }
    }
}
