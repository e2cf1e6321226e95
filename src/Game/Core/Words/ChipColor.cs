namespace Purlpaws;

/// <summary>The colour of a chip, or of yarn. <see cref="Random"/> is any colour.</summary>
public enum ChipColor
{
    None = -1,
    Random = 0,
    Red = 1,
    Green = 2,
    Blue = 3,
    Yellow = 4,
    Purple = 5,
    Pink = 6,
    Lemon = 7,
    DarkBlue = 8,
    DarkGreen = 9,
    Fish = 10,
    Candy = 11,
    Universal = 110,
    Uncolored = 120,
}

/// <summary>A set of chip colours: bit n is colour n. Candy shares the bit of fish.</summary>
[Flags]
public enum ChipColorFlags
{
    None = 0,
    Random = 1,
    Red = 2,
    Green = 4,
    Blue = 8,
    Yellow = 16,
    Purple = 32,
    Pink = 64,
    Lemon = 128,
    DarkBlue = 256,
    DarkGreen = 512,
    Fish = 1024,
}
