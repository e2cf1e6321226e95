namespace Purlpaws;

// Claiming. A quest pays either its items or its compensation, and once: see PaidRewards.
public sealed partial class QuestManager
{
    public List<ItemReward> GetQuestItemRewards(Quest quest) => quest.GetItemRewards();

    /// <summary>The first quest that pays the item.</summary>
    public Quest? GetQuestByItemReward(string? itemGuid) => itemGuid == null ? null
        : quests.Find(quest => quest.GetItemRewards().Exists(reward => reward.ItemGuid == itemGuid));

    /// <summary>The source of a quest's reward in the analytics, such as "quest_knitcloth".</summary>
    public string GetQuestLocationType(Quest quest) => $"quest_{quest.questType.ToString().ToLowerInvariant()}";

    /// <summary>Pays its items and random rewards, unless it has paid already.</summary>
    public void CollectItemReward(Quest quest)
    {
        if (!PaidRewards.TryMark(quest, PaidRewards.Occasion.Claim)) return;
        string location = GetQuestLocationType(quest);
        foreach (var reward in quest.Rewards.Where(static reward => reward is ItemReward or RandomReward))
        {
            reward.CollectReward(
                new Payload { ["location_type"] = location, ["event_id"] = location, ["is_reward"] = true });
        }

        Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogCollectQuestReward(
            new Payload { ["location_type"] = location, ["locationName"] = AnalyticHelper.GetLocationName() });
        AnalyticHelper.rewardCollectGroupData.Clear();
    }

    /// <summary>Pays for the progress of a quest whose time has run out, unless it has paid already.</summary>
    public void CollectCompensation(Quest quest)
    {
        if (quest.GetCompensationReward() is { } reward && PaidRewards.TryMark(quest, PaidRewards.Occasion.Claim))
            reward.CollectReward();
    }
}
