using System.Globalization;

namespace Purlpaws;

// How obstacles are written: "word", its number, details behind dashes, and arrows for its further cells.
// A kind with more to say than a number keeps that in a part of this class beside its own code.
public static partial class LevelText
{
    /// <summary>A word for an obstacle.</summary>
    /// <param name="most">The highest number behind the word: mostly the hits it takes.</param>
    /// <param name="holds">What is in it or under it unless the level says otherwise.</param>
    /// <param name="isShut">Nothing ever comes out of it.</param>
    sealed record Obstacle(BlockType type, int most, string? holds = null, bool isTarget = false, bool isShut = false)
    {
        /// <summary>
        /// Reads the words behind the obstacle's dashes into its data; null for a kind without such words.
        /// </summary>
        public Action<Words, string[], LevelSpawnBlockData>? ReadDetails { get; init; }

        /// <summary>For a kind of several cells: checks the shape and finishes the data of the parts. They come in
        /// reading order, the one with the word first; each has a copy of its data, its cell as
        /// <c>rootCoord</c> and its own place in the list as <c>childId</c>.</summary>
        public Action<List<Part>>? Join { get; init; }

        /// <summary>Refuses what only the whole level can tell; asked for each cell, after all settings.</summary>
        public Action<LevelProfile, Part>? Check { get; init; }
    }

    /// <summary>One layer of one cell, and the row of the text that it stands in.</summary>
    readonly record struct Part(LevelSlotData cell, LevelSpawnIdentity layer, Words row)
    {
        public int2 coord => cell.coord;
        public LevelSpawnBlockData data => layer.spawnBlockData;

        /// <summary>The obstacles that have to go before it is seen.</summary>
        public List<LevelSpawnIdentity> Covers => cell.spawnSettings[..cell.spawnSettings.IndexOf(layer)];

        public FormatException Fault(string reason) => row.Fault($"{reason} at {Text(coord)}");
    }

    static readonly Dictionary<string, Obstacle> obstacles = new()
    {
        ["box"] = new(BlockType.Block, 5),
        ["moth"] = new(BlockType.Branch, 2, ".", isShut: true),
        ["net"] = new(BlockType.Net, 2, "."),
        ["egg"] = new(BlockType.Egg, 5, "chick"),
        ["clock"] = new(BlockType.Clock, 99),
        ["pearl"] = new(BlockType.Stone, 5, isTarget: true),
        ["seaweed"] = new(BlockType.Stone, 5),
    };

    internal static IEnumerable<string> ObstacleWords => obstacles.Keys;

    /// <summary>A cell with an arrow belongs to the obstacle that the arrow points to.</summary>
    static readonly Dictionary<string, Side> arrows = new()
    {
        ["<"] = Side.Left, [">"] = Side.Right, ["^"] = Side.Top, ["v"] = Side.Bottom,
    };

    /// <summary>Kinds add their words, settings and goals here, where the tables of all files are ready.</summary>
    static LevelText()
    {
        AddSoap();
        AddBasket();
        AddBag();
        AddFirework();
        AddVine();
        AddCake();
        AddCarpet();
        AddPyramid();
        AddNeedle();
        AddPinCushion();
    }

    /// <summary>A line for the paths of a kind; it can be there more than once, and is read after the others.</summary>
    static void AddSetting(string name, Action<LevelProfile, Words> read)
    {
        readers.Add(name, read);
        repeatable.Add(name);
    }

    /// <summary>"box" of "box3", "basket" of "basket2-red".</summary>
    static string WordOf(string name) => name.Split('-')[0].TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');

    /// <summary>"box3", "basket2-red", "^"; null for a word that is no obstacle.</summary>
    static (LevelSpawnIdentity, Obstacle)? ReadObstacle(Words line, string name)
    {
        var layer = new LevelSpawnIdentity { spawnParams = SpawnParams.Block };
        var data = layer.spawnBlockData;
        if (arrows.TryGetValue(name, out var side))
        {
            // It has no kind until JoinParts has followed the arrow.
            data.blockFlags = BlockHelper.SideToBlockSlotFlags(side);
            return (layer, new Obstacle(BlockType.None, 1));
        }

        string word = WordOf(name);
        if (!obstacles.TryGetValue(word, out var obstacle)) return null;
        string[] details = name.Split('-');
        string number = details[0][word.Length..];
        int hits = BlockHelper.GetSpawnLevel(obstacle.type);
        if (number != "" && (!int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out hits)
            || hits < 1 || hits > obstacle.most))
        {
            throw line.Fault($"\"{word}\" takes 1 to {obstacle.most} hits, not {number}");
        }

        var color = obstacle.type == BlockType.Stone ? ChipColor.Uncolored : ChipColor.None;
        data.blockIdentity = new BlockIdentity(obstacle.type, color, hits);
        data.blockFlags = obstacle.isTarget ? BlockSlotFlags.IsTarget : BlockSlotFlags.None;
        if (obstacle.ReadDetails != null) obstacle.ReadDetails(line, details[1..], data);
        else if (details.Length > 1) throw line.Fault($"there is no \"{name}\"");
        return (layer, obstacle);
    }

    /// <summary>A detail that names a colour.</summary>
    static ChipColor ReadColor(Words line, string detail) =>
        colors.TryGetValue(detail, out var color) ? color : throw line.Fault($"no colour is called \"{detail}\"");

    /// <summary>Reads a detail that names a colour, and refuses food.</summary>
    static ChipColor ReadYarnColor(Words line, string detail) =>
        ReadColor(line, detail) is var color && Chip.IsFoodColor(color)
            ? throw line.Fault($"\"{detail}\" is food, not a colour") : color;

    /// <summary>Reads the details of a kind that has a colour and nothing else.</summary>
    static Action<Words, string[], LevelSpawnBlockData> ReadOneColor(string example) => (line, details, data) =>
    {
        if (details is not [var name]) throw line.Fault($"a {WordOf(example)} has one colour, such as {example}");
        data.blockIdentity = data.blockIdentity with { color = ReadYarnColor(line, name) };
    };

    /// <summary>Follows every arrow to its obstacle, and lets each obstacle of several cells join its parts.</summary>
    static void JoinParts(LevelProfile level, List<Words> rows)
    {
        var parts = PartsOf(level, rows).FindAll(static part => IsArrow(part) || KindOf(part)?.Join != null);
        var wholes = parts.Where(static part => !IsArrow(part))
            .ToDictionary(static root => root, static root => new List<Part> { root });
        foreach (var part in parts.FindAll(IsArrow)) wholes[FollowArrows(part, parts)].Add(part);

        foreach (var (root, whole) in wholes)
        {
            root.data.rootCoord = root.coord;
            for (int i = 1; i < whole.Count; i++)
            {
                whole[i].layer.spawnBlockData = root.data.GetClone();
                whole[i].data.childId = i;
            }
        }
        // Only now: an obstacle looks at the carpet over it.
        foreach (var (root, whole) in wholes) KindOf(root)!.Join!(whole);
    }

    /// <summary>
    /// Follows an arrow to the obstacle that it belongs to. Where several lie on each other, it keeps to its layer,
    /// counted from the top.
    /// </summary>
    static Part FollowArrows(Part start, List<Part> parts)
    {
        var part = start;
        for (int steps = 0; IsArrow(part); steps++)
        {
            int floor = parts.FindAll(other => other.cell == part.cell).IndexOf(part);
            var next = part.coord + BlockHelper.GetSide(part.data.blockFlags);
            var there = parts.FindAll(other => other.coord == next);
            if (there.Count == 0 || steps > parts.Count)
                throw start.Fault("no obstacle of several cells is behind the arrow");
            part = there[Math.Min(floor, there.Count - 1)];
        }
        return part;
    }

    /// <summary>Joins two by two cells: the parts are numbered clockwise from the upper left.</summary>
    static void JoinSquare(List<Part> parts, string word)
    {
        var root = parts[0];
        foreach (var part in parts.Skip(1))
            part.data.childId = 1 + Array.FindIndex(Utils.CakeSides, side => root.coord + side == part.coord);
        if (!parts.Select(static part => part.data.childId).Order().SequenceEqual([0, 1, 2, 3]))
            throw root.Fault($"a {word} needs two by two cells, with its word in the upper left one,");
    }

    /// <summary>The parts of an obstacle have to appear in the same moment, and only one carpet over them all sees to
    /// that.</summary>
    static void CheckAppearTogether(List<Part> parts, string word)
    {
        var carpet = CarpetOver(parts[0]);
        foreach (var part in parts)
            if (part.Covers.Count != (carpet == null ? 0 : 1) || CarpetOver(part) != carpet)
                throw part.Fault($"only one carpet can lie over the {word}");

        static int2? CarpetOver(Part part) =>
            part.Covers is [{ blockIdentity.blockType: BlockType.BlockerZone } top, ..]
                ? top.spawnBlockData.rootCoord : null;
    }

    static void CheckObstacles(LevelProfile level, List<Words> rows)
    {
        foreach (var part in PartsOf(level, rows)) KindOf(part)?.Check?.Invoke(level, part);
    }

    /// <summary>Checks that the level has chips of the colours which the obstacle wants.</summary>
    static void CheckColors(LevelProfile level, Part part)
    {
        var wanted = part.data.colors.Append(part.data.blockIdentity.color);
        var missing = wanted.Except([ChipColor.None, .. ColorsIn(level)]).ToList();
        if (missing.Count > 0) throw part.Fault($"the level has no {missing[0]} chips for the obstacle");
    }

    /// <summary>The colours of the chips that fall in, are named on the board or come out of a basket.</summary>
    static IEnumerable<ChipColor> ColorsIn(LevelProfile level)
    {
        var layers = level.data.SelectMany(static cell => cell.spawnSettings).ToList();
        return level.GetOnUpdateColors()
            .Concat(layers.Select(static layer => layer.spawnChipIdentity.color))
            .Concat(layers.Select(static layer => layer.blockIdentity)
                .Where(static block => block.blockType == BlockType.Basket).Select(static block => block.color));
    }

    /// <summary>All layers with an obstacle, in reading order.</summary>
    static List<Part> PartsOf(LevelProfile level, List<Words> rows) =>
    [
        .. from cell in level.data from layer in cell.spawnSettings where layer.spawnBlock
           select new Part(cell, layer, rows[level.height - 1 - cell.coord.y]),
    ];

    /// <summary>The data of the obstacle of that kind in a cell, however deep it lies.</summary>
    static LevelSpawnBlockData? FindObstacle(LevelProfile level, int2 coord, BlockType type) =>
        level.GetSlotDataAt(coord)?.spawnSettings.Find(layer => layer.blockIdentity.blockType == type)?.spawnBlockData;

    static bool IsArrow(Part part) => part.data.blockIdentity.blockType == BlockType.None;

    static Obstacle? KindOf(Part part) =>
        obstacles.Values.FirstOrDefault(obstacle => obstacle.type == part.data.blockIdentity.blockType);
}
