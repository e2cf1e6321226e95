/*
 * Turns a look into item names for analytics. ToJsonDto looks up the GUID of each garment, pattern
 * and accessory in the item database, and ToPayload then nests the result under fixed keys. Both
 * records write their own equality because the generated one would compare their arrays by
 * reference.
 */
namespace Purlpaws;

/// <summary>A look by the names of its things, for analytics. Two of the same outfit are equal.</summary>
public sealed record CatLookJsonDto(
    CatClothJsonDto? hat, CatClothJsonDto? sweater, CatClothJsonDto? scarf, string?[] accessories)
{
    public const int AccessoriesLength = CatLookDto.MostAccessories;

    public Payload ToPayload(bool userChange = false) => new Payload().Add("userChange", userChange)
        .Add("hat", hat?.ToPayload()).Add("sweater", sweater?.ToPayload()).Add("scarf", scarf?.ToPayload())
        .Add("accessories", accessories);

    public bool Equals(CatLookJsonDto? other) => other != null
        && (hat, sweater, scarf) == (other.hat, other.sweater, other.scarf)
        && accessories.SequenceEqual(other.accessories);

    /// <summary>
    /// A null accessory and an empty one hash alike though Equals tells them apart; that is
    /// allowed, as only equal looks must share a hash.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(hat, sweater, scarf, string.Join('/', accessories));
}

/// <param name="patterns">For each layer its pattern or its colours; null for a garment without layers.</param>
public sealed record CatClothJsonDto(string? id, string?[]? patterns)
{
    public const int PatternsLength = CatClothDto.Layers;

    public Payload ToPayload() => new Payload().Add("id", id).Add("patterns", patterns);

    /// <summary>
    /// If either side has no patterns, the comparison by reference is true only when both are null;
    /// SequenceEqual is reached with two real arrays.
    /// </summary>
    public bool Equals(CatClothJsonDto? other) => other != null && id == other.id
        && (patterns == null || other.patterns == null
            ? patterns == other.patterns : patterns.SequenceEqual(other.patterns));

    public override int GetHashCode() => HashCode.Combine(id, string.Join('/', patterns ?? []));
}

public static class CatLookJsonExtensions
{
    [return: NotNullIfNotNull(nameof(look))]
    public static CatLookJsonDto? ToJsonDto(this CatLook? look, ItemDB items) => look == null ? null : new(
        look.Hat.ToJsonDto(items), look.Sweater.ToJsonDto(items), look.Scarf.ToJsonDto(items),
        CatLook.Padded(look.AccessoriesGuid?.Select(guid => NameOf(guid, items)), CatLookJsonDto.AccessoriesLength));

    [return: NotNullIfNotNull(nameof(cloth))]
    public static CatClothJsonDto? ToJsonDto(this CatCloth? cloth, ItemDB items)
    {
        if (cloth == null) return null;
        // A garment without layers gets null here, not a padded array of nulls, so the two cases
        // stay distinct in the payload.
        var layers = cloth.Layers.Any() ? CatLook.Padded(cloth.Patterns, CatClothJsonDto.PatternsLength) : null;
        return new CatClothJsonDto(NameOf(cloth.ClothItemGuid, items), layers?.Select(Describe).ToArray());

        // The colours, joined by commas, stand in only where the layer has no pattern GUID. A GUID
        // that the database doesn't know gives null, not the colours.
        string? Describe(CatClothPattern? layer) => layer == null ? null
            : string.IsNullOrEmpty(layer.PatternGuid) ? string.Join(',', layer.Colors)
            : NameOf(layer.PatternGuid, items);
    }

    public static string NormalizeId(string id) => id.Replace(' ', '_');

    /// <summary>
    /// An empty GUID, an unknown item and an item with an empty name all give null; "Red Hat" gives
    /// "Red_Hat".
    /// </summary>
    static string? NameOf(string? guid, ItemDB items) =>
        !string.IsNullOrEmpty(guid) && items.GetItem(guid)?.name is { Length: > 0 } name ? NormalizeId(name) : null;
}
