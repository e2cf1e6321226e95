using Purlpaws.MonthlyCollection;
using Purlpaws.MonthlyCollection.Models;
using Purlpaws.RewardsCalendar;
using Purlpaws.SaveData;
using Purlpaws.Survey;
using Shell;

namespace Purlpaws.Tools;

// What this player does on a day. Levels aren't played: their part in the tasks is booked at once.
public sealed partial class Days
{
    /// <summary>Buttons that take something or lead on, by name; the first ones first.</summary>
    static readonly string[] onward = ["Claim", "Collect", "Finish", "Reward", "Ok", "Next", "Option 1"];

    /// <summary>Beats without anything to press, after which the player presses back.</summary>
    const int BackAfter = 6;

    /// <summary>Closes all news, until the map has been at rest for a while.</summary>
    /// <returns>How many popups there were; the calendar is one with all that belongs to it.</returns>
    int PassNews()
    {
        var seen = new HashSet<object>();
        double start = Time.Now, quietSince = start;
        for (int idle = 0; Time.Now - quietSince < Rest; Play(Beat))
        {
            if (Time.Now - start > Patience) throw new TimeoutException("the news never end");
            if (Monkey.IsMapAtRest) continue;
            quietSince = Time.Now;
            if (Core.GetOrDefault<RewardsCalendarLogic>() is { IsShowingRewardsCalendar: true } calendar)
                seen.Add(calendar);
            // The note of a quest's progress passes by itself.
            else if (Core.GetOrDefault<UIManager>()?.ActivePopup is { } popup and not QuestProgressUpdate)
                seen.Add(popup);
            if (Core.GetOrDefault<SceneManager>() is not { IsSceneFullyLoaded: true } || !UIEvents.Enabled) continue;
            // The map leads back to the needles until a finished garment has been taken.
            bool isTaking =
                Core.Get<SceneManager>()!.CurrentScene is Knitting && TimeKnittingManager.HaveReadyKnitting();
            if (Core.Get<SceneManager>()!.CurrentScene?.SceneName != SceneName.Map && !IsShowingPopup && !isTaking)
            {
                MapVisit.EnterMap();
                continue;
            }
            var controls = Journey.InReach();
            if (onward.Select(name => controls.Find(control => control.Node.Name == name)).FirstOrDefault(
                static found => found != null) is { } button)
            {
                Tap(button);
                idle = 0;
            }
            else if (++idle % BackAfter == 0) PressBack();
        }
        return seen.Count;
    }

    static bool IsShowingPopup => Core.Get<UIManager>()!.IsShowingPopup;

    /// <summary>Does some of everything that runs on this day.</summary>
    void Work()
    {
        if (Core.Get<MonthlyCollectionLogicInstaller>()?.CollectionLogic?.Model is { } collection)
        {
            WorkOn(collection.MonthlyTasks, 0.08f);
            WorkOn(collection.WeeklyTasks, 0.25f);
        }
        var events = Core.Get<TimeLimitedEventsController>()!;
        foreach (var daily in events.ActiveDailies.Values)
            if (daily is { state: Quest.State.Active } && chance.Range(0, 3) > 0) QuestCheats.Drive(daily);
        foreach (var seasonal in events.GetSeasonalQuestsWithState(SeasonalQuestsState.Active))
            Advance(seasonal.SuccessConditions[0], 0.15f);
        foreach (var streak in Core.Get<WinStreaksController>()!.ActiveStreaks.ToArray())
            streak.SetProgress(chance.Range(0, 4) == 0 ? 0 : streak.CurrentProgress + 1);
        Play(1);
    }

    void WorkOn(TasksCollectionModel? list, float share)
    {
        for (int i = 0; list?.GetTaskAt(i) is { } task; i++)
            if (task is { CanBeSelected: true, Data.Condition: { } condition }) Advance(condition, share);
    }

    void Advance(ICondition condition, float share)
    {
        int most = (int)Math.Ceiling(condition.targetProgress * share * 2);
        condition.currentProgress += chance.Range(0, most + 1);
    }

    /// <summary>Enters each week once, and takes its gifts in the pause after it.</summary>
    void JoinContest()
    {
        var contest = Entrant.Contest;
        if (contest.CanCollectRewardsForPreviousWeek)
        {
            Entrant.Ask<WeekRewardsCollection?>(answer => contest.CollectRewardsForPreviousWeek(answer, null));
            if (contest.CanCollectRewardsForPreviousWeek) faults.Add("The contest's gifts can be taken twice");
        }
        if (contest is not { ActiveFashionWeek: not null, IsParticipatedInActive: false }) return;
        Entrant.Dress();
        Entrant.Submit();
    }

    /// <summary>Joins each race, and brings in a catch on every day of it.</summary>
    static void CatchFish()
    {
        const int fish = 25;
        if (Angler.Fishes.ActiveGoldenFishes is not { Id: { } race }) return;
        Angler.Fishes.SendParticipate(race).Forget();
        Play(1);
        Angler.Fishes._Participation?.RecordProgress(fish, UnbiasedTime.Now.Day, false);
        Angler.Fishes.SendScore();
        Play(1);
    }

    /// <summary>Opens the calendar as its ribbon does: after a wrong date it may not open by itself that day.</summary>
    void OpenCalendar()
    {
        var calendar = Core.Get<RewardsCalendarLogic>()!;
        if (calendar.state is not { canClaimReward: true, isAnnouce: false }) return;
        calendar.ShowRewardsCalendar(updateState: true, withInfographic: false).Forget();
        PassNews();
    }

    void AnswerSurvey()
    {
        if (Core.Get<ISurveyService>() is not SurveyService { HasPendingSurveys: true } surveys) return;
        surveys.StartPendingSurvey();
        PassNews();
    }
}
