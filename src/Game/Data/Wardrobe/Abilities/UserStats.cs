using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>The abilities that the pet's fashion power opens, each at its highest level.</summary>
public sealed partial class UserStats
{
    readonly Dictionary<AbilityType, Ability> _passiveAbilities = new(), _activeAbilities = new();

    /// <summary>The pet's stats. Without a pet they are empty, and nobody keeps them.</summary>
    public static UserStats Current
    {
        get
        {
            if (Core.GetOrDefault<IPetStats>() is { } pet) return pet.currentStats;
            // A board that is played alone has no player, and so misses no pet.
            if (Core.Exists<ProfileAssistant>())
                GameLogger.Error("Trying to access UsersStats while there is no character created");
            return new UserStats();
        }
    }

    /// <summary>The pet has gained an ability or a level of one. Later ones may still be missing.</summary>
    public event Action<Ability>? OnAbilityAdd;

    /// <summary>The one that the player has taken into this level; null outside a level.</summary>
    public Ability? SelectedActiveAbility { get; set; }

    public AbilityType SelectedActiveAbilityType => SelectedActiveAbility?.Type ?? AbilityType.None;

    public List<Ability> UnlockedActiveAbilities => [.. _activeAbilities.Values];

    public Ability? GetAbility(AbilityType type) =>
        _passiveAbilities.GetValueOrDefault(type) ?? _activeAbilities.GetValueOrDefault(type);

    /// <summary>
    /// The abilities that can be chosen before a level, and those of the plate that are still locked.
    /// </summary>
    public (List<Ability> unlocked, List<Ability> locked) GetAllActiveBowlAbilities() =>
    (
        UnlockedActiveAbilities,
        // By level and not by object: a fresh configuration has new objects for what the pet has already.
        [.. FashionPowerAbilityMap.Data.Collection.Select(static entry => entry.Ability)
            .Where(ability => ability.IsBowlActivateAbility && !(GetAbility(ability.Type)?.Level >= ability.Level))]
    );

    /// <param name="initial">The first time in this run: what the pet has is no news.</param>
    public void UpdateAbilities(bool initial)
    {
        var before = _passiveAbilities.Concat(_activeAbilities).ToDictionary();
        _passiveAbilities.Clear();
        _activeAbilities.Clear();

        int fashionPower = Core.Get<Inventory>()?.FashionPowerAmount ?? 0;
        foreach (var entry in FashionPowerAbilityMap.Data.Collection)
        {
            if (fashionPower < entry.UnlockValue) continue;
            var ability = entry.Ability;
            var held = ability.IsActive ? _activeAbilities : _passiveAbilities;
            if (IsAbove(held)) held[ability.Type] = ability;
            if (!initial && IsAbove(before)) OnAbilityAdd.SafeInvoke(ability);

            bool IsAbove(Dictionary<AbilityType, Ability> abilities) =>
                !abilities.TryGetValue(ability.Type, out var other) || other.Level < ability.Level;
        }
    }

    /// <summary>The strength of an ability at its level: a count or a percentage.</summary>
    public static int GetAbilityModifier(Ability ability)
    {
        if (Core.GetOrDefault<ItemStatsLevelDB>() is { } stats) return stats.GetStatValue(ability.Type, ability.Level);
        GameLogger.Warn("ItemStatsLevelDb is null! Can't get ability modifier for {0}", ability.Type);
        return 0;
    }

    /// <summary>What opens when the fashion power grows from one value to the other.</summary>
    public static List<Ability> CheckOpenedAbilities(int btmValue, int topValue) =>
        [.. OpenedBetween(btmValue, topValue).Select(static entry => entry.Ability)];

    /// <summary>The lowest fashion power between the two values that opens an ability; 0 if none does.</summary>
    public static int GetFirstOpenValue(int btmValue, int topValue) =>
        OpenedBetween(btmValue, topValue).FirstOrDefault()?.UnlockValue ?? 0;

    static IEnumerable<FashionPowerAbilityMap.AbilityData> OpenedBetween(int btmValue, int topValue) =>
        FashionPowerAbilityMap.Data.Collection
            .Where(entry => btmValue < entry.UnlockValue && entry.UnlockValue <= topValue);

    int TryGetModifier(AbilityType type) => GetAbility(type) is { } ability ? GetAbilityModifier(ability) : 0;

    bool HasPassive(AbilityType type) => _passiveAbilities.ContainsKey(type);
}
