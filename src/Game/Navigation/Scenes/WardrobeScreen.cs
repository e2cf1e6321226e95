namespace Purlpaws;

/// <summary>What other screens know of the wardrobe: the tabs that they lead to, and which slot each shows.</summary>
public abstract class WardrobeScreen : PseudoScene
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

    public static bool IsClothType(WardrobeTabType tabType) => tabType < WardrobeTabType.Accessory;

    /// <summary>The tab on which a garment of that slot stands; pins have one of their own.</summary>
    public static WardrobeTabType CharacterSlotToWardrobeTab(CharacterSlotType slotType) => slotType switch
    {
        CharacterSlotType.None => WardrobeTabType.FashionPower,
        CharacterSlotType.Head => WardrobeTabType.Head,
        CharacterSlotType.Neck => WardrobeTabType.Neck,
        CharacterSlotType.Chest => WardrobeTabType.Chest,
        CharacterSlotType.Accessory or CharacterSlotType.Wings => WardrobeTabType.Accessory,
        _ => throw new ArgumentOutOfRangeException(nameof(slotType), slotType, null),
    };

    /// <summary>The tab that a quest leads to: the hats, unless the slot has a tab of its own name.</summary>
    public static WardrobeTabType CharSlotToTabType(CharacterSlotType slotType) => slotType switch
    {
        CharacterSlotType.Neck => WardrobeTabType.Neck,
        CharacterSlotType.Chest => WardrobeTabType.Chest,
        CharacterSlotType.Accessory => WardrobeTabType.Accessory,
        _ => WardrobeTabType.Head,
    };

    /// <summary>The slot whose garments a tab shows.</summary>
    public static CharacterSlotType WardrobeTabToCharacterSlot(WardrobeTabType tabType) =>
        !Enum.IsDefined(tabType) ? throw new ArgumentOutOfRangeException(nameof(tabType), tabType, null)
        : tabType == WardrobeTabType.Pins ? CharacterSlotType.Accessory
        : tabType.ToCharacterSlotType();
}

public static class WardrobeExtensions
{
    /// <summary>The slot in which a tab looks for something to buy; pins, yarn and fashion power have none.</summary>
    public static CharacterSlotType ToCharacterSlotType(this WardrobeScreen.WardrobeTabType tabType) => tabType switch
    {
        WardrobeScreen.WardrobeTabType.Head => CharacterSlotType.Head,
        WardrobeScreen.WardrobeTabType.Neck => CharacterSlotType.Neck,
        WardrobeScreen.WardrobeTabType.Chest => CharacterSlotType.Chest,
        WardrobeScreen.WardrobeTabType.Accessory => CharacterSlotType.Accessory,
        _ => CharacterSlotType.None,
    };
}
