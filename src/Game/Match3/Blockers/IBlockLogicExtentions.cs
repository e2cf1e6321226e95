namespace Purlpaws;

/// <summary>What happens to the things in an obstacle when it goes.</summary>
public static class IBlockLogicExtentions
{
    public static bool CanItContainChip(this IBlockLogic logic) => BlockHelper.CanContainChip(logic.type);

    /// <summary>A chip of that type will come out of it next.</summary>
    public static bool BlockSpawnsChip(this IBlockLogic logic, ChipType type) =>
        logic.spawns.Count > 0 && logic.spawns[0].spawnChipIdentity.type == type;

    /// <summary>Lets the next thing out; false if there was none.</summary>
    public static bool SpawnBomb(this IBlockLogic logic) => Spawn(logic, logic.spawns);

    /// <summary>Lets the first chip out; obstacles above it go too, and count as destroyed.</summary>
    public static bool SpawnToChip(this IBlockLogic logic)
    {
        var rest = new List<LevelSpawnIdentity>();
        foreach (var entry in logic.spawns)
        {
            if (rest.Count == 0 && entry.spawnBlock)
            {
                string name = M3Helper.GetPrefabName(entry.spawnBlockData.blockIdentity.blockType);
                Core.Map<SessionEventBus>(bus => bus.BlockCrush(name, true, logic.slot.coord));
                if (!entry.spawnChip) continue;
                var bare = entry.GetClone();
                bare.spawnParams &= ~SpawnParams.Block;
                rest.Add(bare);
            }
            else if (rest.Count > 0 || entry.spawnChip)
            {
                rest.Add(entry);
            }
        }
        return Spawn(logic, rest);
    }

    static bool Spawn(IBlockLogic logic, List<LevelSpawnIdentity> spawnList)
    {
        if (spawnList.Count == 0 || Core.Get<FieldAssistant>() is not { } board) return false;
        if (!board.Spawn(logic.slot.coord, spawnList, notify: true)) return false;

        Core.Map<SessionAssistant>(static session => session.GetMovementID());
        // Obstacles of several parts set themselves up on this.
        Core.Map<SessionEventBus>(static bus => bus.MultiBlockerInitReady());
        return true;
    }
}
