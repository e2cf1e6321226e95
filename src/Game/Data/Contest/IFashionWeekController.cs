namespace Purlpaws;

/// <summary>
/// Runs the weekly fashion contest. Each question gets exactly one answer: one of its two callbacks, sometimes at once.
/// </summary>
public interface IFashionWeekController : ISingleCoreControllerContract
{
    /// <summary>The week that runs now; null between two weeks.</summary>
    IFashionWeekData? ActiveFashionWeek { get; }

    IFashionWeekData? NextFashionWeek { get; }
    IFashionWeekData? PreviousFashionWeek { get; }

    /// <summary>The weeks that are known, in order.</summary>
    IReadOnlyList<IFashionWeekData>? AllWeeks { get; }

    /// <summary>A week has begun or ended, or others are known.</summary>
    event Action? ActiveFashionWeekUpdated;

    /// <summary>Whether the look meets the dress code of the week that runs now.</summary>
    bool CatLookPassWeekConditions(CatLook? look);

    bool IsParticipatedInActive { get; }

    /// <summary>Asks whether the running week has few entrants so far.</summary>
    /// <param name="skipErrors">The player isn't told of a failure, nor asked to try again.</param>
    void CheckEarlyBirdStatus(Action<bool>? onFinish, Action? onFailCancel, bool skipErrors);

    /// <summary>Counts the entrants of the running week, or else of the last one; -1 without any week.</summary>
    void GetParticipantsCount(Action<int>? onFinish, Action? onFailCancel);

    /// <summary>Enters the pet as it is dressed now.</summary>
    void SubmitMe(Action? onSuccess, Action<NetworkErrorType>? onFail);

    /// <summary>Nine looks to vote on, no two alike.</summary>
    void GetContestants(Action<CatLook[]>? onSuccess, Action<NetworkErrorType>? onFail);

    void SubmitVoteResults(
        (CatLook? Look, int ScoreDelta)[] looksAndScoreDelta, Action? onSuccess, Action<NetworkErrorType>? onFail);

    /// <summary>Ten of the best looks, each with its page and its stars; null if there has been no week yet.</summary>
    /// <param name="looksFilter">By a look's text, whether to read it at all.</param>
    /// <param name="tenOffset">The page, from 0.</param>
    void GetLeaders(Action<List<(CatLook Look, int TenOffset, float Stars)>?>? onFinish, Predicate<string>? looksFilter,
        int tenOffset, Action<NetworkErrorType>? onFail);

    /// <summary>
    /// The reward for the next voting. Each reward of a day is smaller than the last, down to nothing and below.
    /// </summary>
    WeekRewardEntity? GetVoteReward();

    /// <summary>Counts a voting for a reward, which makes the day's next reward smaller.</summary>
    void IncVotesCount();

    /// <summary>The text of the look that the player has entered last, this week or earlier.</summary>
    string? GetParticipatedLook();

    bool ShouldAnnounceFashionWeek { get; }
    void CompleteActiveFashionWeekAnnouncement();
    bool IsParticipatedIn(string? fwId);

    /// <summary>Gifts of the last week wait. They do only until the next one begins.</summary>
    bool CanCollectRewardsForPreviousWeek { get; }

    /// <param name="goToSocialHubOnFinish">Its main button leads to the fashion hut.</param>
    void ShowFashionWeekTutorialPopup(bool goToSocialHubOnFinish, Action? onAfterHide);

    /// <summary>Asks for the gifts of the week before; the answer is null if none wait.</summary>
    void GetRewardsForPreviousWeek(Action<WeekRewardsCollection?>? onFinish, Action? onFailCanceled);

    /// <summary>Pays the gifts, and tells which they were; null if none waited.</summary>
    void CollectRewardsForPreviousWeek(Action<WeekRewardsCollection?>? onFinish, Action? onFailCanceled);

    /// <summary>
    /// Asks for the stars of the player's look, between 3 and 5. Fails for a player who took no part.
    /// </summary>
    void GetStarsScoreForPreviousWeek(Action<float>? onFinish, Action? onFailCanceled);

    /// <summary>When the player may enter another look, by the game's clock.</summary>
    DateTime GetResubmitCooldownEndTime();

    /// <summary>Opens the guide to the fashion power, a new one at each call.</summary>
    void ShowFashionPowerGuide();
}
