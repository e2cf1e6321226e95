namespace Purlpaws;

/// <summary>
/// Timed knittings whose piece is gone would block the needles for ever. At the start, and when a screen meets one,
/// they end as if the player had stopped them.
/// </summary>
sealed class OrphanedKnittings : Component
{
    protected override void OnStart() =>
        this.WaitForSubsystem<Inventory>(static inventory => inventory.initialized, Drop);

    public static void Drop(Inventory inventory)
    {
        foreach (var entry in PlayerSave.Character.timeKnittingItems.ToArray())
        {
            if (inventory.GetInventoryItemByGUID(entry.itemRefGuid) != null) continue;
            TimeKnittingManager.RemoveTimeKnitEntry(entry.itemRefGuid);
            Knitting.GiveOlderCopyBack(entry);
            ReturnKnitYarns.GiveBack(entry.spentCoils);
        }
    }
}
