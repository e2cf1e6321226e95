/*
 * Adds the carpet, which has one colour and can cover several cells: JoinCarpet lists the
 * coordinates of all parts in the first one.
 */
namespace Purlpaws;

public static partial class LevelText
{
    static void AddCarpet() => obstacles["carpet"] = new(BlockType.BlockerZone, BlockerZone.MaxChipsCount)
    {
        ReadDetails = ReadOneColor("carpet12-red"), Join = JoinCarpet, Check = CheckColors,
    };

    static void JoinCarpet(List<Part> parts)
    {
        CheckAppearTogether(parts, "carpet");
        parts[0].data.coords = parts.ConvertAll(static part => part.coord);
    }
}
