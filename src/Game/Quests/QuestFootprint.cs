namespace Purlpaws;

/// <summary>The kind of reward that a level's button on the map promises.</summary>
public enum ERewardType
{
    Item = 0,
    PatternPart = 1,
    None = 2,
}

/// <summary>The picture of each kind of reward.</summary>
public sealed class QuestFootprint : Component
{
    public const string Path = nameof(QuestFootprint);

    public sealed record Entry(ERewardType rewardType, Sprite? rewardItemSprite);

    public List<Entry> questRewardsMap { get; init; } = [];

    public Sprite? GetRewardSprite(ERewardType rewardType) =>
        questRewardsMap.Find(entry => entry.rewardType == rewardType)?.rewardItemSprite;
}
