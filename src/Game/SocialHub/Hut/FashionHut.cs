/*
 * Runs a visit to the fashion hut: it turns clicks in the lobby into requests to the contest
 * controller and scene changes, and keeps the answers where the tabs can read them. OnBeforeEnter
 * begins the visit, takes over what the scene context already knows, asks for the rest, and then
 * builds the lobby. Answers land in three reactive properties, and UpdateData tells the tabs to
 * read again. Callbacks of those requests go through the visit, so an answer that comes after
 * OnBeforeExit changes nothing.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>
/// The hut of the fashion contest: here the player enters the pet's look, votes, shops, and collects the gifts of a
/// week that is over. It holds the rules; <see cref="FashionHutLobbyUI"/> is what the player sees.
/// </summary>
public sealed partial class FashionHut : PseudoScene, IFashionHutUiModel, IBackable
{
    const float TutorialDelay = 0.5f;

    // These two are there from OnBeforeEnter to OnBeforeExit.
    IFashionHutUI _ui = null!;
    IFashionWeekController _fw = null!;

    /// <summary>
    /// Begin has to run before the first request. A callback wrapped while no stay is on is dropped
    /// for good, even if a stay begins before the answer comes.
    /// </summary>
    readonly ScreenVisit visit = new();

    public override string SceneName => Purlpaws.SceneName.FashionHut;
    public override EngineScene Level => EngineScene.Menu;

    public event Action? DataUpdated;

    /// <summary>
    /// OnBeforeExit disposes these three and puts new ones in their place, so a listener must
    /// subscribe anew at each visit and not keep the object.
    /// </summary>
    public ReactiveProperty<bool> IsEarlyBirdState { get; private set; } = new();
    public ReactiveProperty<float> ParticipatedCatStarsScore { get; private set; } = new();
    public ReactiveProperty<WeekRewardsCollection?> RewardsForPreviousWeek { get; private set; } = new();
    public IFashionWeekData? PreviousWeek => _fw.PreviousFashionWeek;
    public IFashionWeekData? ActiveWeek => _fw.ActiveFashionWeek;
    public IFashionWeekData? NextWeek => _fw.NextFashionWeek;
    /// <summary>
    /// Each read builds a new look, so the checks below judge one made at the moment they are
    /// asked.
    /// </summary>
    public CatLook CatLook => new(PlayerSave.Character, Core.Get<Inventory>()!);
    public bool CatLookMatchRules => _fw.CatLookPassWeekConditions(CatLook);
    public bool UserParticipatedInActive => _fw.IsParticipatedInActive;
    public bool CurrentCatLookAlreadyParticipatedInActive => LastParticipatedCatLook.EqualsIgnoreNames(CatLook);
    public bool UserParticipatedInPreviousWeek => _fw.IsParticipatedIn(PreviousWeek?.Id);
    public bool CanClaimWeekReward => _fw.CanCollectRewardsForPreviousWeek;
    public DateTime ResubmitCooldownEndTime => _fw.GetResubmitCooldownEndTime();
    public WeekRewardEntity? VotingRewards => _fw.GetVoteReward();
    public CatLook LastParticipatedCatLook => CatLook.ParseFrom(_fw.GetParticipatedLook());
    public bool IsShowingTutorialPopup { get; private set; }
    public int EnterTab { get; private set; }

    public bool CanBack => _ui.CanBack;
    public bool CanBackMore => _ui.CanBackMore;

    public void Back() => _ui.Back();

    /// <summary>Lets all tabs read the data anew.</summary>
    public void UpdateData() => DataUpdated.SafeInvoke();

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        Core.Get<CameraManager>()?.CommonSetUp();
        visit.Begin();
        _fw = Core.Get<IFashionWeekController>()!;
        _fw.ActiveFashionWeekUpdated += OnActiveFashionWeekUpdated;
        EnterTab = (int)FashionHutLobbyUI.HutTabs.None;
        var known = context as FashionHutSceneContext;
        if (known != null)
        {
            IsEarlyBirdState.SetValue(known.IsEarlyBirdStatus);
            ParticipatedCatStarsScore.SetValue(known.PreviousWeekRewards?.StarsCount ?? 0);
            RewardsForPreviousWeek.SetValue(known.PreviousWeekRewards);
            EnterTab = known.EnterTab;
        }
        // A context that doesn't ask for an update is taken at its word, which spares the
        // requests. Without a context nothing is known, so everything is asked.
        if (known is null or { DoStatusUpdateOnEnter: true }) UpdateStatus();
        var update = ForceUpdateHelper.TryShowForceUpdate();
        yield return Wait.For(() => update.isDone);

        // The hut tells what the week is about. From its first step on, the week's funnel must not begin anew.
        _fw.CompleteActiveFashionWeekAnnouncement();
        Core.Get<IFashionAnalyticsLogger>()?.LogVisitFashionHut();
        CreateUI();
        StartRoutine(ShowNewcomersTutorial());
        Core.Get<UIManager>()?.RegisterBackable(this);
        yield return base.OnBeforeEnter(context);
    }

    protected override IEnumerator OnBeforeExit()
    {
        // Comes first, so that no late answer can reach the properties and the lobby that are torn
        // down below.
        visit.End();
        _fw.ActiveFashionWeekUpdated -= OnActiveFashionWeekUpdated;
        CatView.Release();
        _ui.Destroy();
        DataUpdated = null;
        IsEarlyBirdState.Dispose();
        ParticipatedCatStarsScore.Dispose();
        RewardsForPreviousWeek.Dispose();
        // The next visit must not start with what was true at this one.
        (IsEarlyBirdState, ParticipatedCatStarsScore, RewardsForPreviousWeek) = (new(), new(), new());
        // A look still waiting was subscribed to the old IsEarlyBirdState and will hear nothing
        // more. Were isSubmitting left true, Submit would ignore each tap of the next visit.
        isSubmitting = isWaitingForEarlyBird = false;
        CloseResubmitWarningIfExists();
        Core.Get<UIManager>()?.UnRegisterBackable(this);
        yield break;
    }

    void CreateUI()
    {
        var lobby = Helpers.CreateInstance<FashionHutLobbyUI>(Footprint.FashionHutLobby)!;
        _ui = lobby;
        _ui.OnExitClick += ProcessExitFromFashionHut;
        _ui.OnGoToWardrobeClick += OpenWardrobe;
        _ui.OnRevoteClick += Revote;
        _ui.OnGoToLeaderBoardsClick += GoToLeaderboards;
        _ui.OnSubmitClick += SubmitMe;
        _ui.OnClaimRewardClick += ClaimRewards;
        _ui.OnConditionClick += ShowTutorialPopup;
        Core.Get<UIBottomPanelManager>()?.HideUI(animated: false);
        _ui.Show(null);
        _ui.SetupModel(this);
        // Since the player came, more pets may have entered, or a new day may have begun.
        lobby.OnVotingEnter += () => CheckEarlyBird(notify: false, skipErrors: true);
    }

    /// <summary>Explains the contest to a new player, once.</summary>
    IEnumerator ShowNewcomersTutorial()
    {
        // The flag in the save is only read here. The popup's callback clears
        // IsShowingTutorialPopup again.
        if (ActiveWeek == null || PlayerSave.Important.fwInfoGraphicsWasShown || SocialHubUIController.IsHutLocked)
            yield break;
        yield return Wait.Seconds(TutorialDelay);
        IsShowingTutorialPopup = true;
        _fw.ShowFashionWeekTutorialPopup(goToSocialHubOnFinish: false, () => IsShowingTutorialPopup = false);
    }

    /// <summary>
    /// The requests don't wait for each other. At most one of the first two is sent: the early bird
    /// check needs an active week, the stars check needs that there is none.
    /// </summary>
    void UpdateStatus()
    {
        CheckEarlyBird(notify: true, skipErrors: false);
        CheckStarsScore();
        CheckFwRewards();
    }

    /// <summary>
    /// Setting the state also sends off a look that waits in Submit. On failure, skipErrors keeps
    /// the player in the hut and only drops such a look. Without it, an open resubmit warning is
    /// closed, and if there is none the player is taken to the map.
    /// </summary>
    void CheckEarlyBird(bool notify, bool skipErrors)
    {
        if (ActiveWeek == null) return;
        _fw.CheckEarlyBirdStatus(visit.WhileHere<bool>(isEarlyBird =>
        {
            IsEarlyBirdState.SetValue(isEarlyBird);
            if (notify) UpdateData();
        }), visit.WhileHere(() =>
        {
            if (skipErrors) DropWaitingSubmission();
            else if (_resubmitWarningPopup.IsAlive()) CloseResubmitWarningIfExists();
            else ProcessExitFromFashionHut();
        }), skipErrors);
    }

    void CheckStarsScore()
    {
        const float leastChange = 0.01f;
        // Stars are asked for only between weeks, and only if the player took part in the last
        // one.
        if (ActiveWeek != null || PreviousWeek == null || !UserParticipatedInPreviousWeek) return;
        _fw.GetStarsScoreForPreviousWeek(visit.WhileHere<float>(stars =>
        {
            // Spares the tabs a redraw for a tiny difference: from 3.5 to 3.505 nothing happens,
            // from 3.5 to 3.52 the score is set and the tabs read anew.
            if (Math.Abs(stars - ParticipatedCatStarsScore.Value) <= leastChange) return;
            ParticipatedCatStarsScore.SetValue(stars);
            UpdateData();
        }), visit.WhileHere(ProcessExitFromFashionHut));
    }

    /// <summary>
    /// The answer goes straight into the property without UpdateData, so it reaches those who
    /// listen to the property itself. A failure leads to the map.
    /// </summary>
    void CheckFwRewards() => _fw.GetRewardsForPreviousWeek(
        visit.WhileHere<WeekRewardsCollection?>(RewardsForPreviousWeek.SetValue),
        visit.WhileHere(ProcessExitFromFashionHut));

    /// <summary>
    /// Also runs when the update leaves no active week; then the early bird check returns at once
    /// and the stars check may act. The announcement is completed here as on entering, because the
    /// player is in the hut already.
    /// </summary>
    void OnActiveFashionWeekUpdated()
    {
        _fw.CompleteActiveFashionWeekAnnouncement();
        // A week that begins while the player is here has told nothing of its entrants yet.
        CheckEarlyBird(notify: false, skipErrors: true);
        CheckStarsScore();
        CheckFwRewards();
        UpdateData();
    }

    void ClaimRewards() => _fw.CollectRewardsForPreviousWeek(visit.WhileHere<WeekRewardsCollection?>(collected =>
    {
        bool IsNewToPet(WeekRewardEntity reward) =>
            Core.Get<Character>()?.IsItemDressedByItemGUID(reward.ItemId ?? "") != true;
        // One gift that the pet doesn't wear is enough to refresh the tabs: of two hats, one worn
        // and one not, the second counts. A null answer refreshes nothing here, but the checks
        // below still run.
        if (collected?.Rewards.Exists(IsNewToPet) == true) UpdateData();
        CheckEarlyBird(notify: true, skipErrors: false);
        CheckStarsScore();
    }), visit.WhileHere(ProcessExitFromFashionHut));

    void GoToLeaderboards()
    {
        GoTo(Purlpaws.SceneName.FashionLeaders, null);
        Core.Get<IFashionAnalyticsLogger>()?.LogVisitLeaderboard(PreviousWeek?.Id ?? "");
    }

    /// <summary>
    /// Passes the hut as the scene to return to, so the wardrobe knows where the player came from.
    /// </summary>
    void OpenWardrobe() => GoTo(Purlpaws.SceneName.Wardrobe, new WardrobeSceneContext
    {
        TabType = WardrobeScreen.WardrobeTabType.Head,
        returnScene = SceneName,
    });

    void ProcessExitFromFashionHut() => GoTo(Purlpaws.SceneName.Map, null);

    void ShowTutorialPopup() => _fw.ShowFashionWeekTutorialPopup(goToSocialHubOnFinish: false, null);

    static void GoTo(string scene, SceneContext? context) =>
        Core.Get<SceneManager>()?.LoadScene(scene, context, withFading: true);
}
