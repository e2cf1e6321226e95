/*
 * Reads the lines that decide how chips come in and move: gravity, walls, portals, belts and
 * generators. The readers table calls them in that order and after "colours", which the colour
 * checks of the generators need. ReadGenerator gathers a line in a spare LevelSlotData with the
 * help of ReadWhatItMakes, then copies it to each cell that the line names. AddGenerators has to
 * run after these lines, since it goes by the gravity, portal ends and generators that they leave
 * in the cells.
 */
namespace Purlpaws;

public static partial class LevelText
{
    static readonly Dictionary<string, GeneratorFlags> made = new()
    {
        ["icon"] = GeneratorFlags.DrawIcon,
        ["chips"] = GeneratorFlags.Chips,
        ["toys"] = GeneratorFlags.Toys,
        ["thimbles"] = GeneratorFlags.Thimbles,
        ["ducks"] = GeneratorFlags.Ducks,
        ["flower"] = GeneratorFlags.Flower,
        ["bird"] = GeneratorFlags.Bird,
        ["button"] = GeneratorFlags.Button,
        ["row"] = GeneratorFlags.HorLine,
        ["column"] = GeneratorFlags.VertLine,
        ["multi"] = GeneratorFlags.Multicolor,
    };

    /// <summary>
    /// Words that can stand between the kind of wall and its place, several in one line.
    /// </summary>
    static readonly Dictionary<string, WallAbility> wallAbilities = new()
    {
        ["lasts"] = WallAbility.Indestructable,
        ["no-match"] = WallAbility.MatchPrevention,
        ["no-hit"] = WallAbility.BlockHitPrevention,
        ["no-fall"] = WallAbility.BlocksGravity,
    };

    /// <summary>"fall left" for the whole board, "fall left 0,0..3,4" for a part of it.</summary>
    static void ReadFall(LevelProfile level, Words words)
    {
        string name = words.Take("a direction");
        var side = name switch
        {
            "down" => Side.Bottom,
            "up" => Side.Top,
            "left" => Side.Left,
            "right" => Side.Right,
            "nowhere" => Side.Null,
            _ => throw words.Fault($"nothing falls \"{name}\""),
        };
        // Without cells the line is for the whole board. Lines are read in the order of the text,
        // so one for a part has to stand below one for the whole, or it is overwritten.
        foreach (var cell in words.More ? words.Cells(level) : level.data) cell.gravity = side;
    }

    /// <summary>"wall beads 2 under 3,2", "wall bamboo left 3,2..3,5", "wall beads no-fall under 3,2".</summary>
    static void ReadWalls(LevelProfile level, Words words)
    {
        // The place and direction are filled in for each cell below; only beads can have a number,
        // 1 if there is none.
        var wall = words.Take("a kind of wall") switch
        {
            "beads" => new LevelProfile.WallSettings(false, int2.zero, words.HasNumber ? words.Number(1, 2) : 1),
            "bamboo" => new LevelProfile.WallSettings(false, int2.zero, 1, WallType.BambooWall, WallAbility.BambooWall),
            var kind => throw words.Fault($"no wall is made of \"{kind}\""),
        };
        var own = WallAbility.None;
        // Looks at the next word and takes it only if it is an ability, so the loop ends in front
        // of "under" or "left".
        for (; wallAbilities.TryGetValue(words.Next, out var ability); words.Take("")) own |= ability;
        // Named abilities replace those of the kind and don't add to them: "wall bamboo no-fall"
        // has BlocksGravity alone.
        if (own != WallAbility.None) wall = wall with { ability = own };

        string place = words.Take("\"under\" or \"left\"");
        var side = place switch
        {
            "under" => Side.Bottom,
            "left" => Side.Left,
            _ => throw words.Fault($"a wall stands \"under\" cells or \"left\" of them, not \"{place}\""),
        };
        foreach (var cell in words.Cells(level))
        {
            // A wall stands between two cells: "left 3,2" needs a cell at 2,2 as well.
            if (level.GetSlotDataAt(cell.coord + side) == null)
                throw words.Fault($"the wall at {Text(cell.coord)} has only one side");
            if (level.GetWallSettings(cell.coord, side) != null)
                throw words.Fault($"there is a wall already at {Text(cell.coord)}");
            // Each cell gets a wall of its own, always stored as the one below or to the left of
            // that cell.
            level.walls.Add(wall with { isHorizontal = side == Side.Bottom, coord = cell.coord });
        }
    }

    /// <summary>Reads a line such as "portal 3,0 to 6,8".</summary>
    static void ReadPortal(LevelProfile level, Words words)
    {
        var enter = words.Cell(level);
        if (!words.TakeIf("to")) throw words.Fault("a portal leads from one cell \"to\" another");
        var exit = words.Cell(level);
        // An id of 0 means that the cell has no portal end yet.
        if (enter == exit || enter.portalId != 0 || exit.portalId != 0)
            throw words.Fault("a cell has one end of one portal");

        // Both ends share a number, positive where chips enter and negative where they come out: 1
        // and -1 for the first portal, 2 and -2 for the next. The highest id is therefore that of
        // the last pair, and AddGenerators knows an exit by its sign.
        exit.portalId = -(level.data.Max(static cell => cell.portalId) + 1);
        enter.portalId = -exit.portalId;
    }

    /// <summary>"belt 0,2 5,2 5,4": from corner to corner, in the direction of travel.
    /// One of more than two cells that ends beside its first is a loop.</summary>
    static void ReadBelt(LevelProfile level, Words words)
    {
        var path = new List<int2> { words.Cell(level).coord };
        while (words.More)
        {
            var corner = words.Cell(level).coord;
            var way = corner - path[^1];
            // True if both differences are zero or neither is. From 0,2 the corner 5,2 passes,
            // while 5,4 is slanted and 0,2 itself leads nowhere. The loop below needs a straight
            // way to arrive at the corner.
            if (way.x == 0 == (way.y == 0)) throw words.Fault($"the belt to {Text(corner)} isn't straight");
            while (path[^1] != corner) path.Add(path[^1] + Utils.SideFromCoords(path[^1], corner));
        }
        if (path.Count < 2) throw words.Fault("a belt has at least two cells");

        foreach (var coord in path)
        {
            // The corners were looked up as they were read, but the cells between them weren't.
            if (level.GetSlotDataAt(coord) is not { } cell)
                throw words.Fault($"there is no cell for the belt at {Text(coord)}");
            if (cell.slotFlags.HasFlag(SlotFlags.Tube)) throw words.Fault($"there is a tube at {Text(coord)}");
            // The first part finds a belt that crosses itself, the second one that meets an
            // earlier belt. A belt's first cell isn't among its parts, so it is compared
            // separately.
            if (path.FindAll(other => other == coord).Count > 1
                || level.conveyorRootDatas.Exists(belt => belt.coord == coord || belt.Contains(coord)))
                throw words.Fault($"two belts meet at {Text(coord)}");
        }
        // The first cell is the root and the numbers begin at 0 with the second: "belt 0,2 2,2"
        // has the parts 1,2 as 0 and 2,2 as 1.
        level.conveyorRootDatas.Add(new ConveyorRootData(path[0],
            path.Skip(1).Select(static (coord, index) => new ConveyorPartData(coord, index)).ToArray()));
    }

    /// <summary>"gen 3,8 chips toys", "gen 0,8 chips flower 2 every 5",
    /// "gen 1,8 chips only red blue first red +5 bird".</summary>
    static void ReadGenerator(LevelProfile level, Words words)
    {
        var cells = words.Cells(level);
        // Belongs to no board; it only collects what the words say until it is copied to the
        // cells.
        var generator = new LevelSlotData(int2.zero) { generatorFlags = GeneratorFlags.Active };
        while (words.More) ReadWhatItMakes(level, words, generator);
        // "only" and "first" set no flag, so a line with nothing but these fails.
        if ((generator.generatorFlags & (GeneratorFlags.Chips | GeneratorFlags.NonSimpleChips)) == 0)
            throw words.Fault("this generator makes nothing");
        if (generator.generatorFlags.HasFlag(GeneratorFlags.Ducks))
            CheckDuckGenerator(level, words, generator.generatorFlags);

        foreach (var cell in cells)
        {
            // Lines don't add up: a cell takes its generator from a single "gen" line.
            if (cell.generatorFlags != GeneratorFlags.None)
                throw words.Fault($"there is a generator already at {Text(cell.coord)}");
            if (cell.slotFlags.HasFlag(SlotFlags.Tube)) throw words.Fault($"there is a tube at {Text(cell.coord)}");
            cell.generatorFlags = generator.generatorFlags;
            cell.generatorColors = generator.generatorColors;
            cell.generatorQueueConfig = generator.generatorQueueConfig;
            cell.bonusGenerateCount = generator.bonusGenerateCount;
            cell.bonusFrequencyStep = generator.bonusFrequencyStep;
        }
    }

    /// <summary>
    /// Reads one word together with what belongs to it; ReadGenerator calls it until the line is
    /// empty.
    /// </summary>
    static void ReadWhatItMakes(LevelProfile level, Words words, LevelSlotData generator)
    {
        string word = words.Take("what it makes");
        if (word == "only")
        {
            // Colours of several "only" in a line add up.
            generator.generatorColors |= ReadOnlyColors(level, words);
        }
        else if (word == "first")
        {
            // The queue takes all words that are left, so "first" has to be the last thing in the
            // line.
            generator.generatorQueueConfig = ReadQueue(level, words);
        }
        else
        {
            if (!made.TryGetValue(word, out var flag)) throw words.Fault($"no generator makes \"{word}\"");
            generator.generatorFlags |= flag;
            if ((flag & GeneratorFlags.Powerups) == 0) return;
            // There is one amount and one step for the whole generator, so the last bonus named
            // sets both, to 1 where it has no numbers.
            generator.bonusGenerateCount = words.HasNumber ? words.Number(1, 99) : 1;
            generator.bonusFrequencyStep = words.TakeIf("every") ? words.Number(1, 99) : 1;
        }
    }

    static ChipColorFlags ReadOnlyColors(LevelProfile level, Words words)
    {
        var flags = ChipColorFlags.None;
        // Ends at the first word that is no colour, such as "first", and leaves it to
        // ReadWhatItMakes.
        while (words.More && colors.TryGetValue(words.Next, out var color))
        {
            string name = words.Take("");
            // A colour that the level lacks is a fault while "checks" is on; with it off, the
            // colour is dropped without a word.
            if (LevelProfile.GenConfigContainsColor(level.onUpdateGenConfigs, color))
                flags |= M3Helper.ToColorFlags(color);
            else if (level.validateGeneratorColors)
                throw words.Fault($"\"{name}\" isn't among the level's colours");
        }
        return flags;
    }

    static string ReadQueue(LevelProfile level, Words words)
    {
        var entries = new List<string>();
        while (words.More)
        {
            var (identity, extra) = ReadChip(words, words.Take("a chip"));
            var color = identity.color;
            // Only colours in genColors have to be among the level's; others can queue without
            // that.
            if (Types.genColors.Contains(color)
                && !LevelProfile.GenConfigContainsColor(level.onUpdateGenConfigs, color))
                throw words.Fault($"{Types.ChipColorToName(color)} isn't among the level's colours");
            if (identity.type == ChipType.PyramidRing) throw words.Fault("rings don't queue");
            if (identity.type is ChipType.Sugar or ChipType.Chick) throw words.Fault("toys and chicks don't queue");
            // An entry is a number, "_" and the number of the chip's type. The first is the amount
            // for extra moves, so five of them begin with "5_", 0 for uncolored chips and the
            // colour's number for the rest.
            int first = extra.type == ExtraDataType.ExtraMovesAmount ? extra.value
                : color == ChipColor.Uncolored ? 0
                : (int)color;
            entries.Add($"{first}_{(int)identity.type}");
        }
        return string.Join(',', entries);
    }

    /// <summary>Adds plain generators at the cells that have none behind them and would stay empty.</summary>
    static void AddGenerators(LevelProfile level)
    {
        foreach (var cell in level.data)
        {
            // A portal's exit is fed by its entrance, and where gravity is Null nothing falls. A
            // cell with a "gen" line keeps what it has.
            if (cell.generatorFlags != GeneratorFlags.None || cell.portalId < 0 || cell.gravity == Side.Null) continue;
            if (!cell.slotFlags.HasFlag(SlotFlags.Tube) && !HasCellBehind(level, cell))
                cell.generatorFlags = GeneratorFlags.Active | GeneratorFlags.Chips;
        }
    }

    /// <summary>
    /// Tells whether chips can fall in from another cell, against the cell's own gravity and across
    /// gaps.
    /// </summary>
    static bool HasCellBehind(LevelProfile level, LevelSlotData cell)
    {
        var at = cell.coord - cell.gravity;
        // With gravity down at 3,5 and no cell at 3,6, it goes on to 3,7. It stops at the first
        // cell or just past the edge, where the lookup below has to give null.
        while (at.IsItHit(0, 0, level.width - 1, level.height - 1) && level.GetSlotDataAt(at) == null)
            at -= cell.gravity;
        return level.GetSlotDataAt(at) != null;
    }

    /// <summary>
    /// Writes a cell as the level text does, so that a fault can be found there.
    /// </summary>
    static string Text(int2 coord) => $"{coord.x},{coord.y}";
}
