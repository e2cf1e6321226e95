/*
 * Stands in for the game's fashion week controller, so that contest screens can be opened and
 * tested with made-up looks, counts and rewards. `Open` registers an instance with `Core`; the
 * caller then sets its properties to choose what the screens will find. Votes, submissions, looks
 * and page requests are noted where needed and pass through `Reply`, which succeeds or fails by
 * `Failure`, at once or, with `IsSlow`, when `Answer` is called. The remaining members return
 * fixed values or call back directly.
 */
namespace Purlpaws.Tools;

/// <summary>
/// A contest without a backend, in place of the game's own: it answers at once, and notes what it is asked to do.
/// </summary>
public sealed class StagedContest : IFashionWeekController
{
    /// <summary>
    /// Runs parallel to `pets`: `Look` takes both by the remainder of its number, so `Look(3)` and
    /// `Look(12)` are both Pickle the corgi, in different colours.
    /// </summary>
    static readonly string[] names = ["Momo", "Biscuit", "Tora", "Pickle", "Hana", "Button", "Leo", "Noodle", "Yuki"];

    static readonly string[] pets =
    [
        "cat_tabby", "cat_white", "cat_black", "dog_corgi", "cat_red", "cat_brit", "dog_white", "cat_syam", "cat_exot",
    ];

    /// <summary>
    /// Subscribers are dropped, so setting `ActiveFashionWeek` notifies nobody; a change shows only
    /// when the property is read again.
    /// </summary>
    public event Action? ActiveFashionWeekUpdated { add { } remove { } }

    /// <summary>
    /// The dates are fixed when the contest is created, so move the clock first: two days later
    /// this week is over.
    /// </summary>
    public IFashionWeekData? ActiveFashionWeek { get; set; } = new FashionWeekDataDto
    {
        id = "staged",
        name = new LocalizedString { localizationKey = "contest/sunday_best/title" },
        startTime = UnbiasedTime.ServerTime.AddDays(-1).ToLinuxTimestamp(),
        endTime = UnbiasedTime.ServerTime.AddDays(2).ToLinuxTimestamp(),
    };

    public IFashionWeekData? NextFashionWeek => null;
    public IFashionWeekData? PreviousFashionWeek { get; set; }
    public IReadOnlyList<IFashionWeekData>? AllWeeks => null;
    /// <summary>
    /// Set by hand; `SubmitMe` only counts and leaves this as it is.
    /// </summary>
    public bool IsParticipatedInActive { get; set; }
    public bool ShouldAnnounceFashionWeek => false;
    public bool CanCollectRewardsForPreviousWeek => false;

    /// <summary>The next requests fail with this, as after a player's "cancel".</summary>
    public NetworkErrorType? Failure { get; set; }

    /// <summary>The answers wait until <see cref="Answer"/>.</summary>
    public bool IsSlow { get; set; }

    public int VoteReward { get; set; } = 60;
    /// <summary>
    /// Noted when the request arrives, so votes whose reply fails or still waits are here too.
    /// </summary>
    public List<(CatLook? Look, int ScoreDelta)[]> Votes { get; } = new();
    public int Submissions { get; private set; }
    public int PaidVotes { get; private set; }

    /// <summary>How many take part; null for nine.</summary>
    public Func<int>? Count { get; set; }

    /// <summary>The looks of each page of ten.</summary>
    public Func<int, IEnumerable<CatLook>> Leaders { get; set; } = static _ => Enumerable.Range(0, 9).Select(Look);

    public List<int> AskedPages { get; } = new();

    /// <summary>
    /// Held replies, joined in the order of the requests; null when none waits.
    /// </summary>
    Action? waiting;

    /// <summary>Opens a contest in place of the game's own.</summary>
    public static StagedContest Open()
    {
        var contest = new StagedContest();
        // The game's own controller has to go first, as both are registered under the same
        // interface.
        Core.Unregister<IFashionWeekController>();
        Core.Register<IFashionWeekController>(contest);
        return contest;
    }

    /// <summary>One of nine dressed pets, each different, in colours that change with the number.</summary>
    public static CatLook Look(int number) => new("", Dresser.Kind(pets[number % pets.Length]).guid,
        names[number % names.Length], number % 3 == 0 ? [Dresser.Kind(Outfitter.Glasses).guid] : [],
        number % 4 == 3 ? null : Outfitter.Make(Outfitter.Hat, number),
        Outfitter.Make(Outfitter.Jumper, number + 1),
        number % 2 == 0 ? null : Outfitter.Make(Outfitter.Scarf, number + 3));

    /// <summary>Enters the voting screen with nine looks.</summary>
    public void OpenVoting(VotingScreenContext.AfterVotingAction after, Action<CatLook[]>? change = null)
    {
        CatLook[] looks = [.. Enumerable.Range(0, 9).Select(Look)];
        // Works on the array itself before the screen gets it, so looks can be replaced in place,
        // but their number stays nine.
        change?.Invoke(looks);
        Core.Get<UIBottomPanelManager>()!.HideUI(animated: false);
        Core.Get<SceneManager>()!.LoadScene(SceneName.VotingScreen, new VotingScreenContext
        {
            afterVotingAction = after,
            looks = looks,
        });
        Drive.AwaitScreen(SceneName.VotingScreen);
    }

    public void Answer()
    {
        var answers = waiting;
        // Cleared before the call, so that a request made from within a callback waits for the
        // next `Answer` instead of being wiped out.
        waiting = null;
        answers?.Invoke();
    }

    public void SubmitVoteResults(
        (CatLook? Look, int ScoreDelta)[] looksAndScoreDelta, Action? onSuccess, Action<NetworkErrorType>? onFail)
    {
        Votes.Add(looksAndScoreDelta);
        Reply(onSuccess, onFail);
    }

    public void SubmitMe(Action? onSuccess, Action<NetworkErrorType>? onFail)
    {
        Submissions++;
        Reply(onSuccess, onFail);
    }

    public void GetContestants(Action<CatLook[]>? onSuccess, Action<NetworkErrorType>? onFail) =>
        Reply(() => onSuccess?.Invoke([.. Enumerable.Range(0, 9).Select(Look)]), onFail);

    /// <summary>
    /// `Count` is asked when the reply runs, not when the request is made. The kind of failure is
    /// lost, as the callback takes none.
    /// </summary>
    public void GetParticipantsCount(Action<int>? onFinish, Action? onFailCancel) =>
        Reply(() => onFinish?.Invoke(Count?.Invoke() ?? 9), _ => onFailCancel?.Invoke());

    public void GetLeaders(Action<List<(CatLook Look, int TenOffset, float Stars)>?>? onFinish,
        Predicate<string>? looksFilter, int tenOffset, Action<NetworkErrorType>? onFail)
    {
        AskedPages.Add(tenOffset);
        // Without a filter every look stays. Stars go by the place after filtering: 5, 4.5, 4,
        // 3.5, 3, then 5 again for the sixth.
        Reply(() => onFinish?.Invoke([.. Leaders(tenOffset).Where(look => looksFilter?.Invoke($"{look}") != false)
            .Select((look, i) => (look, tenOffset, 5 - i % 5 * 0.5f))]), onFail);
    }

    public WeekRewardEntity GetVoteReward() => new() { ItemId = GuidHelper.CoinsGUID, Quantity = VoteReward };

    public void IncVotesCount() => PaidVotes++;
    public string? GetParticipatedLook() => Look(0).ToString();
    public bool CatLookPassWeekConditions(CatLook? look) => true;
    public void CompleteActiveFashionWeekAnnouncement() { }
    public bool IsParticipatedIn(string? fwId) => false;
    public void ShowFashionWeekTutorialPopup(bool goToSocialHubOnFinish, Action? onAfterHide) { }
    public DateTime GetResubmitCooldownEndTime() => default;
    public void ShowFashionPowerGuide() { }

    /// <summary>
    /// Heeds neither `IsSlow` nor `Failure`, like the requests about the previous week below.
    /// </summary>
    public void CheckEarlyBirdStatus(Action<bool>? onFinish, Action? onFailCancel, bool skipErrors) =>
        onFinish?.Invoke(false);

    public void GetRewardsForPreviousWeek(Action<WeekRewardsCollection?>? onFinish, Action? onFailCanceled) =>
        onFinish?.Invoke(null);

    public void CollectRewardsForPreviousWeek(Action<WeekRewardsCollection?>? onFinish, Action? onFailCanceled) =>
        onFinish?.Invoke(null);

    public void GetStarsScoreForPreviousWeek(Action<float>? onFinish, Action? onFailCanceled) =>
        onFailCanceled?.Invoke();

    void Reply(Action? success, Action<NetworkErrorType>? failure)
    {
        if (IsSlow) waiting += Now;
        else Now();

        void Now()
        {
            // `Failure` is read when the reply runs, so it can still be set while a slow request
            // waits. It stays in force until set to null.
            if (Failure is { } kind) failure?.Invoke(kind);
            else success?.Invoke();
        }
    }
}
