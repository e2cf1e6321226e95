/*
 * Sends to the debug panel only the amounts whose dirty flag is set, then clears the flag, so an
 * unchanged balance is not logged again.
 */
namespace Purlpaws;

// The balances on the debug panel.
public sealed partial class Inventory
{
    const string Balances = "Balances";

    /// <summary>
    /// Starts true so that the first pass logs the score; RecalculateFashionPower sets it again.
    /// </summary>
    bool _isFpDebugDirty = true;

    protected override void OnFrame()
    {
        // The currency properties below throw until SetupInitialInventory has filled their map.
        // While the category is off, the flags stay set, so pending changes are logged once it is
        // on.
        if (!initialized || !DebugPanel.GetCategoryStatus(Balances)) return;
        ShowBalance("Coins number: ", CoinsItem);
        ShowBalance("Diamonds number: ", DiamondsItem);
        ShowBalance("CouponsItem number: ", CouponsItem);
        if (_isFpDebugDirty) DebugPanel.Log("FP number: ", Balances, FashionPowerAmount);
        _isFpDebugDirty = false;
        foreach (var (color, coil) in inventoryCoils)
            if (coil.isDirty) ShowBalance($"Number of {color} is", coil);
        foreach (var owned in _inventoryItems.Values)
            if (owned is { isDirty: true, item.itemTag: ItemTag.PatternItem })
                ShowBalance($"Number of {owned.item.localizedName.value} is", owned);
        foreach (var (type, booster) in boosters)
            if (booster.isDirty) ShowBalance($"{type}count: ", booster);
    }

    static void ShowBalance(string name, InventoryItem stack)
    {
        if (stack.isDirty) DebugPanel.Log(name, Balances, stack.quantity);
        stack.isDirty = false;
    }
}
