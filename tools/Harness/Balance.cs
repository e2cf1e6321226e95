/*
 * Turns a save into two sorted maps from a text key to a number, one for what is owned and one for
 * marks of progress. Two balances taken at different times are then compared: PaidSince names how
 * a gain was paid, FindFaultSince looks for gains that nothing explains, and DescribeChangeSince
 * lists the differences. All of them rest on Grown, so a mark counts as set only when its number
 * rises. ToString and Parse carry a balance through text.
 */
using System.Globalization;
using Purlpaws.MonthlyCollection.State;
using Entries = System.Collections.Generic.SortedDictionary<string, int>;

namespace Purlpaws.Tools;

/// <summary>How the player has come by something.</summary>
public enum Payment
{
    None, Win, Purchase, Coupons, Knitting, Lesson, Unravelling, Claim, Gift,
}

/// <summary>What a player owns, and the marks in the save which say that something is won, claimed or paid.</summary>
public sealed class Balance
{
    /// <summary>
    /// Look also tells PaidSince that an item has colours or patterns, so no other owned key may
    /// contain it.
    /// </summary>
    const char Between = '\t', Look = '/';

    /// <summary>
    /// Parse sorts entries by these two beginnings, so a mark's key must never start with either.
    /// </summary>
    const string Item = "own ", Needles = "knits ";
    const string Level = "won", Lessons = "lessons", DailyGift = "gift", Calendar = "calendar ", Offer = "offer ";

    readonly Entries owned = new(StringComparer.Ordinal), marks = new(StringComparer.Ordinal);

    public static Balance Of(PersistedData save)
    {
        var balance = new Balance();
        var (important, quests, map) = (save.importantData, save.questProgressData, save.mapProgressData);
        // The look is part of the key, so an item with a new look counts as one thing spent and
        // another gained.
        foreach (var item in important.inventoryData)
            balance.owned[$"{Item}{item.guid} {item.refItemGUID} {LookOf(item)}"] = item.quantity;
        foreach (var knitting in save.characterData.timeKnittingItems)
            balance.owned[Needles + knitting.itemRefGuid] = 1;

        // PaidSince reads this mark and the next by index, so a text given to Parse must contain
        // both.
        balance.marks[Level] = important.passedLevelsCount;
        balance.marks[Lessons] = quests.FTUECompleted ? 1 : 0;
        foreach (var level in map.levelData) balance.marks[$"stars {level.levelId}"] = level.stars;
        balance.marks[$"pet {save.characterData.currentCatGUID}"] = 1;
        balance.marks[DailyGift] = important.dailyRewardsTotal;
        balance.marks["coins of the day"] = DayOf(important.dailyCoinsRecivedTime);
        balance.marks["yarn of the day"] = DayOf(important.dailyYarnRecivedTime);
        foreach (var calendar in quests.rewardsCalendarData.calendarsProgress.Values)
            balance.marks[Calendar + calendar.id] = calendar.rewardDay;
        // These rewards wait under their event's name, which goes with the payment.
        balance.marks["fishes"] = important.goldenFishesParticipation?.unclaimedGfRewardId is { Length: > 0 } ? 0 : 1;
        // As with the fishes, 0 while a reward waits and 1 otherwise: taking it raises the mark,
        // while a new reward lowers it and doesn't count.
        balance.marks["contest"] = important.fashionWeekParticipation?.canCollectRewardForFw is { Length: > 0 } ? 0 : 1;
        foreach (var survey in save.characterData.surveyParticipationData.surveyResponses.Values)
            balance.marks[$"survey {survey.surveyId}"] = (int)survey.surveyStatus;
        balance.Mark("style", important.fpData?.Select(static entry => $"{entry.guid} {entry.fp}"));
        balance.Mark("ability", important.paidAbilityRewards);
        balance.Mark("patch", important.appliedPatches);
        balance.Mark("chest", map.levelExtraRewardsData.Select(static chest => chest.id));
        balance.Mark("milestone", map.milestoneRewardsData.Select(static milestone => milestone.id));
        balance.Mark("quest", quests.consumedQuestsGUIDs);
        balance.Mark("achievement", quests.consumedAchievements);
        balance.Mark("paid", quests.paidRewards);
        balance.Mark("streak", quests.consumedStreaks.Select(static stage => $"{stage.streakName} {stage.progress}"));
        if (important.monthlyCollectionState is { } collections)
        {
            foreach (var left in collections.LeftStates)
            {
                // A claim sets the left coupons to 0, which the comparison sees as spent.
                balance.owned[$"{Item}coupons of {left.Id}"] = left.IsCompensationClaimed ? 0 : left.Coupons ?? 0;
                balance.Mark(left);
            }
            balance.Mark(collections.CurrentState);
        }
        return balance;
    }

    public static Balance Parse(string text)
    {
        var balance = new Balance();
        foreach (string entry in text.Split(Between, StringSplitOptions.RemoveEmptyEntries))
        {
            // Only the number follows the last equals sign, so a key may contain others.
            int end = entry.LastIndexOf('=');
            string thing = entry[..end];
            var entries = thing.StartsWith(Item) || thing.StartsWith(Needles) ? balance.owned : balance.marks;
            entries[thing] = int.Parse(entry[(end + 1)..], CultureInfo.InvariantCulture);
        }
        return balance;
    }

    public override string ToString() =>
        string.Join(Between, owned.Concat(marks).Select(static entry => $"{entry.Key}={entry.Value}"));

    /// <summary>
    /// Comparing in sequence works because both maps keep their keys in ordinal order.
    /// </summary>
    public bool Equals(Balance other) => owned.SequenceEqual(other.owned) && marks.SequenceEqual(other.marks);

    public Payment PaidSince(Balance earlier)
    {
        // Swapping the arguments turns growth into loss. A missing key counts as 0, so a new entry
        // is gained and a vanished one spent.
        var (gained, spent) = (Grown(earlier.owned, owned), Grown(owned, earlier.owned));
        // The order of these checks decides when several fit. An offer's mark comes first, as its
        // spent coupons would otherwise pass for a purchase.
        if (Grown(earlier.marks, marks).Exists(static mark => mark.StartsWith(Offer))) return Payment.Coupons;
        // Something has left the needles: with a gain it was unravelled, without one it still
        // counts as knitting.
        if (spent.Exists(IsOnNeedles)) return gained.Count > 0 ? Payment.Unravelling : Payment.Knitting;
        if (gained.Exists(static thing => IsOnNeedles(thing) || thing.Contains(Look)))
            return earlier.marks[Lessons] == 0 ? Payment.Lesson : Payment.Knitting;
        if (gained.Count == 0) return Payment.None;
        // Tested before the spending, so a win from 7 to 8 passed levels stays a win even if
        // something was used up.
        if (marks[Level] > earlier.marks[Level]) return Payment.Win;
        if (spent.Count > 0) return Payment.Purchase;
        return Grown(earlier.marks, marks).Exists(IsGift) ? Payment.Gift : Payment.Claim;

        static bool IsOnNeedles(string thing) => thing.StartsWith(Needles);
        static bool IsGift(string mark) => mark == DailyGift || mark.StartsWith(Calendar);
    }

    /// <summary>
    /// What the player has got since an earlier balance without a price or a mark; null if nothing. After a kill of the
    /// game, such a thing could come once more.
    /// </summary>
    public string? FindFaultSince(Balance earlier)
    {
        var gained = Grown(earlier.owned, owned);
        // One thing spent or one mark grown is enough for all the gains. Coins from 100 to 150
        // with nothing else changed are a fault; with a new star they aren't.
        bool isSound = gained.Count == 0 || Grown(owned, earlier.owned).Count > 0
            || Grown(earlier.marks, marks).Count > 0;
        return isSound ? null : $"Came without a price or a mark: {string.Join(", ", gained)}";
    }

    public string DescribeChangeSince(Balance earlier)
    {
        var more = Grown(earlier.owned, owned).Concat(Grown(earlier.marks, marks));
        var less = Grown(owned, earlier.owned).Concat(Grown(marks, earlier.marks));
        return string.Join(", ",
            more.Select(static thing => $"+ {thing}").Concat(less.Select(static thing => $"- {thing}")));
    }

    /// <summary>The entries of which the second list has more.</summary>
    static List<string> Grown(Entries from, Entries to) =>
        [.. to.Where(entry => entry.Value > from.GetValueOrDefault(entry.Key)).Select(static entry => entry.Key)];

    /// <summary>
    /// Null adds no marks, and a repeated name only sets the same mark again.
    /// </summary>
    void Mark(string kind, IEnumerable<string>? names)
    {
        foreach (string name in names ?? []) marks[$"{kind} {name}"] = 1;
    }

    void Mark(TasksPackState collection)
    {
        if (collection.IsCompensationClaimed) marks[$"collection {collection.Id}"] = 1;
        // Holds the count and not just 1, so a second purchase of the same offer, from 1 to 2, is
        // also seen.
        foreach (var bought in collection.ShopStates ?? [])
            marks[$"{Offer}{collection.Id} {bought.PackageGuid}"] = bought.Purchased;
        // The list's id in the key keeps tasks with equal ids in different lists apart. A missing
        // list adds nothing.
        foreach (var list in (collection.WeeklyStates ?? []).Append(collection.MonthlyState))
            Mark("task", list?.TaskStates?.Where(static task => task.IsRewardCollected)
                .Select(task => $"{list.Id} {task.Id}"));
    }

    /// <summary>
    /// Counts whole days, so a later time on the same day leaves the mark as it is, while 23:50 and
    /// 00:10 differ by one.
    /// </summary>
    static int DayOf(DateTime time) => (int)(time.Ticks / TimeSpan.TicksPerDay);

    /// <summary>
    /// Colour 3 with pattern p1 and colour 5 with p2 give "/3p1/5p2". Without parts the text is
    /// empty, so the key has no Look in it.
    /// </summary>
    static string LookOf(InventoryItemData item) => string.Concat(
        (item.viewParams?.partParams ?? []).Select(static part => $"{Look}{(int)part.color}{part.patternGUID}"));
}
