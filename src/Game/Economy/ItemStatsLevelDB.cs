using Purlpaws.Abilities;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>How strong one of the pet's abilities is.</summary>
public sealed class AbilityData : IDBItem
{
    public AbilityType type;

    /// <summary>At its first level, and what each further one adds.</summary>
    public int InitialValue, ValueStep;

    public string guid { get; set; } = "";
}

public sealed class ItemStatsLevelDB : DataBase<AbilityData>
{
    /// <summary>0 for an ability without a record.</summary>
    public int GetStatValue(AbilityType type, int level) =>
        Get(ability => ability.type == type) is { } stat ? stat.InitialValue + stat.ValueStep * (level - 1) : 0;
}

public sealed class ItemStatsLevelDBLoader() : DataBaseLoader<ItemStatsLevelDB, AbilityData>(Domain.Stats);
