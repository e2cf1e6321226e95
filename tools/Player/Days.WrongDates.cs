using Purlpaws.MonthlyCollection.State;
using Purlpaws.SaveData;

namespace Purlpaws.Tools;

public sealed partial class Days
{
    /// <summary>
    /// A machine whose date goes wrong at random, by hours, days or a year, for one start of the game or for five. Its
    /// owner travels, so that summer time begins once and ends once. Whatever the date, nothing may be lost, paid twice
    /// or take longer than it can.
    /// </summary>
    sealed class WrongDates(int seed, int days)
    {
        const string Garment = Outfitter.Jumper;

        /// <summary>How many days with the right date follow at the end, on which all has to be as usual.</summary>
        const int QuietDays = 5;

        const int StartsOfLongError = 5;

        /// <summary>The game forgives a saved time that much, as its clock counts whole seconds.</summary>
        static readonly TimeSpan rounding = TimeSpan.FromSeconds(1);

        /// <summary>Berlin turns to summer time on March 29th, Sydney to winter time on April 5th.</summary>
        static readonly (int Day, string Zone)[] journey =
            [(0, Home), (27, "Australia/Sydney"), (50, "America/Los_Angeles"), (75, "Asia/Tokyo"), (90, Home)];

        static readonly TimeSpan[] errors =
        [
            TimeSpan.FromHours(1), TimeSpan.FromHours(9), TimeSpan.FromDays(1), TimeSpan.FromDays(6),
            TimeSpan.FromDays(40), TimeSpan.FromDays(365),
        ];

        readonly RandomSource chance = new(seed);
        readonly DateTime begin = TrueNow.Date;
        readonly HashSet<DateTime> giftDays = [];

        /// <summary>The tasks that have been paid, by collection.</summary>
        readonly Dictionary<string, HashSet<string>> paidTasks = [];

        int startsLeft, gifts, coins;
        string? collection;

        static TimeSpan KnittingTime => TimeSpan.FromSeconds(Dresser.Kind(Garment).KnittingTimeSeconds);

        bool IsQuiet => (TrueNow.Date - begin).Days >= days - QuietDays;

        static bool IsClockRight => (UnbiasedTime.Now - TrueNow).Duration() < TimeSpan.FromMinutes(1);

        /// <summary>Changes the machine's date while the game is closed.</summary>
        public void Meddle()
        {
            int day = (TrueNow.Date - begin).Days;
            string zone = journey.Last(stay => stay.Day <= day).Zone;
            // Whoever travels west may live through a day twice.
            if (zone != Environment.GetEnvironmentVariable("TZ")) giftDays.Clear();
            LiveIn(zone);
            if (startsLeft-- > 0 && !IsQuiet) return;

            bool isWrong = !IsQuiet && chance.Range(0, 3) == 0;
            startsLeft = isWrong && chance.Range(0, 2) == 0 ? StartsOfLongError - 1 : 0;
            FalsifyDate(isWrong ? errors[chance.Range(0, errors.Length)] * (chance.Range(0, 2) * 2 - 1) : default);
            // Some go wrong, or are put right, while the machine runs on.
            if (IsQuiet || chance.Range(0, 3) > 0) RestartMachine();
        }

        /// <summary>Takes off the needles what the last visit has put there, before the map can lead to them.</summary>
        public void ClearNeedles(Action<string> blame)
        {
            Stage.AwaitSave();
            if (TimeKnittingManager.GetFirstTimeKnitItem() is not { itemRefGuid: var begun }) return;
            var left = TimeKnittingManager.GetTimeLeft(begun);
            if (left > KnittingTime + rounding) blame($"The needles need {left} more");
            TimeKnittingManager.RemoveTimeKnitEntry(begun);
            Core.Get<Inventory>()!.RemoveInventoryItemByGUID(begun);
        }

        /// <summary>Checks the day after all that it has brought.</summary>
        public void End(Action<string> blame)
        {
            CheckGift(blame);
            CheckTasks(blame);
            Outfitter.PutOnNeedles(Garment, KnittingTime.TotalMinutes);
            SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
            CheckCoins(blame);
            if (IsQuiet && !IsClockRight) blame($"The game thinks that it is {UnbiasedTime.Now}");
        }

        void CheckGift(Action<string> blame)
        {
            int before = gifts;
            gifts = PlayerSave.Important.dailyRewardsTotal;
            if (gifts > before && IsClockRight && !giftDays.Add(TrueNow.Date)) blame("Today's gift was paid twice");
        }

        void CheckCoins(Action<string> blame)
        {
            var (coinsBefore, collectionBefore) = (coins, collection);
            coins = Core.Get<Inventory>()!.CoinsItem.quantity;
            collection = PlayerSave.Important.monthlyCollectionState?.CurrentState.Id;
            // One that comes back takes the coins for its coupons back.
            if (coins < coinsBefore && collection == collectionBefore) blame($"{coinsBefore - coins} coins are gone");
        }

        void CheckTasks(Action<string> blame)
        {
            var state = PlayerSave.Important.monthlyCollectionState?.CurrentState;
            if (state is not { Id: { Length: > 0 } id }) return;
            var paid = (state.WeeklyStates ?? []).Append(state.MonthlyState).OfType<TasksCollectionState>()
                .SelectMany(static list => (list.TaskStates ?? []).Where(static task => task.IsRewardCollected)
                    .Select(task => $"{list.Id} {task.Id}")).ToHashSet();
            if (paidTasks.TryGetValue(id, out var before) && !before.IsSubsetOf(paid))
                blame($"{id} has forgotten {before.Except(paid).Count()} tasks that it has paid");
            paidTasks[id] = paid;
        }
    }
}
