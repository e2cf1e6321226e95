namespace Purlpaws;

/// <summary>What follows from an obstacle's kind and content, and what happens to the content when it goes.</summary>
public static class IBlockLogicExtentions
{
    extension(IBlockLogic logic)
    {
        /// <summary>The name of the obstacle's kind in the session's events.</summary>
        public string blockType => Types.BlockTypeToName(logic.type);

        /// <summary>The obstacle holds something that it releases when it is destroyed.</summary>
        public bool spawning => logic.spawns.Count > 0;

        /// <summary>The next thing to come out is a plain chip of any colour.</summary>
        public bool randomSpawning =>
            logic.spawning && logic.spawns[0].spawnChipIdentity == ChipIdentity.RandomSimpleChip;

        /// <summary>The type of the chip that comes out next; None if no chip does.</summary>
        public ChipType bombType => logic.spawning ? logic.spawns[0].spawnChipIdentity.type : ChipType.None;
    }

    public static int GetLevels(this IBlockLogic logic) => BlockHelper.GetLevels(logic.type);

    /// <summary>Matches and blasts beside the obstacle hit it.</summary>
    public static bool CanBeCrushedByNearSlot(this IBlockLogic logic) => BlockHelper.CanCrushByNearSlot(logic.type);

    public static bool CanItContainChip(this IBlockLogic logic) => BlockHelper.CanContainChip(logic.type);

    /// <summary>A chip of that type will come out of it next.</summary>
    public static bool BlockSpawnsChip(this IBlockLogic logic, ChipType type) =>
        logic.spawning && logic.bombType == type;

    /// <summary>Releases the next thing from the obstacle; false if there was none.</summary>
    /// <param name="notify">Tell the level of a new chip.</param>
    /// <param name="isDone">False while more parts of the same obstacle have yet to let theirs out.</param>
    public static bool SpawnBomb(this IBlockLogic logic, bool notify = true, bool isDone = true) =>
        logic.SpawnBomb(logic.spawns, notify, isDone);

    /// <summary>Releases the first chip; obstacles above it go too, and count as destroyed.</summary>
    public static bool SpawnToChip(this IBlockLogic logic, bool notify = true, bool isDone = true)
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
        return logic.SpawnBomb(rest, notify, isDone);
    }

    public static bool SpawnBomb(this IBlockLogic logic, List<LevelSpawnIdentity>? spawnList, bool notify, bool isDone)
    {
        if (spawnList is null or [] || Core.Get<FieldAssistant>() is not { } board) return false;
        if (!board.Spawn(logic.slot.coord, spawnList, notify)) return false;

        Core.Map<SessionAssistant>(static session => session.GetMovementID());
        if (isDone) logic.FinishedCrush();
        return true;
    }

    /// <summary>
    /// Tells that all contents of the obstacle are out: new obstacles of several parts find each other now.
    /// </summary>
    public static void FinishedCrush(this IBlockLogic logic) =>
        Core.Map<SessionEventBus>(static bus => bus.MultiBlockerInitReady());
}
