using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>Which ability opens at which fashion power. The configuration can replace each of its lists.</summary>
public sealed class FashionPowerAbilityMap : ScriptableSettings<FashionPowerAbilityMap>
{
    // The second form is for players whose pet's plate works by itself.
    MapData _defaultData = new(), _defaultDataB = new();
    List<AbilityData> _defaultBoosterRewardAbilities = [], _defaultBoosterRewardAbilitiesB = [];

    /// <summary>This player's abilities and booster rewards, lowest first. It is always the same object.</summary>
    public static MapData Data => GetInstance().Merged();

    public static MapData DefaultData => GetInstance()._defaultData;
    public static MapData DefaultDataB => GetInstance()._defaultDataB;
    public static List<AbilityData> DefaultBoosterRewardAbilities => GetInstance()._defaultBoosterRewardAbilities;
    public static List<AbilityData> DefaultBoosterRewardAbilitiesB => GetInstance()._defaultBoosterRewardAbilitiesB;

    // Properties, because the settings file could set fields.
    MapData _resultData { get; } = new();
    (int Configuration, bool IsB)? builtFor { get; set; }

    MapData Merged()
    {
        Configuration.Init();
        bool isB = ABHelper.IsAutoPlate;
        if (builtFor == (Configuration.UpdateVersion, isB)) return _resultData;
        builtFor = (Configuration.UpdateVersion, isB);

        var map = isB ? IfSound(Configuration.AbilityMapB?.Collection, nameof(Configuration.AbilityMapB))
            : IfSound(Configuration.AbilityMap?.Collection, nameof(Configuration.AbilityMap));
        var rewards = isB
            ? IfSound(Configuration.BoosterRewardAbilitiesB, nameof(Configuration.BoosterRewardAbilitiesB))
            : IfSound(Configuration.BoosterRewardAbilities, nameof(Configuration.BoosterRewardAbilities));

        // A new list, so that whoever walks the old one right now comes to its end.
        _resultData.Collection =
        [
            .. map ?? (isB ? _defaultDataB : _defaultData).Collection,
            .. rewards ?? (isB ? _defaultBoosterRewardAbilitiesB : _defaultBoosterRewardAbilities),
        ];
        _resultData.SortData();
        return _resultData;
    }

    /// <summary>The entries, or null, with a message, if one of them names no ability of this game.</summary>
    static List<AbilityData>? IfSound(List<AbilityData>? entries, string section)
    {
        var unknown = entries?.Find(static entry => entry.Ability is not { Level: > 0 } ability
            || ability.Type.Word() == null);
        if (unknown == null) return entries;
        GameLogger.Error("The configuration's {0} is refused, the built-in one serves: '{1}' at fashion power {2} " +
            "is no known ability with a level from 1", section, unknown.Ability, unknown.UnlockValue);
        return null;
    }

    public sealed class MapData
    {
        public List<AbilityData> Collection = [];

        public void SortData() => Collection.Sort(AbilityDataComperer);

        /// <summary>The fashion power at which an ability opens; null unless an entry holds that very object.</summary>
        public int? GetAbilityUnlockValue(Ability? ability) =>
            Collection.Find(entry => entry.Ability == ability)?.UnlockValue;

        static int AbilityDataComperer(AbilityData a, AbilityData b) => a.UnlockValue.CompareTo(b.UnlockValue);
    }

    public sealed class AbilityData
    {
        /// <summary>The least fashion power with which the pet has it.</summary>
        public int UnlockValue;
        public Ability Ability = new();
    }
}

public static class AbilityDataExtensions
{
    /// <summary>The index of the first ability that is still locked; -1 if all are open.</summary>
    public static int FirstLockedAbilityIndex(this List<FashionPowerAbilityMap.AbilityData> list, int fashionPower) =>
        list.FindIndex(entry => entry.UnlockValue > fashionPower);
}

public static partial class Configuration
{
    // The second form is for players whose pet's plate works by itself.

    public static FashionPowerAbilityMap.MapData? AbilityMap
    {
        get => Section<FashionPowerAbilityMap.MapData>();
        set => SetSection(value);
    }

    public static FashionPowerAbilityMap.MapData? AbilityMapB
    {
        get => Section<FashionPowerAbilityMap.MapData>();
        set => SetSection(value);
    }

    public static List<FashionPowerAbilityMap.AbilityData>? BoosterRewardAbilities
    {
        get => Section<List<FashionPowerAbilityMap.AbilityData>>();
        set => SetSection(value);
    }

    public static List<FashionPowerAbilityMap.AbilityData>? BoosterRewardAbilitiesB
    {
        get => Section<List<FashionPowerAbilityMap.AbilityData>>();
        set => SetSection(value);
    }
}
