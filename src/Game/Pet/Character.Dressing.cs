using Purlpaws.Analytic;

namespace Purlpaws;

// Changes what the pet wears: the save at once, the view when the piece is loaded. A fake change leaves the save alone.
public sealed partial class Character
{
    /// <summary>Puts a piece on, or takes it off if the pet wears it. What is yet to be knitted stays off.</summary>
    public void DressItem(InventoryItem item, bool withSound = true, bool fakeDress = false)
    {
        if (!item.CanBeWorn) return;
        var slot = item.item?.charSlotType ?? CharacterSlotType.None;
        AnalyticHelper.LogDynamicFtue($"tap_{slot.ToString().ToLowerInvariant()}_suitcase");
        if (Entries(slot).Count > 0)
            PutOnNewDress(_catView, slot, item.referenceGUID, withAnalytic: true, withSound, fakeDress);
        else if (slot == CharacterSlotType.Accessory)
            PutOnNewAccessory(_catView, item.referenceGUID, withAnalytic: true, fakeDress);
        else
            return;
        RemoveItemFromNewList(item);
    }

    public void PutOnNewDress(CatView? view, CharacterSlotType slot, string guid, bool withAnalytic,
        bool withSound = true, bool fakeWear = false)
    {
        if (string.IsNullOrEmpty(guid)) return;
        var entries = Entries(slot);
        if (slot == CharacterSlotType.Accessory)
        {
            PutOnNewAccessory(view, guid, withAnalytic, fakeWear);
        }
        else if (!fakeWear && entries.Exists(entry => entry.guid == guid))
        {
            UnWearDress(view, slot, guid, withAnalytic);
        }
        else if (entries.Count > 0)
        {
            UnWearDress(view, slot, "", withAnalytic: false, withSound, fakeWear);
            if (!fakeWear) entries.ForEach(entry => entry.guid = guid);
            Show().Forget();
        }

        async Task Show()
        {
            await WearDress(view, slot, guid, withSound: withSound, withAnalytic: withAnalytic);
            TellNewlyWorn(guid);
        }
    }

    /// <param name="fake">Shows nothing and changes nothing.</param>
    public void PutOnNewAccessory(CatView? view, string guid, bool withAnalytic, bool fake = false)
    {
        if (string.IsNullOrEmpty(guid)) return;
        if (fake)
        {
            Save();
        }
        else if (PlayerSave.Character.IsAccessoryEquipped(guid))
        {
            UnWearAccessory(view, guid, withAnalytic: true);
        }
        else
        {
            PlayerSave.Character.equippedAccessories.Add(new EquippedItemEntry(CharacterSlotType.Accessory, guid));
            Show().Forget();
        }

        async Task Show()
        {
            var worn = await WearAccessory(view, guid, 0, 0, withAnalytic: withAnalytic);
            if (!PlayerSave.Character.IsAccessoryEquipped(guid))
            {
                // The accessory was taken off again while it loaded.
                UnWearAccessory(view, guid, withAnalytic);
                return;
            }
            if (worn.IsAlive())
            {
                worn.Node.LocalPosition = worn.AccessoryWardrobeOffset;
                UpdateAccessoryPos(view, worn);
            }
            TellNewlyWorn(guid);
        }
    }

    /// <param name="guid">The piece that goes; empty if nobody is to hear of it.</param>
    public void UnWearDress(CatView? view, CharacterSlotType slot, string guid = "", bool withAnalytic = false,
        bool withSound = true, bool fakeUnwear = false)
    {
        if (slot == CharacterSlotType.Accessory)
        {
            UnWearAccessory(view, guid, withAnalytic);
            return;
        }
        foreach (var entry in Entries(slot))
        {
            if (!fakeUnwear) entry.guid = "";
            view.Alive()?.UnWear(slot, withSound);
            if (!string.IsNullOrEmpty(guid)) TellTakenOff(guid, withAnalytic);
        }
        Save();
        UpdateDebugInfo();
    }

    public void UnWearAccessory(CatView? view, string guid, bool withAnalytic)
    {
        // All of them: older saves may list an accessory twice.
        PlayerSave.Character.equippedAccessories.RemoveAll(entry => entry.guid == guid);
        if (charEquippedViews.Find(entry => entry.guid == guid) is { } shown)
        {
            shown.view.Alive()?.Node.Destroy();
            view.Alive()?.UnWear(CharacterSlotType.Accessory, withSound: true);
            charEquippedViews.Remove(shown);
            TellTakenOff(guid, withAnalytic);
        }
        Save();
    }

    public void UnWearAll(CatView? view)
    {
        foreach (var entry in PlayerSave.Character.equippedItems) UnWearDress(view, entry.slotType, entry.guid);
        while (PlayerSave.Character.equippedAccessories is [.., var last])
            UnWearAccessory(view, last.guid, withAnalytic: false);
    }

    public void UnwearItemView(CatView? view, ItemView worn) =>
        UnWearDress(view, worn.Model?.charSlotType ?? CharacterSlotType.None, worn.refGuid);

    /// <summary>Takes a garment off the shown pet, without changing the save.</summary>
    public void UnwearView(CharacterSlotType slot, bool withSound = true) => _catView.Alive()?.UnWear(slot, withSound);

    /// <summary>Saves where an accessory is now.</summary>
    public void UpdateAccessoryPos(CatView? view, ItemView worn)
    {
        if (worn.Model?.charSlotType != CharacterSlotType.Accessory) return;
        var place = worn.Node.LocalPosition;
        foreach (var entry in PlayerSave.Character.equippedAccessories)
            if (entry.guid == worn.refGuid) (entry.xPos, entry.yPos) = (place.X, place.Y);
        Save();
        AnalyticHelper.LogFtue(FTUEEventType.move_accessory);
    }

    public bool CheckIfItemDressed(CharacterSlotType slot) => Entries(slot) is [{ guid.Length: > 0 }, ..];

    /// <summary>Whether the pet wears the player's first piece of that kind.</summary>
    public bool IsItemDressedByItemGUID(string itemGuid) =>
        Core.Get<Inventory>()?.GetInventoryItemByBaseGUID(itemGuid) is { } piece && IsWorn(piece);

    /// <summary>Does nothing: at home, a click on what the pet wears has no effect.</summary>
    public void OnClothClick(CatView view, ItemView worn) { }

    static bool IsWorn(InventoryItem piece) => IsAccessory(piece)
        ? PlayerSave.Character.IsAccessoryEquipped(piece.referenceGUID)
        : PlayerSave.Character.IsItemEquipped(piece.referenceGUID);

    static List<EquippedItemEntry> Entries(CharacterSlotType slot) =>
        PlayerSave.Character.equippedItems.FindAll(entry => entry.slotType == slot);

    static void TellNewlyWorn(string guid)
    {
        if (Owned(guid) is { } owned) Bus?.NewItemWearOn(owned);
        Save();
    }

    void TellTakenOff(string guid, bool withAnalytic)
    {
        if (Owned(guid) is not { } owned) return;
        if (withAnalytic) LogAnalyticUnwearCloth(owned.item?.name ?? "");
        Bus?.ItemWearOff(owned);
    }
}
