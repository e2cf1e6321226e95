namespace Purlpaws;

/// <summary>
/// Makes up looks for a fashion week: for contestants whom nobody dressed, or whose look cannot be shown. It aims at
/// one of the dress codes, leaves the rest to chance, and tries again until the contest would accept the result.
/// </summary>
public static partial class CatLookMaker
{
    const int UsualRetries = 20, UserNameLength = 12;
    const float AccessoryChance = 0.5f;

    internal static readonly string[] _randomCatNames =
    [
        "Momo", "Kuro", "Hana", "Koko", "Shiro", "Sora", "Fuku", "Mei", "Kai", "Chiro", "Chibi", "Mikan", "Kotetsu",
        "Sakura", "Tora", "Maron", "Rin", "Azuki", "Jiji", "Hime", "Maru", "Tama", "Moka", "Leo", "Kinako", "Kurumi",
        "Chobi", "Haru", "Miruku", "Minto", "Yuki",
    ];

    public static Task<CatLook?> Create(IReadOnlyList<FwCondition> conditions, CancellationToken token, bool isDog) =>
        Create(conditions, realCat: null, token, isDog);

    /// <param name="realCat">The text of the look that it stands in for.</param>
    public static Task<CatLook?> Create(
        IReadOnlyList<FwCondition> conditions, string? realCat, CancellationToken token, bool isDog)
    {
        // Hexadecimal digits without zeros, like the start of a real player's id.
        string userName =
            string.Concat(Helpers.RandomList(UserNameLength, static () => $"{RandomSource.Shared.Range(1, 16):x}"));
        return Create(userName, _randomCatNames.GetRandomElement(""), conditions, realCat, token, isDog: isDog);
    }

    /// <summary>
    /// Makes up looks until one meets a dress code. If none does, returns the last one; null only without a try.
    /// </summary>
    public static async Task<CatLook?> Create(string userName, string catName, IReadOnlyList<FwCondition> conditions,
        string? realCat, CancellationToken token, ItemDB? items = null, int maxRetry = UsualRetries,
        bool showError = true, bool isDog = false)
    {
        CacheValidConditionalItems(items ??= Core.Get<ItemDB>());
        var pets = isDog ? Pool.dogsGuids : Pool.catsGuids;
        CatLook? look = null;
        for (int i = 0; i < maxRetry; i++)
        {
            string? pet = pets.GetRandomElement<string?>(null);
            look = await Create(userName, pet, catName, conditions, realCat, items, token);
            if (conditions.Count == 0 || Pool._checker.IsPassed(look, conditions)) return look;
        }
        if (showError) EngineLog.Error("Failed to find CatLook that fits all conditions");
        return look;
    }

    /// <summary>Makes up one look. Without a dress code any will do.</summary>
    public static async Task<CatLook> Create(string userName, string? catItemGuid, string catName,
        IReadOnlyList<FwCondition> conditions, string? realCat, ItemDB? items, CancellationToken token)
    {
        CacheValidConditionalItems(items);
        var aim = new Aim(conditions.GetRandomElement(new FwCondition()));
        var hat = await Fill(FashionClothesType.Hat, aim.Hats, Pool.hats);
        var scarf = await Fill(FashionClothesType.Scarf, aim.Scarves, Pool.scarves);
        var sweater = await Fill(FashionClothesType.Sweater, aim.Sweaters, Pool.sweaters);
        string[] accessories = GetAccessories(aim.Needed.HasFlag(FashionClothesType.Accessory), aim.Accessories);
        return new CatLook(userName, catItemGuid, catName, accessories, hat, sweater, scarf, realCat);

        Task<InventoryItem?> Fill(FashionClothesType slot, Rack fitting, Rack all) =>
            fitting.Knitted.Count > 0 ? GetItem(fitting.Knitted, fitting.Shop, aim)
            : aim.Needed.HasFlag(slot) ? GetRandomItem(all.Knitted, aim, token)
            : GetItem(all.Knitted, fitting.Shop, aim);
    }

    static string[] GetAccessories(bool needAccessory, List<Item> fitting)
    {
        if (!needAccessory && !Chance(AccessoryChance)) return [];
        return [Pick(needAccessory && fitting.Count > 0 ? fitting : Pool.accessories)?.guid ?? ""];
    }

    static bool Chance(float probability) => RandomSource.Shared.Next() < probability;

    static Item? Pick(List<Item> items) => items.GetRandomElement<Item?>(null);
}
