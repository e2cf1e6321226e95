/*
 * Answers questions about timed knitting straight from the list in the save, keeping nothing
 * itself. An entry is found by the reference GUID of its item, and each query copes with a missing
 * profile or entry by giving null, false or the current time.
 */
namespace Purlpaws;

/// <summary>Knits things that take their time, also while the game is closed.</summary>
public sealed partial class TimeKnittingManager
{
    public static CharacterData.KnitTimeEntry? GetFirstTimeKnitItem() => Core.GetOrDefault<ProfileAssistant>()
        ?.userProfile.persistedData.characterData.timeKnittingItems.FirstOrDefault();

    public static bool IsKnittingNow() => GetFirstTimeKnitItem() != null;

    public static bool HaveReadyKnitting() => Core.GetOrDefault<SaveGameAssistant>()?.userProfile.persistedData
        .characterData.timeKnittingItems.Exists(static entry => ItemIsReady(entry.itemRefGuid)) ?? false;

    public static bool ItemIsKnitting(string referenceGuid) => EntryOf(referenceGuid) != null;

    /// <summary>
    /// Without an entry the left side is null, and a comparison with null is false. The finish time
    /// must have passed: at the very same instant the item isn't ready.
    /// </summary>
    public static bool ItemIsReady(string referenceGuid) => EntryOf(referenceGuid)?.finishKnitTime < UnbiasedTime.Now;

    public static DateTime GetFinishKnitTime(string referenceGuid) =>
        EntryOf(referenceGuid)?.finishKnitTime ?? UnbiasedTime.Now;

    public static bool IsFirstTimeKnittingForItem(string referenceGuid) =>
        EntryOf(referenceGuid)?.FirstTimeKnitting ?? false;

    static CharacterData.KnitTimeEntry? EntryOf(string referenceGuid) => Core.GetOrDefault<SaveGameAssistant>()
        ?.userProfile.persistedData.characterData.timeKnittingItems.Find(entry => entry.itemRefGuid == referenceGuid);
}
