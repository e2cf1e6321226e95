/*
 * Reads what stands in one cell of the board's text. ReadCell cuts off the pillow and the bubble,
 * then ReadThing takes the rest apart from the outside in, calling itself for what is in brackets,
 * until ReadChip reads a plain chip. The result is a list of layers with the outermost first. A
 * word that fits nothing ends in a fault of the line it came from.
 */
namespace Purlpaws;

public static partial class LevelText
{
    static readonly Dictionary<string, ChipType> chips = new()
    {
        ["flower"] = ChipType.SimpleBomb,
        ["button"] = ChipType.CrossBomb,
        ["row"] = ChipType.HorBomb,
        ["column"] = ChipType.VertBomb,
        ["bird"] = ChipType.Bird,
        ["multi"] = ChipType.MultiColorBomb,
        ["toy"] = ChipType.Sugar,
        ["duck"] = ChipType.Duck,
        ["thimble"] = ChipType.Thimble,
        ["chick"] = ChipType.Chick,
    };

    /// <summary>The colours by name, and by a letter for boards on which every chip matters.</summary>
    static readonly Dictionary<string, ChipColor> colors = new(
        Types.genColors.Select(static color =>
            KeyValuePair.Create(Types.ChipColorToName(color).ToLowerInvariant(), color)))
    {
        // These entries are set through the indexer after the full names are in, so an equal key
        // would be replaced and not throw.
        ["r"] = ChipColor.Red,
        ["g"] = ChipColor.Green,
        ["b"] = ChipColor.Blue,
        ["y"] = ChipColor.Yellow,
        ["p"] = ChipColor.Purple,
        ["k"] = ChipColor.Pink,
        ["l"] = ChipColor.Lemon,
        ["f"] = ChipColor.Fish,
    };

    /// <summary>"net2(bird-red)@~1": a net of two hits over a red bird, a bubble above and a pillow below.
    /// Null is a hole.</summary>
    static LevelSlotData? ReadCell(Words row, int2 coord)
    {
        string text = row.Take("a cell");
        if (text == "#") return null;

        var cell = new LevelSlotData(coord) { gravity = Side.Bottom };
        // The pillow is cut off first, so it has to stand last: in bird~1@2 the text behind ~
        // would be 1@2, which is refused.
        cell.pillowLevel = TakeLayer(row, ref text, '~');
        cell.bubbleLevel = TakeLayer(row, ref text, '@');
        if (text == "|")
            cell.slotFlags = SlotFlags.Tube;
        else
            cell.spawnSettings = ReadThing(row, text);

        // An id is the layer's place in the list, 0 for the outermost.
        for (int i = 0; i < cell.spawnSettings.Count; i++) cell.spawnSettings[i].id = i;
        return cell;
    }

    /// <summary>
    /// Gives 0 without the mark and 1 for a bare one, and shortens the text to what stands before
    /// it: net@2 gives 2 and leaves net.
    /// </summary>
    static int TakeLayer(Words row, ref string text, char mark)
    {
        int at = text.LastIndexOf(mark);
        if (at < 0) return 0;
        string level = text[(at + 1)..];
        if (level is not ("" or "1" or "2")) throw row.Fault($"behind {mark} stands 1 or 2, not \"{level}\"");
        text = text[..at];
        return level == "2" ? 2 : 1;
    }

    /// <summary>A chip, or an obstacle and behind it what comes out.</summary>
    static List<LevelSpawnIdentity> ReadThing(Words line, string text)
    {
        string name = text.Split('(')[0];
        if (ReadObstacle(line, name) is not var (cover, obstacle))
        {
            var (identity, extra) = ReadChip(line, text);
            var data = new SpawnChipData(identity, extra);
            return [new LevelSpawnIdentity(identity.type, identity.color) { spawnChipData = data }];
        }
        if (name != text && !text.EndsWith(')')) throw line.Fault($"\"{text}\" lacks its )");

        // For net2(bird-red) the name is net2 and the inside bird-red. Without brackets the
        // obstacle's own holds is used, and null there means that nothing is inside.
        string? inside = name == text ? obstacle.holds : text[(name.Length + 1)..^1];
        var layers = inside == null ? [] : ReadThing(line, inside);

        // A chip under a cover lies there from the start; what is in a box comes out of it.
        if (BlockHelper.CanContainChip(obstacle.type) && layers is [{ spawnBlock: false } chip, ..])
        {
            cover.spawnParams |= SpawnParams.Chip;
            cover.spawnChipData = chip.spawnChipData;
            // The chip now belongs to the cover's own layer and must not come again as a second
            // one.
            layers.RemoveAt(0);
        }
        // This is tested after a chip has moved into its cover, so only what is left over counts
        // as held.
        if (layers.Count > 0 && obstacle.isShut) throw line.Fault($"\"{WordOf(name)}\" can't hold \"{inside}\"");

        layers.Insert(0, cover);
        return layers;
    }

    /// <summary>"." is any chip, "blue" a blue one, "bird" a bird of any colour, "bird-blue" a blue one,
    /// "+5" five moves.</summary>
    static (ChipIdentity identity, SpawnExtraData extra) ReadChip(Words line, string text)
    {
        if (text == ".") return (ChipIdentity.RandomSimpleChip, default);
        if (colors.TryGetValue(text, out var plain)) return (new ChipIdentity(ChipType.SimpleChip, plain), default);
        if (ReadRing(line, text) is { } ring) return ring;
        // One digit from 1 to 9 is allowed: +5 gives '5' - '0' = 5, while +10 doesn't fit the
        // pattern and is refused below.
        if (text is ['+', >= '1' and <= '9' and var amount])
            return (new ChipIdentity(ChipType.ExtraMoves, ChipColor.Uncolored),
                new SpawnExtraData(ExtraDataType.ExtraMovesAmount, amount - '0'));

        string[] parts = text.Split('-');
        if (parts.Length > 2 || !chips.TryGetValue(parts[0], out var type))
            throw line.Fault($"nothing is called \"{text}\"");

        var color = type == ChipType.MultiColorBomb ? ChipColor.Universal
            : M3Helper.IsNoneColorType(type) ? ChipColor.Uncolored
            : ChipColor.Random;
        if (parts.Length == 2)
        {
            // Only a type whose colour is still Random can take one, so multi-red is refused. That
            // test comes first because TryGetValue overwrites color.
            if (color != ChipColor.Random || !colors.TryGetValue(parts[1], out color) || color == ChipColor.Fish)
                throw line.Fault($"there is no \"{text}\"");
        }
        return (new ChipIdentity(type, color), default);
    }
}
