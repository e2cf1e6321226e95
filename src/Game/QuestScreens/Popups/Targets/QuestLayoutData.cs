namespace Purlpaws.Quests;

/// <summary>The kinds of row in the quest tab.</summary>
public enum QuestLayoutType
{
    NonRegular = 0,
    Regular = 1,
    Upcoming = 2,
    Rewarded = 3,
    Streak = 4,
    Seasonal = 5,
    Party = 6,
    FashionWeek = 7,
    SeasonalSpecial = 8,
    GoldenFish = 9,
}

/// <summary>How one kind of row is made.</summary>
public sealed class QuestLayoutData
{
    public QuestLayoutType questType;

    /// <summary>The path of the row's template.</summary>
    public string baseLayout = "";

    public Sprite? bgTile;
    public bool _override;
    public QuestCellLayout.OverrideData _overrideData = new();

    public QuestCellLayout.OverrideData overrideData => _override ? _overrideData : QuestCellLayout.OverrideData.Empty;
}
