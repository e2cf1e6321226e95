/*
 * Sorts quests by kind and by difficulty; QuestManager filters by kind, and lets just four of the
 * kinds into its list of recent updates.
 */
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

public enum QuestDifficultyType
{
    None = 0,
    Easy = 1,
    Medium = 2,
    Hard = 3,
}
