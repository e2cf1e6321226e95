using System.Collections;

namespace Purlpaws;

// The show after a win: the win screen, and the envelope. Everything in it has been paid by Game.Result.
public sealed partial class Game
{
    /// <summary>What the main button of the win screen says.</summary>
    enum NextStep { Play, Knit, Claim }

    /// <summary>While this is the furthest level reached, the win and the lose screen have no cross.</summary>
    const int LevelWithoutCross = 5;

    GameWinUI? _winUi;
    bool _isClaimWinEvent;

    public event Action<GameWinUI>? onWinPopupAboutToActivate;
    public event Action<CollectBoosterUI, EnvelopePopupUI>? onEnvelopeFrontOpened;

    static bool HidesCross => !CanQuit || Saved.currentLevel == LevelWithoutCross;

    void GameOnWin() => StartRoutine(GameOnWinSequence());

    IEnumerator GameOnWinSequence()
    {
        _acceptInput = false;
        // The result moves the player on to the next level.
        bool hidesCross = HidesCross;
        var win = RecordWin();
        while (Session.IsCelebrating) yield return null;
        RecordFeast(win);

        SceneHelper.PlayMusicForScene(Scene.WinScreen);
        _ui?.MoveCatDown(CatMoveTime);
        TryCancelNoMoreMoves();
        yield return Wait.Seconds(CatMoveTime);
        TryCancelNoMoreMoves();
        if ((_winUi = Helpers.CreateInstance<GameWinUI>(GameWinUI.Template)) is not { } screen)
        {
            NextLevelOnClick();
            yield break;
        }

        if (hidesCross) screen.HideCrossBtn();
        ShowRewards(screen, win);
        bool hasStreak = win.PreviousStars == 0 && ShowStreak(screen, win);
        bool hasNext = HasLevel(CurrentLevelNumber + 1);
        screen.SetNextLevelText(hasNext ? CurrentLevelNumber + 1 : 0, !hasNext, isUnlimitedLevel);
        ListenTo(screen, win);
        screen.SetBg();
        // A milestone has the panel to itself. What is ready on the needles waits for the next win, or for the map.
        bool knittingReady = win.Milestone == null && TimeKnittingManager.HaveReadyKnitting();
        screen.Setup(win.Stars, win.CoilRewards, CurrentLevelNumber, win.IsFirstTime, knittingReady,
            canPlayNext: CanPlayNextLevel(out _) && !LevelsHelper.LeadsOverMap(NextLevelNumber),
            allYarnsClaimed: win.PreviousStars == GameWinUI.MaxStarsCount, isUnlimitedLevel);
        if (knittingReady && !isUnlimitedLevel) yield return screen.SetupCompleteKnitting(hasStreak);

        onWinPopupAboutToActivate.SafeInvoke(screen);
        screen.FillStars();
        screen.Activate(AcceptInput);
        _ui?.IsScoreUpdatePaused = true;
        screen.SetScoreText(CurrentLevel!.target == FieldTarget.SugarDrop,
            Session.score - Session.extraScoreApplied, Session.extraScoreApplied);
        NameNextButton(screen, NextStepAfter(win));
        DeactivateCurtainMenu();
        Core.GetOrDefault<FishBowl>()?.StopEffects();
    }

    static void ShowRewards(GameWinUI screen, WinResult win)
    {
        if (win.ExtraCoins > 0) screen.AddExtraCoin(win.ExtraCoins);
        if (win.DailyCoins > 0) screen.ApplyDailyCoins(win.DailyCoins);
        if (win.WinCoins > 0) screen.AddCoin(win.WinCoins);
        if (win.DailyYarn.Amount > 0) screen.ApplyDailyYarn(win.DailyYarn.Amount, win.DailyYarn.Color);
        if (win.HasToy) screen.AddToy();
        if (win.HasEnvelope) screen.SetEnvelopeReward(true);
        if (win.Milestone != null) screen.SetJustClaimedMilestone(win.Milestone, win.MilestoneItems);
    }

    static bool ShowStreak(GameWinUI screen, WinResult win)
    {
        var streaks = Core.GetOrDefault<WinStreaksController>();
        if (streaks is { HaveMicro: true, GetMicroStreak: { } micro })
            screen.SetupMicroStreak(micro.CurrentProgress, win.StreakGifts);
        else if (streaks is { HaveMacro: true, GetMacroStreak: { } macro })
            screen.SetupMacroStreak(macro.CurrentProgress);
        else
            return false;
        return true;
    }

    void ListenTo(GameWinUI screen, WinResult win)
    {
        if (win.HasEnvelope) screen.rewardOnClick += Once(RewardOnClick);
        if (win.Stars < GameWinUI.MaxStarsCount) screen.replayOnClick += Once(ReplayOnClickFromWinPopup);
        else screen.RemoveReplay();
        screen.nextOnClick += Once(NextLevelOnClick);
        screen.crossOnClick += Once(OnSmallCrossClick);
        screen.onKnitComplete += CompleteKnittingOnClick;
        screen.OnInvitationGoClick += OnWinUiInvitationGoClick;
        screen.OnInvitationKnittingItemClick += OnWinUiInvitationKnittingItemClick;
        screen.OnInvitationCollectPatternClick += OnWinUiInvitationCollectPatternClick;
    }

    NextStep NextStepAfter(WinResult win) => win.Milestone != null
        ? win.IsMilestoneKnitted ? NextStep.Knit : NextStep.Claim
        : ChooseWayOn(out _) == WayOn.Knitting ? NextStep.Knit : NextStep.Play;

    void NameNextButton(GameWinUI screen, NextStep step)
    {
        _isClaimWinEvent = step == NextStep.Claim;
        switch (step)
        {
            case NextStep.Knit:
                OnboardingTracker?.TrackLevelFinishKnitting(CurrentLevelNumber, OnboardingAction.Start);
                screen.RenameNextToKnit("ui/cloth_popup_btn_knit");
                break;
            case NextStep.Claim:
                OnboardingTracker?.TrackLevelFinishClaim(CurrentLevelNumber, OnboardingAction.Start);
                screen.RenameNextToKnit("ui/extra_level_reward/claim_button");
                break;
            default:
                OnboardingTracker?.TrackLevelFinishNext(CurrentLevelNumber, OnboardingAction.Start);
                screen.PointToMap();
                break;
        }
    }

    /// <summary>Opens the level's envelope in place of the win screen, once.</summary>
    /// <param name="bringsNews">Completed achievements are shown next; else they wait for the map.</param>
    /// <returns>False if there is none; <paramref name="onFinish"/> isn't called then.</returns>
    bool CollectAccessoryFromEnvelope(Action onFinish, bool bringsNews = false)
    {
        int level = CurrentLevelNumber;
        if (!haveActiveQuest || !Session.reachedTheTarget || envelopeGift is not { } reward
            || Helpers.CreateInstance<EnvelopePopupUI>(Footprint.PopupEnvelope) is not { } envelope) return false;
        haveActiveQuest = false;
        OnboardingTracker?.TrackLevelReward(level, reward.ItemGuid ?? "", OnboardingAction.Start);
        envelope.Setup(reward).Forget();
        envelope.OnFrontOpened += (tray, popup) => onEnvelopeFrontOpened.SafeInvoke(tray, popup);
        StartRoutine(envelope.PlayRoutine(() =>
        {
            OnboardingTracker?.TrackLevelReward(level, reward.ItemGuid ?? "", OnboardingAction.End);
            bool hasNews = bringsNews && HaveCompletedAchievements;
            onFinish();
            // It stays in sight, as it hides the old board until the curtain does. Only news need its place.
            if (hasNews) envelope.Deactivate();
            else envelope.Hide();
        }));
        // Its backdrop hides the old board until the envelope's own does.
        if (_winUi.Alive() is { } screen)
            Tweens.After(UIConfig.BgFadeInTime, () => screen.HideAndDestroy(), Clock.Unscaled).LivingWith(screen);
        return true;
    }
}
