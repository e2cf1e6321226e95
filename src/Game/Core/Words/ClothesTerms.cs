/*
 * Holds the terms for clothes: kinds and slots are plain numbers with one value at a time, while
 * fashion kinds and colours are bits that can be combined.
 */
namespace Purlpaws;

public enum ClothesType
{
    NotClothes = 0,
    Hat = 1,
    Shirt = 2,
    Scarf = 3,
    Accessories = 4,
    Wings = 5,
}

/// <summary>The kinds that fashion rules ask for.</summary>
[Flags]
public enum FashionClothesType
{
    /// <summary>
    /// Not castable from ClothesType: Scarf is 3 there, which reads here as Hat | Sweater.
    /// </summary>
    None = 0,
    Hat = 1,
    Sweater = 2,
    Scarf = 4,
    Accessory = 8,
}

/// <summary>Where a thing sits on the cat.</summary>
public enum CharacterSlotType
{
    None = 0,
    Head = 1,
    Neck = 2,
    Chest = 3,
    Accessory = 4,
    Wings = 5,
}

[Flags]
public enum ClothColor
{
    None = 0,
    /// <summary>
    /// Colours start at bit 1; bit 0 has no name.
    /// </summary>
    Red = 2,
    Green = 4,
    Pink = 8,
    Yellow = 16,
    PaleYellow = 32,
    White = 64,
    Blue = 128,
    Purple = 256,
    DarkBlue = 512,
    DarkGreen = 1024,
    Black = 2048,
    Brown = 4096,
    Sunset = 8192,
    Grey = 16384,
    Cyan = 32768,
    LightPink = 65536,
    Fuchsia = 131072,
    Shamrock = 262144,
    Everything = -1,
}
