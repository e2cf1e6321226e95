namespace Purlpaws;

// The pause, and giving a level up. Time stands still while the curtain is drawn, or the question is open.
public sealed partial class Game
{
    const float PauseTime = 0.4f;

    /// <summary>The last level that a new player can't leave.</summary>
    const int LastLevelWithoutQuit = 2;

    CurtainMenuUI? _curtainMenuUI;
    QuitLevelUI? quitPopup;

    public event Action<QuitLevelUI>? onQuitLevelAboutToActivate;

    bool IBackable.CanBack => CanQuit && IsOnField && _acceptInput;
    bool IBackable.CanBackMore => true;

    static bool CanQuit => IsFtueCompleted || Saved.currentLevel > LastLevelWithoutQuit;

    static bool IsOnField => Screens.IsSceneFullyLoaded
        && Core.GetOrDefault<SessionAssistant>() is { isPlaying: true, currentState: SessionAssistant.State.Field };

    /// <summary>The wins in a row that a loss would end; 0 in a level that counts for no streak.</summary>
    static int StreakAtStake => LevelInPlay.StarsSoFar > 0 ? 0
        : Core.GetOrDefault<WinStreaksController>()?.GetStreakProgressForLevel(CurrentLevelNumber) ?? 0;

    void IBackable.Back() => MenuQuitOnClick();

    /// <summary>The curtain serves other screens too; <see cref="DeactivateCurtainMenu"/> hands it on.</summary>
    void TakeCurtainMenu()
    {
        var menu = _curtainMenuUI = CurtainMenuUI.Obtain();
        menu.OnOpenMenuButtonClickEvent += MenuOnClick;
        menu.OnOpenMenuAnimationEndEvent += OpenMenuAnimationEndHandler;
        menu.OnCloseMenuAnimationStartEvent += CloseMenuAnimationStartHandler;
        menu.OnCloseMenuAnimationEndEvent += AcceptInput;
        menu.OnQuitButtonClickEvent += MenuQuitOnClick;
        menu.OnReplayButtonClickEvent += MenuReplayOnClick;
        menu.Init(ECurtainMenuLocation.Game);
        if (!CanQuit) menu.HideGameQuitButton();
    }

    void DeactivateCurtainMenu()
    {
        EndPause();
        if (_curtainMenuUI.Alive() is not { } menu) return;
        menu.OnOpenMenuButtonClickEvent -= MenuOnClick;
        menu.OnOpenMenuAnimationEndEvent -= OpenMenuAnimationEndHandler;
        menu.OnCloseMenuAnimationStartEvent -= CloseMenuAnimationStartHandler;
        menu.OnCloseMenuAnimationEndEvent -= AcceptInput;
        menu.OnQuitButtonClickEvent -= MenuQuitOnClick;
        menu.OnReplayButtonClickEvent -= MenuReplayOnClick;
        menu.Disable();
        _curtainMenuUI = null;
    }

    void MenuOnClick()
    {
        _acceptInput = false;
        AnalyticHelper.LogFtue(FTUEEventType.tap_menu_game_screen);
    }

    void OpenMenuAnimationEndHandler() => PlayTimescaleTween(0);
    void CloseMenuAnimationStartHandler() => PlayTimescaleTween(1);
    void AcceptInput() => _acceptInput = true;

    void MenuQuitOnClick()
    {
        ShowQuitLevelPopup(isReplay: false);
        AnalyticHelper.LogFtue(FTUEEventType.tap_exit_button);
    }

    void MenuReplayOnClick() => ShowQuitLevelPopup(isReplay: true);

    void ShowQuitLevelPopup(bool isReplay)
    {
        if (quitPopup != null) return;
        if (!Session.IsTargetRoutineOver)
            quitPopup = Helpers.CreateInstance<QuitLevelUI>(isReplay ? Footprint.ReplayLevel : Footprint.QuitLevel);
        if (quitPopup is not { } popup)
        {
            Resume();
            return;
        }
        _acceptInput = false;
        PlayTimescaleTween(0);
        popup.onCrossBigButtonClick = () => PauseCrossButtonOnClick(isReplay);
        popup.onBackClick = Resume;
        if (StreakAtStake is > 0 and var wins) popup.SetupStreak(wins);
        CreateCoinView(popup, popup.coinsParent, CoinView.Anchor.Game_QuitLevel, showCurrency: false);
        onQuitLevelAboutToActivate.SafeInvoke(popup);
        popup.Activate();
    }

    /// <summary>The player gives the level up.</summary>
    void PauseCrossButtonOnClick(bool isReplay)
    {
        if (Session.IsTargetRoutineOver) return;
        AnalyticHelper.LogFtue(FTUEEventType.tap_quit_game_menu);
        if (!isReplay) OnboardingTracker?.TrackLevel(CurrentLevelNumber, OnboardingAction.Close);
        ReturnUnplayed();
        Session.Abandon();
        if (isReplay) OnReplayLevelClick();
        else QuitOnClick();
    }

    void Resume()
    {
        CloseQuitPopup();
        AcceptInput();
        PlayTimescaleTween(1);
    }

    /// <summary>The level has moved on while the board was slowing down, or is left: time runs again at once.</summary>
    void EndPause()
    {
        CloseQuitPopup();
        if (_curtainMenuUI.Alive() is { MenuStatus: not ECurtainMenuStatus.Closed } menu)
        {
            // Switched off, it is closed in whatever state it was.
            menu.Disable();
            menu.Enable();
        }
        Tweens.Kill(this);
        TimeScaleUtil.TimeScale = 1;
    }

    void CloseQuitPopup()
    {
        quitPopup.Alive()?.HideAndDestroy();
        quitPopup = null;
    }

    void PlayTimescaleTween(float to)
    {
        Tweens.Kill(this);
        Tweens.Value(TimeScaleUtil.TimeScale, to, PauseTime, static scale => TimeScaleUtil.TimeScale = scale)
            .On(Clock.Unscaled).Id(this).LivingWith(this);
    }
}
