/*
 * Adds the word "pyramid", with one colour, and the goal "pyramids". CheckPyramid runs for each
 * pyramid once all settings are read, and compares the pieces wanted on the whole board with the
 * rings that lie there.
 */
namespace Purlpaws;

public static partial class LevelText
{
    static void AddPyramid()
    {
        obstacles["pyramid"] = new(BlockType.Pyramid, PyramidRing.Pieces)
        {
            ReadDetails = ReadOneColor("pyramid3-red"), Check = CheckPyramid,
        };
        goals["pyramids"] = (FieldTarget.Pyramid, static (level, words) => level.targetPyramidsCount =
            CountCellsWith(level, words, static layer => layer.blockIdentity.blockType == BlockType.Pyramid));
    }

    static void CheckPyramid(LevelProfile level, Part pyramid)
    {
        // A net shows a copy of what it holds, which would take the rings.
        if (pyramid.Covers.Exists(static cover => cover.blockIdentity.blockType == BlockType.Net))
            throw pyramid.Fault("no net can hold the pyramid");

        var color = pyramid.data.blockIdentity.color;
        var layers = level.data.SelectMany(static cell => cell.spawnSettings).ToList();
        // Pyramids of one colour share their rings: red ones of 2 and 3 want five between them.
        int wanted = layers.Select(static layer => layer.blockIdentity)
            .Where(block => block.blockType == BlockType.Pyramid && block.color == color)
            .Sum(static block => block.level);
        // Rings differ by the index in their extra data, so a second ring2-red adds nothing to the
        // count.
        int there = layers.Where(layer => layer.spawnChipIdentity == new ChipIdentity(ChipType.PyramidRing, color))
            .DistinctBy(static ring => ring.spawnChipData.extraData).Count();
        if (there < wanted) throw pyramid.Fault($"there are only {there} of {wanted} different rings for the pyramid");
    }
}
