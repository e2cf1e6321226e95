using static Sorrel.Utils.Utils;

namespace Purlpaws;

/// <summary>The cells of a level before there is a board:
/// chips that the level leaves open are chosen so that nothing matches yet.</summary>
public sealed class Field
{
    readonly Dictionary<int2, LevelSlotData> cells = new();

    /// <summary>Works on copies of the level's cells.</summary>
    /// <param name="generateBoard">Choose the chips at once.</param>
    public Field(LevelProfile profile, bool generateBoard = true)
    {
        levelProfile = profile;
        walls = [.. profile.walls];
        (width, height) = (profile.width, profile.height);
        foreach (var data in profile.data) cells.TryAdd(data.coord, data.GetClone());
        DefineHiddenObjects();
        if (generateBoard) FirstChipGeneration();
    }

    public int width { get; }
    public int height { get; }
    public LevelProfile levelProfile { get; }
    public List<LevelProfile.WallSettings> walls { get; }

    /// <summary>The cells of the level, in its order.</summary>
    public IReadOnlyDictionary<int2, LevelSlotData> datas => cells;

    /// <summary>Chooses the open chips that lie on the board from the start.</summary>
    public void FirstChipGeneration()
    {
        foreach (var (coord, cell) in cells)
        {
            if (!ShouldGenerateAt(coord, checkBlocker: true)) continue;
            var entry = cell.spawnSettings[0];
            entry.spawnChipData = entry.spawnChipData with
            {
                chipIdentity = NewRandomChip(coord, entry.spawnChipIdentity.type),
            };
        }
    }

    /// <summary>The chip of that cell is still open.</summary>
    /// <param name="checkBlocker">And it lies there from the start, not inside of an obstacle.</param>
    public bool ShouldGenerateAt(int2 coord, bool checkBlocker) =>
        cells.TryGetValue(coord, out var cell) && IsOpen(cell) && !(checkBlocker && IsUnderSolidBlock(cell));

    /// <summary>The cell is a place where the level may hide a ring.</summary>
    public static bool IsHiddenInSpawnList(LevelSlotData cell, out ChipType type)
    {
        type = cell.spawnSettings.Find(IsRing)?.spawnChipIdentity.type ?? ChipType.None;
        return type != ChipType.None;
    }

    /// <summary>Chooses one of the places that a level names for a ring; the others get plain chips.</summary>
    public void DefineHiddenObjects()
    {
        var places = cells.Values.Where(static cell => IsHiddenInSpawnList(cell, out _)).GroupBy(static cell =>
        {
            var ring = cell.spawnSettings.Find(IsRing)!.spawnChipData;
            return (ring.chipIdentity.color, ring.extraData.value);
        });
        foreach (var group in places)
        {
            var kept = group.ToList().GetRandomElement(null!);
            var others = group.Where(cell => cell != kept).SelectMany(static cell => cell.spawnSettings);
            foreach (var entry in others.Where(IsRing))
                entry.spawnChipData = new SpawnChipData(ChipIdentity.RandomSimpleChip);
        }
    }

    static bool IsRing(LevelSpawnIdentity entry) => entry.spawnChipIdentity.type == ChipType.PyramidRing;

    static bool IsOpen(LevelSlotData cell)
    {
        var (type, color) = cell.GetSpawnChipIdentity(0);
        return type == ChipType.Random || color == ChipColor.Random;
    }

    static bool IsUnderSolidBlock(LevelSlotData cell)
    {
        var block = cell.GetBlockIdentity(0);
        return block is { blockType: not BlockType.None, level: > 0 } && !BlockHelper.CanContainChip(block.blockType);
    }

    /// <summary>A chip that matches nothing around it, if the level has any; of a type that is settled, only the colour
    /// is drawn.</summary>
    public ChipIdentity NewRandomChip(int2 coord, ChipType type)
    {
        var (colors, types) = FindMatching(coord);
        if (type is not (ChipType.None or ChipType.Random or ChipType.SimpleChip)) colors.UnionWith(Types.foodColors);

        var typeQuery = type == ChipType.Random
            ? ChipGenQuery.IgnoreType(types)
            : ChipGenQuery.SelectType([ChipType.SimpleChip]);
        var all = levelProfile.initialGenConfigs;
        var left = LevelProfile.FilterGenConfigs(all, ChipGenQuery.IgnoreColor(colors), typeQuery);
        var drawn = LevelProfile.GetRandomChip(left.Exists(static config => config.ratio > 0) ? left : all);
        return type == ChipType.Random ? drawn : new ChipIdentity(type, drawn.color);
    }

    /// <summary>The colours and types that would match the settled chips around a cell.</summary>
    (HashSet<ChipColor> Colors, HashSet<ChipType> Types) FindMatching(int2 coord)
    {
        var (colors, types) = (new HashSet<ChipColor>(), new HashSet<ChipType>());
        foreach (var side in straightSides)
        {
            AddCommon(coord + side, coord + side + side);
            AddCommon(coord + side, coord - side);
        }
        foreach (var sides in squares) AddCommon(Array.ConvertAll(sides, side => coord + side));
        return (colors, types);

        void AddCommon(params int2[] coords)
        {
            if (!Array.TrueForAll(coords, IsSettled)) return;
            var (type, color) = cells[coords[0]].GetSpawnChipIdentity(0);
            if (Array.TrueForAll(coords, at => cells[at].GetSpawnChipIdentity(0).color == color)) colors.Add(color);
            if (type is not (ChipType.None or ChipType.SimpleChip)
                && Array.TrueForAll(coords, at => cells[at].GetSpawnChipIdentity(0).type == type)) types.Add(type);
        }
    }

    bool IsSettled(int2 coord) => cells.TryGetValue(coord, out var cell) && !IsOpen(cell);
}
