namespace Purlpaws;

/// <summary>
/// Draws chips from shuffled bags, so that all colours come as often as the level wants, and no drought lasts.
/// </summary>
public sealed class SmartRandom
{
    /// <summary>Bags prepared for each kind of request.</summary>
    public const int DEFAULT_CACHE_SIZE = 20;

    /// <summary>A bag with fewer chips would be too easy to foresee.</summary>
    const int MIN_CACHE_LENGTH = 4;

    readonly Dictionary<ChipColorFlags, Dictionary<ChipType, ChipConfigCache>> configs = new();

    /// <param name="colorFlags">Sets of colours that generators will ask for, besides all.</param>
    public SmartRandom(IReadOnlyList<GenConfig> initialConfigs, int cacheSize, IReadOnlyList<ChipColorFlags> colorFlags)
    {
        var anyColor = GetShuffledConfig(
            Types.genColors.Select(static color => new GenConfig(color, ChipType.SimpleChip, 1)), cacheSize);
        foreach (var colors in colorFlags.Prepend(ChipColorFlags.None))
            configs.TryAdd(colors, CacheConfigsForFlags(colors, initialConfigs, cacheSize, anyColor));
    }

    /// <summary>The next chip of a type; None if there are no such chips.</summary>
    /// <param name="isSmart">From the bags in order; else by dice.</param>
    public ChipIdentity Next(ChipType chipType, bool canSpawnSimpleChips, bool isSmart, ChipColorFlags colorFlags)
    {
        if (!configs.TryGetValue(colorFlags, out var caches))
        {
            GameLogger.Match3.Error($"Smart Random: Can't find ColorFlags index for {colorFlags}");
            caches = configs[ChipColorFlags.None];
        }
        if (!caches.TryGetValue(chipType, out var cache)) return ChipIdentity.None;

        var drawn = isSmart ? cache.SmartNext() : cache.RandomNext();
        if (drawn.type != ChipType.SimpleChip) return drawn;
        if (Chip.IsPowerupOrMulti(chipType)) return drawn with { type = chipType };
        if (canSpawnSimpleChips) return drawn;
        return chipType is ChipType.Duck or ChipType.Random ? drawn with { type = chipType } : ChipIdentity.None;
    }

    static Dictionary<ChipType, ChipConfigCache> CacheConfigsForFlags(ChipColorFlags colors,
        IReadOnlyList<GenConfig> initialConfigs, int cacheSize, ChipIdentity[][] anyColor)
    {
        var simple = initialConfigs
            .Where(config => config.type == ChipType.SimpleChip && IsAdmitted(config.color, colors)).ToList();
        var simpleAndDucks = initialConfigs.Where(config => config.type == ChipType.Duck || simple.Contains(config));

        var simpleRows = GetShuffledConfig(simple, cacheSize);
        var duckRows = GetShuffledConfig(simpleAndDucks, cacheSize);
        // No special comes in the colour of food.
        var specialRows = GetShuffledConfig(simple.Where(static config => !Chip.IsFoodColor(config.color)), cacheSize);

        return new Dictionary<ChipType, ChipConfigCache>
        {
            [ChipType.None] = new(simpleRows),
            [ChipType.SimpleChip] = new(simpleRows),
            [ChipType.Duck] = new(duckRows),
            [ChipType.Bird] = new(specialRows),
            [ChipType.SimpleBomb] = new(specialRows),
            [ChipType.CrossBomb] = new(specialRows),
            [ChipType.MultiColorBomb] = new(specialRows),
            [ChipType.HorBomb] = new(specialRows),
            [ChipType.VertBomb] = new(specialRows),
            [ChipType.Random] = new(anyColor),
        };
    }

    /// <summary>A generator that is limited to those colours may drop this one.</summary>
    public static bool IsAdmitted(ChipColor color, ChipColorFlags colors)
    {
        var flag = M3Helper.ToColorFlags(color);
        return colors is ChipColorFlags.None or ChipColorFlags.Random || (flag & colors) == flag;
    }

    /// <summary>Makes bags with the same chips, each in an order of its own.</summary>
    static ChipIdentity[][] GetShuffledConfig(IEnumerable<GenConfig> configs, int rows)
    {
        var bag = configs.Where(static config => config.ratio > 0)
            .SelectMany(static config => Enumerable.Repeat(new ChipIdentity(config.type, config.color), config.ratio))
            .ToArray();
        while (bag.Length is > 0 and < MIN_CACHE_LENGTH) bag = [.. bag, .. bag];

        var shuffled = new ChipIdentity[rows][];
        for (int row = 0; row < rows; row++)
        {
            shuffled[row] = [.. bag];
            for (int last = bag.Length - 1; last > 0; last--)
            {
                int other = RandomSource.Shared.Range(0, last + 1);
                (shuffled[row][last], shuffled[row][other]) = (shuffled[row][other], shuffled[row][last]);
            }
        }
        return shuffled;
    }

    /// <summary>
    /// Remembers how far one kind of request has come in its bags; others may draw from the same ones.
    /// </summary>
    sealed class ChipConfigCache(ChipIdentity[][] rows)
    {
        int index, rowIndex;

        public ChipIdentity SmartNext()
        {
            if (rows[0].Length == 0) return ChipIdentity.None;
            var next = rows[rowIndex][index++];
            if (index < rows[rowIndex].Length) return next;

            index = 0;
            rowIndex = (rowIndex + 1) % rows.Length;
            return next;
        }

        public ChipIdentity RandomNext() =>
            rows[0].Length == 0 ? ChipIdentity.None : rows[0][RandomSource.Shared.Range(0, rows[0].Length)];
    }
}
