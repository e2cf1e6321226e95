using Purlpaws.EventSystem;

namespace Purlpaws.Tools;

/// <summary>
/// What a player has earned on the journey, and what the plan says. The plan also counts votes, chests and parties,
/// which the journey passes by: by level 200 some 6,000 coins and 60 diamonds.
/// </summary>
sealed class Ledger
{
    /// <summary>The plan, for an average player. "Level" is the last one won by then.</summary>
    sealed record Stop(int Level, int Day, int Coins, int Diamonds, int Spools, int Abilities)
    {
        /// <summary>The least that opens so many abilities.</summary>
        public int FashionPower => 5 * Abilities * (Abilities + 1);
    }

    static readonly Stop[] plan =
    [
        new(0, 0, 300, 20, 0, 0), new(10, 1, 1100, 20, 60, 2), new(50, 5, 5300, 60, 350, 7),
        new(100, 13, 11500, 140, 800, 11), new(200, 30, 24000, 320, 1900, 20),
    ];

    InventoryEventBus? heard;
    int coins, diamonds, spools, told;

    /// <summary>The day on which an average player plays that level.</summary>
    public static int DayOf(int level)
    {
        int next = Array.FindIndex(plan, stop => stop.Level >= level);
        if (next <= 0) return plan[^1].Day;
        var (from, to) = (plan[next - 1], plan[next]);
        double way = (level - from.Level) / (double)(to.Level - from.Level);
        return from.Day + (int)Math.Ceiling((to.Day - from.Day) * way);
    }

    /// <summary>Has to be called again after each start.</summary>
    public void Listen()
    {
        if (Core.GetOrDefault<InventoryEventBus>() is not { } events || events == heard) return;
        heard = events;
        events.onItemAdded += Count;
    }

    /// <summary>A line for each stop of the plan that has been reached since the last call.</summary>
    public void TellStops(int currentLevel, Action<string>? tell)
    {
        foreach (var stop in plan.Where(stop => stop.Level > told && stop.Level < currentLevel))
        {
            int power = Core.Get<Inventory>()!.FashionPowerAmount;
            int abilities = FashionPowerAbilityMap.Data.Collection.Count(entry => entry.UnlockValue <= power);
            tell?.Invoke($"After level {stop.Level}, earned (planned): {coins} ({stop.Coins}) coins, "
                + $"{diamonds} ({stop.Diamonds}) diamonds, {spools} ({stop.Spools}) spools; "
                + $"{power} ({stop.FashionPower}) fashion power, {abilities} ({stop.Abilities}) abilities");
            told = stop.Level;
        }
    }

    void Count(InventoryItem item, int amount, Payload payload)
    {
        if (item.baseGUID == GuidHelper.CoinsGUID) coins += amount;
        else if (item.baseGUID == GuidHelper.GemsGUID) diamonds += amount;
        else if (item.item?.itemTag is ItemTag.CoilItem or ItemTag.PatternItem) spools += amount;
    }
}
