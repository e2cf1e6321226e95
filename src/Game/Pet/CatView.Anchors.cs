namespace Purlpaws;

/// <summary>Where the accessories of one kind hang.</summary>
public sealed record AccessorySubAnchor(AccessorySortType type, Node anchor);

// The places on the pet that clothes and effects hang on, and what lies over what.
public sealed partial class CatView
{
    /// <summary>A place in the drawing order. Without a layer, the pet takes that of the canvas it is on.</summary>
    public sealed class ViewParams
    {
        public string? sortingLayerName;
        public int sortingIndex;
        public bool isSelectMode;
    }

    /// <summary>How far <see cref="SwithCloth"/> lifts the clothes.</summary>
    const int SelectModeOrder = 30;

    /// <summary>The root of the slots' anchors; it lies behind the pet, for the wings' sake.</summary>
    public required Node anchors { get; init; }

    public required Node clothAnchorsHolder { get; init; }
    public required Node headAnchorPoint { get; init; }
    public required Node neckAnchorPoint { get; init; }
    public required Node chestAnchorPoint { get; init; }
    public required Node wingsAnchorPoint { get; init; }

    /// <summary>The parent of the <see cref="subAnchors"/>; it lies before the pet.</summary>
    public required Node accessoryAnchorPoint { get; init; }

    public required IReadOnlyList<AccessorySubAnchor> subAnchors { get; init; }

    /// <summary>The one of the <see cref="subAnchors"/> where a bell hangs.</summary>
    public required Node atNeck { get; init; }

    /// <summary>The head lies over a bell, which would stick to the face of a pet that lies down.</summary>
    public required SkeletonFront headInFront { get; init; }

    /// <summary>Paws before the face lie over glasses, too.</summary>
    public required SkeletonFront pawsInFront { get; init; }

    // Where the effects of abilities start.
    public required Node headPowerUpAnchor { get; init; }
    public required Node neckPowerUpAnchor { get; init; }
    public required Node chestPowerUpAnchor { get; init; }
    public required Node wingsPowerUpAnchor { get; init; }

    Node[] SlotAnchors => [headAnchorPoint, neckAnchorPoint, chestAnchorPoint, wingsAnchorPoint];

    IEnumerable<Drawable> ClothesPictures => clothAnchorsHolder.GetAllBelow<Drawable>(inactive: true)
        .Concat(accessoryAnchorPoint.GetAllBelow<Drawable>(inactive: true));

    /// <summary>The anchor of a slot; null for accessories, see <see cref="GetSubAnchorPoint"/>.</summary>
    public Node? GetAnchorPoint(CharacterSlotType slot) => slot switch
    {
        CharacterSlotType.Head => headAnchorPoint,
        CharacterSlotType.Neck => neckAnchorPoint,
        CharacterSlotType.Chest => chestAnchorPoint,
        CharacterSlotType.Wings => wingsAnchorPoint,
        _ => null,
    };

    public Node? GetPowerUpAnchorPoint(CharacterSlotType slot) => slot switch
    {
        CharacterSlotType.Head => headPowerUpAnchor,
        CharacterSlotType.Neck => neckPowerUpAnchor,
        CharacterSlotType.Chest => chestPowerUpAnchor,
        CharacterSlotType.Wings => wingsPowerUpAnchor,
        _ => null,
    };

    public Node? GetSubAnchorPoint(AccessorySortType type) =>
        subAnchors.FirstOrDefault(sub => sub.type == type)?.anchor;

    /// <summary>The right place of a slot's anchor, seen from between the pet's paws.</summary>
    public Vector2 GetAnchorOffset(CharacterSlotType slot) => anchorOffsets.GetValueOrDefault(slot);

    public void RestoreAnchorPoints()
    {
        foreach (var (slot, offset) in anchorOffsets) GetAnchorPoint(slot)?.LocalPosition = offset;
    }

    /// <summary>Ties the badge, the wings and the accessories' anchors to the figure. Worn accessories go.</summary>
    public void AssignAnchors()
    {
        if (catSpineView is not { } pet) return;
        Tie(preBoosterAnchor, pet.AccessoryNeck);
        Tie(clothAnchorsHolder, pet.Back);
        foreach (var (type, anchor) in subAnchors)
        {
            Helpers.DestroyTransformChilds(anchor);
            if (type == AccessorySortType.Static) Tie(anchor, pet.AccessoryStatic);
            else if (type == AccessorySortType.Neck) Tie(anchor, pet.AccessoryNeck, withScale: IsDog);
            else if (type == AccessorySortType.Head) Tie(anchor, pet.AccessoryHead);
        }

        void Tie(Node anchor, SkeletonBone bone, bool withScale = true)
        {
            var follower = anchor.Get<BoneFollower>()
                ?? anchor.Add(new BoneFollower { Skeleton = pet.anim, Bone = bone.Name });
            (follower.Skeleton, follower.Bone, follower.FollowsScale) = (pet.anim, bone.Name, withScale);
            anchor.LocalScale = Vector2.One;
            follower.Enabled = true;
            follower.Follow();
        }
    }

    /// <summary>
    /// Makes the clothes children of the figure's object, so that they are scaled and hidden with it.
    /// </summary>
    public void MoveClothesUnderRoot()
    {
        if ((catSpineView ?? artHolder.GetBelow<CatSpineView>(inactive: true)) is not { } pet) return;
        anchors.SetParent(pet.root);
        anchors.MoveFirst();
        accessoryAnchorPoint.SetParent(pet.root);
    }

    public void RemoveClothesFromRoot()
    {
        if (anchors.Parent == Node) return;
        anchors.SetParent(Node);
        anchors.MoveFirst();
        accessoryAnchorPoint.SetParent(Node);
    }

    public ViewParams GetViewParams() =>
        new() { sortingLayerName = Figure?.SortingLayer, sortingIndex = Figure?.SortingOrder ?? 0 };

    public void SetCatViewParams(ViewParams place)
    {
        if (Figure is not { } figure) return;
        (figure.SortingLayer, figure.SortingOrder) = (place.sortingLayerName, place.sortingIndex);
    }

    /// <summary>Moves the clothes to that layer, and lifts them for select mode or lowers them after it.</summary>
    public void SwithCloth(ViewParams place)
    {
        foreach (var picture in ClothesPictures) picture.SortingLayer = place.sortingLayerName;
        OffsetSortingOrderForAnchorPoints(place.isSelectMode ? SelectModeOrder : -SelectModeOrder);
    }

    public void OffsetSortingOrderForAnchorPoints(int offset)
    {
        foreach (var picture in ClothesPictures) picture.SortingOrder += offset;
    }

    /// <summary>All of the pet at that number, and its accessories at the next.</summary>
    public void SetLayersOrderwithShift(int order)
    {
        Helpers.ChangeRendererSortOrder(Node, order);
        Helpers.ChangeRendererSortOrder(accessoryAnchorPoint, order + 1);
    }

    /// <summary>
    /// A piece comes with a layer of its own, where a popup would cover it. It joins the figure at the same number,
    /// so that whatever covers the pet covers the piece. So do the other accessories: which of them lies over which is
    /// left to their places in the tree, or a balloon would hide the earmuffs that were put on before it.
    /// </summary>
    void DrawWithPet(ItemView worn, CharacterSlotType slot)
    {
        var place = GetViewParams();
        var joining = slot == CharacterSlotType.Accessory ? accessoryAnchorPoint : worn.Node;
        foreach (var picture in joining.GetAllBelow<Drawable>(inactive: true))
            (picture.SortingLayer, picture.SortingOrder) = (place.sortingLayerName, place.sortingIndex);
        if (worn.Node.Parent is not { } anchor) return;
        worn.Node.SiblingIndex = anchor.Children.Count(other =>
            other != worn.Node && other.Get<ItemView>()?.sortType.order <= worn.sortType.order);
    }

    void ResetOrder()
    {
        foreach (var picture in Node.GetAllBelow<Drawable>(inactive: true))
            (picture.SortingLayer, picture.SortingOrder) = (null, 0);
    }
}
