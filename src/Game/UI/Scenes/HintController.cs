namespace Purlpaws;

/// <summary>Chooses the tips that shorten a wait.</summary>
public sealed class HintController : SingleCoreController
{
    const int maxRandomAttempts = 20;

    string previousHintKey = "", previousDownloadingHintKey = "";

    /// <summary>The beginning of the keys of the tips.</summary>
    public string hintPrefix { get; init; } = "load_tip/";

    /// <summary>The beginning of the keys of the tips that are shown while content is fetched.</summary>
    public string downloadingHintPrefix { get; init; } = "load_tip/";

    /// <summary>A random tip, but not the last one again; empty if there is none.</summary>
    public string randomHint => Draw(hintPrefix, ref previousHintKey);

    public string randomDownloadingHint => Draw(downloadingHintPrefix, ref previousDownloadingHintKey);

    static string Draw(string prefix, ref string previousKey)
    {
        if (Core.GetOrDefault<LocalizationAssistant>() is not { phrases: var phrases }) return "";
        var keys = phrases.GetKeysStartingWith(prefix);
        for (int attempt = 0; attempt < maxRandomAttempts && keys.Count > 0; attempt++)
        {
            string key = keys.GetRandomElement("");
            if (key == previousKey && keys.Count > 1) continue;
            if (FormatHint(phrases[key]) is not { Length: > 0 } hint) continue;
            previousKey = key;
            return hint;
        }
        return "";
    }

    /// <summary>Tips about the pet make no sense before it has a name.</summary>
    static string FormatHint(string hint)
    {
        if (!hint.Contains(IPet.NameToken)) return hint;
        return PlayerSave.HasPet && Core.GetOrDefault<IPet>() is { } pet
            && Core.GetOrDefault<Inventory>() is { initialized: true }
            && pet.GetCurrentCatName() != IPet.ProvisionalName
            ? pet.FormatStringWithCurrentCatName(hint) : "";
    }
}
