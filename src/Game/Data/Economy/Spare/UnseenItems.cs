namespace Purlpaws;

public static class UnseenItems
{
    extension(UserProfile)
    {
        /// <summary>
        /// Those of the given items that a level has unlocked and that the player hasn't seen in the shop yet. With the
        /// check of the inventory, owned ones are left out, too.
        /// </summary>
        public static List<string> GetUnseenItemGuids(IEnumerable<string> itemGuids, bool checkInventory)
        {
            var kinds = Core.Get<ItemDB>()!;
            var inventory = checkInventory ? Core.Get<Inventory>() : null;
            var seen = PlayerSave.Character.itemsAlreadySeen;
            return itemGuids.Where(guid => guid != "" && !seen.Contains(guid) &&
                inventory?.GetInventoryItemByBaseGUID(guid) == null &&
                kinds.IsItemAvailable(guid, out int restriction) && restriction != 0).ToList();
        }
    }
}
