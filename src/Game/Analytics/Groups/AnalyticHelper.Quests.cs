using Purlpaws.MonthlyCollection;

namespace Purlpaws;

// What events say of quests, achievements and live events.
public static partial class AnalyticHelper
{
    public static void SetMonthlyCollectionEventPayloadData(Payload payload, RewardData reward) =>
        SetOnlyEvent(payload, "monthly_collection", reward.TaskId, reward.TaskGoal, reward.TaskProgress);

    public static void SetRewardsCalendarEventPayloadData(Payload payload, int rewardId, int totalRewards) =>
        SetOnlyEvent(payload, REWARDS_CALENDAR, "calendar_reward_collect", totalRewards, rewardId);

    /// <summary>The currencies, boosters and yarn among a quest's rewards.</summary>
    public static RewardsGroupData GetRewardsFromQuest(Quest quest)
    {
        var rewards = new RewardsGroupData();
        foreach (var reward in quest.GetItemRewards())
        {
            if (Core.Get<ItemDB>()?.GetItem(reward.ItemGuid) is not { } item) continue;
            if (PremiumHelpers.KindOf(item.guid) is EPryceType.coins or EPryceType.gems)
                rewards.LogPremium(item, reward.Quantity);
            else if (item.itemTag == ItemTag.BoosterItem) rewards.LogPowerup(item, reward.Quantity);
            else rewards.LogReq(item, reward.Quantity);
        }
        return rewards;
    }

    static void SetOnlyEvent(Payload payload, string key, string name, int goal, int progress) =>
        payload[EVENT_GROUP_DATA_NAME] = new[] { new { key, name, goal, progress } };

    // TODO(quests): while the achievement popup is open, the AchievementData of its quest: the "icon_url" of the master
    // achievement and, unless skipReward, GetRewardsFromQuest
    static Payload? GetAchievementData(bool skipReward) => null;

    // TODO(analytics): the running quests
    static Payload GetEventData() => Payload.Empty;
}
