/*
 * Lends the home screen's pet and scenery to the photo booth and takes them back. PhotoOnClick
 * sends the buttons away and starts OpenBooth, which shows the booth after ChangeTime and
 * subscribes to its events; from then on those events change the place and move the pet in the
 * home's own view. PhotoScreenOnClose unsubscribes, resets the pet and lets the buttons return
 * after the same delay. _isBoothOpen is true from the click to the close, while _acceptInput goes
 * off only once the booth is shown.
 */
using System.Collections;

namespace Purlpaws;

// The home is the photo booth's stage: it lends its pet and its scenery.
public sealed partial class MainMenu
{
    /// <summary>Seconds in which the buttons leave before the photo booth comes, and the other way round.</summary>
    const float ChangeTime = 0.5f;

    // Added with this component.
    PhotoController _photoController = null!;

    /// <summary>The photo booth is open, or has been asked for.</summary>
    bool _isBoothOpen;

    /// <summary>
    /// The pending return of the buttons after a close. A new opening stops it, or they would slide
    /// back over the booth.
    /// </summary>
    Routine? _buttonsReturn;

    /// <summary>The photo booth's content has been downloaded.</summary>
    public static bool PhotoAreReady() => PhotoHelpers.BoothIsReady;

    public void ForceShowPhoto() => PhotoOnClick(force: true, withArrow: true);

    public void PhotoOnClick(bool force = false, bool withArrow = false)
    {
        // Force passes over the input check alone: an open booth or a cat editing popup still
        // refuses the request.
        if (!(_acceptInput || force) || _isBoothOpen || IsShowingCatEditingPopup) return;
        // Set before the wait, because _acceptInput stays on during it and a second click would
        // open the booth twice.
        _isBoothOpen = true;
        _buttonsReturn?.Stop();
        DisappearButtons();
        StartRoutine(OpenBooth(withArrow));
    }

    IEnumerator OpenBooth(bool withArrow)
    {
        yield return Wait.Seconds(ChangeTime);
        // The view may have gone during the wait.
        if (View is not { } view) yield break;
        var pet = Core.GetOrDefault<CatView>();
        pet?.ResetEyes();
        _acceptInput = false;
        _photoController.prevScene = Scene.CatScreen;
        _photoController.Show();
        if (withArrow) _photoController.ShowArrowOnShare();
        _photoController.LocationChanged += OnPhotoLocationChanged;
        _photoController.BackgroundChanged += view.HideLocation;
        _photoController.EnterSelfieMode += OnEnterSelfieMode;
        _photoController.ExitSelfieMode += OnExitSelfieMode;
        // The booth starts with the home's own place, sent through the same handler so that its
        // figures are stilled too.
        OnPhotoLocationChanged(GetCurrentLocationName());
        // Without a pet the right side isn't evaluated either, so _photoMode is not reached
        // through null.
        pet?.DisableTouchReactions = pet._photoMode = true;
        AnalyticHelper.LogFtue(FTUEEventType.tap_photo_button);
        view.FashionWeekRibbon.SetRibbonVisible(false, null);
        view.GoldenFishesRibbon.SetRibbonVisible(false, null);
    }

    void OnPhotoLocationChanged(string name)
    {
        View?.SetCurrentLocation(name);
        View?.StopLocationAnimation();
    }

    void OnEnterSelfieMode(Vector2 corner) => MovePet(MainMenuUI.MainMenuCatLocation.Selfie, corner);

    void OnExitSelfieMode() => MovePet(MainMenuUI.MainMenuCatLocation.Default, Vector2.Zero);

    void MovePet(MainMenuUI.MainMenuCatLocation place, Vector2 corner)
    {
        View?.MoveCatToLocation(CatView.Get(), place, PhotoBoothUI.PetMoveTime, corner);
        View?.BackgroundSetActive(place == MainMenuUI.MainMenuCatLocation.Default);
    }

    void PhotoScreenOnClose()
    {
        _isBoothOpen = false;
        _photoController.LocationChanged -= OnPhotoLocationChanged;
        // This needs the same view that OpenBooth subscribed, which is why OnBeforeExit closes the
        // booth before it clears _ui.
        if (_ui != null) _photoController.BackgroundChanged -= _ui.HideLocation;
        _photoController.EnterSelfieMode -= OnEnterSelfieMode;
        _photoController.ExitSelfieMode -= OnExitSelfieMode;
        if (Core.GetOrDefault<CatView>() is { } pet)
        {
            pet.DisableTouchReactions = pet._photoMode = false;
            pet.StopCatAnimation();
            pet.SetStaticAnimation();
        }
        _acceptInput = true;
        _buttonsReturn = StartRoutine(Helpers.WaitForSecondsCor(ChangeTime, AppearButtons));
        // The booth may have shown another place, so the saved one is put back.
        SetCurrentLocation();
        HandleUiSocialLook();
    }
}
