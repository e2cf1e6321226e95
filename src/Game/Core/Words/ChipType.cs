namespace Purlpaws;

/// <summary>What a chip is. The numbers go into the hashes of levels; <see cref="Random"/> is any type.</summary>
public enum ChipType
{
    None = -1,
    Random = 0,
    SimpleChip = 1,
    /// <summary>The flower: blasts the cells around it.</summary>
    SimpleBomb = 2,
    /// <summary>The button: blasts its row and its column.</summary>
    CrossBomb = 3,
    MultiColorBomb = 4,
    /// <summary>A toy on its way to its exit.</summary>
    Sugar = 5,
    Crystal = 6,
    Bird = 8,
    Duck = 9,
    Thimble = 10,
    Chick = 11,
    ExtraMoves = 12,
    PyramidRing = 13,
    HorBomb = 14,
    VertBomb = 15,
    /// <summary>The chip that carries a pearl.</summary>
    Stone = 100,
}

/// <summary>A set of chip types: bit n is type n, except for the last one.</summary>
[Flags]
public enum ChipTypeFlags
{
    None = 0,
    Random = 1,
    SimpleChip = 2,
    SimpleBomb = 4,
    CrossBomb = 8,
    MultiColorBomb = 16,
    Sugar = 32,
    Crystal = 64,
    Undefined = 128,
    Bird = 256,
    Duck = 512,
    Thimble = 1024,
    Chick = 2048,
    ExtraMoves = 4096,
    PyramidRing = 8192,
    HorBomb = 16384,
    VertBomb = 32768,
    Stone = 1 << 30,
}

/// <summary>How the board asks for new chips.</summary>
public enum ChipSpawnMode
{
    None = 0,
    OnUpdate = 1,

    /// <summary>
    /// In all colours, also those that the level lacks: few match by chance, so the feast's last refill soon rests.
    /// </summary>
    All = 2,
}

/// <summary>A set of specials.</summary>
[Flags]
public enum PowerupType
{
    None = 0,
    SimpleBomb = 1,
    CrossBomb = 2,
    Bird = 4,
    Multicolor = 8,
    HorBomb = 16,
    VertBomb = 32,
    CrossMulti = CrossBomb | Multicolor,
    BombCrossMulti = SimpleBomb | CrossMulti,
    VertBombCrossMulti = VertBomb | BombCrossMulti,
    VertHorBombCrossMulti = HorBomb | VertBombCrossMulti,
    BirdVertHorBombCrossMulti = Bird | VertHorBombCrossMulti,
    All = -1,
}
