using System.Collections;
using Purlpaws.MonthlyCollection;

namespace Purlpaws;

/// <summary>
/// Runs the quests' screens: the tab, the popups that announce and pay quests, and the way from a quest to where it is
/// played. The views only show and report.
/// </summary>
public sealed partial class QuestController : SingleCoreController, IQuestOverlay
{
    /// <summary>Follows the description of a party's first part in that of its second.</summary>
    public const string PART_2_QUEST_PREFIX = "_part2";

    // Keys of the payload of a party's second part.
    const string LinkedQuestKey = "quest", WorldKey = "world_guid";

    public event Action<Wardrobe.WardrobeTabType, QuestTargetType>? onForceToWardrobe;

    /// <summary>Raised in place of <see cref="onForceToWardrobe"/> while the wardrobe is the current screen.</summary>
    public event Action<Wardrobe.WardrobeTabType, QuestTargetType>? onForceWardrobeSwitch;

    public event Action<MapSceneContext>? onForceToMap;
    public event Action<MainMenuSceneContext>? onForceToMainMenu;
    public event Action? onMapScrollStart;

    /// <summary>The popup of the last completed quest goes; those of streaks may follow.</summary>
    public event Action? onQuestCompleteFinish;

    /// <summary>The tab is to close: its cross was pressed, or a quest leads to another screen.</summary>
    public event Action? onQuestUICloseClick;

    public event Action? onFashionWeekClick;
    public event Action? onMonthlyCollectionClick;
    public event Action? onMonthlyCollectionShow;

    /// <summary>Raised with the GUID of a quest or of a garment, or with a streak's name.</summary>
    public event Action<string>? onQuestStartClick;

    public Action<string>? onQuestFinishClick;

    /// <summary>A row was pressed, and its popup follows.</summary>
    public Action<Quest>? onQuestIconClick;

    public event Action? onQuestUICreated, onQuestUIDestroyed;

    /// <summary>A quest popup exists, and is not set up yet.</summary>
    public Action? onPopupCreated;

    public Action? onQuestPopupClose;

    /// <summary>A completed part of a pattern is consumed.</summary>
    public Action? onPatternHide;

    /// <summary>
    /// Called when a run of <see cref="CheckCompletedQuests"/> is over, whether or not it showed anything.
    /// </summary>
    public Action? onNoCompletedQuestFound;

    public bool SubscribedToEvents { get; private set; }

    // These services stand beside this one for as long as the game runs.
    public QuestManager questManager => Core.Get<QuestManager>()!;
    public Inventory inventory => Core.Get<Inventory>()!;
    public UserProfile userProfile => Core.Get<SaveGameAssistant>()!.userProfile;

    public QuestDB? questDB => Core.GetOrDefault<QuestDBLoader>()?.dataBase;
    public SceneManager? sceneManager => Core.GetOrDefault<SceneManager>();

    static WinStreaksController? Streaks => Core.GetOrDefault<WinStreaksController>();
    static TimeLimitedEventsController? Timed => Core.GetOrDefault<TimeLimitedEventsController>();
    static UIBottomPanelManager? Bar => Core.GetOrDefault<UIBottomPanelManager>();

    /// <summary>The map; null unless it is the current screen.</summary>
    static IMapScreen? ShownMap => Core.GetOrDefault<IMapScreen>();

    string CurrentSceneName => sceneManager?.CurrentScene?.SceneName ?? "";

    protected override void OnRegister()
    {
        Core.Register<IQuestOverlay>(this);
        Node.KeepAcrossScenes();
        StartRoutine(Load());
    }

    protected override void OnUnregister()
    {
        if (Core.GetOrDefault<IQuestOverlay>() == this) Core.Unregister<IQuestOverlay>(this);
        _monthlyCollectionLogic?.OnControllerShow -= OnMonthlyCollectionControllerShow;
    }

    IEnumerator Load()
    {
        yield return Helpers.WaitForSubsystemCor<QuestManager>(static manager => manager.isInitialised);
        questManager.eventBus.onQuestEnabled += OnQuestEnable;
        questManager.eventBus.onQuestBeforeCompleted += OnQuestBeforeComplete;
        FollowQuests();
        SubscribedToEvents = true;
        yield return Helpers.WaitForSubsystemCor<MonthlyCollectionLogicInstaller>(
            static installer => installer.IsInitialized);
        _monthlyCollectionLogic = Core.GetOrDefault<MonthlyCollectionLogicInstaller>()?.CollectionLogic;
        _monthlyCollectionLogic?.OnControllerShow += OnMonthlyCollectionControllerShow;
    }

    static void Save(bool force) => SaveGameAssistant.Save(ESaveCaterogy.Quest, force);
}
