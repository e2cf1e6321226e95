using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>
/// What the planner could wish for from a fall, drawn by weight; so far it only asks <see
/// cref="GetNextBonusComboData"/>. Each table has a row for each number of colours; without one there is no answer.
/// </summary>
public sealed class StandardDistributionSettings : ScriptableSettings<StandardDistributionSettings>, IJsonOnDeserialized
{
    WeightedIntArray[] colorMatches = [];
    WeightedBonusCreationArray[] bonusDistribution = [];
    WeightedBonusComboArray[] bonusCombination = [];

    /// <summary>The tables could be read. Without them the player tracker steers no level.</summary>
    public static bool HasTables => GetInstance().colorMatches.Length > 0;

    /// <summary>How much should match by itself.</summary>
    public static ChanceMatchType? GetNextAutomatchCount(int numColors) =>
        GetNextData(GetInstance().colorMatches, numColors);

    /// <summary>The specials of which the next move should be able to make one.</summary>
    public static PowerupType? GetNextBonusComboData(int numColors, Random? dice = null) =>
        GetNextData(GetInstance().bonusCombination, numColors, dice);

    public static BonusCreationType? GetNextBonusDistributionData(int numColors) =>
        GetNextData(GetInstance().bonusDistribution, numColors);

    static T? GetNextData<T>(WeightedColorsArray<T>[] rows, int numColors, Random? dice = null) where T : struct
    {
        foreach (var row in rows)
            if (row.numColors == numColors) return row.Next(dice);
        return null;
    }

    void IJsonOnDeserialized.OnDeserialized()
    {
        foreach (object[] table in (object[][])[colorMatches, bonusDistribution, bonusCombination])
            if (table.Length == 0 || Array.Exists(table, static row => row == null))
                throw new JsonException("A table is empty, or a row of it is.");
    }
}

public enum ChanceMatchType
{
    NoMatches = 0,
    OneMatch = 1,
    FewMatches = 2,
    Cascades = 3,
}

public enum BonusCreationType
{
    None = 0,
    BonusCombination = 1,
    SimpleBomb = 2,
    CrossBomb = 3,
    Bird = 4,
    Multicolor = 5,
    Bird_Bird = 6,
    Bird_SimpleBomb = 7,
    Bird_CrossBomb = 8,
    Bird_Multicolor = 9,
    SimpleBomb_SimpleBomb = 10,
}

/// <summary>A row of a table, as the file has it.</summary>
public abstract class DistributionRow<TEntry, T>(int numColors, TEntry[]? weights)
    : WeightedColorsArray<T>(numColors, weights ?? []), IJsonOnDeserialized
    where TEntry : WeightValue<T>
    where T : struct
{
    public TEntry[] weights => (TEntry[])Values;

    void IJsonOnDeserialized.OnDeserialized()
    {
        if (Values.Any(static entry => entry is null or { Weight: < 0 })
            || Values.All(static entry => entry.Weight == 0))
            throw new JsonException($"The row for {numColors} colours needs weights, and none below 0.");
    }
}

public sealed class WeightedIntArray(int numColors, WeightChanceType[] weights)
    : DistributionRow<WeightChanceType, ChanceMatchType>(numColors, weights);

public sealed class WeightedBonusCreationArray(int numColors, WeightBonusCreationType[] weights)
    : DistributionRow<WeightBonusCreationType, BonusCreationType>(numColors, weights);

public sealed class WeightedBonusComboArray(int numColors, WeightPowerupType[] weights)
    : DistributionRow<WeightPowerupType, PowerupType>(numColors, weights);

public sealed record WeightChanceType(int Weight, ChanceMatchType Value) : WeightValue<ChanceMatchType>(Weight, Value);

public sealed record WeightBonusCreationType(int Weight, BonusCreationType Value)
    : WeightValue<BonusCreationType>(Weight, Value);

public sealed record WeightPowerupType(int Weight, PowerupType Value) : WeightValue<PowerupType>(Weight, Value);
