/*
 * Teaches the level text about fireworks: AddFirework enters the word with its reader, joiner and
 * check. ReadFirework turns the details into type flags, which Firework.OnSpawn later unpacks, and
 * CheckFirework rejects a layout with uneven carpets.
 */
namespace Purlpaws;

public static partial class LevelText
{
    static void AddFirework() => obstacles["firework"] = new(BlockType.Firework, 99)
    {
        ReadDetails = ReadFirework, Join = static parts => JoinSquare(parts, "firework"), Check = CheckFirework,
    };

    /// <summary>"firework3-bird-flower": the specials that it wants.</summary>
    static void ReadFirework(Words line, string[] details, LevelSpawnBlockData firework)
    {
        // Without a type, TryCollectChip would match no chip and the firework's level could never
        // fall.
        if (details.Length == 0) throw line.Fault("a firework wants specials, such as firework3-bird");
        foreach (string word in details)
        {
            if (!chips.TryGetValue(word, out var type) || !Chip.IsPowerupOrMulti(type))
                throw line.Fault($"no special is called \"{word}\"");
            // Flags are merged, so a repeated word changes nothing and the order of the words is
            // lost.
            firework.typeFlags |= M3Helper.ChipTypeToFlag(type);
        }
    }

    /// <summary>Its four parts have to appear together, and only one carpet over them all sees to that.</summary>
    static void CheckFirework(LevelProfile level, Part part)
    {
        var carpet = CarpetOver(level.GetSlotDataAt(part.data.rootCoord)!);
        if (part.Covers.Count != (carpet == null ? 0 : 1) || CarpetOver(part.cell) != carpet)
            throw part.Fault("only one carpet can lie over the firework");

        // A carpet is known by its root coordinate, and null means none. Cells with roots (2, 3)
        // and (4, 3) lie under different carpets, so the check fails, as it does when just one of
        // them is covered.
        static int2? CarpetOver(LevelSlotData cell) => cell.GetBlockIdentity(0).blockType == BlockType.BlockerZone
            ? cell.spawnSettings[0].spawnBlockData.rootCoord : null;
    }
}
