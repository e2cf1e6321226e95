/*
 * Loads the leading looks, turns scores into stars and hands out the gifts for the previous week.
 * Collecting goes from CollectRewardsForPreviousWeek through GetRewardsForPreviousWeek to
 * GetScoreForPreviousWeek, whose result ChooseRewards turns into a collection; Pay then books it.
 * Two caches keyed by week id link these steps: one lets several callers share a single score
 * request, the other keeps the chosen gifts until they are paid. Outcomes arrive through
 * callbacks, where a null collection means that there is nothing to collect and the failure
 * callback that no answer came.
 */
using Purlpaws.Analytic;
using static Purlpaws.AnalyticHelper;

namespace Purlpaws;

// Who leads, how the player did last week, and the gifts for it.
public sealed partial class FashionWeekController
{
    /// <summary>
    /// The size of a page: a tenOffset of 2 asks for the looks from offset 20 on.
    /// </summary>
    public const int LeadersLoadCount = 10;
    const float FewestStars = 3, UsualStars = 4, MostStars = 5;
    const int ScorePerHalfStar = 5;

    /// <summary>
    /// ChooseRewards fills this and Pay removes the entry, so the gifts that were shown are the
    /// ones that are paid.
    /// </summary>
    readonly Dictionary<string, WeekRewardsCollection> _rewardsCache = new();

    /// <summary>The player's result in each week. Those who wait get null if there will be no answer.</summary>
    readonly Dictionary<string, ReactiveProperty<CatLookStats?>> _starsCache = new();

    /// <summary>
    /// Gifts wait only between two weeks: as soon as the next one is active, this turns false.
    /// </summary>
    public bool CanCollectRewardsForPreviousWeek => ActiveFashionWeek == null && PreviousFashionWeek is { } week
        && Participation?.canCollectRewardForFw == week.Id;

    /// <summary>
    /// The cast cuts towards zero, so scores from -4 to 4 all give 4 stars. A score of 7 gives 7 /
    /// 5 = 1.4, cut to 1, thus 4.5 stars; -5 gives 3.5; 23 would give 6 and is held at 5.
    /// </summary>
    public static float GetStarsFromScore(float score) =>
        Math.Clamp(UsualStars + 0.5f * (int)(score / ScorePerHalfStar), FewestStars, MostStars);

    /// <summary>
    /// The stars for a score. For a player's first looks they are raised, so that nobody is disappointed.
    /// </summary>
    public static float GetParticipantModifiedStars(float score) => Participation is { hadRewardsBefore: false }
        ? Math.Max(GetStarsFromScore(score), UsualStars) : GetStarsFromScore(score);

    public void GetLeaders(Action<List<(CatLook Look, int TenOffset, float Stars)>?>? onFinish,
        Predicate<string>? looksFilter, int tenOffset, Action<NetworkErrorType>? onFail)
    {
        // Without a week the answer is null through onFinish, while a week without entrants gives
        // an empty list.
        if ((ActiveFashionWeek ?? PreviousFashionWeek) is not { } week)
        {
            onFinish?.Invoke(null);
            return;
        }
        int offset = tenOffset * LeadersLoadCount;
        Send(() => FashionWeekAPI.TopParticipantsRange(week.Id, LeadersLoadCount, offset),
            request => Answer(request.result ?? []).Forget(), onFail, skipErrors: false);

        async Task Answer(List<Participant> participants)
        {
            var leaders = new List<(CatLook Look, int TenOffset, float Stars)>();
            bool isRead = false;
            try
            {
                // The index is taken before the filter, so skipped looks still count in the place
                // that is logged. Looks are read one by one, which keeps the order of the ranking.
                foreach (var (index, participant) in participants.Index())
                {
                    // Only an explicit false skips a look; without a filter the comparison is null
                    // == false, and the look stays.
                    if (looksFilter?.Invoke(participant.CatLookString) == false) continue;
                    if (await ReadLeader(week, participant.CatLookString, index + offset) is { } look)
                        leaders.Add((look, tenOffset, GetStarsFromScore(participant.Score)));
                }
                isRead = true;
            }
            finally
            {
                // Runs also when reading a look throws, so the caller isn't left waiting. A partly
                // filled list is never handed out.
                if (isRead) onFinish?.Invoke(leaders);
                else onFail?.Invoke(NetworkErrorType.Unknown);
            }
        }
    }

    public void GetStarsScoreForPreviousWeek(Action<float>? onFinish, Action? onFailCanceled) =>
        GetScoreForPreviousWeek(stats => onFinish?.Invoke(GetParticipantModifiedStars(stats.Score)), onFailCanceled);

    /// <summary>
    /// Checks in order of cost: no claim gives null, gifts already chosen are returned at once, and
    /// only then is the score needed.
    /// </summary>
    public void GetRewardsForPreviousWeek(Action<WeekRewardsCollection?>? onFinish, Action? onFailCanceled)
    {
        if (!CanCollectRewardsForPreviousWeek || PreviousFashionWeek is not { } week || !IsParticipatedIn(week.Id))
            onFinish?.Invoke(null);
        else if (_rewardsCache.TryGetValue(week.Id, out var known))
            onFinish?.Invoke(known);
        else
            GetScoreForPreviousWeek(stats => onFinish?.Invoke(ChooseRewards(week, stats)), onFailCanceled);
    }

    public void CollectRewardsForPreviousWeek(Action<WeekRewardsCollection?>? onFinish, Action? onFailCanceled) =>
        GetRewardsForPreviousWeek(collection =>
        {
            if (Core.Get<Inventory>() is not { } inventory)
            {
                onFailCanceled?.Invoke();
                return;
            }
            // Asked twice, or too late: the gifts have gone meanwhile.
            if (!CanCollectRewardsForPreviousWeek) collection = null;
            // Pay comes before onFinish, so the gifts are already booked and saved when the caller
            // shows them.
            if (collection != null) Pay(collection, inventory);
            rewardCollectGroupData.Clear();
            onFinish?.Invoke(collection);
        }, onFailCanceled);

    /// <summary>Reads a leading look; null for a text that is no look.</summary>
    static async Task<CatLook?> ReadLeader(IFashionWeekData week, string text, int place)
    {
        var look = CatLook.ParseFrom(text);
        // GetLeaders leaves out a null look, so a page can hold fewer looks than were asked for.
        if (look.IsFake) return null;
        look = look.AsViewerLikes();
        LogLook("Leader ", look, place);
        return await ValidateCatLook(look, week.FashionConditions ?? []);
    }

    void GetScoreForPreviousWeek(Action<CatLookStats> onFinish, Action? onFailCanceled)
    {
        if (PreviousFashionWeek is not { } week || !IsParticipatedIn(week.Id) || GetParticipatedLook() is not { } look)
        {
            onFailCanceled?.Invoke();
            return;
        }
        if (!_starsCache.TryGetValue(week.Id, out var stats))
        {
            // The entry is stored before the request is sent, so a second caller finds it and
            // waits for the same answer instead of sending another request.
            _starsCache[week.Id] = stats = new ReactiveProperty<CatLookStats?>();
            Send(() => FashionWeekAPI.CatLookPosition(week.Id, look),
                // A look that the backend doesn't know has no votes.
                request => stats.SetValue(request.result ?? new CatLookStats { CatLook = look }), _ =>
                {
                    // Removed before the waiting callers hear of the failure, so that one who asks
                    // again at once starts a new request rather than joining the failed one.
                    _starsCache.Remove(week.Id);
                    stats.SetValue(null);
                }, skipErrors: false);
        }
        stats.ValueUpdatedSingleCall += arrived =>
        {
            if (arrived != null) onFinish(arrived);
            else onFailCanceled.SafeInvoke();
        };
    }

    /// <summary>The gifts for a result; null if the week has none for so few stars.</summary>
    WeekRewardsCollection? ChooseRewards(IFashionWeekData week, CatLookStats stats)
    {
        // Callers that waited for the same score each get here; the later ones must receive the
        // first one's collection, not a second copy.
        if (_rewardsCache.TryGetValue(week.Id, out var known)) return known;
        // The cast drops half stars: a score of 7 makes 4.5 stars and picks the gifts for 4. The
        // raised stars count here, so a player without earlier rewards gets those for at least 4.
        if (week.GetRewards((int)GetParticipantModifiedStars(stats.Score)) is not { } condition) return null;
        return _rewardsCache[week.Id] = Collect(condition, stats);
    }

    static WeekRewardsCollection Collect(IFashionWeekRewardCondition condition, CatLookStats stats)
    {
        var collection = new WeekRewardsCollection(stats, GetParticipantModifiedStars(stats.Score));
        // Without the contest's configuration, the collection carries the result but no gifts are
        // added.
        if (Core.Get<IGlobalConfig>()?.FashionWeek is not { } provider) return collection;
        string[] owned = [.. (Core.Get<Inventory>()?.AllInventoryItems ?? []).Select(static item => item.baseGUID)];
        collection.Rewards.AddRange(condition.Rewards.Select(reward => new WeekRewardEntity(reward, owned, provider)));
        return collection;
    }

    /// <summary>
    /// Call only while CanCollectRewardsForPreviousWeek holds: it guarantees the previous week and
    /// the participation that are used here without a null check. The claim is closed and the cache
    /// entry removed before any item is added.
    /// </summary>
    void Pay(WeekRewardsCollection collection, Inventory inventory)
    {
        string week = PreviousFashionWeek!.Id; // As they can be collected.
        Participation!.CollectReward();
        _rewardsCache.Remove(week);
        var payload = new Payload { [EVENT_ID_KEY] = FW_REWARDS, [IS_REWARD_KEY] = true };
        // Where a reward has an alternative, that is given instead of it, not in addition.
        foreach (var line in collection.Rewards.Select(static reward => reward.Alternative ?? reward))
        {
            var owned = inventory.GetOrCreateInventoryItemByGUID(line.ItemId!);
            inventory.IncCount(owned, line.Quantity, payload);
            if (owned.item is { FashionPower: >= 1 } item) inventory.AddFashionPower(item);
        }
        Save();

        var stats = collection.Stats;
        // The group data joins the payload only after the items have been booked; the economy log
        // below gets both together.
        payload[EXTRA_GROUP_DATA_KEY] = new GroupDataExtraParams((EVENT_GROUP_DATA_NAME, new Payload
        {
            [FW_ID_PARAM_NAME] = week,
            [FW_RANK_PARAM_NAME] = stats.Rank,
            [FW_SCORE_PARAM_NAME] = stats.Score,
            [FW_OF_PARAM_NAME] = stats.RankOf,
            [FW_LOOK_PARAM_NAME] = stats.CatLook,
        }));
        Core.GetOrDefault<IFashionAnalyticsLogger>()?.LogFWRewardClaimed(stats.Score, week);
        Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogCollectFashionWeekRewards(payload);
    }
}
