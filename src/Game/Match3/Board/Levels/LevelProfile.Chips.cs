namespace Purlpaws;

public sealed partial class LevelProfile
{
    SmartRandom? _smartRandom;

    /// <summary>Decides which chips fall in.</summary>
    public SmartRandom smartRandom => _smartRandom ??= CreateSmartRandom();

    /// <summary>Shuffles the bags anew.</summary>
    public void ResetSmartRandom() => _smartRandom = CreateSmartRandom();

    public List<ChipColor> GetInititalColors() => ColorsOf(initialGenConfigs);
    public List<ChipColor> GetOnUpdateColors() => ColorsOf(onUpdateGenConfigs);

    public static bool GenConfigContainsColor(List<GenConfig> configs, ChipColor color)
    {
        // The plate asks in every frame: nothing is allocated here.
        foreach (var config in configs)
            if (config.color == color && config.ratio > 0) return true;
        return false;
    }

    /// <summary>The sets of colours that generators are limited to, each once.</summary>
    public List<ChipColorFlags> GetGeneratorsColorFlags() =>
        data.Where(static cell => cell.generatorFlags.HasFlag(GeneratorFlags.Active)
            && cell.generatorColors != ChipColorFlags.None)
            .Select(static cell => cell.generatorColors)
            .Distinct()
            .ToList();

    /// <summary>The entries that all queries match.</summary>
    public static List<GenConfig> FilterGenConfigs(List<GenConfig> configs, params ChipGenQuery[] queries) =>
        configs.FindAll(config => Array.TrueForAll(queries, query => query.Matches(config)));

    /// <summary>Draws one by weight.</summary>
    public static ChipIdentity GetRandomChip(IReadOnlyList<GenConfig> configs)
    {
        int sum = 0;
        foreach (var config in configs) sum += config.ratio;
        if (sum == 0)
        {
            GameLogger.Match3.Error("Generation configs are malformed. Empty configs. Returning dummy result.");
            return configs.Count == 0 ? ChipIdentity.RandomSimpleChip
                : new ChipIdentity(configs[0].type, configs[0].color);
        }

        int drawn = RandomSource.Shared.Range(0, sum);
        foreach (var config in configs)
        {
            if (drawn < config.ratio) return new ChipIdentity(config.type, config.color);
            drawn -= config.ratio;
        }
        throw new ArgumentException("Generation configs are malformed.", nameof(configs));
    }

    /// <summary>The next chip that falls in, see <see cref="SmartRandom.Next"/>.</summary>
    public ChipIdentity GetNextOnUpdateConfig(ChipType specialSpawnType, bool canSpawnChips,
        ChipColorFlags colorFlags = ChipColorFlags.None) =>
        smartRandom.Next(specialSpawnType, canSpawnChips, smartRandomEnabled, colorFlags);

    /// <summary>
    /// Draws what the next entry of a generator's queue leaves open. None if there is no entry, except in the feast.
    /// </summary>
    public ChipIdentity DefineChipIdentity(ChipSpawnMode spawnMode, ChipIdentity current, ChipType specialSpawnType,
        ChipColorFlags colorFlags) => spawnMode switch
        {
            ChipSpawnMode.None => ChipIdentity.None,
            ChipSpawnMode.All => GetNextOnUpdateConfig(
                Chip.IsPowerup(specialSpawnType) ? specialSpawnType : ChipType.Random, true, colorFlags),
            _ => current.color == ChipColor.Random ? GetNextOnUpdateConfig(current.type, true, colorFlags) : current,
        };

    /// <summary>The colour of a chip that is about to appear: its own, or one that the level has.</summary>
    public ChipColor GetSpawnColor(ChipType chipType, ChipColor color) =>
        color == ChipColor.Random && (chipType == ChipType.SimpleChip || Chip.IsPowerup(chipType))
            ? GetNextOnUpdateConfig(chipType, true).color
            : color;

    /// <summary>A new chip generator for this level, with bags that are shuffled anew.</summary>
    public SmartRandom CreateSmartRandom() =>
        new(onUpdateGenConfigs, SmartRandom.DEFAULT_CACHE_SIZE, GetGeneratorsColorFlags());

    /// <summary>Ducks have a weight among the chips, but no colour that a chip could have.</summary>
    static List<ChipColor> ColorsOf(List<GenConfig> configs) => configs
        .FindAll(static config => config is { ratio: > 0, type: not ChipType.Duck })
        .ConvertAll(static config => config.color);
}
