namespace Purlpaws;

// The testers' page: a button that drives each achievement, and one that pays all that wait.
public sealed partial class AchievementManager
{
    const string DebugCategory = "Achievements", CodePrefix = "achievement/";

    public static void ConsumeAllAchievementsDebug()
    {
        foreach (string guid in Saved?.completedAchievements.ToArray() ?? [])
        {
            if (Core.Get<QuestManager>()?.GetQuest(guid) is not { } part) continue;
            Consume(guid);
            foreach (var reward in part.GetItemRewards()) reward.CollectReward();
        }
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: true);
    }

    public void SetupDebug()
    {
        if (!Core.Exists<DebugPanel>()) return;
        foreach (var master in GetAchievements()) AddDebugButton(master.guid, DebugQuestTitle(master));
        DebugPanel.AddDelegate("Consume All Achievements", DebugCategory, ConsumeAllAchievementsDebug);
    }

    public string DebugQuestTitle(Quest master)
    {
        string name = master.description[Math.Min(CodePrefix.Length, master.description.Length)..].Replace('/', ' ');
        var stars = Enumerable.Range(0, master.targetProgress)
            .Select(step => step < master.currentProgress ? "★ " : "☆ ");
        return $"{name} [{GetAchievementCurrentProgress(master)} / {GetAchievementTargetProgress(master)}] "
            + string.Concat(stars);
    }

    /// <summary>
    /// Adds a button for a quest. It finds the quest by GUID, because a newer quest document brings new ones.
    /// </summary>
    void AddDebugButton(string guid, string title)
    {
        DebugPanel.AddDelegate(title, DebugCategory, button =>
        {
            if (_manager?.GetQuest(guid) is { state: Quest.State.Active } master) Drive(master);
            Retitle(button);
        })?.onStateChange = (button, _) => Retitle(button);

        void Retitle(DebugPanel.ButtonInfo button)
        {
            if (_manager?.GetQuest(guid) is { } master) button.SetTitle(DebugQuestTitle(master));
        }
    }

    /// <summary>All parts count the same thing, so the later ones keep up with the current one.</summary>
    void Drive(Quest master)
    {
        int level = GetAchievementLevel(master);
        if (GetAchievementPart(master, level) is not { } part) return;
        QuestCheats.Drive(part);
        if (part.SuccessConditions is not [var counted]) return;
        foreach (var later in master.Children.Skip(level + 1))
            if (later?.SuccessConditions is [var only]) only.currentProgress = counted.currentProgress;
    }
}
