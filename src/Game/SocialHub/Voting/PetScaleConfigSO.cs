/*
 * Finds how large a pet is drawn from its GUID, with a default for pets that aren't in the
 * override list. The first lookup turns the list into a dictionary and later ones read only that,
 * so a changed list counts only after InvalidateCache. Validate reads the list itself and does
 * nothing but log. VotingPetScaleConfig passes calls on to an optional asset and answers 1 without
 * one.
 */
namespace Purlpaws;

/// <summary>How large each pet is drawn on the contest's stages. Its file is checked by a test.</summary>
public sealed class PetScaleConfigSO : ScriptableSettings<PetScaleConfigSO>
{
    const string Tag = "[PetScaleConfigSO]";

    public sealed class PetScaleOverride
    {
        public string petGuid = "";
        public float scaleCoefficient = 1;

        public PetScaleOverride() { }

        public PetScaleOverride(string petGuid, float scaleCoefficient) =>
            (this.petGuid, this.scaleCoefficient) = (petGuid, scaleCoefficient);
    }

    /// <summary>
    /// Read at each lookup and not cached, so a change of it works without InvalidateCache.
    /// </summary>
    public float defaultScaleCoefficient = 1;

    /// <summary>The pets with another size. Of two entries for one pet, the first counts.</summary>
    public List<PetScaleOverride>? petScaleOverrides = [];

    readonly Dictionary<string, float> _scaleCache = new();
    bool _cacheInitialized;

    public float GetScaleCoefficient(string? petGuid)
    {
        // Checked before the dictionary is touched, because a null key would throw there.
        if (string.IsNullOrEmpty(petGuid))
        {
            EngineLog.Warning($"{Tag} Requested scale for null/empty GUID. Using default scale.");
            return defaultScaleCoefficient;
        }
        if (!_cacheInitialized) BuildCache();
        // With entries A = 1.5 and A = 2 and a default of 1, A gives 1.5 and B gives 1.
        return _scaleCache.GetValueOrDefault(petGuid, defaultScaleCoefficient);
    }

    /// <summary>Call this after a change of the list.</summary>
    public void InvalidateCache()
    {
        _cacheInitialized = false;
        // BuildCache adds with TryAdd, which keeps what is there, so old sizes would survive a
        // rebuild without this.
        _scaleCache.Clear();
    }

    /// <summary>Logs what the file has wrong.</summary>
    public void Validate()
    {
        if (defaultScaleCoefficient <= 0)
            EngineLog.Error($"{Tag} Default scale coefficient must be greater than 0!");
        if (petScaleOverrides is null or [])
        {
            EngineLog.Warning($"{Tag} No pet scale overrides configured. All pets will use default scale.");
            return;
        }
        var seen = new HashSet<string>();
        // Goes on after a bad entry, so one run reports the problems of the whole list.
        foreach (var pet in petScaleOverrides)
        {
            if (string.IsNullOrEmpty(pet.petGuid))
            {
                EngineLog.Warning($"{Tag} Found scale override with empty GUID.");
                // Without a GUID there is nothing to name in the size message or to compare for
                // duplicates.
                continue;
            }
            if (pet.scaleCoefficient <= 0)
                EngineLog.Error($"{Tag} Scale coefficient for {pet.petGuid} must be greater than 0!");
            if (!seen.Add(pet.petGuid)) EngineLog.Warning($"{Tag} Duplicate GUID in overrides: {pet.petGuid}");
        }
    }

    void BuildCache()
    {
        // Also set for a null or empty list, so that later lookups don't build again.
        _cacheInitialized = true;
        foreach (var pet in petScaleOverrides ?? [])
        {
            if (string.IsNullOrEmpty(pet.petGuid))
                EngineLog.Warning($"{Tag} Found scale override with empty GUID. Skipping.");
            else if (!_scaleCache.TryAdd(pet.petGuid, pet.scaleCoefficient))
                EngineLog.Warning(
                    $"{Tag} Duplicate scale override for GUID: {pet.petGuid}. Using first occurrence.");
        }
    }
}

/// <summary>The sizes that one screen uses.</summary>
public sealed class VotingPetScaleConfig
{
    public PetScaleConfigSO? configAsset { get; init; }

    public float GetScaleCoefficient(string? petGuid)
    {
        // The asset handles an empty GUID itself, and its default may differ from the 1 used
        // below.
        if (configAsset != null) return configAsset.GetScaleCoefficient(petGuid);
        EngineLog.Warning("[VotingPetScaleConfig] Config asset is not assigned. Using default scale 1.0");
        return 1;
    }

    public void Validate()
    {
        if (configAsset == null) EngineLog.Warning("[VotingPetScaleConfig] Config asset is not assigned!");
        else configAsset.Validate();
    }
}
