/*
 * Builds a stand picture with one child node for each of five garment slots, and hangs a garment's
 * view on the node that fits it. StandFor chooses the picture and Wear places the garment; neither
 * calls the other, so showing a dressed dummy takes both, with the same slot type.
 */
namespace Purlpaws;

/// <summary>A hat block, dress form or cushion that shows an owned garment. Its origin is its foot.</summary>
public sealed class WardrobeItemDummy : Component
{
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
            head = Slot("Head", 54, 1),
            neck = Slot("Neck", 152, 0.9f),
            chest = Slot("Chest", 150, 1.12f),
            accessory = Slot("Accessory", 76, 0.82f),
            wings = Slot("Wings", 162, 1.1f),
        });

        // The height is measured up from the foot, and the scale multiplies the garment's own: one
        // with a scale of 0.5 on the chest is drawn at 0.5 × 1.12 = 0.56.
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
        // The sizes of the pictures differ, so this has to follow each change of sprite. The pivot
        // at the bottom keeps the foot on the origin.
        stand.TakeSpriteSize();
    }

    /// <summary>
    /// Shows a garment on the dummy. Hats and accessories stand, as they can't hang from its shoulders.
    /// </summary>
    public void Wear(ItemView garment, CharacterSlotType slot)
    {
        // A slot type without a node puts the garment at the dummy's foot, with no slot scale.
        garment.Node.SetParent(GetSlot(slot) ?? Node, keepWorld: false);
        garment.Node.LocalScale = new Vector2(garment.wardrobeParams.scale);
        if (slot is CharacterSlotType.Head or CharacterSlotType.Accessory) garment.Node.Get<Garment>()?.Stand();
    }
}
