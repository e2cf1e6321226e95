using Purlpaws.Abilities;
using Purlpaws.EventSystem;

namespace Purlpaws.Tools;

/// <summary>
/// What a player has earned on the journey, and what the plan says. The plan also counts events, chests and parties,
/// which the journey passes by: by level 200 some 6,000 coins and 80 diamonds.
/// </summary>
sealed class Ledger
{
    /// <summary>The plan, for an average player. "Level" is the last one won by then.</summary>
    sealed record Stop(int Level, int Day, int Coins, int Diamonds, int Spools, int Abilities);

    static readonly Stop[] plan =
    [
        new(0, 0, 300, 20, 0, 0), new(10, 1, 1100, 20, 60, 2), new(50, 5, 5300, 60, 350, 7),
        new(100, 13, 11500, 115, 800, 11), new(200, 30, 24000, 260, 1900, 20),
    ];

    InventoryEventBus? heard;
    int coins, diamonds, coupons, spools, used, told;

    /// <summary>The garments that the player has the pattern of, and has yet to knit.</summary>
    public static List<Item> Unknitted => [.. Core.Get<Inventory>()!.AllInventoryItems
        .Where(static owned => owned.item?.itemTag == ItemTag.KnittingItem)
        .GroupBy(static owned => owned.item!).Where(static copies => !copies.Any(static copy => copy.IsKnitted))
        .Select(static copies => copies.Key)];

    const int EndlessLevelsADay = 6;

    /// <summary>The day on which an average player plays that level.</summary>
    public static int DayOf(int level)
    {
        int next = Array.FindIndex(plan, stop => stop.Level >= level);
        if (next < 0) return plan[^1].Day + (level - plan[^1].Level - 1) / EndlessLevelsADay + 1;
        if (next == 0) return 0;
        var (from, to) = (plan[next - 1], plan[next]);
        double way = (level - from.Level) / (double)(to.Level - from.Level);
        return from.Day + (int)Math.Ceiling((to.Day - from.Day) * way);
    }

    /// <summary>Subscribes to the game's events. It has to be called again after each start.</summary>
    public void Listen()
    {
        if (Core.GetOrDefault<InventoryEventBus>() is not { } events || events == heard) return;
        heard = events;
        events.onItemAdded += Count;
        events.onItemRemoved += (item, amount, _) => used += IsYarn(item) ? amount : 0;
    }

    /// <summary>A line for each stop of the plan that has been reached since the last call.</summary>
    public void TellStops(int currentLevel, Action<string>? tell)
    {
        foreach (var stop in plan.Where(stop => stop.Level > told && stop.Level < currentLevel))
        {
            tell?.Invoke($"After level {stop.Level}: {Sum()} Planned: {stop.Coins} coins, {stop.Diamonds} diamonds, "
                + $"{stop.Spools} spools, {stop.Abilities} abilities");
            told = stop.Level;
        }
    }

    /// <summary>Says what was earned until now, and what became of it.</summary>
    public string Sum()
    {
        var purse = Core.Get<Inventory>()!;
        int abilities = FashionPowerAbilityMap.Data.Collection.Count(it => it.UnlockValue <= purse.FashionPowerAmount);
        int wanted = Unknitted.Sum(static garment => YarnFor(garment).Sum());
        var boosters = Enum.GetValues<BoosterType>().Select(purse.GetBooster).OfType<InventoryItem>();
        return $"{coins} coins, {diamonds} diamonds, {coupons} coupons and {spools} spools are earned, of which {used} "
            + $"are used and {wanted} wanted; {purse.FashionPowerAmount} fashion power, {abilities} abilities; unused "
            + string.Join(", ", boosters.Select(static it => $"{it.quantity} {it.item?.name}")) + ".";
    }

    void Count(InventoryItem item, int amount, Payload payload)
    {
        if (item.baseGUID == GuidHelper.CoinsGUID) coins += amount;
        else if (item.baseGUID == GuidHelper.GemsGUID) diamonds += amount;
        else if (item == Core.Get<Inventory>()!.CouponsItem) coupons += amount;
        else if (IsYarn(item)) spools += amount;
    }

    /// <summary>A line for a level that recommends an ability which the player hasn't got.</summary>
    public static void TellShutAbility(Action<string>? tell)
    {
        if (Game.CurrentLevel is not { RecommendedAbility: not AbilityType.None and var ability }) return;
        int power = Core.Get<Inventory>()!.FashionPowerAmount;
        var entry = FashionPowerAbilityMap.Data.Collection.Find(entry => entry.Ability.Type == ability);
        if (entry?.UnlockValue is not { } needed || needed <= power) return;
        tell?.Invoke($"Level {Game.CurrentLevelNumber} recommends {ability}, which needs {needed} fashion power, "
            + $"not {power}");
    }

    /// <summary>The yarn that each layer of a garment takes.</summary>
    public static IEnumerable<int> YarnFor(Item garment) => garment.knittingSettings.values.Select(
        layer => garment.knittingSettings.GetPriceForGeneration(layer.layerName, iteration: 0));

    static bool IsYarn(InventoryItem item) => item.item?.itemTag is ItemTag.CoilItem or ItemTag.PatternItem;
}
