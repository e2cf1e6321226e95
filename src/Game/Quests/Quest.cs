using Purlpaws.DLC;

namespace Purlpaws;

public enum QuestType
{
    Unspecified = 0,
    KnitCloth = 1,
    AcquirePattern = 2,
    AcquirePatternPart = 3,
    VisitMapEvent = 4,
    VisitNewWorld = 5,
    TutorialQuest = 6,
    Match3 = 7,
    Achievement = 8,
    AchievementPart = 9,
    Envelope = 10,
    LevelCompletion = 11,
    Daily = 12,
    Seasonal = 13,
    General = 14,
    RewardedVideo = 15,
    SocialPromotion = 16,
    Outdated = 17,
}

/// <summary>Something that has to come true for a quest to go on.</summary>
public partial interface ICondition;

/// <summary>The player has reached a level.</summary>
public sealed partial class ConditionLevel : ICondition
{
    public int levelNumber;
}

/// <summary>What a quest pays.</summary>
public partial interface IReward
{
    void CollectReward();
    void CollectKnittingOrAccessoryReward();
}

/// <summary>One task for the player, and what it pays.</summary>
public partial class Quest : IDBItem
{
    public enum State
    {
        None = 0,
        Active = 1,
        Completed = 2,
        Failed = 3,
    }

    public string guid { get; set; } = "";
    public string description = "";
    public QuestType questType;
    public List<ICondition> enableConditions = new();
    public List<ICondition> successConditions = new();
    public List<IReward> rewards = new();

    public State state { get; private set; }

    public void ForceComplete() => state = State.Completed;
}
