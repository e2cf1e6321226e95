/*
 * Clears out surplus knitted items and then counts the fashion power of what is left, as one of
 * the migrations that PatchOldUsers starts. CopiesToRemove picks the surplus, GiveYarnBack returns
 * the cost of each piece, and two tallies, by colour and by pattern, gather what the popup shows
 * at the end. After the two waits at the start nothing yields, so refund, removal and count happen
 * in one go. The count has to come last, or removed copies would add to it.
 */
using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

// Early players could own the same knitted thing several times. One copy of each stays; the yarn of the others comes
// back.
public sealed partial class ProfileStart
{
    IEnumerator FashionPowerPatch()
    {
        yield return Helpers.WaitForSubsystemCor<Inventory>(static inventory => inventory.initialized);
        yield return Helpers.WaitForSubsystemCor<Resolver>(static resolver => resolver.IsDownloadRequiredContent);
        var inventory = Core.Get<Inventory>()!;

        var coils = new Dictionary<ChipColor, int>();
        var patterns = new Dictionary<string, int>();
        foreach (var copy in CopiesToRemove(inventory))
        {
            GiveYarnBack(inventory, copy, coils, patterns);
            // Knitting timers point to an item by its GUID, so those of the removed copy go with
            // it.
            Document.characterData.timeKnittingItems.RemoveAll(entry => entry.itemRefGuid == copy.referenceGUID);
            EngineLog.Info($"Removed from inventory {copy.item!.name} with refGuid {copy.referenceGUID}");
            inventory.RemoveInventoryItemByGUID(copy.referenceGUID);
        }
        // Goes over the items that are left, so a thing once owned three times counts once.
        foreach (var owned in inventory.AllInventoryItems) CountFashionPower(inventory, owned);

        // The popup runs as a routine of its own: the migration is finished without waiting for
        // it. If nothing was given back, there is no popup.
        if (coils.Count + patterns.Count > 0) StartRoutine(TellAboutYarn(coils, patterns));
    }

    /// <summary>All knitted copies of a thing but the last one worn, or else the last one.</summary>
    List<InventoryItem> CopiesToRemove(Inventory inventory)
    {
        // The pattern matches only if item isn't null, which GiveYarnBack and the log rely on when
        // they write copy.item!.
        var copies = inventory.AllInventoryItems.Where(static owned =>
            owned is { item.itemTag: ItemTag.KnittingItem, IsKnitted: true });
        return copies.GroupBy(static owned => owned.baseGUID).SelectMany(same =>
        {
            // Of the copies A, B and C with only B worn, B is kept and A and C go. With A and C
            // worn, C is kept; with none worn, also C. A thing owned once is its own last copy, so
            // nothing of it is removed.
            var kept = same.LastOrDefault(copy => Document.characterData.IsItemEquipped(copy.referenceGUID))
                ?? same.Last();
            return same.Where(copy => copy != kept);
        }).ToList();
    }

    static void GiveYarnBack(Inventory inventory, InventoryItem copy,
        Dictionary<ChipColor, int> coils, Dictionary<string, int> patterns)
    {
        foreach (var part in copy.itemViewParams.partParams)
        {
            // A part that the item's knitting settings don't list has no price and gives nothing
            // back.
            if (copy.item!.knittingSettings.Find(part.itemPartName) is not { layerCost: var price }) continue;
            if (inventory.inventoryCoils.TryGetValue(part.color, out var coil))
            {
                // A colour not yet in the tally starts at 0, so two parts of the same colour
                // costing 3 and 2 come out as 5 in the popup. The inventory gets the same amounts
                // one by one.
                coils[part.color] = coils.GetValueOrDefault(part.color) + price;
                inventory.IncCount(coil, price);
                EngineLog.Info($"name {coil.item?.name}, count {price}");
            }
            else if (!string.IsNullOrEmpty(part.patternGUID))
            {
                patterns[part.patternGUID] = patterns.GetValueOrDefault(part.patternGUID) + price;
                if (inventory.GetInventoryItemByBaseGUID(part.patternGUID) is not { } pattern) continue;
                inventory.IncCount(pattern, price);
                EngineLog.Info($"name {pattern.item?.name}, count {price}");
            }
        }
    }

    /// <summary>
    /// Shop items count as purchased, accessories and finished knitting as awarded, and the rest
    /// not at all. The amounts are added to what the counters hold, so each item may pass here only
    /// once.
    /// </summary>
    void CountFashionPower(Inventory inventory, InventoryItem owned)
    {
        if (owned.item is not { } item) return;
        bool isBought = item.itemTag == ItemTag.ShopItem;
        if (!isBought && item.itemTag != ItemTag.Accessory &&
            !(item.itemTag == ItemTag.KnittingItem && owned.IsKnitted)) return;

        var counters = Document.commonData;
        if (isBought) counters.fashionPowerPurchasedAccumulated += item.FashionPower;
        else counters.fashionPowerAwardedAccumulated += item.FashionPower;
        inventory.AddFashionPower(item, knittedWithPattern: false);
    }

    static IEnumerator TellAboutYarn(Dictionary<ChipColor, int> coils, Dictionary<string, int> patterns) =>
        Helpers.WaitForSubsystemCor<IYarnRewardPopup>(null, popup => popup.ShowUpdateYarnRewardPopup(coils, patterns));
}
