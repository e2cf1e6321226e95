using Purlpaws.MonthlyCollection.Data;
using Purlpaws.MonthlyCollection.Views;

namespace Purlpaws.MonthlyCollection;

// What the player sees of it, and when. The map and the end of a level ask for the popups one after the other.
public sealed partial class MonthlyCollectionLogic
{
    public async Task ShowNewMonthlyCollectionPopup()
    {
        if (Model.IsNewCollectionSeen || !CanShowRibbon || !Model.IsAvailable) return;
        await _views.ShowNewCollectionPopup(() => ShowControllerWindow().Forget());
        Model.SetNewCollectionSeen(true);
        _state.SetParticipationOnceState(true);
        _saves.Save();
        EventNews.Tell();
    }

    /// <summary>Shows the rewards of all tasks that are completed by now, one after the other.</summary>
    public async Task ShowRewardPopup()
    {
        // The player is on the way to the new collection, by way of the old one's coupons. The rewards lie there too.
        if (isCompensating) return;
        var monthly = Model.GetMonthlyUnclaimedTasks() ?? [];
        var weekly = Model.GetWeeklyUnclaimedTasks() ?? [];
        var closeTime = Model.MonthlyTasks?.CloseTime;
        foreach (var task in monthly) await _views.ShowRewardPopup(task, isMonthly: true, closeTime);
        foreach (var task in weekly) await _views.ShowRewardPopup(task, isMonthly: false, closeTime);
    }

    /// <summary>The collection's screen; once it has nothing left to offer, a popup says so in its place.</summary>
    public async Task ShowControllerWindow()
    {
        OnControllerShow.SafeInvoke();
        await TryShowCompensationPopup();
        if (Model.MonthlyTasks == null) return;
        if (IsFinished)
        {
            await ShowCollectionFinishedPopup();
            return;
        }

        await _views.ShowController();
        if (_state.IsTutorialShown) return;
        _state.SetTutorialShowState(true);
        await ShowInfoWindow();
    }

    public Task ShowInfoWindow() => _views.ShowTutorialPopup(() => ShowControllerWindow().Forget());

    public async Task ShowCollectionFinishedPopup()
    {
        if (GetCompletedCollectionNameKey() is not { } name) return;
        await _views.ShowCollectionFinishedPopup(new MonthlyCollectionFinishedPopupData(
            name, GetNextStart(), () => _views.ShowTutorialPopup(null).Forget()));
    }

    /// <summary>The key of the running collection's title, or of the last one's; null if there is neither.</summary>
    public string? GetCompletedCollectionNameKey() =>
        (Model.GetCurrentPack() ?? Model.GetPrevPack())?.MainTitle.localizationKey;

    /// <summary>Beyond the end of the document it is a guess.</summary>
    DateTime GetNextStart()
    {
        if (Model.GetNextPack() is { MontlyTasks: { } next }) return next.StartTime.DateTime;
        if (_config?.Collections is not [.., { MontlyTasks: { } last }]) return DateTime.MinValue;
        var start = last.StartTime.DateTime;
        return new DateTime(start.Year, start.Month, MonthlyCollectionConfig.DEFAULT_NEXT_COLLECTION_DAY)
            .AddMonths(MonthlyCollectionConfig.DEFAULT_NEXT_COLLECTION_MONTH_INTERVAL);
    }
}
