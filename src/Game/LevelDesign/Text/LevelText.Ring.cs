namespace Purlpaws;

public static partial class LevelText
{
    /// <summary>"ring2-red": the second piece of a red pyramid; null for a word that is no ring.</summary>
    static (ChipIdentity identity, SpawnExtraData extra)? ReadRing(Words line, string text)
    {
        if (WordOf(text) != "ring") return null;
        if (text.Split('-') is not [[_, _, _, _, >= '1' and <= '5' and var piece], var name])
            throw line.Fault($"a ring has a number from 1 to 5 and a colour, such as ring2-red, not \"{text}\"");

        var color = ReadColor(line, name);
        if (color == ChipColor.Fish) throw line.Fault($"there is no \"{text}\"");
        return (new ChipIdentity(ChipType.PyramidRing, color),
            new SpawnExtraData(ExtraDataType.PyramidRingIndex, piece - '0'));
    }
}
