namespace Purlpaws;

// The quests of a level, for its button on the map and its win screen. A quest belongs to a level by exactly one
// ConditionLevel among its enable conditions.
public sealed partial class QuestManager
{
    public List<Quest> GetAllQuestsForLevel(int level) => quests.FindAll(quest => LevelOf(quest) == level);

    /// <summary>The first quest of the level that has a list of rewards.</summary>
    public Quest? GetQuestForLevel(int level) => GetAllQuestsForLevel(level).Find(static it => it.rewards != null);

    /// <summary>The first quest of the level that pays an item.</summary>
    public Quest? GetAccessoryQuestForLevel(int level) =>
        GetAllQuestsForLevel(level).Find(static quest => quest.GetItemRewards().Count > 0);

    /// <summary>The levels that bring the missing halves of a pattern, in rising order; none for a whole one.</summary>
    public List<int> GetLevelsOfHalves(Quest pattern) =>
    [
        .. pattern.SuccessConditions.OfType<ConditionQuestCompleted>().Where(static half => !half.isMet)
            .Select(half => GetQuest(half.questGuid)).OfType<Quest>()
            .Where(static half => half.questType == QuestType.AcquirePatternPart)
            .SelectMany(static half => half.EnablingLevels).Distinct().Order(),
    ];

    /// <summary>The items that the level's quests pay, without those of failed quests.</summary>
    public List<ItemReward> GetItemRewardsForLevel(int level) =>
    [
        .. GetAllQuestsForLevel(level).Where(static quest => quest.state != Quest.State.Failed)
            .SelectMany(GetQuestItemRewards),
    ];

    /// <summary>The items that the level's quests pay; null in the place of an unknown one.</summary>
    public List<Item?> GetRewardItemsForLevel(int level) =>
        GetItemRewardsForLevel(level).ConvertAll(static reward => RewardPayment.Find(reward.ItemGuid));

    /// <summary>The quests of each level. A quest is in the list once for each item that it pays.</summary>
    public Dictionary<int, List<Quest>> GetLevelQuestsMap() => MapItemRewards(static (quest, _) => quest);

    public Dictionary<int, List<T>> GetLevelItemRewardsMap<T>(Func<ItemReward, T> select) =>
        MapItemRewards((_, reward) => select(reward));

    /// <summary>Collects what the buttons of those levels show.</summary>
    /// <param name="rewards">What is still to be won there.</param>
    /// <param name="clothes">The garment that the level is about, won or not.</param>
    public void FillLevelRewardsMap(int minLevel, int maxLevel,
        out Dictionary<int, List<ERewardType>> rewards, out Dictionary<int, Item> clothes)
    {
        (rewards, clothes) = ([], []);
        foreach (var quest in quests)
        {
            bool isAboutGarment =
                quest.questType is QuestType.KnitCloth or QuestType.AcquirePattern or QuestType.AcquirePatternPart;
            if (!isAboutGarment || quest.state == Quest.State.Failed
                || LevelOf(quest) is not { } level || level < minLevel || level > maxLevel)
                continue;

            var shown = quest.Rewards.Where(static reward => reward is ItemReward or PatternPartReward).ToList();
            if (quest.state != Quest.State.Completed)
                foreach (var reward in shown) Helpers.AddToList(rewards, level, GetRewartType(reward));
            if (shown.Select(ItemOf).FirstOrDefault(IsGarment) is { } garment) clothes[level] = garment;
        }

        static bool IsGarment(Item? item) =>
            item is { itemTag: ItemTag.KnittingItem or ItemTag.ShopItem or ItemTag.Accessory };
    }

    public ERewardType GetRewartType(IReward reward)
    {
        if (reward is PatternPartReward) return ERewardType.PatternPart;
        if (reward is ItemReward)
            return ItemOf(reward) is { itemTag: ItemTag.KnittingItem } ? ERewardType.PatternPart : ERewardType.Item;
        GameLogger.Quests.Error("Can't find EReward for {0}", reward);
        return ERewardType.None;
    }

    public Sprite? GetRewardSprite(ERewardType rewardType) =>
        Assets.Get<Template>(questFootprint)?.Original.Get<QuestFootprint>()?.GetRewardSprite(rewardType);

    static int? LevelOf(Quest quest) => quest.EnablingLevels.ToList() is [var only] ? only : null;

    static Item? ItemOf(IReward reward) =>
        RewardPayment.Find((reward as ItemReward)?.ItemGuid ?? (reward as PatternPartReward)?.ItemPartGuid);

    Dictionary<int, List<T>> MapItemRewards<T>(Func<Quest, ItemReward, T> select)
    {
        var map = new Dictionary<int, List<T>>();
        foreach (var quest in quests)
        {
            if (LevelOf(quest) is not { } level) continue;
            foreach (var reward in quest.GetItemRewards()) Helpers.AddToList(map, level, select(quest, reward));
        }
        return map;
    }
}
