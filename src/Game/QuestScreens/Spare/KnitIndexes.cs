using System.Globalization;

namespace Purlpaws;

/// <summary>The places of a party's garments on the way: the levels after which they bar it.</summary>
public static class KnitIndexes
{
    /// <summary>The place of a garment, if this quest is about knitting it.</summary>
    public static bool TryGetKnitIndexForCloth(this Quest quest, string? clothGuid, out int index)
    {
        index = -1;
        return quest.KnitTriggers.Any(knitted => knitted.itemGuid == clothGuid)
            && quest.PayloadText(Quest.PAYLOAD_KNIT_INDEX) is { } text
            && int.TryParse(text, CultureInfo.InvariantCulture, out index);
    }

    /// <summary>The place of a garment; -1 if none of the quests knits it.</summary>
    public static int GetKnitIndexForClothGuid(List<Quest> allKnitQuests, string? clothGuid)
    {
        foreach (var quest in allKnitQuests)
            if (quest.TryGetKnitIndexForCloth(clothGuid, out int index)) return index;
        return -1;
    }

    /// <summary>The places of the garments that a quest asks for.</summary>
    public static List<int> GetAllClothIndexesWithCurrent(
        Quest quest, List<Quest> allKnitQuests, string clothGuid, out int currentClothIndex)
    {
        currentClothIndex = 0;
        var indexes = new List<int>();
        foreach (var garment in quest.SuccessConditions.OfType<ConditionInventoryContainsCrafted>())
        {
            int index = GetKnitIndexForClothGuid(allKnitQuests, garment.itemGuid);
            if (index >= 0) indexes.Add(index);
            if (garment.itemGuid == clothGuid) currentClothIndex = index;
        }
        return indexes;
    }
}
