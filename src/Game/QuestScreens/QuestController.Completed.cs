using System.Collections;
using Purlpaws.Tutorial;

namespace Purlpaws;

// A run shows all that waits with a reward, popup after popup: first the quests, then the stages of streaks.
public sealed partial class QuestController
{
    bool _checkCompleted;

    /// <summary>A run has no more quests to show, and goes on to the streaks.</summary>
    public Action? onNoCompletedQuestFoundInternal;

    public bool showingHalfPattern { get; private set; }

    /// <summary>Starts a run, unless one is under way. It ends with <see cref="onNoCompletedQuestFound"/>.</summary>
    public void CheckCompletedQuests(bool afterPurchase)
    {
        if (_checkCompleted || afterPurchase && !AchievementController.CanCheckAfterPurchase()) return;
        _checkCompleted = true;
        onNoCompletedQuestFoundInternal += GoOnToStreaks;
        StartRoutine(FindCompletedQuests());

        void GoOnToStreaks()
        {
            onNoCompletedQuestFoundInternal -= GoOnToStreaks;
            StartRoutine(CheckCompletedStreaks());
        }
    }

    IEnumerator FindCompletedQuests()
    {
        // Callers begin to listen for the end only after they have started the run.
        yield return null;
        yield return Helpers.WaitForSubsystemCor<TimeLimitedEventsController>(
            static timed => timed.SeasonalsLocked || timed.IsInitialized);

        List<Quest> completed =
            [.. PlayerSave.Quests.completedQuestsGUIDs.Select(questManager.GetQuest).OfType<Quest>().Where(CanPay)];
        if (Timed is { SeasonalsLocked: false } timed && timed.HaveOverdueSeasonalQuest(out var overdue)
            && overdue != null && !completed.Contains(overdue))
            completed.Add(overdue);

        completed.ForEach(ShowHalfPattern);
        ShowCompletedQuests(completed);
    }

    static bool CanPay(Quest quest) => quest.RewardsAreReady()
        && quest.GetItemRewards().TrueForAll(static it => Core.Get<ItemDB>()?.GetItemSafe(it.ItemGuid) != null);

    /// <summary>A half gets no popup. The party's invitation counts it.</summary>
    void ShowHalfPattern(Quest quest)
    {
        if (quest.questType != QuestType.AcquirePatternPart) return;
        showingHalfPattern = true;
        onPatternHide.SafeInvoke();
        ListAsConsumed(quest.guid);
        Save(force: true);
        ShownMap?.BlockUnblockMap(TutorialBlockingType.Unblock, withCoinView: true);
        Bar?.DisableEnableButtons(block: false);
        showingHalfPattern = false;
    }

    void ShowCompletedQuests(List<Quest> candidates)
    {
        var quests = candidates.FindAll(static quest => PlayerSave.Quests.completedQuestsGUIDs.Contains(quest.guid)
            || quest is { questType: QuestType.Seasonal, state: Quest.State.None or Quest.State.Active });
        if (ShownMap is { HasRoomForNews: false }) quests = [];
        questCompleteShowing = quests.Count > 0;
        if (quests is not [var first, .. var rest])
        {
            onNoCompletedQuestFoundInternal.SafeInvoke();
        }
        else if (first.questType == QuestType.AcquirePattern)
        {
            ListAsConsumed(first.guid);
            Save(force: true);
            ShowCompletedQuests(rest);
        }
        else
        {
            bool isUnfinished = first.questType == QuestType.Seasonal && first.state != Quest.State.Completed;
            var state = isUnfinished ? Quest.State.None : Quest.State.Completed;
            StartRoutine(OpenInTurn(new QuestCellData(first.guid), state, () =>
            {
                Save(force: false);
                if (rest.Count == 0) onQuestCompleteFinish.SafeInvoke();
                ShowCompletedQuests(rest);
            }));
        }
    }

    IEnumerator CheckCompletedStreaks()
    {
        if (PlayerSave.Quests.interimStreaks.Count > 0)
            yield return Helpers.WaitForSubsystemCor<WinStreaksController>(static streaks => streaks.isReady);
        ShowCompletedStreaks(PlayerSave.Quests.interimStreaks);
    }

    /// <param name="streaks">For each streak's name, the wins of the stage that it has reached.</param>
    void ShowCompletedStreaks(IEnumerable<KeyValuePair<string, int>> streaks)
    {
        var ready = ShownMap is { HasRoomForNews: false } ? [] : streaks.Where(IsStageReady).ToList();
        questCompleteShowing = ready.Count > 0;
        if (ready is [var (name, progress), .. var rest])
        {
            var stage = new QuestCellData(name, interimProgress: progress);
            StartRoutine(OpenInTurn(stage, Quest.State.Completed, () => ShowCompletedStreaks(rest)));
            return;
        }
        _checkCompleted = false;
        onNoCompletedQuestFound.SafeInvoke();
    }
}
