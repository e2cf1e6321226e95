/*
 * Tests a level after it has been read, for what no single line can show. Check makes sure that
 * something counts for the goal, then follows the falling chips: it works out the cell below each
 * cell once and walks along these links to find closed circles and columns that one colour would
 * fill for ever. Apart from a missing setting, which is a fault of the board, a fault is raised on
 * the setting that it concerns.
 */
using Purlpaws.Levels;

namespace Purlpaws;

// What only the whole level can tell: above all, that its board comes to rest.
public static partial class LevelText
{
    static void Check(LevelProfile level, Words board, List<Words> settings)
    {
        // Both must be there before the tests below, which use the last "goal" and "colours"
        // without a test for null.
        foreach (string needed in (string[])["goal", "colours"])
            if (!settings.Exists(words => words.Name == needed)) throw board.Fault($"the level has no \"{needed}\"");

        if (level.target == FieldTarget.SugarDrop
            && !level.data.Exists(static cell => cell.slotFlags.HasFlag(SlotFlags.ToyDrop)))
            throw Last("goal")!.Fault("toys need an \"exit\"");
        CheckGoal(level, Last("goal")!);
        if (level.limitation == Limitation.Time && HasExtraMoves(level))
            throw Last("seconds")!.Fault("further moves are of no use in a level against the clock");
        if (level.GetOnUpdateColors().Count < 2) throw Last("colours")!.Fault("chips of one colour match for ever");

        var below = level.data.ToDictionary(static cell => cell, cell => CellBelow(level, cell));
        foreach (var cell in level.data)
        {
            var way = WayDown(below, cell);
            // Cells start with their gravity to the bottom, so a circle takes a portal or a turned
            // direction. A way that runs into a circle from outside isn't reported for its own
            // start, as its last cell doesn't lead back to the first. Four cells in a circle with
            // a fifth flowing in have five links into them, not four, and pass.
            if (IsClosedCircle(below, way))
                throw (Last("portal") ?? Last("fall")!).Fault($"chips from {Text(cell.coord)} fall in a circle");
            // A single colour only matters when the way, with the generator's own cell, is long
            // enough for a vertical match.
            if (way.Count >= Match3Settings.MIN_VERT_COUNT && MakesOneColor(cell))
                throw Last("gen")!.Fault($"the chips from {Text(cell.coord)} have one colour and match for ever");
        }

        Words? Last(string name) => settings.FindLast(words => words.Name == name);
    }

    /// <summary>The cells that a chip passes when it falls straight on, from its own, each once.</summary>
    static List<LevelSlotData> WayDown(Dictionary<LevelSlotData, LevelSlotData?> below, LevelSlotData from)
    {
        // The walk stops where the fall ends or at a cell already passed, so it comes to an end in
        // a circle too.
        var way = new List<LevelSlotData>();
        for (var cell = from; cell != null && !way.Contains(cell); cell = below[cell]) way.Add(cell);
        return way;
    }

    /// <summary>A gap in a circle goes round for ever, unless chips fall in from outside and fill it.</summary>
    static bool IsClosedCircle(Dictionary<LevelSlotData, LevelSlotData?> below, List<LevelSlotData> way) =>
        below[way[^1]] == way[0] && below.Values.Count(cell => cell != null && way.Contains(cell)) == way.Count;

    /// <summary>
    /// A portal goes before walls and direction: a cell with portalId 3 leads to the one with -3. A
    /// wall stops chips only if it has both abilities, as HasFlag wants all the given flags.
    /// </summary>
    static LevelSlotData? CellBelow(LevelProfile level, LevelSlotData cell)
    {
        if (cell.gravity == Side.Null) return null;
        if (cell.portalId > 0) return level.data.Find(exit => exit.portalId == -cell.portalId);
        bool isClosed = level.GetWallSettings(cell.coord, cell.gravity) is { } wall
            && wall.ability.HasFlag(WallAbility.BlocksGravity | WallAbility.Indestructable);
        return isClosed ? null : level.GetSlotDataAt(cell.coord + cell.gravity);
    }

    /// <summary>
    /// Looks at the board and then at the generators' queues. The underscore keeps longer numbers
    /// apart: for a type numbered 5, an entry that ends in _15 doesn't match.
    /// </summary>
    static bool HasExtraMoves(LevelProfile level) =>
        level.GetLevelElementsData().chipTypeFlag.HasType(ChipType.ExtraMoves)
        || level.data.Exists(static cell => cell.generatorQueueConfig.Split(',').Any(
            static entry => entry.EndsWith($"_{(int)ChipType.ExtraMoves}", StringComparison.Ordinal)));

    /// <summary>
    /// A power of two has one bit set, so 4 is one colour and 6 is two; 0 is no power of two and
    /// gives false.
    /// </summary>
    static bool MakesOneColor(LevelSlotData cell) =>
        cell.generatorFlags.HasFlag(GeneratorFlags.Chips) && BitOperations.IsPow2((int)cell.generatorColors);

    /// <summary>Ducks come out of the same bag as the chips, as long as the board has room for them.</summary>
    static void CheckDuckGenerator(LevelProfile level, Words words, GeneratorFlags makes)
    {
        if (!makes.HasFlag(GeneratorFlags.Chips)) throw words.Fault("ducks without \"chips\" match for ever");
        if (!level.onUpdateGenConfigs.Exists(static config => config.type == ChipType.Duck))
            throw words.Fault("ducks need \"duck\" among the \"colours\"");
        if (level.ducksMaxCount == 0) throw words.Fault("ducks need the setting \"ducks\"");
    }
}
