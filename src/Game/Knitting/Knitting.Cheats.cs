namespace Purlpaws;

// For development builds only.
public sealed partial class Knitting
{
    /// <summary>Gives the player a knitted copy of every garment that they own only as a blank.</summary>
    /// <param name="color">Random draws one for each part.</param>
    public static void KnitAllAvailable(ChipColor color)
    {
        if (Core.Exists<DebugPanel>() && PurlpawsEnvironment.envType != EnvType.Release) KnitAll(color).Forget();
    }

    static async Task KnitAll(ChipColor color)
    {
        var inventory = Core.Get<Inventory>()!;
        foreach (var blank in inventory.GetInventoryItemsByTag(ItemTag.KnittingItem))
        {
            // The blank stays beside its knitted copy: without the second test, each press would add one more.
            if (blank.item is not { } item || inventory.GetItemWithParamsByBaseGUID(item.guid) != null) continue;
            if (await ItemViewSettings.GetItemViewAsync(item, forceInstantiate: false) is not { } view) continue;
            var look = new ItemViewParams { partParams = view.parts.ConvertAll(Colored) };
            Core.Get<ItemDB>()?.UnloadAsset(item.guid);
            var knitted = new InventoryItem(item) { quantity = 1, itemViewParams = look };
            inventory.AddInventoryItem(knitted, 1, forceSave: true);
            inventory.AddFashionPower(item);
        }

        ItemPartParams Colored(ItemPartView part) => new()
        {
            itemPartName = part.PartNameTrimmed,
            color = part.PartNameTrimmed is PartNames.Contour or PartNames.Shine or PartNames.Main ? ChipColor.None
                : color != ChipColor.Random ? color
                : Types.chipColors[RandomSource.Shared.Range(0, Types.chipColors.Count)],
        };
    }
}
