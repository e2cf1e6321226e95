namespace Purlpaws;

/// <summary>What a screen hands to the <see cref="UiDressingCatSequenceController"/>.</summary>
public sealed class SequenceContext
{
    /// <summary>The pictures of the new things, already on the screen. The sequence destroys them.</summary>
    public ItemView[] itemViews = [];

    public CoinView? coinView;

    /// <summary>The popup that the garment comes from; it is hidden at the start.</summary>
    public ClothItemUI? clothItemUi;

    public AbilityViewParams? iconViewParams;

    /// <summary>The garment rises and swells before the pet is shown.</summary>
    public bool flyView = true;

    /// <summary>Not used by the sequence; callers may note something in it.</summary>
    public bool isShort;

    /// <summary>The pet only tries it on: the save stays as it is.</summary>
    public bool fakeWear;

    /// <summary>The accessories that the pet keeps on besides the new things.</summary>
    public AccessorySortMask withAccessories = AccessorySortMask.All;

    /// <summary>Called when the sequence is done with the pet; the pictures are gone by then.</summary>
    public Action? catCb;

    public SequenceContext() { }

    public SequenceContext(ItemView itemView) => itemViews = [itemView];
}

/// <summary>Where the pet stood before a dressing sequence borrowed it.</summary>
public sealed class PetPlace(CatView pet)
{
    readonly Node? parent = pet.Node.Parent;
    readonly Vector2 position = pet.Node.LocalPosition, scale = pet.Node.LocalScale;
    readonly CatView.ViewParams order = pet.GetViewParams();

    /// <summary>Puts the pet back to where it stood, in full sight, unless that screen has been left.</summary>
    public void Restore()
    {
        if (!pet.IsAlive() || parent != null && !parent.IsAlive()) return;
        pet.Node.SetParent(parent, keepWorld: false);
        (pet.Node.LocalPosition, pet.Node.LocalScale, pet.Node.Active) = (position, scale, true);
        foreach (var picture in pet.Node.GetAllBelow<Drawable>(inactive: true))
            (picture.SortingLayer, picture.SortingOrder) = (order.sortingLayerName, order.sortingIndex);
        pet.catSpineView?.Node.Get<FadeSkeletonInOut>()?.SetForceAlpha(1);
        pet.ShowAccessories();
        pet.ShowScarf();
    }
}
