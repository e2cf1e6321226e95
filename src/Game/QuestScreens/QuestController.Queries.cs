namespace Purlpaws;

// What rows, popups and other screens ask about a quest.
public sealed partial class QuestController
{
    public List<QuestViewData> _questViewDataList { get; init; } = [];

    public QuestViewData? GetQuestViewData(QuestTargetType targetType) =>
        _questViewDataList.Find(data => data.questTargetType == targetType);

    /// <summary>The quest for knitting the garment that this quest hands over; null if there is none.</summary>
    public static Quest? GetParentKnittingQuest(Quest quest)
    {
        var knitQuests = Core.Get<QuestManager>()?.GetListOfQuestsWithType(QuestType.KnitCloth) ?? [];
        return Garments(quest.GetItemRewards().Select(static reward => reward.ItemGuid))
            .SelectMany(item => knitQuests.Where(knit => knit.KnitTriggers.Any(it => it.itemGuid == item.guid)))
            .FirstOrDefault();
    }

    /// <summary>The garment, or the part of its pattern, that a quest of the map is about; null for others.</summary>
    public static Item? GetRewardFromQuest(Quest quest) => quest.questType switch
    {
        QuestType.KnitCloth => Garments(quest.KnitTriggers.Select(static it => it.itemGuid)).FirstOrDefault(),
        QuestType.AcquirePattern => Garments(quest.GetItemRewards().Select(static it => it.ItemGuid)).FirstOrDefault(),
        QuestType.AcquirePatternPart =>
            RewardPayment.Find(quest.Rewards.OfType<PatternPartReward>().FirstOrDefault()?.ItemPartGuid),
        _ => null,
    };

    /// <summary>A pattern has neither story nor reward to show: those of its garment stand in.</summary>
    internal static Quest RewardQuestOf(Quest quest) =>
        (quest.questType == QuestType.AcquirePattern ? GetParentKnittingQuest(quest) : null) ?? quest;

    /// <summary>
    /// The one reward that a row or a popup shows, as it will be paid: the alternative, if the item is owned or none
    /// could be drawn. A garment that pays nothing besides is its own reward. Null for a quest without either.
    /// </summary>
    internal static (string? Guid, int Quantity)? ShownRewardOf(Quest quest)
    {
        var paying = RewardQuestOf(quest);
        if (paying.GetRandomRewards() is [var random, ..])
        {
            random.AssignGuid(quest.guid);
            return IsPayable(random.ItemGuid)
                ? (random.ItemGuid, random.Quantity) : (random.AlternativeItemGuid, random.AlternativeQuantity);
        }
        if (paying.GetItemRewards() is not [var item, ..])
            return GetRewardFromQuest(quest) is { } garment ? (garment.guid, 1) : null;
        return IsPayable(item.ItemGuid)
            ? (item.ItemGuid, item.Quantity) : (item.AlternativeItemGuid, item.AlternativeQuantity);

        static bool IsPayable(string? guid) => !string.IsNullOrEmpty(guid) && !Inventory.AlreadyContains(guid);
    }

    /// <summary>The garments that a party asks the player to own.</summary>
    public static List<Item> GetRequredItemsForEvent(Quest quest) =>
    [
        .. quest.SuccessConditions.OfType<ConditionInventoryContains>()
            .Select(static condition => Core.Get<ItemDB>()?.GetItemSafe(condition.itemGuid)).OfType<Item>(),
    ];

    /// <summary>A quest or a stage of a streak waits with a reward that can be shown.</summary>
    public static bool HaveCompletedQuests() =>
        PlayerSave.Quests.completedQuestsGUIDs.Select(static guid => Core.Get<QuestManager>()?.GetQuest(guid))
            .Any(static quest => quest?.RewardsAreReady() == true)
        || PlayerSave.Quests.interimStreaks.Any(IsStageReady);

    static bool IsStageReady(KeyValuePair<string, int> reached) =>
        StagesAt(reached.Key, reached.Value).FirstOrDefault() is { } stage && Inventory.ItemIsReady(stage.rewardItem);

    internal static IEnumerable<WinStreakSettings.StreakSettingsEntry> StagesAt(string streak, int progress) =>
        WinStreakSettings.GetStreakData(streak)?.streakRange.Where(stage => stage.progress == progress) ?? [];

    /// <summary>A seasonal quest whose time has run out.</summary>
    static bool IsOverdue(string guid) => Timed?.GetSeazonalQuestInfo(guid)?.Data.state == SeasonalQuestsState.Overdue;

    /// <summary>The first part of a party, which its row in the tab stands for.</summary>
    Quest? LinkedQuest(Quest party) => questManager.GetQuest(party.PayloadText(LinkedQuestKey));

    /// <summary>The player has all that the party asks for, and nothing of it is being knitted anew.</summary>
    internal bool IsPartyReady(Quest quest) => quest.questType == QuestType.VisitMapEvent
        && LinkedQuest(quest) is { } party && party.SuccessConditions.All(static condition => condition.isMet)
        && ItemHelper.AreAllItemsKnitted(GetRequredItemsForEvent(party), inventory);

    static IEnumerable<Item> Garments(IEnumerable<string?> guids) =>
        guids.Select(RewardPayment.Find).OfType<Item>().Where(static item => item.itemTag == ItemTag.KnittingItem);
}
