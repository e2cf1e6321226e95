namespace Purlpaws;

/// <summary>
/// The screen after a won level: stars, what they paid, and how far it is to the next thing to win. <see cref="Game"/>
/// has paid all that before; the screen itself pays only the chests on its bar.
/// </summary>
public sealed partial class GameWinUI : AnimatedUI, IBackable
{
    public const string Template = nameof(GameWinUI);

    public const int MaxStarsCount = 3;

    const float HandOverTime = 0.4f;

    readonly UiBaseCoil?[] _coils = new UiBaseCoil?[MaxStarsCount];
    int _starsEarned, _currentLevel;
    bool _acceptInput, _allYarnsClaimed, _isRewardPresent, _isGoldenFishes;

    /// <summary>The player has clicked on the garment during a streak, so "Next" leads to the map.</summary>
    bool leadsToMap;

    public event Action? replayOnClick, nextOnClick, crossOnClick;

    /// <summary>Raised when the envelope in the basket is tapped.</summary>
    public event Action? rewardOnClick;

    public event Action<InventoryItem>? onKnitComplete;

    public required Button replayButton { get; init; }
    public required Button nextButton { get; init; }
    public required Button smallCloseButton { get; init; }
    public required Button rewardButton { get; init; }
    public required CanvasGroup mainGroup { get; init; }
    public required CanvasGroup mainButtonsGroup { get; init; }
    public required BgTransparencyAnimator transparentBg { get; init; }
    public required TextProxy titleText { get; init; }

    /// <summary>The places for the yarn that each star pays.</summary>
    public required IReadOnlyList<Node> _coilRoots { get; init; }

    public required TextProxy nextLevelNumber { get; init; }
    public required TextProxy nextButtonText { get; init; }
    public required Node _nextLevelIndicator { get; init; }
    public required IReadOnlyList<Node> _regularLevelObjs { get; init; }
    public required IReadOnlyList<Node> _unlimLevelObjs { get; init; }
    public required Node _goldenFishesRoot { get; init; }
    public required TextProxy _goldenFishesText { get; init; }
    public required WinScreenProgressUI _winScreenProgressUI { get; init; }

    public bool CanBack => _acceptInput && Node.ActiveInHierarchy && smallCloseButton.IsActive;
    public bool CanBackMore => false;

    public void Back() => UICrossOnClick();

    /// <param name="coilRewards">For each star, the yarn that it has paid with this win.</param>
    /// <param name="firstTime">Whether it was the furthest level that the player had reached.</param>
    /// <param name="knittingReady">Whether a garment on the needles is done.</param>
    /// <param name="allYarnsClaimed">Whether the level had three stars before.</param>
    public void Setup(int starsCount, IReadOnlyList<IReadOnlyList<LevelReward>?> coilRewards, int levelId,
        bool firstTime, bool knittingReady, bool canPlayNext, bool allYarnsClaimed, bool isUnlimitedLevel)
    {
        (_allYarnsClaimed, _starsEarned, _currentLevel) = (allYarnsClaimed, starsCount, levelId);
        titleText.Say("win/title", levelId);
        CreateCoils(
            [.. Enumerable.Range(0, MaxStarsCount).Select(star => YarnOf(coilRewards.ElementAtOrDefault(star)))]);
        _nextLevelIndicator.Active = canPlayNext || isUnlimitedLevel;
        foreach (var part in _regularLevelObjs) part.Active = !isUnlimitedLevel;
        foreach (var part in _unlimLevelObjs) part.Active = isUnlimitedLevel;

        if (!isUnlimitedLevel && (HasJustClaimedMilestone || (firstTime && !knittingReady))) SetupProgressTarget();
        else if (knittingReady && !isUnlimitedLevel) _winScreenProgressUI.SetupForCompleteKnitting();
    }

    public void SetEnvelopeReward(bool state) => _isRewardPresent = state;

    /// <summary>Removes the cross; the back key does nothing then, either.</summary>
    public void HideCrossBtn() => Remove(smallCloseButton);

    public void RemoveReplay() => Remove(replayButton);

    /// <param name="disable">Whether there is no next level.</param>
    public void SetNextLevelText(int levelNumber, bool disable, bool isUnlimitedLevel)
    {
        nextLevelNumber.text = Kit.Digits(levelNumber);
        if (disable && !isUnlimitedLevel) HideNextLevelNumber();
    }

    /// <summary>
    /// Lets a click on a garment that can be knitted lead to the map: the main button leads to the next level. During a
    /// streak its page still comes first, and "Next" leads to the map then.
    /// </summary>
    public void PointToMap() => _winScreenProgressUI.PointToMap(() =>
    {
        if (!winStreakNext.IsActive)
        {
            smallCloseButton.Click();
            return;
        }
        leadsToMap = true;
        HideNextLevelNumber();
        winStreakNext.Click();
    });

    public void RenameNextToKnit(string locKey) => nextButtonText.Say(locKey);

    public void SetBg() => transparentBg.Play();

    /// <summary>The fishes and a streak share one place, and the streak comes first.</summary>
    public void SetupForGoldenFishes(bool isGoldenFishes)
    {
        if (_streakRoot.Active)
        {
            EngineLog.Info("Can't show GoldenFish UI. WinStreak is show as higher priority");
            return;
        }
        _goldenFishesRoot.Active = _isGoldenFishes = isGoldenFishes;
        if (!isGoldenFishes || Core.GetOrDefault<SessionAssistant>() is not { } session) return;
        _goldenFishesText.Say("win/amount", session.totalFishCollected);
    }

    /// <summary>Fades away but for its backdrop, and takes no more input, so that popups can follow.</summary>
    public void SetupForAchievement()
    {
        envelope.Node.Active = _streakRoot.Active = macroRewardItemRoot.Active = false;
        _prizesRoot.Node.Active = dailyYarnObject.Node.Active = false;
        // The art and the pet are in the main group. The backdrop stays, as it hides the old board.
        mainGroup.FadeTo(0, HandOverTime);
        mainButtonsGroup.FadeTo(0, HandOverTime);
        _winScreenProgressUI.HideAndDeactivate(HandOverTime);
        nextButton.Interactable = rewardButton.Interactable = winStreakNext.Interactable = false;
        mainButtonsGroup.CatchesTouches = _acceptInput = false;
    }

    public void TryHideChainsMask() => _winScreenProgressUI.TryHideChainsMask();

    /// <summary>Opens the screen at once. Its entrance is <see cref="FillStars"/>.</summary>
    public override void Show(Action? cb = null, params object?[] args)
    {
        Core.Get<UIManager>()?.RegisterBackable(this);
        AudioAssistant.Shot("Purlpaws_GameWin");
        Core.GetOrDefault<SessionAssistant>()?.ChangeState(SessionAssistant.State.PopupWin);
        _acceptInput = true;
        cb.SafeInvoke();
    }

    public override void Hide(Action? cb = null, params object?[] args) => base.Hide(() =>
    {
        Core.GetOrDefault<SessionAssistant>()?.ChangeState(SessionAssistant.State.Field);
        cb.SafeInvoke();
    }, args);

    protected override void OnCreate()
    {
        base.OnCreate();
        replayButton.Clicked += UIReplayOnClick;
        nextButton.Clicked += UINextOnClick;
        smallCloseButton.Clicked += UICrossOnClick;
        rewardButton.Clicked += RewardOnClick;
        winStreakNext.Clicked += UIWinStreakNext;
        _winScreenProgressUI.onClothInfoClick += (_, quest) => OnClothInfoButtonClick(quest).Forget();
        _winScreenProgressUI.onLevelExtraRewardBoxClick += OnLevelExtraRewardBoxClick;
        _winScreenProgressUI.onKniittingCompleteClick += UIOnCompleteKnitting;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Core.GetOrDefault<UIManager>()?.UnRegisterBackable(this);
    }

    static void Remove(Button button)
    {
        button.RemoveListeners();
        button.Node.Active = false;
    }

    void HideNextLevelNumber() => nextLevelNumber.Node.Parent?.Parent?.Active = false;

    static LevelReward? YarnOf(IReadOnlyList<LevelReward>? star)
    {
        if (star is { Count: > 1 }) GameLogger.General.Error("Level has more than one coil reward for star!");
        return star?.LastOrDefault(static it => it is { rewardType: not LevelRewardType.None, amount: not 0 });
    }

    /// <summary>Shows each colour once, with its sum, at the first star that pays it.</summary>
    void CreateCoils(LevelReward?[] yarns)
    {
        foreach (var sameColor in yarns.OfType<LevelReward>().GroupBy(static yarn => yarn.rewardType))
        {
            int star = Array.IndexOf(yarns, sameColor.First());
            var coil = _coils[star] =
                AddCoil(_coilRoots[star], rowsAbove: _coils.Take(star).Count(static it => it == null));
            coil.AppllyChipColor(sameColor.First().ToColor());
            coil.countValue.text = $"+{Kit.Digits(sameColor.Sum(static yarn => yarn.amount))}";
        }
    }

    void UIReplayOnClick() => LeaveBy(() => replayOnClick.SafeInvoke());

    void UICrossOnClick() => LeaveBy(() => crossOnClick.SafeInvoke());

    void UINextOnClick()
    {
        lastMacroItem.Alive()?.Destroy();
        lastMacroItem = null;
        if (leadsToMap) UICrossOnClick();
        else LeaveBy(() => nextOnClick.SafeInvoke());
    }

    void RewardOnClick()
    {
        if (!isClaiming) rewardOnClick.SafeInvoke();
    }

    void UIOnCompleteKnitting(InventoryItem item)
    {
        if (!isClaiming) onKnitComplete.SafeInvoke(item);
    }

    /// <summary>A milestone is handed over first, unless it is a garment that is yet to be knitted.</summary>
    void LeaveBy(Action wayOut)
    {
        if (isClaiming) return;
        if (HasJustClaimedMilestoneKnitCloth) wayOut();
        else PlayMilestoneClaimAnimation(wayOut);
    }
}
