using Purlpaws.MonthlyCollection.Views;
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>
/// The quest tab: a pinboard over the current screen, with the quests on one page and the achievements on the other.
/// The <see cref="QuestController"/> fills the first page, and acts on what is pressed.
/// </summary>
public sealed partial class QuestUI : AnimatedUI, IBackable
{
    public enum State { None = 0, Quests = 1, Achievements = 2 }

    /// <summary>The room at the foot of both lists for the monthly collection's entry.</summary>
    public const int EXPANDED_LAYOUT_HEIGHT = 550;

    State _currentState;
    Scene _prevScene;
    float _origQuestContentPaddingBottom, _origAchievementsPaddingBottom;

    public Action<QuestCellData>? onCellClick;

    /// <summary>Called with the quest's GUID, or the streak's name.</summary>
    public Action<string>? onCellBecomeVisible, onStartQuestClick;

    public Action? onCloseUIClick, onFashionWeekClick;
    public Action? onMonthlyCollectionClick, onMonthlyCollectionInfoClick, onMonthlyCollectionTimerEnd;

    /// <summary>The picture of a row's goal has a button of its own, and that was pressed.</summary>
    public event Action<Quest?, QuestType>? onCellCustomClick;

    /// <summary>The controls that a lesson can block.</summary>
    public List<BlockableObject> blockObjs { get; } = [];

    public bool ShowsAchievements => _currentState == State.Achievements;

    public bool CanBack => Node.Active;
    public bool CanBackMore => false;

    public void Back() => UICloseOnClick();

    public override void Show(Action? cb = null, params object?[] args)
    {
        Core.Get<UIManager>()?.RegisterBackable(this);
        noQuestsObj.MoveLast();
        base.Show(cb, args);
        _prevScene = SceneHelper.CurrentScene;
        SceneHelper.LogEnableScene(SceneName.Quest);
        QuestOnClick();
        Core.Get<QuestEventBus>()?.OpenQuestUI();
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        Core.Get<UIManager>()?.UnRegisterBackable(this);
        base.Hide(cb, args);
        // The home screen has several places that count as scenes of their own.
        if (Core.Get<SceneManager>()?.CurrentScene?.SceneName is { } below and not SceneName.Cat)
            SceneHelper.LogEnableScene(below);
        else
            SceneHelper.LogEnableScene(_prevScene);
    }

    /// <param name="quest">Null for the row of an event.</param>
    /// <returns>Null without a template.</returns>
    public QuestCellLayout? FillNewQuest(
        Quest? quest, Template? template, QuestLayoutData? layout, bool isNew, bool isMet)
    {
        var cell = CreateCell(template, layout);
        cell?.SetupQuest(quest);
        cell?.Setup(-1, isActive: true, isNew, isMet, OverridesOf(layout), updateSize: true);
        return cell;
    }

    public QuestCellLayout? FillNewQuest(
        Streak streak, int progress, bool isMicro, Template? template, QuestLayoutData? layout, bool isNew, bool isMet)
    {
        var cell = CreateCell(template, layout);
        cell?.SetupStreak(streak, isMicro, progress);
        cell?.Setup(-1, isActive: true, isNew, isMet, OverridesOf(layout), updateSize: true);
        return cell;
    }

    /// <summary>A locked row, which answers to nothing.</summary>
    public void FillInActiveQuest(int level, Quest quest, Template? template, QuestLayoutData? layout)
    {
        var cell = template?.Create(_questContent.Node).Get<QuestCellLayout>();
        cell?.SetupQuest(quest);
        cell?.Setup(level, isActive: false, isNew: false, isMet: false, OverridesOf(layout), updateSize: true);
    }

    public void CreateSimpleSeparator() => AddSeparator(null);
    public void CreateUpcomingSeparator() => AddSeparator("quest/tab/upcoming");
    public void CreateRegularQuestsSeparator() => AddSeparator("quest/tab/regular");

    public void CreateDailySeparator(DateTime time) =>
        AddTimedSeparator("quest/tab/daily").Init(time, compareToWsTime: false);

    public void CreateWinStreakSeparator(DateTime time) =>
        AddTimedSeparator("quest/tab/streak").Init(time, compareToWsTime: true);

    /// <summary>Shows the note that no general quest is active.</summary>
    /// <param name="isRoadDone">Nor is one to come.</param>
    public void SetNoQuest(bool isRoadDone)
    {
        noQuestsObj.Active = true;
        if (isRoadDone) noQuestsObj.GetBelow<TextProxy>(inactive: true)!.Say("quest/tab/road_done");
    }

    public void SetCloseButton()
    {
        closeButton.RemoveListeners();
        closeButton.Clicked += UICloseOnClick;
    }

    /// <summary>Removes the tab's slide, so that it opens and closes at once.</summary>
    public void SetAnim() => Node.Get<UIAnimatorSlide>()?.Destroy();

    /// <summary>Opens the guide that explains what the garments of quests are good for.</summary>
    public void OpenFpGuide() => FpGuideUI.Open(Footprint.FPGuideUi).Forget();

    public void SetupMonthlyCollectionCell(MonthlyCollectionQuestView entry)
    {
        entry.Node.SetParent(_monthlyCollectionParent, keepWorld: false);
        entry.OnMcButtonClick += OnMonthlyCollectionClick;
        entry.OnMcInfoButtonClick += OnMonthlyCollectionInfoClick;
        entry.OnTimerEndEvent += OnMonthlyCollectionTimerEnd;
        entry.Init();
        UpdateLayoutPaddings(expand: true);
    }

    public void OnMonthlyCollectionClick() => onMonthlyCollectionClick?.Invoke();

    public void OnMonthlyCollectionInfoClick() => onMonthlyCollectionInfoClick?.Invoke();

    public void OnMonthlyCollectionTimerEnd()
    {
        UpdateLayoutPaddings(expand: false);
        onMonthlyCollectionTimerEnd?.Invoke();
    }

    public void QuestOnClick() => Select(State.Quests, SceneName.Quest);

    public void AchievementOnClick()
    {
        Select(State.Achievements, SceneName.Achievements);
        if (!_achievementsWasLoaded) FillAchievements();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Pages.Changed += page => (page == 0 ? (Action)QuestOnClick : AchievementOnClick)();
        _origQuestContentPaddingBottom = _questContent.Padding.Bottom;
        _origAchievementsPaddingBottom = _achievementContent.Padding.Bottom;
        blockObjs.AddRange(Node.GetAllBelow<BlockableObject>(inactive: true));
    }

    static QuestCellLayout.OverrideData OverridesOf(QuestLayoutData? layout) =>
        layout?.overrideData ?? QuestCellLayout.OverrideData.Empty;

    QuestCellLayout? CreateCell(Template? template, QuestLayoutData? layout)
    {
        if (template?.Create(_questContent.Node).Get<QuestCellLayout>() is not { } cell) return null;
        cell.onIconClick = data => onCellClick?.Invoke(data);
        cell.onIconCustomClick += (quest, type) => onCellCustomClick?.Invoke(quest, type);
        cell.onBecomeVisible = guid => onCellBecomeVisible?.Invoke(guid);
        cell.onPlayButtonClick += quest => onStartQuestClick?.Invoke(quest.guid);
        cell.onFashionWeekClick += () => onFashionWeekClick?.Invoke();
        if (cell.button.Node.Get<BlockableObject>() is { } blockable) blockObjs.Add(blockable);
        if (layout != null) cell.SetBackgroundTile(layout.bgTile);
        return cell;
    }

    void Select(State page, string sceneName)
    {
        if (_currentState == page) return;
        _currentState = page;
        SceneHelper.LogEnableScene(sceneName);
        int index = page == State.Quests ? 0 : 1;
        if (Pages.Selected != index) Pages.SetSilently(index);
        WindowOf(_questContent).Active = page == State.Quests;
        WindowOf(_achievementContent).Active = page == State.Achievements;
        _monthlyCollectionParent.SetParent(
            (page == State.Quests ? _questContent : _achievementContent).Node, keepWorld: false);
    }

    void UICloseOnClick()
    {
        if (onCloseUIClick == null)
        {
            // The back key came while the tab was sliding in; the next one has to find it again.
            Core.Get<UIManager>()?.RegisterBackable(this);
            return;
        }
        closeButton.Interactable = false;
        onCloseUIClick();
    }

    void UpdateLayoutPaddings(bool expand)
    {
        int more = expand ? EXPANDED_LAYOUT_HEIGHT : 0;
        _questContent.Padding = _questContent.Padding with { Bottom = _origQuestContentPaddingBottom + more };
        _achievementContent.Padding =
            _achievementContent.Padding with { Bottom = _origAchievementsPaddingBottom + more };
    }
}
