/*
 * Adds the word "pot" and its "vine" line. ReadVine puts one Vine block into each cell after the
 * pot's and lists these cells in the pot's coords, by which CheckPot later sees whether a whole
 * pot got its vine.
 */
namespace Purlpaws;

public static partial class LevelText
{
    static void AddVine()
    {
        obstacles["pot"] = new(BlockType.VineRoot, VineRoot.MaxLevels) { Check = CheckPot };
        AddSetting("vine", ReadVine);
    }

    /// <summary>"vine 3,3 3,6 5,6 grown 2": from a pot, corner to corner; two pieces are out at first.</summary>
    static void ReadVine(LevelProfile level, Words words)
    {
        var path = words.Path(level, "vine");
        if (FindObstacle(level, path[0], BlockType.VineRoot) is not { blockIdentity.level: VineRoot.MaxLevels } pot)
            throw words.Fault("a vine begins at a whole pot");
        // At most the number of pieces, as the path also counts the pot's cell.
        int grown = words.TakeIf("grown") ? words.Number(0, path.Count - 1) : 0;
        // The side on which the vine leaves the pot; each piece stores this one, even past a
        // corner.
        var side = BlockHelper.SideToBlockSlotFlags(Utils.SideFromCoords(path[0], path[1]));

        foreach (var (index, coord) in path.Skip(1).Index())
        {
            // The cell must have a single layer without an obstacle. Pieces become obstacles at
            // once, so crossing vines fail here too.
            if (level.GetSlotDataAt(coord)!.spawnSettings is not [{ spawnBlock: false } layer])
                throw words.Fault($"there is an obstacle or another vine at {Text(coord)}");
            layer.spawnParams |= SpawnParams.Block;
            layer.spawnBlockData = new LevelSpawnBlockData
            {
                blockIdentity = new BlockIdentity(BlockType.Vine, ChipColor.None, 1),
                blockFlags = BlockHelper.SwitchFlag(side, BlockSlotFlags.VineEnabled, index < grown),
                rootCoord = path[0], childId = index,
            };
            pot.coords.Add(coord);
        }
    }

    static void CheckPot(LevelProfile level, Part pot)
    {
        if (pot.Covers.Count > 0) throw pot.Fault("nothing can hold the pot");
        // Only a pot at full level needs a vine.
        if (pot.data is { coords: [], blockIdentity.level: VineRoot.MaxLevels })
            throw pot.Fault("there is no \"vine\" for the pot");
    }
}
