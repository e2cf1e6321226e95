/*
 * Runs a visit to the voting from entering to the way back. OnBeforeEnter creates the view,
 * subscribes to it and takes the looks and the closing action from the context; each vote then
 * goes to the contest controller, and its success opens the next round or starts CompleteVoting. A
 * round changes only when both the server's answer and the view's vote animation are done, in
 * whichever order they come. The visit object marks whether the player is still here, and every
 * way out goes through BackOnClick.
 */
using System.Collections;
using static Purlpaws.AnalyticHelper;
using AfterVotingAction = Purlpaws.VotingScreenContext.AfterVotingAction;

namespace Purlpaws;

/// <summary>
/// Three rounds of three pets. After the last one, the player's own look enters the contest or the votes are paid; then
/// the way leads back to the fashion hut.
/// </summary>
public sealed class VotingScreen : PseudoScene, IBackable
{
    /// <summary>
    /// Together they use nine looks: round 1 takes indexes 0 to 2, round 2 takes 3 to 5 and round 3
    /// takes 6 to 8.
    /// </summary>
    const int MaxRounds = 3, CatsInRound = 3;
    /// <summary>
    /// In seconds, counted from the accepted vote. It outlasts the view's vote clip of 2.9 seconds,
    /// so the ending does not cover the winner.
    /// </summary>
    const float PauseAfterLastVote = 3;

    static readonly LocalizedString weekEnded = new() { localizationKey = "ui/fashion_week/week_ends_error" };

    VotingScreenUI? _ui;
    int _currentRound;
    /// <summary>
    /// True while a vote may be sent. It drops with each vote and rises again only when the server
    /// has accepted it and rounds remain, which is also what NextRound waits for.
    /// </summary>
    bool _canVote;
    string _title = "";
    DateTime _endTime;
    string? _fwId;
    IFashionWeekController? _fashionWeekController;
    AfterVotingAction _afterVotingAction;
    CatLook[] _catLooks = [];

    /// <summary>The reward of this visit, as it was promised on entering; null for none.</summary>
    WeekRewardEntity? _rewards;

    readonly ScreenVisit visit = new();

    public override string SceneName => Purlpaws.SceneName.VotingScreen;
    public override EngineScene Level => EngineScene.Menu;

    public bool CanBack => true;
    public bool CanBackMore => false;

    public void Back() => BackOnClick();

    public override IEnumerator OnEnter(SceneContext? context)
    {
        yield return base.OnEnter(context);
        // Checked after the base has run, because OnBeforeEnter sets the action. Before a first
        // entry the popup comes first, and its confirmation shows the view.
        if (_afterVotingAction != AfterVotingAction.SubmitCatForFashionWeek) _ui?.Show();
    }

    public override IEnumerator OnExit()
    {
        visit.End();
        if (_ui.Alive() is { } view)
        {
            // Undoes the subscriptions of OnBeforeEnter one for one; a handler added there needs
            // its line here.
            view.catVoteOnClick -= VoteCatClick;
            view.backOnClick -= BackOnClick;
            view.photoOnClick -= PhotoOnClick;
            view.catVoteComplete -= OnAfterVoteAnimationComplete;
            view.ReleaseCats();
            view.HideAndDestroy();
        }
        Core.Get<UIManager>()?.UnRegisterBackable(this);
        (_ui, _rewards) = (null, null);
        yield return base.OnExit();
    }

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        visit.Begin();
        Core.Get<CameraManager>()?.CommonSetUp();
        Core.Get<UIManager>()?.RegisterBackable(this);
        _fashionWeekController = Core.Get<IFashionWeekController>();
        var view = _ui = _ui.Alive() ?? Helpers.CreateInstance<VotingScreenUI>(Footprint.VotingScreen)!;
        view.catVoteOnClick += VoteCatClick;
        view.backOnClick += BackOnClick;
        view.photoOnClick += PhotoOnClick;
        view.catVoteComplete += OnAfterVoteAnimationComplete;

        // The week is remembered as it is on entering. VoteCatClick compares its id with the
        // running week, so votes for these looks cannot count for another one.
        var week = _fashionWeekController?.ActiveFashionWeek;
        (_title, _endTime, _fwId) = (week?.Title.value ?? "", week?.End ?? default, week?.Id);
        _rewards = _fashionWeekController?.GetVoteReward() is { ItemId: not null, Quantity: > 0 } reward
            ? reward : null;
        _afterVotingAction = AfterVotingAction.None;
        // With any other context no round is set up and the action stays None.
        if (context is not VotingScreenContext asked) yield break;

        (_currentRound, _catLooks, _afterVotingAction) = (1, asked.looks, asked.afterVotingAction);
        // Runs before the popup below, so the pets are already being prepared while the player
        // reads it.
        SetupRound();
        _canVote = true;
        if (_afterVotingAction == AfterVotingAction.SubmitCatForFashionWeek)
            ShowSubmitPopup(VotingScreenCatSubmitUI.PopupState.Active, () => _ui.Alive()?.Show());
    }

    void SetupRound()
    {
        if (_ui.Alive() is not { } view) return;
        view.SetTheme(_title, _endTime);
        // Must come before SetupLooks: it clears the view's ready flag, which SetupLooks sets when
        // the pets are done. From round 2 on it also starts the banner.
        view.Setup(_currentRound, MaxRounds);
        view.SetupLooks([.. _catLooks.Skip((_currentRound - 1) * CatsInRound).Take(CatsInRound)]).Forget();
    }

    void VoteCatClick((CatLook? Look, int ScoreDelta)[] looksAndScoreDelta, int round)
    {
        if (!_canVote || _fashionWeekController is not { } contest) return;
        // Closed before the request goes out, so a second click cannot send the same round twice.
        _canVote = false;
        // The next week may be running already.
        if (contest.ActiveFashionWeek is not { } week || week.Id != _fwId)
        {
            SimpleErrorPopup.CreateAndShow(weekEnded.value, BackOnClick);
            return;
        }
        contest.SubmitVoteResults(looksAndScoreDelta, visit.WhileHere(OnVoted), OnRefused());

        void OnVoted()
        {
            // Counts on even after the last round, to 4, while _canVote stays false. The round
            // compared below is the one the vote was cast in, not the raised number.
            _currentRound++;
            if (round >= MaxRounds) StartRoutine(CompleteVoting());
            else _canVote = true;
        }
    }

    void OnAfterVoteAnimationComplete()
    {
        StartRoutine(NextRound());

        IEnumerator NextRound()
        {
            _ui.Alive()?.ReleaseCats();
            // After the last round it never holds; the wait ends with the visit.
            yield return Wait.For(() => _canVote);
            if (_currentRound <= MaxRounds) SetupRound();
        }
    }

    /// <summary>
    /// Ends the voting. The look is submitted and the reward paid at once, so that leaving early costs nothing; then
    /// the end is shown.
    /// </summary>
    IEnumerator CompleteVoting()
    {
        if (Core.GetOrDefault<IFashionAnalyticsLogger>() is { } log) log.LogVote();
        else EngineLog.Error("IFashionAnalyticsLogger is missing");

        // Paying needs no answer, so isDone starts true. Any other action, None included, submits
        // the look, and isDone turns true only on success; a refusal leaves the screen instead.
        bool paysVotes = _afterVotingAction == AfterVotingAction.TakeRewardForVoting, isDone = paysVotes;
        if (paysVotes) PayVotes();
        else _fashionWeekController?.SubmitMe(visit.WhileHere(() => isDone = true), OnRefused());

        yield return Wait.RealSeconds(PauseAfterLastVote);
        yield return Wait.For(() => isDone);
        // The player may have left during the waits; the reward or submission is already under
        // way, and only its display is dropped.
        if (!visit.IsOn) yield break;
        if (paysVotes) ShowReward();
        else ShowSubmission(withPopup: _afterVotingAction == AfterVotingAction.SubmitCatForFashionWeek);
    }

    void PayVotes()
    {
        if (_rewards is { } reward && Core.Get<Inventory>() is { } inventory)
        {
            var payload = new Payload { [EVENT_ID_KEY] = FW_VOTING_REWARD, [IS_REWARD_KEY] = true };
            inventory.IncCount(inventory.GetOrCreateInventoryItemByGUID(reward.ItemId!), reward.Quantity, payload);
            // Added after the inventory call, for the group event alone, which ties the reward to
            // the week remembered on entering.
            payload[EXTRA_GROUP_DATA_KEY] =
                new GroupDataExtraParams((EVENT_GROUP_DATA_NAME, new Payload { [FW_ID_PARAM_NAME] = _fwId }));
            Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogCollectRewardGroupEvent(payload, FW_VOTING_REWARD);
            rewardCollectGroupData.Clear();
        }
        // Outside the condition: the votes are counted even when there is no reward.
        _fashionWeekController?.IncVotesCount();
    }

    void ShowReward()
    {
        AudioAssistant.Shot("PresentAppear");
        // PayVotes has already put the reward into the inventory, so the popup only displays it.
        // With nothing to show, the player goes straight back.
        if (_rewards == null || Helpers.CreateInstance<VotingRewardUI>(Footprint.VotingRewardPopup) is not { } popup)
        {
            BackOnClick();
            return;
        }
        popup.Setup(_rewards);
        popup.OnCollectComplete = BackOnClick;
        popup.Show();
    }

    void ShowSubmission(bool withPopup)
    {
        if (withPopup) ShowSubmitPopup(VotingScreenCatSubmitUI.PopupState.Success, BackOnClick);
        AudioAssistant.Shot("fw_submit_success");
        // With the popup, its confirmation leads back; without it, as after a resubmission,
        // nothing else would.
        if (!withPopup) BackOnClick();
    }

    void ShowSubmitPopup(VotingScreenCatSubmitUI.PopupState state, Action confirmed)
    {
        var popup = Helpers.CreateInstance<VotingScreenCatSubmitUI>(Footprint.VotingCatSubmitPopup);
        popup?.Setup(state, _title, _endTime, confirmed);
        popup?.Show();
    }

    void BackOnClick()
    {
        if (!visit.IsOn) return;
        // Ended before the scene loads, so that a second click or a late callback stops at the
        // check above.
        visit.End();
        Core.Get<SceneManager>()?.LoadScene(Purlpaws.SceneName.FashionHut);
    }

    /// <summary>Does nothing: the button for it is always hidden.</summary>
    void PhotoOnClick() { }

    /// <summary>The player has been told of the failure already, and has given up.</summary>
    Action<NetworkErrorType> OnRefused()
    {
        var leave = visit.WhileHere(BackOnClick);
        return _ => leave();
    }
}
