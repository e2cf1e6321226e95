/*
 * Adds the word "needle" and its Join, which JoinParts calls with the eye first and a clone of the
 * eye's data in each other part; it checks the line and renumbers the parts along it.
 */
namespace Purlpaws;

public static partial class LevelText
{
    static void AddNeedle() =>
        obstacles["needle"] = new(BlockType.ChargedNeedle, ChargedNeedle.HitsPerCell) { Join = JoinNeedle };

    /// <summary>The word is the eye; the arrows lead to it in a straight line.</summary>
    static void JoinNeedle(List<Part> parts)
    {
        var eye = parts[0];
        var line = parts.OrderBy(part => Math.Abs(part.coord.x - eye.coord.x) + Math.Abs(part.coord.y - eye.coord.y))
            .ToList();
        // The nearest part gives the step: an eye at 2,3 with parts at 3,3 and 4,3 has the step
        // 1,0. With the eye in the middle the third part isn't at twice the step.
        if (line.Count < 2 || line.Where((part, i) => part.coord != eye.coord + (line[1].coord - eye.coord) * i).Any())
            throw eye.Fault("a needle needs two or more cells in a line, with its word at one end,");
        CheckAppearTogether(parts, "needle");

        eye.data.coords = line.ConvertAll(static part => part.coord);
        foreach (var (index, part) in line.Index())
        {
            if (part != eye && part.cell.spawnSettings[^1] != part.layer)
                throw part.Fault("only the needle's eye can hide something, not the part");
            // Counted from the eye, not in reading order as JoinParts left it.
            part.data.childId = index;
            part.data.blockIdentity = part.data.blockIdentity with { level = ChargedNeedle.HitsPerCell * line.Count };
        }
    }
}
