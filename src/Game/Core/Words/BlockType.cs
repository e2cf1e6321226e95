namespace Purlpaws;

/// <summary>The kinds of obstacles. The numbers go into the hashes of levels.</summary>
public enum BlockType
{
    None = 0,
    /// <summary>The gift box.</summary>
    Block = 1,
    /// <summary>The moth.</summary>
    Branch = 2,
    Cake = 5,
    Bag = 6,
    Scissors = 7,
    TapePart = 8,
    Net = 9,
    Basket = 10,
    Vine = 11,
    VineRoot = 12,
    Soap = 13,
    Egg = 14,
    CakeSmall = 15,
    CakePart = 16,
    /// <summary>The carpet.</summary>
    BlockerZone = 17,
    /// <summary>The pearl, which lives in a chip.</summary>
    Stone = 18,
    Firework = 19,
    Clock = 20,
    Pyramid = 21,
    ChargedNeedle = 22,
    PinCushion = 23,
}
