/*
 * Adds the word "soap" and its "slide" line. ReadSlide stores the path in the coords of the one
 * soap it crosses, and CheckSoap, which runs after all settings, refuses a soap whose coords are
 * still empty.
 */
namespace Purlpaws;

public static partial class LevelText
{
    static void AddSoap()
    {
        obstacles["soap"] = new(BlockType.Soap, 1, ".", isShut: true) { Check = CheckSoap };
        AddSetting("slide", ReadSlide);
    }

    /// <summary>"slide 0,2 5,2 5,4": from corner to corner, over the cell of one soap.</summary>
    static void ReadSlide(LevelProfile level, Words words)
    {
        var path = words.Path(level, "slide");
        var soaps = path.Select(coord => FindObstacle(level, coord, BlockType.Soap)).OfType<LevelSpawnBlockData>();
        // The soap may lie at any depth and anywhere on the path, not just at its start.
        if (soaps.ToList() is not [var soap]) throw words.Fault("a slide leads over exactly one soap");

        foreach (var cell in level.data)
        {
            // A soap without a slide yet takes no cells. Its coords are set only after this loop,
            // so a second slide over the same soap is refused as well.
            var taken = FindObstacle(level, cell.coord, BlockType.Soap)?.coords ?? [];
            foreach (var coord in taken.Intersect(path)) throw words.Fault($"two slides meet at {Text(coord)}");
        }
        soap.coords = path;
    }

    static void CheckSoap(LevelProfile level, Part soap)
    {
        if (soap.data.coords.Count == 0) throw soap.Fault("there is no \"slide\" for the soap");
        // Nets and eggs show what they hold before it is there.
        if (soap.Covers.Exists(static cover => cover.blockIdentity.blockType is BlockType.Net or BlockType.Egg))
            throw soap.Fault("no net or egg can hold the soap");
    }
}
