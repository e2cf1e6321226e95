namespace Purlpaws;

/// <summary>What can stand for a {0} in the title of a quest.</summary>
public enum QuestValueType
{
    None = 0,
    QuestEventName = 1,
    ParentQuestRewardName = 2,
    TargetProgress = 3,
    ParentQuestTargetProgress = 4,
    SummOfChildQuests = 5,
    ConditionProgress = 6,
    ConditionKnitItem = 7,
    ConditionKnitParentItem = 8,
    ConditionReachLevel = 10,
}
