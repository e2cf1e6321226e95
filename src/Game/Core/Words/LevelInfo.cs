namespace Purlpaws.Levels;

// These sets have a numbering of their own: bit n is number n + 1 of what they list, with a few exceptions.

[Flags]
public enum ChipTypeFlag
{
    None = 0,
    SimpleChip = 1,
    SimpleBomb = 2,
    CrossBomb = 4,
    MultiColorBomb = 8,
    Sugar = 16,
    Crystal = 32,
    Chameleon = 64,
    Bird = 128,
    Duck = 256,
    Thimble = 512,
    Chick = 1024,
    ExtraMoves = 2048,
    PyramidRing = 4096,
    Stone = 8192,
}

[Flags]
public enum ChipColorFlag
{
    None = 0,
    Red = 1,
    Green = 2,
    Blue = 4,
    Yellow = 8,
    Purple = 16,
    Pink = 32,
    Lemon = 64,
    DarkBlue = 128,
    DarkGreen = 256,
    Fish = 512,
    Candy = 1024,
}

[Flags]
public enum BlockTypeFlag
{
    None = 0,
    Block = 1,
    Branch = 2,
    Weed = 4,
    Owl = 8,
    Cake = 16,
    Bag = 32,
    Scissors = 64,
    TapePart = 128,
    Net = 256,
    Basket = 512,
    Vine = 1024,
    VineRoot = 2048,
    Soap = 4096,
    Egg = 8192,
    CakeSmall = 16384,
    CakePart = 32768,
    BlockerZone = 65536,
    Stone = 131072,
    Firework = 262144,
    Clock = 524288,
    Pyramid = 1048576,
    ChargedNeedle = 2097152,
    PinCushion = 4194304,
}

/// <summary>What occurs in a level, at a glance.</summary>
public readonly record struct LevelElementsData(ChipTypeFlag chipTypeFlag, ChipColorFlag chipColorFlag,
    BlockTypeFlag blockTypeFlag);

/// <summary>A level's entry in the list of all levels.</summary>
public sealed record LevelInfo
{
    public int levelNumber { get; init; } = -1;

    /// <summary>The group of players that this version is for; empty for everybody.</summary>
    public string splitName { get; init; } = "";

    public FieldTarget target { get; init; }
    public ChipTypeFlag chipTypeFlag { get; init; }
    public ChipColorFlag chipColorFlag { get; init; }
    public BlockTypeFlag blockTypeFlag { get; init; }

    /// <inheritdoc cref="LevelProfile.GetCurrentFoodColor"/>
    public ChipColor foodColor { get; init; }

    public int firstStarScore { get; init; }
    public int secondStarScore { get; init; }
    public int thirdStarScore { get; init; }
    public Limitation limitation { get; init; }
    public int limit { get; init; }
    public float difficulty { get; init; }

    /// <summary>Hits that all breakable walls take together.</summary>
    public int wallsCount { get; init; }
    public string contentHash { get; init; } = "";

    public int GetStarsCount(int score) =>
        score >= thirdStarScore ? 3 : score >= secondStarScore ? 2 : score >= firstStarScore ? 1 : 0;

    public override string ToString() => $"{levelNumber} - {target}: {chipTypeFlag}, {chipColorFlag}, {blockTypeFlag}";
}
