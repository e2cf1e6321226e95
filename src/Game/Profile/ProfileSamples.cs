/*
 * Shows the two popups of the save choice with invented saves: level 12 against level 118, then
 * the confirmation for the latter. The popups are created by template name, so
 * ResolveSaveDataUI.Register must have run before a sample is built.
 */
namespace Purlpaws;

/// <summary>The choice between two saves.</summary>
sealed class ProfileSamples : SampleSet
{
    static readonly DateTime evening = new(2026, 2, 27, 21, 45, 0);

    protected override Sample[] Samples =>
    [
        new(Footprint.PopupResolveSave, "", () => Create<ResolveSaveDataUI>(Footprint.PopupResolveSave)
            .ShowComparison(Save(12, 3400, 20), Save(118, 12650, 140), false)),
        new(Footprint.PopupResolveConfirmation, "",
            () => Create<ResolveSaveConfirmationUI>(Footprint.PopupResolveConfirmation).Fill(Save(118, 12650, 140),
                new() { localizationKey = "save/online_game" }, new() { localizationKey = "save/confirm" }, evening)),
    ];

    static PersistedData Save(int level, int coins, int diamonds)
    {
        // Names the items that stand for coins and diamonds, so that the amounts are stored as
        // inventory entries like a player's own.
        var items = new Inventory.InventoryInitialData();
        var save = new PersistedData();
        save.importantData.currentLevel = level;
        save.importantData.lastSave = Device.Now;
        save.importantData.inventoryData.Add(new InventoryItemData(items.coinsItem, coins));
        save.importantData.inventoryData.Add(new InventoryItemData(items.diamondsItem, diamonds));
        return save;
    }
}
