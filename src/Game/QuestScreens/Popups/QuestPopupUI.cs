/*
 * Setup runs first and decides everything from the state it is given: the Fill methods pick story,
 * buttons and box, the reward is awaited, and heading, progress and target picture follow. Show
 * then plays the entrance, and AcceptInput opens the popup to input and raises
 * onShowAnimationCompleted, which for a completed quest leads on to opening the gift box and
 * showing the finish button. Presses end in events for the controller. isBlocked is the shared
 * latch: once a reward is being collected, later presses and delayed steps check it and stop.
 */
namespace Purlpaws;

/// <summary>
/// Tells the story of one quest or win streak and shows what it gives: before it is done, when it is done, or when its
/// time has run out. It only shows and reports; the <see cref="QuestController"/> starts, pays and closes.
/// </summary>
public partial class QuestPopupUI : BaseUI, IBackable
{
    public const string LetsGoTextKey = "ui/quest_goto", ShowMeTextKey = "ui/quest_showme";

    /// <summary>
    /// The wins that a micro streak is counted against, as it has no stage to name a number.
    /// </summary>
    const int MicroStreakTarget = 5;

    /// <summary>Room for the ribbon.</summary>
    const float CompletedDrop = 150;

    Quest? _quest;
    WinStreakSettings.StreakData? _streakData;
    Quest.State _state;
    QuestTargetType _targetType;
    QuestTargetView? _questTargetView;
    int _streakInterimProgress;
    /// <summary>
    /// _acceptInput guards the back key, while isBlocked marks that collecting has begun.
    /// </summary>
    bool _isMicro, _overdue, _acceptInput, isBlocked;

    public event Action? onClosePopupClick, onShowAnimationCompleted;

    /// <summary>Raised with the quest's GUID, or the streak's name.</summary>
    public event Action<string>? onStartQuestClick, onFinishQuestClick;

    /// <summary>
    /// The back key works only after the entrance and while one of the two close buttons can be
    /// used, so tutorial mode shuts it out as well.
    /// </summary>
    public bool CanBack =>
        _acceptInput && Node.ActiveInHierarchy && (closeButton.Interactable || _smallCloseButton.Interactable);

    public bool CanBackMore => false;

    /// <summary>
    /// When the popup opened, the quest's time had run out. What it has shown is paid, even if the time is prolonged.
    /// </summary>
    internal bool IsCompensation => _overdue;

    bool IsCompleted => _state == Quest.State.Completed;

    /// <summary>There is something to collect: the reward, or the compensation.</summary>
    bool Pays => IsCompleted || _overdue;

    string Id => _quest?.guid ?? _streakData?.streakName ?? "";

    /// <summary>The stage of the streak that the popup is about; null for a micro streak.</summary>
    WinStreakSettings.StreakSettingsEntry? Stage =>
        _streakData?.streakRange.Find(entry => entry.progress == _streakInterimProgress);

    /// <summary>Fills the popup before it is shown.</summary>
    /// <param name="guid">Of a quest, or the name of a streak.</param>
    /// <param name="fashionPower">What the currency bar shows until the reward has been put on.</param>
    /// <param name="interimProgress">The wins of a streak's stage.</param>
    public async Task Setup(string guid, bool isMicro, int fashionPower, Quest.State state, int interimProgress)
    {
        (_state, _isMicro, _streakInterimProgress) = (state, isMicro, interimProgress);
        // A GUID that belongs to no quest leaves _quest null, and later steps then take title,
        // target and progress from the streak.
        if ((_quest = Core.Get<QuestManager>()?.GetQuest(guid)) is { } quest)
        {
            _targetType = QuestManager.GetQuestTargetType(quest);
            // Must precede the reward: it sets _overdue, on which Pays and the compensation
            // depend.
            FillQuestPopup(quest);
            await SetupQuestReward(quest);
            if (quest.questType == QuestType.VisitMapEvent) await ShowParty(quest);
            if (quest.questType == QuestType.Seasonal) await ShowSeasonal(quest);
        }
        if ((_streakData = WinStreakSettings.GetStreakData(guid)) is { } streak)
        {
            _targetType = QuestTargetType.WinStreak;
            FillStreakPopup(streak);
            await SetupStreakReward();
        }
        // The popup may have been destroyed while the reward was loading; nothing below may touch
        // it then.
        DestroyToken.ThrowIfCancellationRequested();

        _ribbon.Active = IsCompleted;
        if (!IsCompleted) ShowHeading();
        SetupTimer();
        SetupQuestTypeView();
        // Needs the item found by the awaited reward step, so it cannot move above it.
        CreateCoins(fashionPower);
        SetupBoneFollower();
        HandleTallResolutionLayout();
        ResolveRibbon();
    }

    public void StartQuestOnClick() => onStartQuestClick.SafeInvoke(Id);

    /// <summary>Collects the reward. Only the first press counts, whichever button or key it comes from.</summary>
    public void FinishQuestOnClick()
    {
        if (isBlocked) return;
        // Blocks before the event is raised, so a second press during the handler finds isBlocked
        // set and returns.
        BlockCloseButtons();
        SendCatAway();
        onFinishQuestClick.SafeInvoke(Id);
    }

    public void UIOnCloseClick() => onClosePopupClick.SafeInvoke();

    /// <summary>
    /// Goes through the button, so the key does whatever is wired there: close a promise, or
    /// collect a reward.
    /// </summary>
    public void Back() => closeButton.Click();

    public void BlockCloseButtons()
    {
        (isBlocked, _acceptInput) = (true, false);
        _finishQuest.Enabled = closeButton.Enabled = _smallCloseButton.Enabled = false;
    }

    public void SetTutorialMode()
    {
        // AcceptInput makes closeButton interactable, so this lock lasts only when it is set after
        // that.
        closeButton.Interactable = _smallCloseButton.Interactable = false;
        _smallCloseButton.Enabled = true;
    }

    public void SetDisableSprite(Sprite sprite) => _smallCloseButton.Icon.Sprite = sprite;

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _handle?.Release();
        ReleaseArtwork?.Invoke();
    }

    void FillQuestPopup(Quest quest)
    {
        _overdue = Core.GetOrDefault<TimeLimitedEventsController>()
            ?.GetSeasonalQuestsWithState(SeasonalQuestsState.Overdue).Exists(over => over.guid == quest.guid) == true;
        // Completion is tested first, so a finished quest tells its finish story even if its time
        // has run out.
        if (IsCompleted)
        {
            TellStory(Phrase($"quest/{quest.label}/story_finish"));
            ShowCompleted();
        }
        else if (_overdue)
        {
            TellStory(Phrase($"quest/{quest.label}/story_compensation"));
            OfferToFinish();
            // The box of a compensation is open from the start, so the button need not wait for an
            // opening animation.
            _finishQuest.Node.Active = true;
        }
        else if (_state == Quest.State.Active)
        {
            TellStory(Phrase($"quest/{QuestController.RewardQuestOf(quest).label}/story_start"));
            OfferToStart(quest.questType == QuestType.RewardedVideo ? _watchAdButton : _letsGo);
            if (WaitsForGarments(quest)) _letsGo.Caption.Say(ShowMeTextKey);
        }

        if (quest.questType == QuestType.Seasonal && (_state == Quest.State.Active || _overdue))
            OnAfterShow += () => Core.GetOrDefault<TimeLimitedEventsController>()?.UpdateAppearanceTime(quest);
    }

    void FillStreakPopup(WinStreakSettings.StreakData streak)
    {
        _streakRoot.Active = true;
        if (IsCompleted)
        {
            TellStory(Stage?.storyFinish.value ?? "");
            ShowCompleted();
        }
        else if (_state == Quest.State.Active)
        {
            // A micro streak has one story of its own; otherwise the stage whose progress equals
            // the interim progress supplies it.
            TellStory((_isMicro ? streak.storyStart : Stage?.storyStart)?.value ?? "");
            OfferToStart(_letsGo);
        }
    }

    void OfferToStart(Button go)
    {
        PrepareBox(_rewardBoxAnimation, OpenBoxClip);
        closeButton.Wired = _smallCloseButton.Wired = UIOnCloseClick;
        go.Wired = StartQuestOnClick;
        go.Node.Active = _glow.Node.Active = true;
    }

    void OfferToFinish()
    {
        // A completed quest starts with a shut box to be opened on show; a compensation starts
        // with an open one.
        PrepareBox(_rewardCompleteBoxAnimation, IsCompleted ? ShutBoxClip : OpenBoxClip);
        // Backdrop and button both collect, and the corner button goes away, so the popup cannot
        // be left without collecting.
        closeButton.Wired = _finishQuest.Wired = FinishQuestOnClick;
        _smallCloseButton.Node.Active = false;
    }

    void ShowCompleted()
    {
        OfferToFinish();
        // Relative to the current place: a second call would lower the content by another 150.
        _titlelessContent.AnchoredPosition -= new Vector2(0, CompletedDrop);
        // Stays off until the box has opened; PlayCompleteAppearAnimation, subscribed below,
        // enables it along with the finish button.
        closeButton.Enabled = false;
        onShowAnimationCompleted += PlayCompleteAppearAnimation;
    }

    void TellStory(string story) =>
        _story.text = Core.GetOrDefault<Character>()?.FormatStringWithCurrentCatName(story) ?? story;

    void SetupQuestTypeView()
    {
        var viewData = Core.Get<QuestController>()?.GetQuestViewData(_targetType);
        _progressRoot.Active = viewData is { hasProgressBar: true };
        if (viewData == null) return;
        if (viewData.hasProgressBar) UpdateProgressBar();

        _tittle.text = _quest != null
            ? QuestHelpers.GetQuestTargetTitle(_quest, viewData.questTargetTitleFormat, viewData.titleValueTypes)
            : (_isMicro ? _streakData?.title : Stage?.title)?.value ?? "";

        _questTargetView = QuestTargetPicture.Create(viewData, _allRoot, _questImageParent,
            _quest, _isMicro ? 0 : _streakInterimProgress, _targetType, QuestLoadType.QuestPopup);
        if (_questTargetView is not { } view) return;
        // Hidden until its parts have loaded. FinishShowing starts the loading, and the handler
        // below then fades the picture in.
        view.mainViewContainer.Active = false;
        (view as IViewParamApplier)?.ApplyViewParam(ViewParamType.QuestPopupUI);
        view.onViewLoaded += OnQuestTargetViewLoaded;
    }

    void UpdateProgressBar()
    {
        int total = _quest?.targetProgress ?? (_isMicro ? MicroStreakTarget : _streakInterimProgress);
        int? current = _quest?.currentProgress ?? Core.Get<WinStreaksController>()?.GetStreak(Id)?.CurrentProgress;
        // Completed progress is shown as full: a stage of 7 wins reads 7 of 7, whatever the streak
        // counts now. With no total or no current value there is nothing to show, and the bar is
        // hidden.
        if (total < 1 || (IsCompleted ? total : current) is not { } shown)
        {
            _progressRoot.Active = false;
            return;
        }

        _progressBar.Show(shown, total);
        if (!_isMicro) return;
        // A micro streak with 3 wins gets words with the number 3 in place of the bar.
        _progressRoot.Active = false;
        _progressCompleteText.Node.Active = true;
        _progressCompleteText.Say("ui/quest/streak_progress_current", shown);
    }

    void ShowHeading()
    {
        const float room = 120, besideCoins = 60;
        // A compensation gets 60 rather than 120, as the currency bar may stand above the sheet.
        Sheet.Height += _overdue ? besideCoins : room;
        Heading.Node.Parent?.Active = true;
        Heading.Say(_streakData != null ? "quest/tab/streak" : _quest?.questType switch
        {
            QuestType.Daily or QuestType.RewardedVideo => "quest/tab/daily",
            QuestType.VisitMapEvent => "ui/invitation/title",
            QuestType.Seasonal when _quest.PayloadText(Quest.PayloadLocalizedNameKey) is { } name => name,
            _ => "quest/tab/regular",
        });
    }

    /// <summary>
    /// Other quests match neither case and keep the words that the template gave the ribbon.
    /// </summary>
    void ResolveRibbon()
    {
        if (_streakData != null || _quest?.questType is QuestType.Daily or QuestType.Seasonal)
            _ribbonTxt.Say("quest/ribbon_event");
        else if (_quest?.questType == QuestType.VisitMapEvent)
            _ribbonTxt.Say("quest/ribbon_party");
    }

    static string Phrase(string key, params ReadOnlySpan<object?> values)
    {
        var phrase = new LocalizedString { localizationKey = key };
        // Without values the phrase is returned as it is and does not pass through formatting.
        return values.IsEmpty ? phrase.value : phrase.Format(values);
    }
}
