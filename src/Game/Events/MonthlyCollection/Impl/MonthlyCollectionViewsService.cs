/*
 * Shows the screens and popups of the monthly collection and lets the caller await them. Init
 * comes first, since it makes the view model that the scene and the info popups take their data
 * from. Most popups are fetched by Ready, filled with data and passed to ShowUntilHidden, which
 * ends once they are hidden or destroyed. The view model's own requests come back here as events,
 * to open or leave the scene or to start playing.
 */
using Purlpaws.MonthlyCollection.Actions;
using Purlpaws.MonthlyCollection.Models;
using Purlpaws.MonthlyCollection.Views;

namespace Purlpaws.MonthlyCollection.Impl;

/// <summary>Makes the collection's screens, shows them and waits for them, whenever the logic asks for it.</summary>
public sealed class MonthlyCollectionViewsService(UIManager _uiManager) : IMonthlyCollectionViews
{
    readonly OpenSceneAction _openController = new() { SceneToOpen = Scene.CollectionShop };
    readonly OpenSceneAction _openMap = new() { SceneToOpen = Scene.Map };

    MonthlyCollectionViewModel? _viewModel;
    /// <summary>
    /// Kept for the next time. Ready uses them again while they are alive and makes new ones
    /// otherwise.
    /// </summary>
    MonthlyCollectionViewInfo? _newCollectionPopup, _tutorialPopup;
    MonthlyCollectionFinishedPopup? _finishedPopup;
    bool _isRewardPopupActive;

    public void Init(MonthlyCollectionModel? model)
    {
        if (model == null)
        {
            GameLogger.Error("MonthlyCollectionModel is null!");
            return;
        }
        _viewModel = new MonthlyCollectionViewModel(model);
        _viewModel.OnVisibleStateRequest += OnVisibleStateRequest;
        _viewModel.OnPlayRequest += OnPlayRequest;
    }

    public void Dispose()
    {
        _viewModel?.OnVisibleStateRequest -= OnVisibleStateRequest;
        _viewModel?.OnPlayRequest -= OnPlayRequest;
    }

    public void Hide() => _openMap.Run();

    public async Task ShowController()
    {
        _openController.SetContext(new MonthlyCollectionSceneContext(_viewModel), withFading: true);
        _openController.Run();
        // Waits for loading only; the task doesn't last until the player leaves the scene.
        await Tasks.Until(() => _openController.FinishedLoading);
    }

    public async Task ShowNewCollectionPopup(Action onProceedClick)
    {
        await _uiManager.UntilScreenIsFree();
        var popup = _newCollectionPopup = await Ready(_newCollectionPopup, Footprint.NewCollectionPopupUri);
        await ShowUntilHidden(FillInfo(popup, onProceedClick), () => _uiManager.ShowPopup(popup));
    }

    /// <summary>
    /// Unlike the popup for a new collection, this one doesn't wait for a free screen, and it is
    /// activated directly, not through the UIManager.
    /// </summary>
    public async Task ShowTutorialPopup(Action? onProceedClick)
    {
        var popup = _tutorialPopup = await Ready(_tutorialPopup, Footprint.MonthlyCollectionTutorialUri);
        await ShowUntilHidden(FillInfo(popup, onProceedClick), () => popup.Activate());
    }

    public async Task ShowCompensationPopup(int coupons, int coins, int collection, Action onClaim)
    {
        await _uiManager.UntilScreenIsFree();
        // A new popup each time: an earlier one may still be sliding out, with its button used up.
        var popup = await Ready<MonthlyCollectionCompensationPopup>(
            null, Footprint.MonthlyCollectionCompensationUri);
        popup.Setup(coupons, coins, collection);
        // Pay first: the counters leave out what has yet to fly to them.
        onClaim.SafeInvoke();
        _uiManager.ShowPopup(popup);
        // Waits until no popup is showing at all, not just this one, so another that follows at
        // once prolongs the wait.
        await Tasks.Until(() => !_uiManager.IsShowingPopup);
    }

    public async Task ShowRewardPopup(TaskModel model, bool isMonthly, DateTime? endTime)
    {
        // A second request ends at once and shows nothing, so its reward isn't claimed by a popup.
        if (_isRewardPopupActive) return;
        // Set before the first await, so that a request is also turned away while this one still
        // waits for the screen.
        _isRewardPopupActive = true;
        try
        {
            await _uiManager.UntilScreenIsFree();
            // Asked only after the wait, as the map may have changed meanwhile. Where there is no
            // map screen, the pattern doesn't match and the popup shows.
            if (Core.GetOrDefault<IMapScreen>() is { HasRoomForNews: false }) return;
            var popup = await Ready<MonthlyCollectionRewardPopup>(null, Footprint.MonthlyCollectionRewardUri);
            popup.Setup(model, isMonthly, endTime);
            await ShowUntilHidden(popup, () => popup.Activate());
        }
        finally
        {
            // Also reached by the early return and when loading fails; otherwise no reward popup
            // could show again.
            _isRewardPopupActive = false;
        }
    }

    public async Task ShowCollectionFinishedPopup(MonthlyCollectionFinishedPopupData data)
    {
        // The popup would never appear, and keep all other popups waiting.
        if (!data.IsValid)
        {
            GameLogger.Error("A collection without a title has finished unseen");
            return;
        }
        var popup = _finishedPopup = await Ready(_finishedPopup, Footprint.CollectionFinishedPopupUri);
        popup.SetData(data);
        await ShowUntilHidden(popup, () => _uiManager.ShowPopup(popup));
    }

    void OnVisibleStateRequest(bool isVisible)
    {
        if (isVisible) ShowController().Forget();
        else Hide();
    }

    void OnPlayRequest() => MonthlyCollectionSignalBus.FirePlayRequest(_viewModel?.CurrentSelectedTask);

    MonthlyCollectionViewInfo FillInfo(MonthlyCollectionViewInfo popup, Action? onProceedClick)
    {
        // Without a model the end time is the default value, and the popup still gets its data.
        popup.SetData(new MonthlyCollectionViewInfoData(_viewModel?.Model?.NextEnd ?? default, onProceedClick));
        return popup;
    }

    /// <summary>The popup at hand; a new one if that has been closed.</summary>
    static async Task<T> Ready<T>(T? popup, string template) where T : BaseUI => popup.Alive()
        ?? await Helpers.CreateInstanceAsync<T>(template)
        ?? throw new InvalidOperationException($"'{template}' cannot be loaded");

    /// <summary>
    /// The handler is added before show runs, so that even a popup which hides at once is noticed.
    /// </summary>
    static async Task ShowUntilHidden(BaseUI popup, Action show)
    {
        bool isHidden = false;
        popup.OnAfterHide += OnHide;
        show();
        // A popup that is destroyed with its scene never hides.
        await Tasks.Until(() => isHidden || !popup.IsAlive());

        void OnHide()
        {
            // Some popups are used again, and their old handlers would pile up with each showing.
            popup.OnAfterHide -= OnHide;
            isHidden = true;
        }
    }
}
