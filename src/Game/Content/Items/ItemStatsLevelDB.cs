using Purlpaws.Abilities;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>How strong one of the pet's abilities is.</summary>
public sealed class AbilityData : IDBItem
{
    public AbilityType type;

    /// <summary>The ability's strength at its first level, and what each further level adds.</summary>
    public int InitialValue, ValueStep;

    public string guid { get; set; } = "";
}

public sealed class ItemStatsLevelDB : DataBase<AbilityData>
{
    /// <summary>The strength of an ability at a level; 0 for an ability without a record.</summary>
    public int GetStatValue(AbilityType type, int level) =>
        Get(ability => ability.type == type) is { } stat ? stat.InitialValue + stat.ValueStep * (level - 1) : 0;

    internal static List<AbilityData> ReadStats(Tables tables) => tables.Read("rewards/abilities.csv", static row =>
    {
        var type = row.Choice<AbilityType>("type");
        return new AbilityData
        {
            type = type, InitialValue = row.Int("first"), ValueStep = row.Int("step"), guid = type.ToString(),
        };
    });
}

public sealed class ItemStatsLevelDBLoader() : DataBaseLoader<ItemStatsLevelDB, AbilityData>(Domain.Stats);
