using Purlpaws.Tags;

namespace Purlpaws;

/// <summary>A garment as somebody wears it.</summary>
public sealed class CatCloth
{
    /// <summary>The GUID of the garment; null or empty if the cat wears nothing in this place.</summary>
    public string? ClothItemGuid;

    /// <summary>The knitted layers, from the lowest number; a garment from the shop has none.</summary>
    public CatClothPattern?[]? Patterns;

    public CatCloth() { }

    public CatCloth(InventoryItem? owned)
    {
        ClothItemGuid = owned?.item?.guid;
        if (owned?.itemViewParams?.partParams is not { Count: > 0 } parts) return;
        int lowest = ItemHelper.GetLowestPartIndex(parts);
        Patterns = [.. Enumerable.Range(lowest, CatClothDto.Layers).Select(number =>
            Layer(parts.FindAll(part => part.ItemPartNameTrimmed == $"{PartNames.Layer}{number}")))];

        static CatClothPattern? Layer(List<ItemPartParams> parts) => parts.Count == 0 ? null : new CatClothPattern
        {
            PatternGuid = parts[0].patternGUID,
            Colors = [.. parts.Select(static part => part.color).Take(CatClothPatternDto.Colors)],
        };
    }

    public CatCloth(CatClothDto dto, CatLookItemsMap map)
    {
        if (dto.Cloth == CatLookItemsMap.EmptyIndex) return;
        ClothItemGuid = map.TransferItem(dto.Cloth);
        if (dto.PatternsDto.All(static layer => layer.IsEmpty)) return;
        Patterns = Array.ConvertAll(dto.PatternsDto, layer => layer.IsEmpty ? null : new CatClothPattern
        {
            PatternGuid = map.TransferPattern(layer.PatternId),
            Colors = [.. layer.PatternColors.Where(static color => color != 0).Select(map.TransferColor)],
        });
    }

    public bool IsEmpty => string.IsNullOrEmpty(ClothItemGuid);

    /// <summary>The knitted layers, without the missing ones.</summary>
    public IEnumerable<CatClothPattern> Layers => (Patterns ?? []).OfType<CatClothPattern>();

    /// <summary>A description for the debug panel.</summary>
    public override string? ToString()
    {
        if (Core.GetOrDefault<ItemDB>() is not { } items) return base.ToString();
        string text = "";
        if (!IsEmpty && items.GetItem(ClothItemGuid!) is { } item)
        {
            text = $"{item.name} - {item.itemTag}\nitem tag: {ClothTags.GetTagName(item.longClothTag)}\n";
            if (item.itemTag != ItemTag.KnittingItem) text += $"item col: {item.clothColor}\n";
        }
        return text + string.Concat(Layers.Select(layer => layer.Describe(items) + "\n"));
    }
}

/// <summary>One knitted layer.</summary>
public sealed class CatClothPattern
{
    /// <summary>The GUID of the pattern; empty for a plain colour.</summary>
    public string? PatternGuid;

    public ChipColor[] Colors = [];

    internal string Describe(ItemDB items)
    {
        if (string.IsNullOrEmpty(PatternGuid))
            return Colors.Length == 0 ? ""
                : "col: " + string.Concat(Colors.Select(static color => $"{Types.ToClothColor(color)}, "));
        if (GuidHelper.IsColorPattern(PatternGuid))
            return "col: " + string.Join(", ", GuidHelper.GetClothColorsFromGuid(PatternGuid));
        return items.GetItem(PatternGuid) is { } pattern ? $"ptrn: {pattern.name}" : "";
    }
}
