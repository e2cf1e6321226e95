using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>
/// One level as a designer describes it. Whoever plays it changes nothing in it but its chip generator; see
/// <c>LevelProfile.Goals</c>, <c>LevelProfile.Chips</c> and <c>LevelProfile.Cells</c> for what can be asked.
/// </summary>
public sealed partial class LevelProfile
{
    /// <summary>The most columns and rows.</summary>
    public const int maxSize = 12;

    public int width = 9;
    public int height = 9;

    public float difficulty;
    public bool ddEnabled = true;

    /// <summary>Whether new chips come from shuffled bags, and not by pure chance.</summary>
    public bool smartRandomEnabled = true;
    public DDLevelConfig? ddLevelConfig;

    public FieldTarget target;
    public int targetScore = 100;
    public int targetJellyCount;
    public int targetSugarDropsCount;
    public int targetBagCount;
    public int targetBubbleCount;
    public int targetChicksCount;
    public int targetPyramidsCount;
    public int targetBlocksCount;
    public int targetThimblesCount;
    public int targetHiddenObjectsCount;
    public int targetPearlsCount;
    public int targetPinCushionCount;
    public List<ColorCount> targetEachColorCount = new();

    public Limitation limitation;

    /// <summary>The limit of the level, in moves or in seconds.</summary>
    public int limit = 30;

    public int firstStarScore = 100;
    public int secondStarScore = 200;
    public int thirdStarScore = 300;
    public List<LevelReward> firstStarRewards = new();
    public List<LevelReward> secondStarRewards = new();
    public List<LevelReward> thirdStarRewards = new();

    /// <summary>Generators may add another toy every time that this many moves have passed.</summary>
    public int sugarFrequencyStep;
    public int sugarGenerateCount;

    /// <summary>The most toys at a time, unless <see cref="sugarFrequencyStep"/> brings another.</summary>
    public int sugarMaxCount;

    /// <summary>Which toy: bow, comb or rattle.</summary>
    public int sugarTypeIndex;

    public int thimbleFrequencyStep;
    public int thimbleMaxCount;

    /// <summary>The number of ducks that may come in one fall. Despite its name it isn't a probability.</summary>
    public float ducksProbability;
    public int ducksMaxCount;

    /// <summary>Food that fills the cat's plate.</summary>
    public int fishBowlCapacity = 15;

    public AbilityType RecommendedAbility;

    /// <summary>The chips that lie on the board at the start, by weight.</summary>
    public List<GenConfig> initialGenConfigs = new();

    /// <summary>The chips that fall in during play, by weight.</summary>
    public List<GenConfig> onUpdateGenConfigs = new();
    public bool validateGeneratorColors = true;

    /// <summary>A cell that isn't listed is a hole.</summary>
    public List<LevelSlotData> data = new();
    public List<WallSettings> walls = new();
    public List<HiddenObjectRootData> hiddenObjectRootDatas = new();
    public List<ConveyorRootData> conveyorRootDatas = new();

    /// <summary>Walls given by their cells alone; <see cref="OnAfterDeserialize"/> moves them to the others.</summary>
    public List<int2> wall_horizontal = new(), wall_vertical = new();

    /// <summary>All levels are played by day.</summary>
    public bool IsNightMode() => false;

    /// <summary>Toys leave the board there; with another goal nothing does.</summary>
    public bool IsToyDrop(LevelSlotData cell) =>
        target == FieldTarget.SugarDrop && cell.slotFlags.HasFlag(SlotFlags.ToyDrop);

    /// <summary>A copy with a list of goals and a list of cells of its own; all else is shared.</summary>
    public LevelProfile GetClone()
    {
        var clone = (LevelProfile)MemberwiseClone();
        clone.targetEachColorCount = [.. targetEachColorCount];
        clone.data = [.. data];
        return clone;
    }

    /// <summary>Changes to the copy don't reach this level, except in <see cref="ddLevelConfig"/> and in the parts of
    /// socks and belts.</summary>
    public LevelProfile DeepCopy()
    {
        var copy = GetClone();
        copy.data = data.ConvertAll(static cell => cell.GetClone());
        copy.firstStarRewards = firstStarRewards.ConvertAll(static reward => reward.Copy());
        copy.secondStarRewards = secondStarRewards.ConvertAll(static reward => reward.Copy());
        copy.thirdStarRewards = thirdStarRewards.ConvertAll(static reward => reward.Copy());
        copy.initialGenConfigs = [.. initialGenConfigs];
        copy.onUpdateGenConfigs = [.. onUpdateGenConfigs];
        copy.walls = [.. walls];
        (copy.wall_horizontal, copy.wall_vertical) = ([.. wall_horizontal], [.. wall_vertical]);
        copy.hiddenObjectRootDatas = hiddenObjectRootDatas.ConvertAll(static root => root with { });
        copy.conveyorRootDatas = [.. conveyorRootDatas];
        (copy._smartRandom, copy._targetColors) = (null, null);
        return copy;
    }

    public readonly record struct ColorCount(ChipColor color, int count)
    {
        public ColorCount AddCount(int value) => this with { count = count + value };
    }

    /// <summary>A wall on the lower side of its cell, or on the left one.</summary>
    public sealed record WallSettings(bool isHorizontal, int2 coord, int level = 1,
        WallType wallType = WallType.BeadsWall, WallAbility ability = WallAbility.None)
    {
        public WallSettings(bool isHorizontal, int2 coord, WallData wall)
            : this(isHorizontal, coord, wall.level, wall.wallType, wall.abilities) { }

        public WallData ToWallData() => new(wallType, level, ability);
    }
}

/// <summary>A kind of chip and how often it comes, measured against the others in its list.</summary>
public readonly record struct GenConfig(ChipColor color, ChipType type, int ratio)
{
    public override string ToString() => $"GenConfig: type({type}), color({color}), ratio({ratio})";
}

/// <summary>Yarn that a star pays.</summary>
public sealed record LevelReward(LevelRewardType rewardType, int amount)
{
    public int amount { get; set; } = amount;
    public ChipColor ToColor() => (ChipColor)rewardType;
    public LevelReward Copy() => this with { };
    public override string ToString() => $"({rewardType}: {amount})";
}
