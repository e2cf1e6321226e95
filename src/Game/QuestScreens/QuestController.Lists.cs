/*
 * Keeps the saved lists in step with the quests and derives the badge from them. OnQuestEnable
 * lists a quest as new, seeing its row makes it active, OnQuestBeforeComplete makes it completed,
 * and payment makes it consumed. Streaks have their own list of news, which is counted along with
 * the new quests. FollowQuests puts quests from before this controller through the same two
 * handlers.
 */
namespace Purlpaws;

// The saved lists that a quest passes through (new, active, completed, consumed), and the count on the tab's badge.
public sealed partial class QuestController
{
    public void RefreshQuestBadgeStatus()
    {
        // Ready parties push the new quests off the badge: 2 ready and 5 new show 2, while 0 ready
        // and 5 new show 5.
        int ready = GetCompleteMapQuests();
        int count = ready > 0 ? ready : GetNewQuestCount();
        Bar?.UpdateQuestBadge(count, completeMapQuests: ready > 0);
    }

    /// <summary>The parties that the player could go to.</summary>
    public int GetCompleteMapQuests() =>
        questManager.GetListOfActiveQuests().Count(quest => quest.showInQuestsUI && IsPartyReady(quest));

    /// <summary>The quests and stages whose rows the player has not seen. Tidies the list of new quests.</summary>
    public int GetNewQuestCount()
    {
        var unseen = PlayerSave.Quests.newQuestsGUIDs;
        int before = unseen.Count;
        if (unseen.Find(guid => questManager.GetQuest(guid)?.state == Quest.State.Completed) is { } done)
        {
            unseen.Remove(done);
            ListAsCompleted(done);
        }
        // Skipped while the database is empty, since every guid would then look unknown and the
        // whole list would be wiped.
        if (questDB is { dataList.Count: > 0 } quests)
            unseen.RemoveAll(guid => quests.GetQuest(guid) is null or { questType: QuestType.Outdated });
        // Saves only if the tidying took something out, as this is also called just to read the
        // count.
        if (unseen.Count != before) Save(force: true);
        return GetNewStreaksCount() + unseen.Count;
    }

    public int GetNewStreaksCount() => Streaks?.ActiveStreaks.Sum(CountNews) ?? 0;

    /// <summary>The player has seen the row of a quest or a streak.</summary>
    public void QuestCellOnBecomeVisible(string guid)
    {
        if (RemoveQuestNewStatusIcon(guid)) RefreshQuestBadgeStatus();
    }

    /// <returns>Whether it was new until now.</returns>
    public bool RemoveQuestNewStatusIcon(string? guid)
    {
        if (string.IsNullOrEmpty(guid)) return false;
        if (questManager.GetQuest(guid) != null)
        {
            // Being seen moves a quest from new to active. A guid that was not new changes nothing
            // and saves nothing.
            if (!PlayerSave.Quests.newQuestsGUIDs.Remove(guid)) return false;
            PlayerSave.Quests.activeQuestsGUIDs.Add(guid);
        }
        else if (PlayerSave.Quests.BadgeNewStreaks.RemoveAll(news => news.streakName == guid) == 0)
        {
            return false;
        }
        Save(force: false);
        return true;
    }

    public void HideQuestBadgeNewStatus(string guid) => HideNewMarks(row => row.guid == guid);

    /// <summary>
    /// The rows of a streak's stages share its guid, so the stage's progress has to match too.
    /// </summary>
    public void HideStreakBadgeNewStatus(QuestCellData data) =>
        HideNewMarks(row => row.guid == data.guid && row.targetProgress == data.interimProgress);

    void HideNewMarks(Predicate<QuestUIEntry> matches) =>
        _uiEntries.FindAll(matches).ForEach(static row => row.cellUI.Alive()?.SwitchNewIconStatus(false));

    /// <summary>Lists what has become active, or has been earned, before this controller could hear of it.</summary>
    void FollowQuests()
    {
        // Quests that are already listed are turned away by OnQuestEnable, so repeating this adds
        // no duplicates.
        questManager.GetListOfActiveQuests().ForEach(OnQuestEnable);
        // A copy, because OnQuestBeforeComplete changes the saved lists while the loop runs.
        string[] known = [.. PlayerSave.Quests.completedQuestsGUIDs, .. PlayerSave.Quests.consumedQuestsGUIDs];
        questManager.GetListOfCompletedQuests()
            .FindAll(quest => PaidRewards.IsOwed(quest) && !known.Contains(quest.guid))
            .ForEach(OnQuestBeforeComplete);
    }

    void OnQuestEnable(Quest quest)
    {
        if (!Core.Exists<SaveGameAssistant>() || !quest.showInQuestsUI) return;
        if (quest.questType is QuestType.KnitCloth or QuestType.AcquirePattern or QuestType.AcquirePatternPart) return;
        var saved = PlayerSave.Quests;
        if (saved.activeQuestsGUIDs.Contains(quest.guid) || saved.completedQuestsGUIDs.Contains(quest.guid)
            || saved.newQuestsGUIDs.Contains(quest.guid)) return;

        saved.newQuestsGUIDs.Add(quest.guid);
        // Saved before the start is reported: after a restart the quest is found in the list and
        // not reported again.
        Save(force: true);
        if (!IsReported(quest)) return;
        QuestManager.AddQuestGuidToRecentlyUpdatedList(quest.questType, quest.guid);
        Core.GetOrDefault<IQuestsAnalyticsLogger>()?.LogPlayerQuestStart(AnalyticHelper.GetQuestStartPayload(quest));
    }

    void OnQuestBeforeComplete(Quest quest)
    {
        // A hidden quest passes only if it pays a part of a pattern.
        if (!quest.showInQuestsUI && !quest.Rewards.OfType<PatternPartReward>().Any()) return;
        if (quest.questType is QuestType.Unspecified or QuestType.KnitCloth or QuestType.AcquirePattern
            or QuestType.AchievementPart) return;

        PlayerSave.Quests.activeQuestsGUIDs.Remove(quest.guid);
        bool wasNew = PlayerSave.Quests.newQuestsGUIDs.Remove(quest.guid);
        // ListAsCompleted has to stand first: behind IsReported, a quest that is not reported
        // would never be listed.
        if (ListAsCompleted(quest.guid) && IsReported(quest))
        {
            Core.GetOrDefault<IQuestsAnalyticsLogger>()
                ?.LogPlayerQuestEnd(AnalyticHelper.GetQuestEndPayload(quest, Quest.State.Completed));
        }
        Save(force: true);
        // At home or in a shop, the player has the tab before their eyes.
        if (wasNew) RefreshQuestBadgeStatus();
    }

    /// <returns>False if it is listed as completed or consumed already.</returns>
    static bool ListAsCompleted(string guid)
    {
        var saved = PlayerSave.Quests;
        // A consumed quest must not return to the completed ones, where its paid reward would
        // count as waiting again.
        if (saved.completedQuestsGUIDs.Contains(guid) || saved.consumedQuestsGUIDs.Contains(guid)) return false;
        saved.completedQuestsGUIDs.Add(guid);
        return true;
    }

    /// <summary>
    /// Can be repeated without listing the guid twice.
    /// </summary>
    static void ListAsConsumed(string guid)
    {
        PlayerSave.Quests.completedQuestsGUIDs.Remove(guid);
        if (!PlayerSave.Quests.consumedQuestsGUIDs.Contains(guid)) PlayerSave.Quests.consumedQuestsGUIDs.Add(guid);
    }

    static bool IsReported(Quest quest) => Quest.ReportsEnabled && Core.Exists<IAnalyticController>()
        && quest.questType is QuestType.VisitMapEvent or QuestType.Daily or QuestType.Seasonal or QuestType.General;

    /// <summary>
    /// Adds one for a micro streak's gift to the number of its new stages. A macro streak with
    /// stages at 1, 3 and 5, news of 3 and 5, and 3 consumed counts 1. A micro streak with three
    /// stages and one micro entry counts 1 + 3 = 4, because that entry marks each stage as new.
    /// </summary>
    static int CountNews(Streak streak)
    {
        if (WinStreakSettings.GetStreakData(streak.Id) is not { } settings) return 0;
        bool hasNewGifts =
            streak.isMicro && PlayerSave.Quests.BadgeNewStreaks.Exists(it => it.streakName == streak.Id && it.isMicro);
        int gifts = hasNewGifts ? 1 : 0;
        // A completed macro streak has no stages left to announce.
        if (streak is { isMacro: true, macroState: MacroStreakState.Completed }) return gifts;
        return gifts + settings.streakRange.Count(stage => IsNew(streak, stage.progress, streak.isMicro)
            && (streak.isMicro || !streak.IsConsumed(streak.Id, stage.progress)));
    }

    /// <summary>
    /// A micro entry matches whatever the progress, but only for a micro streak; otherwise the
    /// progress has to be equal.
    /// </summary>
    static bool IsNew(Streak streak, int progress, bool isMicro) => PlayerSave.Quests.BadgeNewStreaks
        .Exists(news => news.streakName == streak.Id && (news.isMicro && isMicro || news.targetProgress == progress));
}
