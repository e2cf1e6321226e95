/*
 * Turns a quest or a streak's stage into the texts, marks and buttons of one row. OnCreate wires
 * the buttons and the notices of visibility; SetupQuest or SetupStreak stores the subject, and
 * Setup fills the parts behind the loading look. The pictures follow when the row comes into view.
 * Clicks are passed on through events and callbacks, and subclasses change single steps by
 * overriding them.
 */
namespace Purlpaws;

/// <summary>
/// One row of the quest tab: a quest, or a stage of a streak. It is given one of them, then <see cref="Setup"/>;
/// afterwards only its "new" mark changes.
/// </summary>
public partial class QuestCellLayout(QuestCellParts parts) : Component
{
    /// <summary>
    /// Serves both as the key that finds the streak's stage and as the full length of its bar.
    /// </summary>
    int _streakInterimProgress;
    bool _isMicro, _questActive;
    Streak? _streak;
    QuestTargetType _targetType;
    /// <summary>
    /// Null until SetupQuestTypeView finds data for the target; without it the row gets no title
    /// and no goal's picture from there.
    /// </summary>
    QuestViewData? _questViewData;

    public event Action<Quest>? onPlayButtonClick;
    public event Action? onFashionWeekClick;

    /// <summary>The goal's picture has a button of its own, and that was pressed.</summary>
    public event Action<Quest?, QuestType>? onIconCustomClick;

    public Action<QuestCellData>? onIconClick;

    /// <summary>Called with the quest's GUID or the streak's name.</summary>
    public Action<string>? onBecomeVisible;

    /// <summary>The row's event has ended.</summary>
    public Action? onAutoDestroy;

    public Button button => Parts._bigButton;
    public virtual bool ClicksDisabled => _overrideData.disableClicks;

    protected QuestCellParts Parts { get; } = parts;
    protected Quest? _quest { get; private set; }
    protected OverrideData _overrideData { get; private set; } = OverrideData.Empty;
    protected BaseTimer? _timer { get; private set; }
    protected string _headerText { get; private set; } = "";

    /// <summary>
    /// Empty while the row has neither a quest nor a streak, as in an event's row.
    /// </summary>
    string Id => _quest?.guid ?? _streak?.Id ?? "";

    /// <summary>
    /// Looked up again at each read, and null if no stage matches, so readers have to allow for
    /// that.
    /// </summary>
    WinStreakSettings.StreakSettingsEntry? Stage =>
        QuestController.StagesAt(Id, _streakInterimProgress).FirstOrDefault();

    public void SetBackgroundTile(Sprite? sprite) => Parts._backgroundTile.Sprite = sprite;

    public void SetupQuest(Quest? quest)
    {
        // A null quest changes nothing. Later steps take a row without a quest for a streak's, and
        // a quest wins if both were given.
        if (quest != null) (_quest, _targetType) = (quest, QuestManager.GetQuestTargetType(quest));
    }

    /// <param name="targetProgress">The wins of the stage.</param>
    public void SetupStreak(Streak streak, bool isMicro, int targetProgress) =>
        (_streak, _targetType, _isMicro, _streakInterimProgress) =
        (streak, QuestTargetType.WinStreak, isMicro, targetProgress);

    /// <param name="openingLevel">For a row that is not active: from when on its quest can be played.</param>
    /// <param name="isMet">The party's garments are all there.</param>
    /// <param name="updateSize">The row may grow to hold a long header.</param>
    public virtual void Setup(
        int openingLevel, bool isActive, bool isNew, bool isMet, OverrideData overrideData, bool updateSize)
    {
        (_inited, _questActive, _overrideData) = (true, isActive, overrideData);
        // The fields above are set first because the marks, the loading look and the goal's view
        // all read them.
        Parts._labelLocked.Active = !isActive;
        if (!isActive) SayWhatItWaitsFor(openingLevel);
        Parts._questImageParent.Active = Parts._questImageParentLarge.Active = isActive;
        // A streak has no quest to start, so its row gets no play button.
        Parts._letsGoButton.Node.Active = isActive && !ClicksDisabled && _quest != null;
        SwitchNewIconStatus(isNew);
        SwitchMetIconStatus(isMet);
        SetupTimer();
        // Goes before the reward, which may be Ready at once and end the loading look; switched on
        // later, the look would hide the content again.
        SwitchLoading(isLoading: true, force: false);

        if (_quest != null) SetupQuestReward(_quest);
        else SetupStreakReward();
        Parts._clouds.Active = _quest == null;

        // Measured before the title is written, to find what the title adds: a header that goes
        // from 40 to 72 makes the row 32 higher. A shorter one gives a negative number, which Grow
        // turns into 0.
        float room = HeightOf(Parts._header);
        SetupQuestTypeView();
        if (updateSize && Parts._header.Node.Active) Grow(HeightOf(Parts._header) - room);
    }

    /// <summary>
    /// Call it after Setup: a locked row hides the mark whatever the value.
    /// </summary>
    public virtual void SwitchNewIconStatus(bool val) => Parts._labelNewRoot.Active = val && _questActive;

    public virtual void SwitchMetIconStatus(bool val)
    {
        // Either part may be missing. A locked row shows the reward's text even if the party's
        // garments are all there.
        Parts._buttonMetRoot?.Active = val && _questActive;
        Parts._rewardText?.Active = !(val && _questActive);
    }

    protected override void OnCreate()
    {
        Parts._contentController.userData = this;
        Parts._contentController.onBecameVisible += _ => ContentOnBecameVisible();
        Parts._contentController.onBecameInvisible += _ => ContentOnBecameInvisible();
        // Both buttons lead to virtual methods, so a subclass can change what they do; an event's
        // row sends both to one action.
        button.Wired = OnIconClick;
        Parts._letsGoButton.Wired = UiOnPlayClick;
    }

    /// <summary>
    /// A quest sends its GUID, false and 0; a streak's stage at 5 wins sends the streak's name,
    /// false and 5.
    /// </summary>
    protected virtual void OnIconClick() =>
        onIconClick.SafeInvoke(new QuestCellData(Id, _isMicro, _streakInterimProgress));

    protected virtual void UiOnPlayClick()
    {
        if (_quest != null) onPlayButtonClick.SafeInvoke(_quest);
    }

    /// <summary>
    /// C# lets only the declaring class raise an event, so subclasses raise it through this method.
    /// </summary>
    protected void UiOnFashionWeekClick() => onFashionWeekClick?.Invoke();

    /// <summary>A seasonal quest counts down to its start, and then to its end.</summary>
    protected virtual void SetupTimer()
    {
        if (_quest?.questType != QuestType.Seasonal || TimeLimitedEventsConfig.GetQuestData(Id) is not { } window)
            return;
        var start = window.StartTime.DateTime;
        // Chosen once for each Setup. For a window from 10:00 to 20:00, a row set up at 9:00
        // counts to 10:00, and one set up at 10:00 sharp counts to 20:00.
        CreateTimer(UnbiasedTime.Now < start ? start : window.EndTime.DateTime, BaseTimer.TimerTimeType.Now);
    }

    /// <summary>
    /// The clock must be the one by which the target was given. Each call makes another timer, so a
    /// caller that may run again checks _timer first.
    /// </summary>
    protected void CreateTimer(DateTime target, BaseTimer.TimerTimeType clock)
    {
        _timer = Helpers.CreateInstance<BaseTimer>(BaseTimer.RESOURCE_NAME, Parts._timerParent);
        _timer?.Setup(target, type: clock);
    }

    /// <summary>The bar, the header and the goal's picture.</summary>
    protected virtual void SetupQuestTypeView()
    {
        _questViewData = Core.Get<QuestController>()?.GetQuestViewData(_targetType);
        bool hasBar = _questActive && _questViewData is { hasProgressBar: true };
        if (_overrideData.overrideTargetView)
        {
            // Can take a bar away but not add one that the goal or a locked row rules out.
            hasBar &= _overrideData.targetProgressBarEnabled;
            Parts._questTargetViewRoot.Active = _overrideData.targetViewEnabled;
        }
        Parts._progressRoot.Active = hasBar;
        // Follows the line above because a streak's small gifts turn the bar's root off again.
        if (hasBar) UpdateProgressBar();
        if (_questViewData is not { } viewData) return;

        Parts._header.text = _headerText = _overrideData.alternativeHeader?.value ?? TitleOf(viewData);
        CreateTargetView(viewData);
    }

    protected virtual void UpdateProgressBar()
    {
        if (_quest != null)
        {
            // A target below 1 leaves the bar as it was.
            if (_quest.targetProgress >= 1) Parts._progressBar.Show(_quest.currentProgress, _quest.targetProgress);
        }
        else if (_isMicro)
        {
            (Parts._progressCompleteText.Node.Active, Parts._progressRoot.Active) = (true, false);
        }
        else
        {
            // With 3 wins and a stage at 5, the bar shows 3 of 5.
            Parts._progressBar.Show(_streak?.CurrentProgress ?? 0, _streakInterimProgress);
        }
    }

    protected void Grow(float by) => Parts._layoutElement.PreferredHeight += Math.Max(0, by);

    protected static float HeightOf(TextProxy text) => text.Node.Get<Label>()!.PreferredSize.Y;

    protected static string GetLocalizedValue(string key) => LocalizedString.Of(key);

    /// <summary>A pattern waits for its halves, other quests for a level.</summary>
    void SayWhatItWaitsFor(int openingLevel)
    {
        // Other quests leave the garment null and so fall through to the opening level. A pattern
        // names both levels, say 9 and 14, only if its garment lists exactly two.
        string? garment = _quest is { questType: QuestType.AcquirePattern } pattern
            ? QuestController.GetRewardFromQuest(pattern)?.guid : null;
        if (GarmentWay.Find(garment) is { PatternLevels: [var first, var second] })
            Parts._labelLockedText.Say("quest/tab/halves_at", first, second);
        else Parts._labelLockedText.Say("quest/tab/opens_at", openingLevel);
    }

    /// <summary>
    /// A quest's title is made from the view data's format. A streak's small gifts use the title of
    /// the whole streak, a stage its own, and a missing title becomes empty text.
    /// </summary>
    string TitleOf(QuestViewData viewData) => _quest != null
        ? QuestHelpers.GetQuestTargetTitle(_quest, viewData.questTargetTitleFormat, viewData.titleValueTypes)
        : (_isMicro ? WinStreakSettings.GetStreakData(Id)?.title : Stage?.title)?.value ?? "";
}
