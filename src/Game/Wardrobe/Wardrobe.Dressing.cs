namespace Purlpaws;

// From a tap or a swipe on a shelf to the pet.
public sealed partial class Wardrobe
{
    /// <summary>The drawing order of the pet, above all that the screen draws.</summary>
    const int PetOrder = 100;

    /// <summary>A tap has put something on, or taken it off.</summary>
    public event Action? onItemWear;

    static Character Pet => Core.Get<Character>()!;

    public void OnItemWasSwiped(string refGuid)
    {
        if (_acceptInput) DressUp(refGuid);
    }

    public void DressUp(InventoryItem piece) => DressUp(piece.referenceGUID);

    /// <summary>Puts the piece on, or takes it off if the pet wears it.</summary>
    public void DressUp(WardrobeItemData data)
    {
        if (!data.CanBeEquiped || Belongings.GetInventoryItemByGUID(data.InvItemRefGuid) is not { } piece) return;
        // The view gives each new piece the pet's own place in the drawing order.
        Pet.DressItem(piece);
        UpdateEquiped(data.Item.charSlotType);
        UpdateFashionConditions();
        _btmController?.UpdateWardrobeBadge();
        CheckAccessoryOverload();
        UpdateNewLabels();
    }

    /// <summary>Marks what the pet wears in that slot. Wings and accessories share their shelves.</summary>
    public void UpdateEquiped(CharacterSlotType slot)
    {
        CharacterSlotType[] slots = slot is CharacterSlotType.Accessory or CharacterSlotType.Wings
            ? [CharacterSlotType.Accessory, CharacterSlotType.Wings] : [slot];
        _ui.UpdateEquiped([.. slots.SelectMany(PlayerSave.Character.GetEquipedItemsForSlot)]);
    }

    public void UpdateScrollView(WardrobeTabType tab) => UpdateEquiped(WardrobeTabToCharacterSlot(tab));

    public void UpdateScrollView(CharacterSlotType slot) => UpdateEquiped(slot);

    async Task SetupPet(CancellationToken token)
    {
        var view = CatView.Get();
        view.Node.SetParent(_ui.CatPointer, keepWorld: false);
        view.Node.LocalPosition = Vector2.Zero;
        view.CanMoveEyes(false);
        view.EnableCatColliders(false);
        await Pet.ShowPet(view, AccessorySortMask.All, token);
        view.SkipFade();
        view.StartWardrobeIdleCoroutine();
        DrawOverScreen(view);
    }

    static void DrawOverScreen(CatView view)
    {
        view.Node.SetLayerRecursively("UI");
        Helpers.SetRendererLayerAndOrder(view.Node, DrawLayers.UI, PetOrder);
    }

    void OnItemClick(WardrobeItemView view)
    {
        if (!_acceptInput) return;
        var data = view.Data;
        if (data.CanBeKnitted && TimeKnittingManager.ItemIsKnitting(view._refGuid)) ShowTimeKnitting(view);
        else if (data.CanBeEquiped)
        {
            DressUp(data);
            onItemWear.SafeInvoke();
        }
        else if (data.IsAvalable) ShowItemPopup(view);
        else
        {
            view.restrictionHolder.Rattle();
            view.shakeAnimation.Shake();
        }
    }

    void OnReKnitItemClick(WardrobeItemView view)
    {
        if (_isInTutorial) OnItemClick(view);
        else ShowItemPopup(view);
    }

    void DressUp(string refGuid)
    {
        if (_ui.GetWardrobeItemViewByRefGuid(refGuid)?.Data is { } data) DressUp(data);
    }

    /// <summary>Takes off what is worn beyond a limit. The end of each removal looks for the next.</summary>
    void CheckAccessoryOverload()
    {
        if (Belongings.ItemFilter.GetFilteredItems().FirstOrDefault() is { } surplus) DressUp(surplus);
    }

    void UpdateNewLabels() => _ui.UpdateNewLabels(PlayerSave.Character.itemsToEquip);
}
