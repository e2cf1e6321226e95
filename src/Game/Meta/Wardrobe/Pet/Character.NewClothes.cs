/*
 * Keeps a saved list of entries, each a kind's guid with an optional guid of one piece.
 * OnAddInventoryItem and OnItemKnitted add to it through AddItemToEquip, RemoveItemFromNewList
 * takes entries out, and either change is saved at once.
 */
namespace Purlpaws;

// Clothes that the player has got and not tried on yet.
public sealed partial class Character
{
    /// <param name="refGuid">Empty for what is bought: any piece of that kind is meant.</param>
    public void AddItemToEquip(string guid, string refGuid = "")
    {
        Saved.itemsToEquip.Add(new(guid, refGuid));
        Save();
    }

    public void RemoveItemFromNewList(InventoryItem item)
    {
        // An entry without a refGuid matches by kind, one with it only by that exact piece. Only
        // the first match goes.
        int index = Saved.itemsToEquip.FindIndex(entry =>
            string.IsNullOrEmpty(entry.refGuid) ? entry.guid == item.baseGUID : entry.refGuid == item.referenceGUID);
        if (index < 0) return;
        Saved.itemsToEquip.RemoveAt(index);
        Save();
    }

    public bool HaveItemsToEquip() => GetItemsToEquipCount() > 0;

    public int GetItemsToEquipCount() => Saved.itemsToEquip.Count;

    /// <summary>
    /// An entry whose item is not found gives null and counts for no slot.
    /// </summary>
    public int ReturnCountBySlot(CharacterSlotType slot) => Saved.itemsToEquip
        .Select(static entry => string.IsNullOrEmpty(entry.refGuid)
            ? Core.Get<Inventory>()?.GetInventoryItemByBaseGUID(entry.guid) : Owned(entry.refGuid))
        .Count(owned => owned?.item?.charSlotType == slot);

    void OnAddInventoryItem(InventoryItem added, int count, Payload payload)
    {
        if (added.item?.itemTag != ItemTag.ShopItem) return;
        // The count plays no part: three bought of one kind make one entry.
        if (!Saved.itemsToEquip.Exists(entry => entry.guid == added.baseGUID)) AddItemToEquip(added.baseGUID);
    }

    void OnItemKnitted(InventoryItem knitted)
    {
        if (knitted.item?.itemTag != ItemTag.KnittingItem) return;
        var (kind, piece) = (knitted.baseGUID, knitted.referenceGUID);
        if (Saved.itemsToEquip.None(entry => entry.guid == kind && entry.refGuid == piece)) AddItemToEquip(kind, piece);
    }
}
