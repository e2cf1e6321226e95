/*
 * Turns a quest into the data that analytics records: a payload for its start or its end, and its
 * rewards sorted into groups. Both payloads come from QuestPayload, which leaves out the result
 * when there is none yet.
 */
namespace Purlpaws;

// What analytics hears of a quest.
public static partial class AnalyticHelper
{
    public static Payload GetQuestStartPayload(Quest quest) =>
        QuestPayload(quest.questType.ToString(), quest.description, isComplete: null);

    /// <summary>
    /// Each state other than Completed is reported as a fail.
    /// </summary>
    public static Payload GetQuestEndPayload(Quest quest, Quest.State state) =>
        QuestPayload(quest.questType.ToString(), quest.description, state == Quest.State.Completed);

    /// <summary>A quest's rewards. All but coins, gems and boosters are counted together with the yarn.</summary>
    public static RewardsGroupData GetRewardsFromQuest(Quest quest)
    {
        var rewards = new RewardsGroupData();
        foreach (var reward in quest.GetItemRewards())
        {
            // An item that the database does not know is skipped, and without a database the
            // groups stay empty.
            if (Core.Get<ItemDB>()?.GetItem(reward.ItemGuid) is not { } item) continue;
            // Asked before the tag, so coins and gems count as premium whatever their tag says.
            if (PremiumHelpers.KindOf(item.guid) is EPryceType.coins or EPryceType.gems)
                rewards.LogPremium(item, reward.Quantity);
            else if (item.itemTag == ItemTag.BoosterItem) rewards.LogPowerup(item, reward.Quantity);
            else rewards.LogReq(item, reward.Quantity);
        }
        return rewards;
    }

    /// <param name="isComplete">Null for a start.</param>
    static Payload QuestPayload(string type, string name, bool? isComplete)
    {
        var payload = new Payload { [QUEST_TYPE_PARAM] = type };
        if (isComplete is { } isWon)
            payload[RESULT_NAME_PARAM] = (isWon ? ELevelResultName.complete : ELevelResultName.fail).ToString();
        return payload.Add(QUEST_NAME_GROUP_DATA_NAME, name);
    }
}
