/*
 * Numbers the wardrobe's tabs explicitly from 0 to 6, so moving a line changes no value.
 */
namespace Purlpaws;

/// <summary>Where the pet is dressed.</summary>
public sealed partial class Wardrobe
{
    public enum WardrobeTabType
    {
        Head = 0,
        Neck = 1,
        Chest = 2,
        Accessory = 3,
        FashionPower = 4,
        Coils = 5,
        Pins = 6,
    }
}
