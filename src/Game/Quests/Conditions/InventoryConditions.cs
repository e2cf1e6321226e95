namespace Purlpaws;

// Conditions on what the player owns. Each check begins at 0, so one that is still met says so again.

/// <summary>The player owns a number of items that fit a description.</summary>
public sealed class ConditionInventory : BaseCondition
{
    public enum Mode
    {
        /// <summary>Adds up the quantities.</summary>
        Default = 0,

        /// <summary>
        /// Adds up the quantities of pieces with colours or patterns, even if they are still on the needles.
        /// </summary>
        CheckForCraftingTemplatesOnly = 1,

        /// <summary>Counts each piece that is knitted and finished.</summary>
        CheckForCrafterItemsOnly = 2,

        /// <summary>Counts each piece once, whatever its quantity.</summary>
        Unique = 3,
    }

    public Mode mode;
    public ItemDescription? item = new();

    public override bool AllowProgressOverflow => true;

    public List<InventoryItem> GetItems() => OwnedItems.Where(Matches);

    public override void ForceCheck()
    {
        currentProgress = 0;
        var items = GetItems();
        if (mode == Mode.CheckForCrafterItemsOnly)
        {
            foreach (var _ in items.Where(static owned => owned.IsFinished)) currentProgress++;
            return;
        }
        currentProgress = mode switch
        {
            Mode.Default => items.Quantity(),
            Mode.CheckForCraftingTemplatesOnly => items.Where(static owned => owned.IsKnitted).Quantity(),
            Mode.Unique => items.Count,
            _ => 0,
        };
    }

    public override bool LogicalEquals(ICondition? c) =>
        c is ConditionInventory other && base.LogicalEquals(c) && Equals(item, other.item);

    protected override void OnStart()
    {
        Watch<InventoryEventBus>(
            bus => bus.onItemTimeKnitted += OnTimeKnitted, bus => bus.onItemTimeKnitted -= OnTimeKnitted);
        CheckOnEachItem(Matches);
    }

    bool Matches(Item kind) => item?.Matches(kind) == true;

    void OnTimeKnitted(InventoryItem owned)
    {
        if (owned.item is { } kind && Matches(kind)) ForceCheck();
    }
}

/// <summary>The player owns a number of one item.</summary>
public class ConditionInventoryContains : BaseCondition
{
    public string? itemGuid;

    public override bool AllowProgressOverflow => true;

    public List<InventoryItem> GetItems() => OwnedItems.Where(Matches);

    public override void ForceCheck()
    {
        currentProgress = 0;
        if (GetItems() is [var first, ..]) currentProgress = first.quantity;
    }

    public override void Repeat() => currentProgress = 0;

    public override bool LogicalEquals(ICondition? c) =>
        c is ConditionInventoryContains other && base.LogicalEquals(c) && itemGuid == other.itemGuid;

    protected override void OnStart()
    {
        CheckOnEachItem(Matches);
        Watch<ExternalEventBus>(
            bus => bus.onTimeKnittingComplete += ForceCheck, bus => bus.onTimeKnittingComplete -= ForceCheck);
    }

    bool Matches(Item kind) => kind.guid == itemGuid;
}

/// <summary>The player owns a number of one garment: knitted, still to be knitted, or both.</summary>
public sealed class ConditionInventoryContainsCrafted : ConditionInventoryContains
{
    public bool checkForTemplate;
    public bool checkForCrafted;

    public override bool AllowProgressOverflow => false;

    public override void ForceCheck()
    {
        currentProgress = 0;
        var items = GetItems();
        if (checkForCrafted) currentProgress += items.Where(static owned => owned.IsFinished).Quantity();
        if (checkForTemplate) currentProgress += items.Where(static owned => !owned.IsKnitted).Quantity();
    }

    public override bool LogicalEquals(ICondition? c) =>
        c is ConditionInventoryContainsCrafted other && base.LogicalEquals(c)
        && (checkForTemplate, checkForCrafted) == (other.checkForTemplate, other.checkForCrafted);
}

/// <summary>The player owns a number of different items with one tag.</summary>
public sealed class ConditionInventoryCount : BaseCondition
{
    public ItemTag type;

    /// <summary>Becomes the target at the start.</summary>
    public int amount;

    /// <summary>Things for knitting count only with their colours, even if still on the needles.</summary>
    public bool checkKnitted;

    public override bool AllowProgressOverflow => true;

    public override void ForceCheck()
    {
        currentProgress = 0;
        bool onlyKnitted = checkKnitted && type == ItemTag.KnittingItem;
        currentProgress = OwnedItems.Where(Matches).Count(owned => !onlyKnitted || owned.IsKnitted);
    }

    public override bool LogicalEquals(ICondition? c) => c is ConditionInventoryCount && base.LogicalEquals(c);

    protected override void OnStart()
    {
        CheckOnEachItem(Matches);
        targetProgress = amount;
    }

    /// <summary>Wings are only lent: nobody has bought them.</summary>
    bool Matches(Item kind) => kind.itemTag == type && kind.clothesType != ClothesType.Wings;
}

/// <summary>The pet has reached an amount of fashion power.</summary>
public sealed class ConditionFashionPowerCount : BaseCondition
{
    public override bool AllowProgressOverflow => true;

    public override void ForceCheck()
    {
        currentProgress = 0;
        if (Core.GetOrDefault<Inventory>() is { } inventory) currentProgress = inventory.FashionPowerAmount;
    }

    public override bool LogicalEquals(ICondition? c) => c is ConditionFashionPowerCount && base.LogicalEquals(c);

    protected override void OnStart()
    {
        Watch<InventoryEventBus>(
            bus => bus.onFashionPowerAdd += OnFashionPowerAdd, bus => bus.onFashionPowerAdd -= OnFashionPowerAdd);
        CheckWhenReady<Inventory>(static inventory => inventory.initialFPCalculated,
            static (inventory, check) => inventory.onInitialFPCalculate += check,
            static (inventory, check) => inventory.onInitialFPCalculate -= check);
        CheckWhenReady<Character>(static pet => pet.IsStatsReady,
            static (pet, check) => pet.onStatsReady += check, static (pet, check) => pet.onStatsReady -= check);
    }

    void OnFashionPowerAdd(int amount) => ForceCheck();
}

file static class OwnedItems
{
    /// <summary>The owned items that match; none until the inventory is ready.</summary>
    public static List<InventoryItem> Where(Func<Item, bool> matches) =>
        Core.GetOrDefault<Inventory>() is { initialized: true } inventory
            ? [.. inventory.AllInventoryItems.Where(owned => owned.item is { } kind && matches(kind))] : [];

    public static int Quantity(this IEnumerable<InventoryItem> items) => items.Sum(static owned => owned.quantity);
}
