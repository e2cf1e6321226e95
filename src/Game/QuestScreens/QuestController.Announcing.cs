using System.Collections;

namespace Purlpaws;

// What the map tells of its own accord: a running seasonal quest once a day, a party that is ready, a new streak.
public sealed partial class QuestController
{
    /// <returns>Whether there is something to announce.</returns>
    public bool CheckAnnounce()
    {
        var ready = Timed?.GetReadyForAnnounce() ?? [];
        if (GetFirstPartyAnnounceQuest() is { } party) ready.Add(party);
        if (ready.Count > 0) StartRoutine(ShowAnnounceRoutine(ready));
        else announceShowing = false;
        return ready.Count > 0;
    }

    public void CheckNewStreaks()
    {
        if (PlayerSave.Quests.NewStreaks.Count > 0) StartRoutine(ShowNewStreaksRoutine());
        // The flag stands for any popup, and the map waits on it for an announcement that has just opened.
        else if (!announceShowing) newStreaksShowing = false;
    }

    /// <summary>
    /// The second part of the first party whose garments are knitted, if the player doesn't know yet.
    /// </summary>
    public Quest? GetFirstPartyAnnounceQuest()
    {
        foreach (var party in questManager.GetListOfQuestsWithType(QuestType.VisitMapEvent))
        {
            if (IsPartyQuestValidForAnnounce(party, PlayerSave.Quests.shownReadyPartyQuests)
                && questManager.GetQuestWithDescription(party.description + PART_2_QUEST_PREFIX)
                    is { state: Quest.State.Active } second
                && ItemHelper.AreAllItemsKnitted(GetRequredItemsForEvent(party), inventory))
                return second;
        }
        return null;
    }

    public static bool IsPartyQuestValidForAnnounce(Quest partyQuest, List<string> shownPartyQuests) =>
        partyQuest.state == Quest.State.Completed && !shownPartyQuests.Contains(partyQuest.guid)
        && !partyQuest.description.Contains(PART_2_QUEST_PREFIX, StringComparison.Ordinal);

    IEnumerator ShowAnnounceRoutine(List<Quest> readyForAnnounce)
    {
        while (IsSupportedScene && !CanShowPopup) yield return null;
        if (!IsSupportedScene)
        {
            GameLogger.Quests.Info("Announce popup: stop waiting");
            announceShowing = false;
            yield break;
        }
        var active = readyForAnnounce.FindAll(static quest => quest.state == Quest.State.Active);
        if (ShownMap is { HasRoomForNews: false } || active is not [var first, .. var rest]) yield break;

        announceShowing = true;
        yield return OpenInTurn(new QuestCellData(first.guid), Quest.State.Active, () =>
        {
            Save(force: false);
            announceShowing = false;
            StartRoutine(ShowAnnounceRoutine(rest));
        });
    }

    /// <summary>Announces the first new streak; the end of its popup brings the next.</summary>
    IEnumerator ShowNewStreaksRoutine()
    {
        while (IsSupportedScene && !CanShowPopup) yield return null;
        if (!IsSupportedScene)
        {
            GameLogger.Quests.Info("Streak announce: stop waiting");
            yield break;
        }
        if (!EventNews.HasRoom || ShownMap is { HasRoomForNews: false }) yield break;

        var announced = PlayerSave.Quests.NewStreaks;
        announced.RemoveAll(static record => WinStreakSettings.GetStreakData(record.streakName) == null
            || Streaks?.GetStreak(record.streakName)
                is null or { macroState: MacroStreakState.Completed or MacroStreakState.Collected });
        if (WinStreakSettings.GetStreakData(announced.FirstOrDefault()?.streakName) is not { } streak) yield break;

        int firstStage = streak.microStreak ? 0 : streak.streakRange.FirstOrDefault()?.progress ?? 0;
        var data = new QuestCellData(streak.streakName, streak.microStreak, firstStage);
        yield return OpenInTurn(data, Quest.State.Active, () =>
        {
            StreakRecords.MarkAnnounced(streak.streakName);
            EventNews.Tell();
            CheckNewStreaks();
            Save(force: false);
        });
    }
}
