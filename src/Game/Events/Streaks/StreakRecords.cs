namespace Purlpaws;

/// <summary>
/// What the save tells of streaks besides their wins: which ones are news, which stages are paid, and what ran before.
/// </summary>
static class StreakRecords
{
    const int MostEnded = 4;

    /// <summary>Only the stages of running streaks matter; the others are just counted.</summary>
    const int MostPaidStages = 100;

    static QuestProgressData Saved => PlayerSave.Quests;

    /// <summary>
    /// Notes a new streak: to be restored, to be announced, and to be counted by the quest tab's badge.
    /// </summary>
    public static void Enter(Streak streak)
    {
        var record = RecordOf(streak);
        Saved.NewStreaks.Add(record);
        Saved.ActiveStreaks.Add(record);
        if (streak.isMicro) Saved.BadgeNewStreaks.Add(new UIStreakData { streakName = streak.Id, isMicro = true });
        foreach (var stage in streak.Stages)
            Saved.BadgeNewStreaks.Add(new UIStreakData { streakName = streak.Id, targetProgress = stage.progress });
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    /// <summary>The player has heard of a new streak.</summary>
    public static void MarkAnnounced(string name)
    {
        if (Saved.NewStreaks.Find(record => record.streakName == name) is { } first) Saved.NewStreaks.Remove(first);
    }

    /// <summary>
    /// Marks the stage that waits as paid, in the same save as its reward, so that no restart can earn it again.
    /// </summary>
    /// <returns>The stage's wins; null if none waits.</returns>
    public static int? TakeStage(string name)
    {
        if (!Saved.interimStreaks.Remove(name, out int progress)) return null;
        Saved.consumedStreaks.Add(new StreakData { streakName = name, progress = progress });
        if (Saved.consumedStreaks.Count > MostPaidStages)
            Saved.consumedStreaks.RemoveRange(0, Saved.consumedStreaks.Count - MostPaidStages);
        MarkAnnounced(name);
        return progress;
    }

    /// <summary>Remembers a streak whose time is over. It goes on if only the machine's date was wrong.</summary>
    public static void End(Streak streak)
    {
        Saved.endedStreaks.Add(RecordOf(streak));
        if (Saved.endedStreaks.Count > MostEnded) Saved.endedStreaks.RemoveAt(0);
    }

    /// <summary>The wins that a streak had when it ended; 0 for one that is new.</summary>
    public static int WinsBefore(string name) =>
        Saved.endedStreaks.FindLast(ended => ended.streakName == name)?.progress ?? 0;

    static StreakData RecordOf(Streak streak) => new() { streakName = streak.Id, progress = streak.CurrentProgress };
}
