/*
 * Waits until the inventory is initialized, then adds two buttons to the debug panel, both under
 * the inventory's category.
 */
namespace Purlpaws;

/// <summary>What the needles add to the inventory's buttons on the debug panel.</summary>
sealed class KnittingCheats : Component
{
    const string Category = "Inventory";

    protected override void OnStart() =>
        this.WaitForSubsystem<Inventory>(static inventory => inventory.initialized, static _ => AddButtons());

    static void AddButtons()
    {
        // The flag is read at each press, not when the button is added, so every press turns it
        // round.
        DebugPanel.AddDelegate("hide/show layer info on tag", Category,
            static () => KnittingPriceTag.SetDebugShowLayerOnTag(!KnittingPriceTag.debugShowLayerOnTag));
        DebugPanel.AddDelegate("Knit all available clothes", Category,
            static () => Knitting.KnitAllAvailable(ChipColor.Random));
    }
}
