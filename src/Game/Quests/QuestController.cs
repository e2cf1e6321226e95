namespace Purlpaws;

/// <summary>What the quest screens know about quests.</summary>
public sealed partial class QuestController
{
    /// <summary>The quest for knitting the garment that this quest hands over; null if there is none.</summary>
    public static Quest? GetParentKnittingQuest(Quest quest)
    {
        var knitQuests = Core.Get<QuestManager>()?.GetListOfQuestsWithType(QuestType.KnitCloth) ?? [];
        return quest.GetItemRewards().Select(static reward => RewardPayment.Find(reward.ItemGuid))
            .OfType<Item>().Where(static item => item.itemTag == ItemTag.KnittingItem)
            .SelectMany(item => knitQuests.Where(knit => knit.KnitTriggers.Any(it => it.itemGuid == item.guid)))
            .FirstOrDefault();
    }
}
