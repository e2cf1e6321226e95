/*
 * Gives economy tests a game that already stands at the map, with short ways to find, give, buy
 * and count items by name. The helpers work on the running game through Core, so what they change
 * lasts for the rest of the test. Document is the save in memory, while OnDisk loads what was
 * really written; comparing them shows what a restart would keep.
 */
using Purlpaws.Abilities;

namespace Purlpaws.Tests.Economy;

/// <summary>A new player with the shipped items and packages, which tests name as the tables do.</summary>
public abstract class EconomyTest : GameTest
{
    protected readonly Stage Stage;

    protected EconomyTest()
    {
        Stage = StartGame();
        Stage.SkipToMap();
    }

    /// <summary>
    /// Asks Core at each use and keeps nothing, so after Restart a test gets the object that Core
    /// holds then.
    /// </summary>
    protected static Inventory Inventory => Core.Get<Inventory>()!;
    protected static StoreManager Store => Core.Get<StoreManager>()!;
    protected static ItemDB Items => Core.Get<ItemDB>()!;
    protected static PersistedData Document => Core.Get<SaveGameAssistant>()!.userProfile.persistedData;

    protected static int Level { set => Document.importantData.currentLevel = value; }

    protected static Item Kind(string name) => Items.GetItemByName(name)!;
    protected static Package Sold(string name) => Store.GetPackage(NameOrGuid.Resolve($"package/{name}"))!;
    protected static InventoryItem Piece(string name) => Inventory.GetOrCreateInventoryItemByGUID(Kind(name).guid);
    /// <summary>
    /// Creates no record, unlike Piece: a kind without one counts as 0. A name that no item has
    /// throws in both.
    /// </summary>
    protected static int CountOf(string name) => Inventory.GetInventoryItemByBaseGUID(Kind(name).guid)?.quantity ?? 0;

    protected static void Give(string name, int count = 1) => Assert.True(Inventory.IncCount(Piece(name), count));

    /// <summary>The pet has that ability without any fashion power, at that strength.</summary>
    protected static void GiveAbility(AbilityType type, int strength)
    {
        var entries = FashionPowerAbilityMap.Data.Collection.FindAll(static entry => entry.UnlockValue == 0);
        entries.Add(new() { Ability = { Type = type, Level = 1 } });
        // DistinctBy keeps the first of each type, so an entry that already unlocks at 0 wins over
        // the one added above.
        Configuration.AbilityMapB = new() { Collection = [.. entries.DistinctBy(static entry => entry.Ability.Type)] };
        Core.Get<ItemStatsLevelDB>()!.Get(stat => stat.type == type)!.InitialValue = strength;
        // Has to come last, after the map and the strength are both in place.
        Inventory.RecalculateFashionPower(initial: false);
    }

    /// <summary>A package that no table has.</summary>
    protected static Package Pack(Price price, params (string Item, int Quantity)[] entries) => new()
    {
        packageGUID = "test",
        configPrice = new ConfigPrice("", price),
        entryData = [.. entries.Select(static entry => new PackageEntryData
        {
            itemGUID = Items.GetItemByName(entry.Item)?.guid ?? entry.Item, quantity = entry.Quantity,
        })],
    };

    /// <summary>Buys a package; null if that has worked. Either way, exactly one callback has to run.</summary>
    protected static PurchaseFailCode? Buy(Package package, int count = 1, int discount = 0)
    {
        // Both callbacks write to one list, so Single fails if none runs, if one runs twice or if
        // both run. It is read right after the call, so an answer that comes later counts as none.
        var answers = new List<PurchaseFailCode?>();
        Store.DoRegularPurchase(package, () => answers.Add(null), (_, code) => answers.Add(code), count, discount);
        return Assert.Single(answers);
    }

    /// <summary>Every record's kind and quantity, as text.</summary>
    protected static string Belongings(PersistedData document) => string.Join('\n',
        document.importantData.inventoryData.Select(static record => $"{record.guid} {record.quantity}"));

    internal static PersistedData OnDisk()
    {
        // Lets outstanding writes end first; otherwise the load could return an older state.
        SaveFiles.Finish();
        return SaveGameAssistant.LoadUserProfile().persistedData;
    }

    /// <summary>
    /// Without an argument no time passes, as the default TimeSpan is zero.
    /// </summary>
    protected void Restart(TimeSpan after = default)
    {
        Stage.Restart(after);
        Stage.SkipAchievements();
        Stage.SkipToMap();
    }
}
