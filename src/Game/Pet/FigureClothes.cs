namespace Purlpaws;

/// <summary>
/// Dresses a figure of the player's pet that stands outside a <see cref="CatView"/>: on a craft, or beside a gift. It
/// keeps what the pet has on at that moment, and there is no room for wings.
/// </summary>
public sealed class FigureClothes : Component
{
    readonly SlotTextures textures = new();
    SkeletonFront? paws;

    public required Skeleton Figure { get; init; }

    /// <summary>Completes when the figure has all its clothes on, or when there is nothing to wear.</summary>
    public Task Dressing { get; private set; } = Task.CompletedTask;

    public bool HasAny { get; private set; }

    /// <summary>Makes the figure smaller in a tall hat, where there is no room above its ears.</summary>
    public async Task KeepBareHeight()
    {
        await Dressing;
        if (this.IsAlive()) Figure.Node.LocalScale *= CatView.BareHeight / CatView.HeightIn(textures);
    }

    protected override void OnCreate()
    {
        if (Core.GetOrDefault<Character>() is { CurrentPet: not null } pet) Dressing = Dress(pet);
    }

    protected override void OnDestroy() => textures.Release();

    async Task Dress(Character pet)
    {
        // A cut-out stays one.
        SkeletonSlot[] hidden = [.. Figure.Slots.Where(static slot => slot.IsHidden)];
        // It comes in its clothes, not before them.
        Figure.Enabled = false;
        try
        {
            await pet.CopyClothes(Wear, AccessorySortMask.Neck | AccessorySortMask.Head, DestroyToken);
        }
        finally
        {
            if (this.IsAlive()) Figure.Enabled = true;
            foreach (var slot in hidden) slot.IsHidden = true;
        }
    }

    void Wear(ItemView worn)
    {
        HasAny = true;
        worn.DisableContour();
        if (worn.Model?.charSlotType is not { } slot) return;
        if (slot == CharacterSlotType.Accessory) HangUp(worn);
        else Draw(worn, slot);
    }

    void HangUp(ItemView worn)
    {
        string bone = worn.sortType.type == AccessorySortType.Neck ? "throat" : "head";
        var anchor = new Node(worn.Node.Name, Figure.Node);
        anchor.Add(new BoneFollower { Skeleton = Figure, Bone = bone });
        worn.Node.SetParent(anchor, keepWorld: false);
        worn.Node.SetLayerRecursively(Figure.Node.Layer);
        foreach (var picture in worn.Node.GetAllBelow<Drawable>(inactive: true))
            (picture.SortingLayer, picture.SortingOrder) = (Figure.SortingLayer, Figure.SortingOrder);
        LayPawsOver();
    }

    void LayPawsOver()
    {
        paws ??= new Node("Paws", Figure.Node) { Layer = Figure.Node.Layer }
            .Add(new SkeletonFront { Slots = PetBody.PawsInFront, Figure = Figure });
        (paws.SortingLayer, paws.SortingOrder) = (Figure.SortingLayer, Figure.SortingOrder);
        paws.Node.MoveLast();
    }

    void Draw(ItemView worn, CharacterSlotType slot)
    {
        var anchor = new Node("Garment");
        worn.Node.SetParent(anchor, keepWorld: false);
        if (slot != CharacterSlotType.Wings)
        {
            textures.Draw(slot, anchor);
            textures.Attach(slot, Figure);
        }
        if (slot == CharacterSlotType.Head && worn.catViewParams is { } hat)
        {
            Figure.FoldEars(hat.HideEars);
            Figure.HoldEars(hat.DisabledEarsAnimations);
        }
        anchor.Destroy();
    }
}
