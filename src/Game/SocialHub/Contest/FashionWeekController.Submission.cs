/*
 * Enters the player's pet in the active week and answers what surrounds an entry: how many have
 * entered, whether the player is still early, and when the next look may follow. SubmitMe sends
 * the look and records it in the save once the backend has accepted it. The counting methods all
 * go through CountParticipants. The early bird flag is shared with the handler in OnRegister that
 * sets it back to true when the weeks change.
 */
using Purlpaws.Analytic;
using Purlpaws.EventSystem;
using Purlpaws.SaveData;

namespace Purlpaws;

// Enters looks: how many others have, and when the next one may follow.
public sealed partial class FashionWeekController
{
    public const int EarlyBirdThreshold = 50;

    /// <summary>
    /// The player may still be among the first entrants. Once it is false, it stays so for the week.
    /// </summary>
    bool _isEarlyBirdValueCache = true;

    public void SubmitMe(Action? onSuccess, Action<NetworkErrorType>? onFail)
    {
        if (ActiveFashionWeek is not { } week || Core.Get<Inventory>() is not { } inventory
            || PlayerSave.Find() is not { characterData: { } pet } saved)
        {
            onFail?.Invoke(NetworkErrorType.Unknown);
            return;
        }
        // Written out once before sending, so a retry enters the same look, and the save stores
        // exactly what was sent.
        string look = new CatLook(pet, inventory).ToStringIgnoringFake();
        Send(() => FashionWeekAPI.Participate(week.Id, look), _ =>
        {
            // Must come before the participation is updated: LogSubmission tells a first entry
            // from a later one by what the save holds.
            LogSubmission();
            var important = saved.importantData;
            // A known participation is updated in place; a new one would set hadRewardsBefore back
            // to false and raise the stars again.
            if (important.fashionWeekParticipation is { } mine) mine.SetupCurrentLook(week.Id, look);
            else important.fashionWeekParticipation = new(week.Id, look, hadRewardsBefore: false);
            Save();
            onSuccess?.Invoke();
            Core.Get<ExternalEventBus>()?.FireFwSubmitEvent();
        }, _ => onFail?.Invoke(NetworkErrorType.Server), skipErrors: false);
    }

    /// <summary>
    /// Gives default, a time long past, when there is nothing to wait for.
    /// </summary>
    public DateTime GetResubmitCooldownEndTime()
    {
        if (!Core.Exists<ProfileAssistant>() || Participation is not { } mine || ActiveFashionWeek is not { } week)
            return default;
        var now = UnbiasedTime.Now;
        // Both updates come before the fields are read, since the counter and the last time may
        // stem from an earlier day or week.
        mine.UpdateDailySubmitCounter(now);
        mine.CheckIfLastSubmitTimeMustReset(week.Id);
        return mine.currentDaySubmitCount < ProjectParameters.FWMaxDailySubmitCount
            ? mine.lastSubmitTime.Later(TimeSpan.FromMinutes(ProjectParameters.FWResubmitCooldownMinutes))
            : FashionWeekParticipation.DayStart(now).AddDays(1);
    }

    public void CheckEarlyBirdStatus(Action<bool>? onFinish, Action? onFailCancel, bool skipErrors)
    {
        if (!_isEarlyBirdValueCache)
        {
            onFinish.SafeInvoke(false);
            return;
        }
        CountParticipants(ActiveFashionWeek, count =>
        {
            // A count of 49 is still early, 50 is not. The -1 that stands for no active week also
            // gives false.
            _isEarlyBirdValueCache = count is >= 0 and < EarlyBirdThreshold;
            onFinish?.Invoke(_isEarlyBirdValueCache);
        }, onFailCancel, skipErrors);
    }

    public void GetParticipantsCount(Action<int>? onFinish, Action? onFailCancel) =>
        CountParticipants(ActiveFashionWeek ?? PreviousFashionWeek, onFinish, onFailCancel, skipErrors: false);

    void CountParticipants(IFashionWeekData? week, Action<int>? onFinish, Action? onFailCancel, bool skipErrors)
    {
        if (week == null) onFinish?.Invoke(-1);
        else
        {
            Send(() => FashionWeekAPI.ParticipantsCount(week.Id), request => onFinish?.Invoke(request.result),
                _ => onFailCancel.SafeInvoke(), skipErrors);
        }
    }

    void LogSubmission()
    {
        if (Core.Get<IFashionAnalyticsLogger>() is not { } funnel) return;
        if (IsParticipatedInActive) funnel.LogResubmitCat();
        else funnel.LogSubmitCat();
    }
}
