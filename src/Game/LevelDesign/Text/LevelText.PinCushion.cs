/*
 * Adds the word "cushion", with one colour that the level must have chips of, and the goal
 * "cushions" for the cells that hold one.
 */
namespace Purlpaws;

public static partial class LevelText
{
    static void AddPinCushion()
    {
        obstacles["cushion"] = new(BlockType.PinCushion, 5)
        {
            ReadDetails = ReadOneColor("cushion3-red"), Check = CheckColors,
        };
        goals["cushions"] = (FieldTarget.PinCushion, static (level, words) => level.targetPinCushionCount =
            CountCellsWith(level, words, static layer => layer.blockIdentity.blockType == BlockType.PinCushion));
    }
}
