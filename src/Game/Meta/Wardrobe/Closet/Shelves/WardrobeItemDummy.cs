namespace Purlpaws;

/// <summary>A hat block, dress form or cushion that shows an owned garment. Its origin is its foot.</summary>
public sealed class WardrobeItemDummy : Component
{
    /// <summary>Makes a hat's view as large as the block is drawn.</summary>
    const float HatScale = 1.05f;

    public required Image stand { get; init; }
    public required Node head { get; init; }
    public required Node neck { get; init; }
    public required Node chest { get; init; }
    public required Node accessory { get; init; }
    public required Node wings { get; init; }

    public static WardrobeItemDummy AddTo(IHasNode parent, string name)
    {
        var dummy = parent.AddRect(name);
        return dummy.Node.Add(new WardrobeItemDummy
        {
            stand = dummy.AddOrnament("Stand", null).WithPivot(Anchor.Bottom).At(0, 0),
            head = Slot("Head", 218, HatScale),
            neck = Slot("Neck", 190, 0.95f),
            chest = Slot("Chest", 190, 1.3f),
            accessory = Slot("Accessory", 140, 0.8f),
            wings = Slot("Wings", 200, 1.3f),
        });

        Node Slot(string slot, float height, float scale) =>
            new(slot, dummy.Node) { LocalPosition = new(0, height), LocalScale = new(scale) };
    }

    public Node? GetSlot(CharacterSlotType slot) => slot switch
    {
        CharacterSlotType.Head => head,
        CharacterSlotType.Neck => neck,
        CharacterSlotType.Chest => chest,
        CharacterSlotType.Accessory => accessory,
        CharacterSlotType.Wings => wings,
        _ => null,
    };

    public void StandFor(CharacterSlotType slot)
    {
        stand.Sprite = Art.Get(slot switch
        {
            CharacterSlotType.Head => "wardrobe/dummy_head",
            CharacterSlotType.Accessory => "wardrobe/dummy_cushion",
            _ => "wardrobe/dummy_form",
        });
        stand.TakeSpriteSize();
    }

    /// <summary>A hat sits on the block as it does on the pet; all else is fitted to the cell.</summary>
    public void Wear(ItemView garment, CharacterSlotType slot)
    {
        garment.Node.SetParent(GetSlot(slot) ?? Node, keepWorld: false);
        if (slot == CharacterSlotType.Head) garment.Node.Get<Garment>()?.Show(GarmentPiece.Worn);
        else garment.Node.LocalScale = new Vector2(garment.wardrobeParams.scale);
    }
}
