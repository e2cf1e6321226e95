namespace Purlpaws;

/// <summary>At the start, drops timed knittings whose piece is gone: they would block the needles for ever.</summary>
sealed class OrphanedKnittings : Component
{
    protected override void OnStart() =>
        this.WaitForSubsystem<Inventory>(static inventory => inventory.initialized, Drop);

    static void Drop(Inventory inventory)
    {
        foreach (var entry in Knitting.Saved.characterData.timeKnittingItems.ToArray())
        {
            if (inventory.GetInventoryItemByGUID(entry.itemRefGuid) == null)
                TimeKnittingManager.RemoveTimeKnitEntry(entry.itemRefGuid);
        }
    }
}
