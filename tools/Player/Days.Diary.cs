/*
 * Keeps the books of a simulated player and adds a fault wherever the saved game contradicts what
 * should have happened. For each day `Begin` notes what is running and checks that the news has
 * handed out its gifts, and `End` checks what the day's work has paid. Both fill `met`, sets of
 * ids by kind of event, which `ToString` counts and `MissNone` searches for gaps at the close of
 * the run.
 */
using Purlpaws.MonthlyCollection;
using Purlpaws.MonthlyCollection.State;
using Purlpaws.RewardsCalendar;
using Purlpaws.SaveData;

namespace Purlpaws.Tools;

public sealed partial class Days
{
    /// <summary>Which events the player has met, and what each has paid.</summary>
    sealed class Diary(Faults faults)
    {
        /// <summary>
        /// These are the keys of `met`, so `Meet` throws on a kind that isn't listed here.
        /// </summary>
        static readonly string[] kinds =
        [
            "daily gifts", "dailies", "calendars", "collections", "streaks", "seasonal quests", "contests", "surveys",
            "fish races",
        ];

        readonly Dictionary<string, HashSet<string>> met =
            kinds.ToDictionary(static kind => kind, static _ => new HashSet<string>());

        public override string ToString() =>
            string.Join(", ", met.Select(static kind => $"{kind.Value.Count} {kind.Key}"));

        /// <summary>Starts the diary of a day. Call it after the day's news.</summary>
        public void Begin()
        {
            var now = UnbiasedTime.Now;
            var saved = PlayerSave.Document;
            // An announced calendar doesn't count as running: from the 2nd to the 13th it is
            // blamed like a missing one, while on other days neither is. A box that can still be
            // claimed means that the news didn't open it.
            if (Core.Get<RewardsCalendarLogic>()?.state is { model: { } calendar, isAnnouce: false } state)
            {
                Meet("calendars", calendar.id!);
                if (state.canClaimReward) Blame("The calendar still has a box");
            }
            else if (now.Day is > 1 and < 14) Blame("There is no calendar");

            foreach (var (id, progress) in saved.questProgressData.rewardsCalendarData.calendarsProgress)
            {
                // Claimed days 1, 2, 2 are three entries but two distinct ones, hence a box opened
                // twice.
                if (progress.claimedDays.Distinct().Count() != progress.claimedDays.Count)
                    Blame($"A box of {id} was opened twice");
            }

            if (saved.importantData.dailyRewardLastTime.Date != now.Date) Blame("There was no daily gift");
            Meet("daily gifts", $"{now:yyyy-MM-dd}");
            if (Entrant.Contest.ActiveFashionWeek is { } week) Meet("contests", $"{week.Id}");
            if (Angler.Fishes.ActiveGoldenFishes is { Id: { } race }) Meet("fish races", race);
            if (Angler.Fishes.GetRewardDtos() != null) Blame("The gift of a fish race still waits");
            foreach (var streak in Core.Get<WinStreaksController>()!.ActiveStreaks) Meet("streaks", streak.Id);
            var quests = Core.Get<TimeLimitedEventsController>()!;
            // The month is part of the id, so a quest that returns in another month counts again;
            // dailies do the same with the date.
            foreach (var seasonal in quests.GetSeasonalQuestsWithState(SeasonalQuestsState.Active))
                Meet("seasonal quests", $"{seasonal.guid} {now:yyyy-MM}");
            foreach (var daily in quests.ActiveDailies.Values)
                if (daily != null) Meet("dailies", $"{daily.guid} {now:yyyy-MM-dd}");
        }

        /// <summary>Ends the diary of a day. Call it when what was done has been paid.</summary>
        public void End()
        {
            var saved = PlayerSave.Document;
            var collection = saved.importantData.monthlyCollectionState!;
            // An empty id means that no collection is running. That is a fault only once the
            // player has taken part in one; before that it is expected.
            if (collection.CurrentState.Id is { Length: > 0 } id) Meet("collections", id);
            else if (collection.IsParticipatedOnce) Blame("There is no collection");
            CheckCoupons(collection);

            var stages = saved.questProgressData.consumedStreaks;
            // A stage is known by its streak and its progress together, since different streaks
            // reach the same progress.
            if (stages.DistinctBy(static stage => (stage.streakName, stage.progress)).Count() != stages.Count)
                Blame("A stage of a streak was paid twice");
            foreach (string survey in saved.characterData.surveyParticipationData.surveyResponses.Keys)
                Meet("surveys", survey);
        }

        /// <summary>
        /// Checks that the purse has what the running collection's tasks have paid, as this player buys nothing.
        /// </summary>
        void CheckCoupons(MonthlyCollectionState collection)
        {
            // Without a configuration for the saved id there are no rewards to compare with, so
            // the check is left out.
            var pack = Core.Get<IMonthlyCollectionConfigProvider>()!.Config!.Collections
                .FirstOrDefault(pack => pack.Id == collection.CurrentState.Id);
            if (pack == null) return;
            int earned = 0;
            foreach (var list in pack.WeeklyTasks.Append(pack.MontlyTasks!))
            {
                // The saved state is matched by id, with the monthly list treated as one more
                // week. A list without a state adds nothing.
                var state = collection.CurrentState.WeeklyStates?.Append(collection.CurrentState.MonthlyState!)
                    .FirstOrDefault(state => state.Id == list.Id);
                foreach (var task in state?.TaskStates ?? [])
                {
                    // The saved task tells whether it was paid, the configuration how much.
                    // Completed but uncollected is a fault here because `End` comes after the
                    // paying.
                    if (task.IsRewardCollected) earned += list.Tasks.First(data => data.Id == task.Id).TaskReward;
                    else if (task.IsCompleted) Blame($"'{task.Id}' of {list.Id} was never paid");
                }
            }
            int held = Core.Get<Inventory>()!.CouponsItem.quantity;
            // Must match exactly: after rewards of 10 and 15 the purse holds 25. Only the running
            // collection is summed, so coupons left over from an earlier one would show up as too
            // many.
            if (held != earned) Blame($"The tasks have paid {earned} coupons, and there are {held}");
        }

        /// <summary>
        /// Call it only after a run long enough for all kinds to have come up, as each one without
        /// an entry becomes a fault.
        /// </summary>
        public void MissNone()
        {
            foreach (string kind in kinds)
                if (met[kind].Count == 0) Blame($"There have been no {kind}");
        }

        void Meet(string kind, string id) => met[kind].Add(id);

        /// <summary>
        /// Stamped by the device's clock, whereas `Begin` goes by `UnbiasedTime`; the two need not
        /// agree.
        /// </summary>
        void Blame(string fault) => faults.Add($"{Device.Now:yyyy-MM-dd HH:mm}: {fault}");
    }
}
