namespace Purlpaws;

/// <summary>
/// The quest list as the bottom bar knows it: a tab that opens over the current screen. The tab works as soon as a
/// service is registered under this interface.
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

    void Enable(bool withUI, bool checkCompleted);

    /// <param name="action">Called when the list has gone.</param>
    void Disable(Action? action);

    /// <summary>Answers with <see cref="UIBottomPanelManager.UpdateQuestBadge"/>.</summary>
    void RefreshQuestBadgeStatus();
}
