using System.Collections;

namespace Purlpaws;

/// <summary>Runs the helps that wear off, and takes a buff's item away when its time is over.</summary>
public sealed class TimedAbilityController : SingleCoreController
{
    readonly List<TimedAbility> _abilities = new();

    /// <summary>
    /// Abilities that were granted before the saved list was read. They are added afterwards, so as not to overwrite
    /// it.
    /// </summary>
    readonly List<Item> waiting = new();

    public bool IsReady { get; private set; }

    /// <summary>Adds an item's ability, which begins when the last one of its type ends.</summary>
    public void RegisterAbility(Item? item)
    {
        if (item is not { timedAbility: not TimedAbilityTypes.None and var type }) return;
        if (!IsReady)
        {
            waiting.Add(item);
            return;
        }
        var lasts = TimeSpan.FromMinutes(item.statsLimitMinutes);
        _abilities.Add(new TimedAbility
        {
            Type = type,
            ExpirationTime = UnbiasedTime.Now.Later(AbilityTimeLeft(type) + lasts),
            Origin = item.guid,
            Guid = Guid.NewGuid().ToString(),
        });
        SaveToProfile();
    }

    public TimeSpan AbilityTimeLeft(TimedAbilityTypes type)
    {
        var now = UnbiasedTime.Now;
        return _abilities.Where(ability => ability.Type == type)
            .Select(ability => ability.ExpirationTime.Since(now)).Append(TimeSpan.Zero).Max();
    }

    /// <summary>
    /// The player has an ability of that type. One that has just run out counts until the next update.
    /// </summary>
    public bool HasAbility(TimedAbilityTypes type) => _abilities.Exists(ability => ability.Type == type);

    public void UpdateAbilities()
    {
        var now = UnbiasedTime.Now;
        var expired = _abilities.FindAll(ability => ability.ExpirationTime.Since(now) < TimeSpan.Zero);
        expired.ForEach(FinishAbility);
        if (expired.Count > 0) SaveToProfile();
    }

    public void FinishAbility(TimedAbility ability)
    {
        _abilities.Remove(ability);
        var inventory = Core.Get<Inventory>();
        if (inventory?.GetInventoryItemByBaseGUID(ability.Origin) is { item.itemTag: ItemTag.BuffItem } buff)
            inventory.DecCount(buff, 1);
    }

    public void CleanUpAllAbilities()
    {
        foreach (var ability in _abilities.ToArray()) FinishAbility(ability);
        SaveToProfile();
    }

    public void SaveToProfile()
    {
        PlayerSave.Character.timedAbilities = [.. _abilities];
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
    }

    public void LoadFromProfile() => _abilities.AddRange(PlayerSave.Character.timedAbilities);

    protected override void OnRegister() => StartRoutine(Run());

    IEnumerator Run()
    {
        while (!UnbiasedTime.Synced) yield return null;
        yield return Helpers.WaitForSubsystemCor<ProfileAssistant>(static profile => profile.isReady);
        yield return Helpers.WaitForSubsystemCor<Inventory>(static inventory => inventory.initialized);
        LoadFromProfile();
        IsReady = true;
        waiting.ForEach(RegisterAbility);
        waiting.Clear();

        while (true)
        {
            if (_abilities.Count > 0) UpdateAbilities();
            yield return Wait.RealSeconds(1);
            while (Core.GetOrDefault<OrvantaController>() is not { IsLoggedIn: true }) yield return null;
        }
    }
}
