namespace Purlpaws;

/// <summary>
/// The garments that take their time on the needles, also while the game is closed. It keeps nothing itself: the list
/// is in the save. A garment goes by the reference GUID of its piece in the inventory.
/// </summary>
public static partial class TimeKnittingManager
{
    static List<CharacterData.KnitTimeEntry> Entries =>
        PlayerSave.Find()?.characterData.timeKnittingItems ?? none;

    static readonly List<CharacterData.KnitTimeEntry> none = [];

    public static CharacterData.KnitTimeEntry? GetKnitEntry(string? refGuid)
    {
        // No lambda: screens ask every frame.
        foreach (var entry in Entries)
            if (entry.itemRefGuid == refGuid) return entry;
        return null;
    }

    public static bool TakesTime(Item garment) =>
        garment.KnittingTimeSeconds >= 1 && ProjectParameters.TimeKnitting;

    /// <summary>The garment that was started first.</summary>
    public static CharacterData.KnitTimeEntry? GetFirstTimeKnitItem() => Entries is [var first, ..] ? first : null;

    public static bool IsKnittingNow() => Entries.Count > 0;

    public static bool HaveReadyKnitting() => Entries.Exists(IsReady);

    /// <summary>The garment is on the needles, perhaps ready but not collected yet.</summary>
    public static bool ItemIsKnitting(string? refGuid) => GetKnitEntry(refGuid) != null;

    public static bool ItemIsReady(string? refGuid) => GetKnitEntry(refGuid) is { } entry && IsReady(entry);

    /// <summary>When the garment will be ready; the current time if it isn't on the needles.</summary>
    public static DateTime GetFinishKnitTime(string? refGuid) =>
        GetKnitEntry(refGuid)?.finishKnitTime ?? UnbiasedTime.Now;

    /// <summary>The time until the garment is ready; negative after that.</summary>
    public static TimeSpan GetTimeLeft(string? refGuid) => GetFinishKnitTime(refGuid).Since(UnbiasedTime.Now);

    public static bool IsFirstTimeKnittingForItem(string? refGuid) => GetKnitEntry(refGuid)?.FirstTimeKnitting ?? false;

    /// <summary>Takes a garment off the needles. The change is saved with the next write.</summary>
    public static void RemoveTimeKnitEntry(string? referenceGuid)
    {
        if (GetKnitEntry(referenceGuid) is not { } entry) return;
        Entries.Remove(entry);
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
        // It may have been unravelled, and a notice would still call it ready.
        Core.GetOrDefault<NotificationsController>()?.UpdateLocalNotifications();
    }

    public static void ReduceFirstEntryMinutes(int quantity)
    {
        if (GetFirstTimeKnitItem() is { } first)
            SetFinishTime(first, first.finishKnitTime.Later(TimeSpan.FromMinutes(-quantity)));
    }

    static bool IsReady(CharacterData.KnitTimeEntry entry) =>
        entry.finishKnitTime.Since(UnbiasedTime.Now) < TimeSpan.Zero;

    static void SetFinishTime(CharacterData.KnitTimeEntry entry, DateTime time)
    {
        entry.finishKnitTime = time;
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
    }
}
