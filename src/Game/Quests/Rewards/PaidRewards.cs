namespace Purlpaws;

/// <summary>
/// Says in the save what each quest has earned and what it has paid. The marks and the payments are in one document, so
/// no second press, restart or newer quest document pays again; only a quest that starts over does.
/// <see cref="IsEarned"/> decides whether a quest is completed, <see cref="IsOwed"/> whether it is listed as waiting.
/// </summary>
static class PaidRewards
{
    public enum Occasion
    {
        /// <summary>The quest is earned, and hands over its garments to knit.</summary>
        Completion,

        /// <summary>All other items, or the compensation in their place.</summary>
        Claim,
    }

    static QuestProgressData? Saved => PlayerSave.Find()?.questProgressData;

    /// <summary>The reward has been earned, but not paid yet.</summary>
    public static bool IsOwed(Quest quest) => Has(quest, Occasion.Completion) && !Has(quest, Occasion.Claim);

    /// <summary>
    /// The reward has been earned, and may be paid. It stays so, whatever count a newer document asks for: nobody works
    /// for it twice. A quest that pays nothing has no mark, and its progress alone speaks for it.
    /// </summary>
    public static bool IsEarned(Quest quest) =>
        Saved == null || quest.Rewards.Count == 0 ? quest.HasSucceeded : Has(quest, Occasion.Completion);

    /// <summary>Notes that a quest pays its reward now; false if it has paid on that occasion already.</summary>
    public static bool TryMark(Quest quest, Occasion occasion)
    {
        if (Saved?.paidRewards is not { } marks || quest.Rewards.Count == 0) return true;
        if (Has(quest, occasion)) return false;
        marks.Add(Mark(quest, occasion));
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
        return true;
    }

    /// <summary>
    /// Forgets what a quest has paid, because it starts over. Its emptied progress is saved in the same step.
    /// </summary>
    public static void Forget(Quest quest)
    {
        if (Saved?.paidRewards is not { } marks) return;
        bool wasEarned = marks.Remove(Mark(quest, Occasion.Completion));
        bool wasClaimed = marks.Remove(Mark(quest, Occasion.Claim));
        if (wasEarned || wasClaimed) Core.GetOrDefault<QuestManager>()?.SaveProgress(quest);
    }

    /// <summary>Fills in the marks that an older save lacks: what was earned counts as paid, unless a list still has it
    /// waiting.</summary>
    public static void MarkOlder(IEnumerable<Quest> restored)
    {
        if (Saved is not { paidRewards.Count: 0 } saved) return;
        string[] waiting = [.. saved.completedQuestsGUIDs, .. saved.completedAchievements];
        foreach (var quest in restored.Where(static quest => quest.HasSucceeded).ToList())
        {
            TryMark(quest, Occasion.Completion);
            if (!waiting.Contains(quest.guid)) TryMark(quest, Occasion.Claim);
        }
    }

    static bool Has(Quest quest, Occasion occasion) =>
        Saved?.paidRewards.Contains(Mark(quest, occasion)) == true;

    static string Mark(Quest quest, Occasion occasion) => $"{quest.guid}/{occasion}";
}
