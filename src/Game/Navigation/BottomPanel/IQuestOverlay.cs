namespace Purlpaws;

/// <summary>
/// The quest list as others know it: a tab that opens over the current screen. The tab works as soon as a service is
/// registered under this interface.
/// </summary>
public interface IQuestOverlay
{
    /// <summary>
    /// Raised when the player starts a quest, with its GUID. For a missing pattern it is the garment's, for a streak
    /// the name.
    /// </summary>
    event Action<string>? onQuestStartClick;

    event Action? onQuestUICloseClick;
    event Action<WardrobeScreen.WardrobeTabType, QuestTargetType>? onForceToWardrobe;
    event Action<WardrobeScreen.WardrobeTabType, QuestTargetType>? onForceWardrobeSwitch;
    event Action<MainMenuSceneContext>? onForceToMainMenu;
    event Action<MapSceneContext>? onForceToMap;
    event Action? onMapScrollStart;
    event Action? onFashionWeekClick;
    event Action? onMonthlyCollectionShow;
    event Action? onMonthlyCollectionClick;

    /// <summary>The list has opened.</summary>
    event Action? onQuestUICreated;

    /// <summary>The list begins to close.</summary>
    event Action? onQuestUIDestroyed;

    /// <summary>The quests that start from now on get their place in the saved lists.</summary>
    bool SubscribedToEvents { get; }

    /// <summary>Draws what the list shows at once, so that it opens without a pause.</summary>
    void Preload();

    void Enable(bool withUI, bool checkCompleted);

    /// <param name="action">Called when the list has gone.</param>
    void Disable(Action? action);

    /// <summary>Answers with <see cref="UIBottomPanelManager.UpdateQuestBadge"/>.</summary>
    void RefreshQuestBadgeStatus();

    /// <summary>The picture and the title of a kind of goal; null if it has none.</summary>
    QuestViewData? GetQuestViewData(QuestTargetType targetType);
}
