/*
 * Adds the firework, which wants special chips rather than colours. ReadFirework gathers them from
 * the words behind its name, and JoinFirework makes one firework of the parts of a square.
 */
namespace Purlpaws;

public static partial class LevelText
{
    static void AddFirework() => obstacles["firework"] = new(BlockType.Firework, 99)
    {
        ReadDetails = ReadFirework, Join = JoinFirework,
    };

    /// <summary>"firework3-bird-flower": the specials that it wants.</summary>
    static void ReadFirework(Words line, string[] details, LevelSpawnBlockData firework)
    {
        if (details.Length == 0) throw line.Fault("a firework wants specials, such as firework3-bird");
        foreach (string word in details)
        {
            if (!chips.TryGetValue(word, out var type) || !Chip.IsPowerupOrMulti(type))
                throw line.Fault($"no special is called \"{word}\"");
            // The flags are combined, so naming a special twice changes nothing.
            firework.typeFlags |= M3Helper.ChipTypeToFlag(type);
        }
    }

    static void JoinFirework(List<Part> parts)
    {
        JoinSquare(parts, "firework");
        CheckAppearTogether(parts, "firework");
    }
}
