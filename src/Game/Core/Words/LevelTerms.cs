namespace Purlpaws;

/// <summary>The goal of a level.</summary>
public enum FieldTarget
{
    /// <summary>The goal is only a score.</summary>
    None = 0,
    Jelly = 1,
    Block = 2,
    Color = 3,
    SugarDrop = 4,
    Thimble = 5,
    Bag = 11,
    Bubbles = 12,
    Eggs = 13,
    Pyramid = 14,
    HiddenObject = 15,
    Pearls = 16,
    PinCushion = 17,
}

/// <summary>What limits the length of a level.</summary>
public enum Limitation
{
    Moves = 0,
    Time = 1,
}

/// <summary>The yarn that a star pays; numbered like <see cref="ChipColor"/>.</summary>
public enum LevelRewardType
{
    None = 0,
    Red = 1,
    Green = 2,
    Blue = 3,
    Yellow = 4,
    Purple = 5,
    Pink = 6,
    Lemon = 7,
    DarkBlue = 8,
    DarkGreen = 9,
}

/// <summary>What the generator on a cell makes.</summary>
[Flags]
public enum GeneratorFlags
{
    None = 0,
    Chips = 1,
    Thimbles = 2,
    Toys = 4,
    Ducks = 8,
    Flower = 16,
    Bird = 32,
    Button = 64,
    HorLine = 128,
    VertLine = 256,
    Multicolor = 512,
    DrawIcon = 1024,
    /// <summary>The cell has a generator.</summary>
    Active = 2048,
    HorVertLines = HorLine | VertLine,
    Powerups = Flower | Bird | Button | HorLine | VertLine | Multicolor,
    RadioToggles = Toys | Ducks | Powerups,
    NonSimpleChips = Thimbles | RadioToggles,
}

public enum SlotGeneratorType
{
    SimpleGenerator = 0,
    GiftBoxGenerator = 1,
}

[Flags]
public enum SlotFlags
{
    None = 0,
    Tube = 1,
    /// <summary>Toys leave the board here.</summary>
    ToyDrop = 2,
    ScissorsTape = 4,
}
