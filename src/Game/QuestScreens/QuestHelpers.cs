using System.Globalization;

namespace Purlpaws;

/// <summary>What screens ask about quests: their titles, their garments, and whether they still run.</summary>
public static class QuestHelpers
{
    public static string GetQuestTargetTitle(Quest quest, LocalizedString textFormat, QuestValueType[]? questValueTypes)
    {
        if (quest.questType == QuestType.Seasonal) return LocalizedString.Of($"quest/{quest.label}/special_tittle");
        return questValueTypes is null or [] ? textFormat.value
            : textFormat.Format([.. questValueTypes.Select(type => GetQuestValueTypeString(quest, type))]);
    }

    public static string GetQuestValueTypeString(Quest quest, QuestValueType questValueType) => questValueType switch
    {
        QuestValueType.QuestEventName =>
            quest.PayloadText(Quest.PayloadLocalizedNameKey) is { } key ? LocalizedString.Of(key) : "",
        QuestValueType.TargetProgress or QuestValueType.ConditionReachLevel =>
            quest.targetProgress.ToString(CultureInfo.InvariantCulture),
        QuestValueType.ConditionKnitItem => GetKnittedItemName(quest),
        _ => "",
    };

    public static int GetLevelToReach(Quest quest) => quest.targetProgress;

    /// <summary>
    /// Which of a party's garments this is, from 1 and in the order in which their patterns come, and how many there
    /// are; 0 for what is unknown.
    /// </summary>
    public static (int index, int count) GetClothIndexesForPartyQuest(string clothQuest, string clothGuid)
    {
        if (Core.GetOrDefault<QuestDB>()?.GetQuest(clothQuest) is not { } party) return (0, 0);
        var outfit = QuestController.GetRequredItemsForEvent(party)
            .OrderBy(static garment => garment.RestrictionLevel).ToList();
        return (outfit.FindIndex(garment => garment.guid == clothGuid) + 1, outfit.Count);
    }

    /// <summary>
    /// The quest is in that state; an active seasonal quest also has to be within its dates. True for a streak that
    /// runs.
    /// </summary>
    public static bool IsQuestStateValid(string questGuid, Quest.State state)
    {
        if (Core.GetOrDefault<WinStreaksController>()?.GetStreak(questGuid) != null) return true;
        if (Core.GetOrDefault<QuestDB>()?.GetQuest(questGuid) is not { } quest || quest.state != state) return false;
        if (quest is not { state: Quest.State.Active, questType: QuestType.Seasonal }) return true;
        var now = UnbiasedTime.Now;
        return TimeLimitedEventsConfig.GetQuestData(questGuid) is { } window
            && now >= window.StartTime.DateTime && now <= window.EndTime.DateTime;
    }

    static string GetKnittedItemName(Quest quest)
    {
        var knitting = quest.questType == QuestType.AcquirePattern
            ? QuestController.GetParentKnittingQuest(quest) : quest;
        if (knitting?.KnitTriggers.FirstOrDefault()?.itemGuid is { } guid
            && Core.GetOrDefault<ItemDB>()?.GetItemSafe(guid) is { } garment)
            return garment.localizedName.value;
        EngineLog.Error($"Unable to find knitting condition for quest value type {QuestValueType.ConditionKnitItem}");
        return "";
    }
}
