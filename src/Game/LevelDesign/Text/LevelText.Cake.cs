/*
 * Adds the bead box and the cake, two obstacles that want given colours. ReadWantedColors serves
 * both and takes the allowed number of colours from BlockHelper; JoinCake then makes one cake of
 * the parts that belong together.
 */
namespace Purlpaws;

public static partial class LevelText
{
    static void AddCake()
    {
        obstacles["beads"] = new(BlockType.CakeSmall, 1) { ReadDetails = ReadWantedColors, Check = CheckColors };
        obstacles["cake"] = new(BlockType.Cake, 1)
        {
            ReadDetails = ReadWantedColors, Join = JoinCake, Check = CheckColors,
        };
    }

    /// <summary>"cake-red-red-blue": a colour for each bead or cupcake.</summary>
    static void ReadWantedColors(Words line, string[] details, LevelSpawnBlockData data)
    {
        var type = data.blockIdentity.blockType;
        var (least, most) = BlockHelper.GetMinMaxColors(type);
        if (details.Length < least || details.Length > most)
        {
            string rule = type == BlockType.Cake ? $"a cake has {least} to {most}" : $"a bead box has {most}";
            throw line.Fault($"{rule} colours, not {details.Length}");
        }
        data.colors.AddRange(details.Select(detail => ReadYarnColor(line, detail)));
    }

    static void JoinCake(List<Part> parts)
    {
        JoinSquare(parts, "cake");
        CheckAppearTogether(parts, "cake");
        // The first part stays the cake and keeps the colours. The others become CakePart and lose
        // theirs, or the wanted colours would be there once for each part.
        foreach (var part in parts.Skip(1))
        {
            part.data.blockIdentity = part.data.blockIdentity with { blockType = BlockType.CakePart };
            part.data.colors.Clear();
        }
    }
}
