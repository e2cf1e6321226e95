using Purlpaws.Tags;

namespace Purlpaws;

// Chooses one garment, and the yarn of its layers. The contest's usual rivals are dressed by ContestTailor.
public static partial class CatLookMaker
{
    const float ShopChance = 0.5f, BareChance = 0.2f, PatternChance = 0.2f;

    /// <summary>
    /// If the shop has something, its best fit or just any knitted garment; else the knitted one that fits best. Null
    /// if there is none, or its view cannot be loaded.
    /// </summary>
    static async Task<InventoryItem?> GetItem(List<Item> items, List<Item> itemsShop, Aim aim)
    {
        bool hasShop = itemsShop.Count > 0;
        bool useShop = hasShop && Chance(ShopChance) && !aim.WantsPatterned && aim.MustHavePatterns == 0;
        var wanted = aim.Required.Colors;
        bool isRandomItem = wanted is ClothColor.None or ClothColor.Everything;

        var item = (useShop ? BestOf(itemsShop) : hasShop ? null : BestOf(items))
            ?? Pick(items.FindAll(it => Avoids(it, aim.Ignore))) ?? Pick(items);
        var garment = await NewPiece(item, CancellationToken.None);
        if (item?.itemTag == ItemTag.KnittingItem && garment != null) ColorLayers(LayersOf(garment), aim);
        return garment;

        Item? BestOf(List<Item> rack) =>
            Pick(rack.FindAll(it => it.HasClothTag(aim.Tag & ~ClothTags.Patterned) && FitsColor(it)))
            ?? Pick(rack.FindAll(FitsColor));

        bool FitsColor(Item it) => isRandomItem || Avoids(it, aim.Ignore);
    }

    static async Task<InventoryItem?> GetRandomItem(List<Item> items, Aim aim, CancellationToken token)
    {
        if (Chance(BareChance)) return null;
        var garment = await NewPiece(Pick(items.FindAll(item => Avoids(item, aim.Ignore))), token);
        if (garment?.item?.itemTag != ItemTag.KnittingItem) return garment;
        var last = ChipColor.None;
        foreach (var layer in LayersOf(garment)) last = layer.color = aim.Taste.Yarn(aim.Ignore, last);
        return garment;
    }

    static bool Avoids(Item item, ClothColor ignore) => (item.clothColor & ignore) == 0;

    /// <summary>A piece that nobody owns, with the parts of the item's view.</summary>
    static async Task<InventoryItem?> NewPiece(Item? item, CancellationToken token)
    {
        if (item == null
            || await ItemViewSettings.GetItemViewAsync(item, token, forceInstantiate: false) is not { } view)
            return null;
        var piece = new InventoryItem(item) { referenceGUID = item.guid, itemViewParams = view.GetViewParams() };
        Core.GetOrDefault<ItemDB>()?.UnloadAsset(item.guid);
        return piece;
    }

    static List<ItemPartParams> LayersOf(InventoryItem garment)
    {
        var parts = garment.itemViewParams.partParams;
        int lowest = ItemHelper.GetLowestPartIndex(parts);
        return parts.FindAll(part => part.GetLayerIndex(withBack: false, lowest) >= 0);
    }

    /// <summary>
    /// Patterns first, as many as are asked for; then each wanted colour for as many layers as it needs.
    /// </summary>
    static void ColorLayers(List<ItemPartParams> layers, Aim aim)
    {
        var palette = SplitColors(aim.Required.Colors, aim.Ignore);
        List<string> patternsLeft = [.. aim.AcceptedPatterns];
        int patternsDue = Math.Max(aim.MustHavePatterns, aim.WantsPatterned ? 1 : 0), used = 0;
        var (current, last) = (ClothColor.None, ChipColor.None);
        foreach (var layer in layers)
        {
            if (current == ClothColor.None) current = aim.Taste.ColorOf(palette);
            if (patternsDue-- > 0) patternsLeft.Remove(layer.patternGUID = aim.Taste.PrintOf(patternsLeft));
            else if (Dye(layer, current, last, aim)) used++;
            last = layer.color;

            if (palette.Count == 0 || used < aim.Required.Amount) continue;
            palette.Remove(current);
            (current, used) = (ClothColor.None, 0);
        }
    }

    /// <summary>Colours a layer; false if it got a print instead of a colour.</summary>
    static bool Dye(ItemPartParams layer, ClothColor color, ChipColor neighbour, Aim aim)
    {
        if (Types.ToChipColor(color) is not ChipColor.None and var yarn) layer.color = yarn;
        else if (GuidHelper.GetGuidFromClothColor(color) is { Length: > 0 } rareYarn) layer.patternGUID = rareYarn;
        else if (Chance(PatternChance) && aim.AcceptedPatterns.Count > 0)
        {
            layer.patternGUID = aim.Taste.PrintOf(aim.AcceptedPatterns);
            return false;
        }
        else layer.color = aim.Taste.Yarn(aim.Ignore, neighbour);
        return true;
    }
}
