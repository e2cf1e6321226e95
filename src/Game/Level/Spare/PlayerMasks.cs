using static Purlpaws.Helpers;

namespace Purlpaws;

/// <summary>Shows its object only in some builds of the game.</summary>
public sealed class EnvTypeMask : AMask
{
    public required EnvBool visible { get; init; }

    public override bool CheckMaskingCondition() => visible.value;
}

/// <summary>Shows its object by how many of an item the player has.</summary>
public sealed class ItemMask : AMask
{
    public required InventoryItem item { get; init; }
    public ComparisonOperator mustBe { get; init; }
    public int value { get; init; } = 1;

    public override bool CheckMaskingCondition() => Compare(item.quantity, value, mustBe);

    protected override void OnEnable()
    {
        base.OnEnable();
        ItemCounter.refresh += Refresh;
    }

    protected override void OnDisable() => ItemCounter.refresh -= Refresh;
}

/// <summary>Shows its object once the player's level has opened an item.</summary>
public sealed class ItemRestrictionMask : AMask
{
    public required string itemGuid { get; init; }

    public override bool CheckMaskingCondition() =>
        Core.GetOrDefault<ItemDB>()?.IsItemAvailable(itemGuid, out _) ?? false;
}
