/*
 * Gives callers the quest controller's status flags, which only the controller can set, and its
 * entry points. A progress note's Setup returns a finished task, so awaiting it causes no pause,
 * and its TryShow destroys the note's own node.
 */
namespace Purlpaws;

#pragma warning disable CS0067, CS0649, CA1822
// TODO(quests): the tab, the popups and the routes
public sealed partial class QuestController
{
    public bool createdUI { get; private set; }
    public bool createdPopup { get; private set; }
    public bool questCompleteShowing { get; private set; }
    public bool announceShowing { get; private set; }
    public bool newStreaksShowing { get; private set; }
    /// <summary>
    /// A created popup or an announcement doesn't count: with only announceShowing set, this is
    /// false.
    /// </summary>
    public bool SomethingShows => questCompleteShowing || newStreaksShowing;
    public bool IsQuestUIAlive => createdUI;

    public void Enable(bool withUI, bool checkCompleted) { }
    public void Disable(Action? action) { }
    public void RefreshQuestBadgeStatus() { }
    /// <summary>
    /// The event is raised before this returns, whatever afterPurchase says, so a caller has to
    /// subscribe first.
    /// </summary>
    public void CheckCompletedQuests(bool afterPurchase) => onNoCompletedQuestFound.SafeInvoke();
    public bool CheckAnnounce() => false;
    public void CheckNewStreaks() { }
    public void StartQuestOnClick(string guid) { }
    public void CheckQuestStart(string guid, bool fromMap, string prevQuestGuid, bool withArrow) { }

    /// <summary>
    /// Reads the delegates into a discarded tuple and invokes none of them.
    /// </summary>
    void RaiseAll() => _ = (onForceToWardrobe, onForceWardrobeSwitch, onForceToMap, onForceToMainMenu, onMapScrollStart,
        onQuestCompleteFinish, onQuestUICloseClick, onFashionWeekClick, onMonthlyCollectionClick,
        onMonthlyCollectionShow, onQuestStartClick);
}

// TODO(quests): the note about a quest's progress, from the template Footprint.QuestProgressUpdateUI
public sealed class QuestProgressUpdate : BaseUI
{
    public event Action? OnProgressClick;

    public Task Setup(Quest quest, int currentProgress, int previousProgress) => Task.CompletedTask;
    public void TryShow() => Node.Destroy();
}

// TODO(quests): first taps on quests; a service beside the controller
public sealed class QuestAnalytics : SingleCoreController
{
    public void Subscribe() { }
    public void Unsubscribe() { }
}
