namespace Purlpaws;

// Clothes that the player has got and not tried on yet.
public sealed partial class Character
{
    /// <param name="refGuid">Empty for what is bought: any piece of that kind is meant.</param>
    public void AddItemToEquip(string guid, string refGuid = "")
    {
        PlayerSave.Character.itemsToEquip.Add(new(guid, refGuid));
        Save();
    }

    public void RemoveItemFromNewList(InventoryItem item)
    {
        int index = PlayerSave.Character.itemsToEquip.FindIndex(entry =>
            string.IsNullOrEmpty(entry.refGuid) ? entry.guid == item.baseGUID : entry.refGuid == item.referenceGUID);
        if (index < 0) return;
        PlayerSave.Character.itemsToEquip.RemoveAt(index);
        Save();
    }

    /// <summary>Takes off a piece that is about to be removed, and removes it from the new clothes to try on.</summary>
    /// <returns>Whether the pet wore it.</returns>
    public bool PartWith(InventoryItem piece)
    {
        RemoveItemFromNewList(piece);
        if (!IsWorn(piece)) return false;
        UnWearDress(_catView, piece.item!.charSlotType, piece.referenceGUID, withSound: false);
        return true;
    }

    /// <summary>Puts a piece on again that comes back after all, if its slot is still free.</summary>
    public void TakeBack(InventoryItem piece)
    {
        foreach (var slot in Entries(piece.item?.charSlotType ?? CharacterSlotType.None))
            if (slot.guid == "") slot.guid = piece.referenceGUID;
        Save();
    }

    public bool HaveItemsToEquip() => GetItemsToEquipCount() > 0;

    public int GetItemsToEquipCount() => PlayerSave.Character.itemsToEquip.Count;

    public int ReturnCountBySlot(CharacterSlotType slot) =>
        PlayerSave.Character.itemsToEquip.Count(entry => PieceOf(entry)?.item?.charSlotType == slot);

    static InventoryItem? PieceOf(CharacterData.ItemToEquipEntry entry) => string.IsNullOrEmpty(entry.refGuid)
        ? Core.Get<Inventory>()?.GetInventoryItemByBaseGUID(entry.guid) : Owned(entry.refGuid);

    /// <summary>Older versions put won patterns on the pet, and kept on the list what was gone.</summary>
    void TidyUp()
    {
        PlayerSave.Character.itemsToEquip.RemoveAll(static entry => PieceOf(entry) == null);
        foreach (var worn in PlayerSave.Character.equippedItems)
            if (worn.guid != "" && Owned(worn.guid) is { CanBeWorn: false }) worn.guid = "";
        Save();
    }

    void OnAddInventoryItem(InventoryItem added, int count, Payload payload)
    {
        if (added.item?.itemTag != ItemTag.ShopItem) return;
        if (!PlayerSave.Character.itemsToEquip.Exists(entry => entry.guid == added.baseGUID))
            AddItemToEquip(added.baseGUID);
    }

    void OnItemKnitted(InventoryItem knitted)
    {
        if (knitted.item?.itemTag != ItemTag.KnittingItem) return;
        var (kind, piece) = (knitted.baseGUID, knitted.referenceGUID);
        if (PlayerSave.Character.itemsToEquip.None(entry => entry.guid == kind && entry.refGuid == piece))
            AddItemToEquip(kind, piece);
    }
}
