using Purlpaws.MonthlyCollection.Data;

namespace Purlpaws.MonthlyCollection.State;

/// <summary>What the save gets when a player first meets a collection.</summary>
public static class FirstStates
{
    extension(TasksCollectionState)
    {
        /// <summary>The state of a player who has just met these tasks.</summary>
        public static TasksCollectionState? GetState(TasksCollectionData? data)
        {
            if (data is { Tasks.Length: > 0 })
            {
                return new TasksCollectionState(
                    data.Id, [.. data.Tasks.Select(static task => TaskState.Default(task.Id))]);
            }
            GameLogger.Error("TasksCollectionData is invalid!");
            return null;
        }
    }

    extension(CollectionShopState)
    {
        /// <summary>The states of a player who has just met these offers.</summary>
        public static CollectionShopState[]? GetStates(MonthlyCollectionShopData[]? offers)
        {
            if (offers is { Length: > 0 })
            {
                return [.. offers.Select(static offer => new CollectionShopState(offer.PackageGuid, 0,
                    offer.HasAlternativeReward && CollectionShopState.IsAnyOwned(offer.PackageGuid)))];
            }
            GameLogger.Error("MonthlyCollectionShopData is invalid!");
            return null;
        }

        /// <summary>The player has something that is in that package.</summary>
        public static bool IsAnyOwned(string packageGuid) =>
            Core.Get<StoreDB>()?.FindPackageByGUID(packageGuid) is { } package && Core.Get<Inventory>() is { } inventory
            && package.entryData.Exists(entry => inventory.GetInventoryItemByBaseGUID(entry.itemGUID) != null);
    }
}
