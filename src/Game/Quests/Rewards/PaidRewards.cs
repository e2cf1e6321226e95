namespace Purlpaws;

/// <summary>
/// Marks in the save which quests have paid. The mark and the payment are in one document, so no second press, restart
/// or newer quest document pays again; only a quest that starts over does.
/// </summary>
static class PaidRewards
{
    public enum Occasion
    {
        /// <summary>Garments to knit.</summary>
        Completion,

        /// <summary>All other items, or the compensation in their place.</summary>
        Claim,
    }

    static List<string>? Saved =>
        Core.GetOrDefault<SaveGameAssistant>()?.userProfile.persistedData.questProgressData.paidRewards;

    /// <summary>False if it has paid on that occasion already.</summary>
    public static bool TryMark(Quest quest, Occasion occasion)
    {
        if (Saved is not { } marks || quest.Rewards.Count == 0) return true;
        string mark = Mark(quest, occasion);
        if (marks.Contains(mark)) return false;
        marks.Add(mark);
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
        return true;
    }

    /// <summary>The quest starts over. Its emptied progress is saved in the same step.</summary>
    public static void Forget(Quest quest)
    {
        if (Saved is not { } marks) return;
        if (marks.Remove(Mark(quest, Occasion.Completion)) | marks.Remove(Mark(quest, Occasion.Claim)))
            Core.GetOrDefault<QuestManager>()?.SaveProgress(quest);
    }

    static string Mark(Quest quest, Occasion occasion) => $"{quest.guid}/{occasion}";
}
