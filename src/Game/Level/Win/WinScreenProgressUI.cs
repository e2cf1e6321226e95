using System.Collections;

namespace Purlpaws;

/// <summary>
/// The panel on the win screen that shows the next thing to win, and a bar that moves one level nearer to it. When a
/// garment on the needles is done, it shows that instead. The item has a file of its own, and so have the chests.
/// </summary>
public sealed partial class WinScreenProgressUI : Component
{
    const float MoveTime = 0.5f;

    string _clothGuid = "", _clothQuestGuid = "";
    int _sliderMinLevel, _sliderMaxLevel, _currentLevel;
    bool _isActive = true;
    bool _isKnittingReady, _haveStreak, _isFading, _isMilestoneRewardState, _isMilestoneTarget, _showNLeft, _isOneLeft;
    DoubleSlider? _currentSlider;
    InventoryItem? _knittingItem;

    /// <summary>Raised with the GUIDs of the garment and of its party's quest.</summary>
    public event Action<string, string>? onClothInfoClick;

    public event Action<InventoryItem>? onKniittingCompleteClick;

    /// <summary>The part that slides in and out.</summary>
    public required UIRect _root { get; init; }

    /// <summary>All but the item, which stays in sight while it is handed over.</summary>
    public required CanvasGroup _progressGroup { get; init; }

    public required DoubleSlider _sliderNoBoxes { get; init; }
    public required DoubleSlider _sliderWithBoxes { get; init; }

    /// <summary>Holds the title, the bar and its chests.</summary>
    public required UIRect Way { get; init; }

    /// <summary>The mark at the place where the filling will end.</summary>
    public required Node _knitMarker { get; init; }

    public required TextProxy _clothingTitle { get; init; }

    /// <summary>Replaces the title, for a garment that no party asks for.</summary>
    public required Node plainTitle { get; init; }

    public required Node _clothCounterRoot { get; init; }
    public required TextProxy _clothCounterText { get; init; }
    public required Button _clothInfoButton { get; init; }
    public required TouchArea Garment { get; init; }
    public required Node _oneLeftLabel { get; init; }
    public required TextProxy _oneLeftLabelText { get; init; }
    public required TextProxy _milestoneRewardCount { get; init; }
    public required Node _knittingReadyRoot { get; init; }
    public required Button _knittingReadyCompleteButton { get; init; }
    public int _knittingReadyShiftY { get; init; } = -150;

    public bool IsAway => !_isActive;

    public bool isInitialiized => (_currentLevel > 0 || _isKnittingReady) && _isActive;

    /// <param name="maxLevel">With <see cref="ProgressTarget.Nowhere"/>, the panel stays away.</param>
    public void Setup(string clothGuid, string clothQuestGuid, int minLevel, int maxLevel, int currentLevel)
    {
        (_clothGuid, _clothQuestGuid) = (clothGuid, clothQuestGuid);
        (_sliderMinLevel, _sliderMaxLevel, _currentLevel) = (minLevel, maxLevel, currentLevel);
        _isActive = maxLevel != ProgressTarget.Nowhere;

        int left = maxLevel - currentLevel;
        _showNLeft = HasPattern || (left > 0 && left <= ProjectParameters.ProgressNLeftThreshold);
        _isOneLeft = left < 2;
        if (HasPattern) _oneLeftLabelText.Say("cloth/pattern_complete");
        else _oneLeftLabelText.Say(_isOneLeft ? "ui/only_one_level_left" : "ui/only_n_levels_left", left);
    }

    /// <summary>A garment that can be knitted waits on the map, and a click on it here leads there.</summary>
    public void PointToMap(Action goThere)
    {
        if (!HasPattern || TimeKnittingManager.IsKnittingNow()) return;
        _oneLeftLabelText.Say("win/knit_on_map");
        Garment.Enabled = true;
        Garment.Node.Add(new Button { Wired = goThere });
    }

    public void SetupMilestoneName(string localizationKey, int quantity)
    {
        if (localizationKey != "")
        {
            _clothingTitle.Say(localizationKey);
            _isMilestoneTarget = true;
        }
        _milestoneRewardCount.Node.Active = quantity > 1;
        _milestoneRewardCount.text = quantity > 1 ? $"x{Kit.Digits(quantity)}" : "";
    }

    /// <summary>Shows that this level has reached the milestone.</summary>
    public void SetupMilestoneRewardState() => _isMilestoneRewardState = true;

    /// <summary>Sets the bar to the level before, and loads the item.</summary>
    public async Task FillProgressBar()
    {
        if (!isInitialiized) return;
        SetAlpha(0);
        _extraLevelRewards = LevelsExtraRewardsConfig.GetLevelRewards(_sliderMinLevel, _sliderMaxLevel);
        (_sliderWithBoxes.Node.Active, _sliderNoBoxes.Node.Active) = (HasExtraLevelRewards, !HasExtraLevelRewards);
        _currentSlider = HasExtraLevelRewards ? _sliderWithBoxes : _sliderNoBoxes;

        float step = 1f / Math.Max(1, _sliderMaxLevel - _sliderMinLevel);
        float target = Math.Min(1, step * (_currentLevel - _sliderMinLevel));
        _currentSlider.Setup(Math.Min(1, step * (_currentLevel - 1 - _sliderMinLevel)), target);
        _knitMarker.LocalPosition =
            _currentSlider.Node.LocalPosition + new Vector2(Kit.ReadingWay * (target - 0.5f) * BarWidth, 0);
        if (_clothQuestGuid != "")
        {
            var (index, count) = QuestHelpers.GetClothIndexesForPartyQuest(_clothQuestGuid, _clothGuid);
            _clothCounterText.Say("win/party_count", index, count);
        }
        await CreateClothItem();
    }

    public void SetupForCompleteKnitting()
    {
        _isActive = _isKnittingReady = true;
        _sliderNoBoxes.Node.Active = _sliderWithBoxes.Node.Active = _clothCounterRoot.Active = false;
        _clothingTitle.Node.Active = _oneLeftLabel.Active = false;
        _root.AnchoredPosition += new Vector2(0, _knittingReadyShiftY);
    }

    /// <param name="haveStreak">The button waits until the streak has had its turn.</param>
    public async Task SetupCompleteKnitting(bool haveStreak)
    {
        _knittingItem = Core.Get<Inventory>()
            ?.GetInventoryItemByGUID(TimeKnittingManager.GetFirstTimeKnitItem()?.itemRefGuid);
        // A milestone that was just reached has the place already.
        if (_isKnittingReady) _view = await PlaceItem(_knittingItem?.item, _knittingItem);
        if (this.IsAlive()) (_haveStreak, _knittingReadyCompleteButton.Node.Active) = (haveStreak, !haveStreak);
    }

    public void ProgressShow()
    {
        if (!isInitialiized) return;
        (Node.Active, _knittingReadyRoot.Active) = (true, _isKnittingReady);
        SetAlpha(0);
        MoveIn();
        if (_isKnittingReady)
        {
            Fade(1, 0.7f);
            if (!_haveStreak) ShowCompleteKnittingButton();
        }
        else
        {
            ShowLabels();
            InitExtraLevelRewardsUI();
            _progressGroup.FadeTo(1, 0.3f);
        }
        isShown = true;
        PresentItem();
    }

    /// <summary>Moves the bar on to this level.</summary>
    public IEnumerator ProgressActivation()
    {
        if (!isInitialiized || _isKnittingReady) yield break;
        yield return Wait.Seconds(0.15f);
        if (!_isActive) yield break;
        _currentSlider?.Slide();
        UpdateBoxes();
        if (_sliderMaxLevel != _currentLevel) yield break;

        yield return Wait.Seconds(0.55f);
        GameWinUI.Sparkle(_knitMarker);
        if (_view == null) yield break;
        yield return Wait.Seconds(0.15f);
        if (_isMilestoneRewardState)
            _clothParent.ScaleTo(_clothParent.LocalScale * 1.15f, 0.2f).WithEase(Ease.OutBack).Loops(2, yoyo: true);
        yield return Wait.Seconds(0.1f);
    }

    public void ShowCompleteKnittingButton()
    {
        var group = _knittingReadyCompleteButton.Node.GetOrAdd<CanvasGroup>();
        (group.Alpha, group.Node.Active) = (0, true);
        group.FadeTo(1, 0.5f);
    }

    public void HideAndDeactivate(float duration)
    {
        Fade(0, duration);
        _isActive = false;
    }

    /// <summary>Brings the panel back to its place after <see cref="HideAndDeactivate"/>.</summary>
    public IEnumerator ComeBack()
    {
        const float lookTime = 0.5f;
        _isActive = true;
        Fade(1, MoveTime);
        MoveIn();
        yield return Wait.Seconds(MoveTime + lookTime);
    }

    public void SetAlpha(float alpha) => _progressGroup.Alpha = alpha;

    protected override void OnCreate()
    {
        _clothInfoButton.Clicked += () => onClothInfoClick.SafeInvoke(_clothGuid, _clothQuestGuid);
        _knittingReadyCompleteButton.Clicked += () =>
        {
            if (_knittingItem != null) onKniittingCompleteClick.SafeInvoke(_knittingItem);
        };
    }

    void ShowLabels()
    {
        bool isForParty = _clothQuestGuid != "";
        _clothInfoButton.Node.Active = _clothCounterRoot.Active = isForParty
            && PlayerSave.Find()?.questProgressData.FTUECompleted == true;
        _clothingTitle.Node.Active = isForParty || _isMilestoneTarget;
        plainTitle.Active = !_clothingTitle.Node.Active;
        _oneLeftLabel.Active = _showNLeft;
        if (!_showNLeft) Way.At(0, WithoutLevelsLeftY);
        if (!HasExtraLevelRewards) return;
        _clothingTitle.At(TextX, TitleBelowBarY);
        plainTitle.At(TextX, TitleBelowBarY);
        _oneLeftLabel.At(TextX, LevelsLeftBelowTitleY);
    }

    void Fade(float alpha, float duration)
    {
        bool comes = alpha == 1;
        _isFading = true;
        if (!comes) MoveOut();
        _progressGroup.CatchesTouches = false;
        Tweens.Kill(_progressGroup);
        _progressGroup.FadeTo(alpha, duration)
            .Completed(() => (_isFading, _progressGroup.CatchesTouches) = (!comes, comes));
        _clothParent.GetOrAdd<CanvasGroup>().FadeTo(alpha, duration);
    }

    bool HasPattern => GarmentWay.Find(_clothGuid) is { HasPattern: true };

    float Away => Math.Max(Screen.Width, _root.Width);

    void MoveIn()
    {
        Tweens.Kill(_root.Node);
        _root.AnchoredPosition = _root.AnchoredPosition with { X = -Away };
        _root.SlideXTo(0, MoveTime).WithEase(Ease.InOutBack);
    }

    void MoveOut()
    {
        Tweens.Kill(_root.Node);
        _root.SlideXTo(Away, MoveTime).WithEase(Ease.InOutBack).After(0.2f);
    }
}
