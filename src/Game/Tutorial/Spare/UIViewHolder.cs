/*
 * Prepares a spot to receive an item: the spot is shown, old items are destroyed, and the node for
 * the new one is returned. The variants of SetupView all end in Open and differ in which nodes
 * they empty and which they return. CatViewHolder takes its nodes from a pet, so AssingCatView
 * comes before its SetupView.
 */
namespace Purlpaws;

/// <summary>A spot of the <see cref="ItemsPreviewController"/>. Setting it up shows and empties it.</summary>
public class UIViewHolder
{
    public required Node View, ItemRoot;
    public List<Node> ToDisable = [];
    public ViewType Type;

    /// <returns>Where the item goes.</returns>
    public virtual Node SetupView() => Open([ItemRoot], ItemRoot);

    public static void DestroyChildren(Node parent)
    {
        // The children are copied to an array first, so that destroying them can't disturb the
        // walk.
        foreach (var child in parent.Children.Reverse().ToArray()) child.DestroyNow();
    }

    /// <summary>
    /// Only the nodes in emptied lose their children; place is returned as it is, even if it isn't
    /// among them.
    /// </summary>
    protected Node Open(IEnumerable<Node> emptied, Node place)
    {
        View.Active = true;
        foreach (var node in emptied) DestroyChildren(node);
        return place;
    }
}

public sealed class WardrdrobeHolder : UIViewHolder
{
    public required Node ItemHead, ItemNeck, ItemChest, ItemAccessory, ItemWings;

    public IEnumerable<Node> GetAllSlots() => [ItemHead, ItemNeck, ItemChest, ItemAccessory, ItemWings];

    /// <summary>
    /// Every slot is emptied whichever is asked for, so one item is shown at a time: Neck clears
    /// all five and returns ItemNeck.
    /// </summary>
    public Node SetupView(CharacterSlotType slot) => Open(GetAllSlots(), slot switch
    {
        CharacterSlotType.Head => ItemHead,
        CharacterSlotType.Neck => ItemNeck,
        CharacterSlotType.Chest => ItemChest,
        CharacterSlotType.Accessory => ItemAccessory,
        CharacterSlotType.Wings => ItemWings,
        _ => ItemRoot,
    });
}

public sealed class InvitationHolder : UIViewHolder
{
    public required Node TopLeft, MiddleRight, BottomCenter;

    public IEnumerable<Node> GetAllSlots() => [TopLeft, MiddleRight, BottomCenter];

    /// <summary>
    /// Only the corner asked for is emptied, so items in the other two stay.
    /// </summary>
    public Node SetupView(CellBoundType place) => place switch
    {
        CellBoundType.LeftTopAngle => Open([TopLeft], TopLeft),
        CellBoundType.Right => Open([MiddleRight], MiddleRight),
        CellBoundType.Bottom => Open([BottomCenter], BottomCenter),
        _ => Open([], ItemRoot),
    };
}

public sealed class CatViewHolder : UIViewHolder
{
    public CatView? CatView;
    public Node? Head, Neck, Body, Wings, Acc_Back, Acc_Med, Acc_Front;

    /// <summary>
    /// A pet may lack some anchors; OfType drops the nulls.
    /// </summary>
    public IEnumerable<Node> GetAllSlots =>
        new[] { Head, Neck, Body, Wings, Acc_Back, Acc_Med, Acc_Front }.OfType<Node>();

    public Node SetupView(CellBoundType place) => Open(GetAllSlots, ItemRoot);

    public void AssingCatView(CatView pet)
    {
        (CatView, View) = (pet, pet.Node);
        // Falls back to artHolder itself when it has no child, or its first child has no Main
        // part.
        ItemRoot = pet.artHolder.Children.FirstOrDefault()?.Find(PartNames.Main) ?? pet.artHolder;
        (Head, Neck) = (pet.headAnchorPoint, pet.neckAnchorPoint);
        (Body, Wings) = (pet.chestAnchorPoint, pet.wingsAnchorPoint);
        Acc_Back = pet.GetSubAnchorPoint(AccessorySortType.Static);
        Acc_Med = pet.GetSubAnchorPoint(AccessorySortType.Neck);
        Acc_Front = pet.GetSubAnchorPoint(AccessorySortType.Head);
    }
}
