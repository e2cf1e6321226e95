namespace Purlpaws;

/// <summary>What each <see cref="AbRule"/> replaces. <see cref="ABHelper"/> asks whether it holds.</summary>
public sealed class SplitAssetsSettings : ScriptableSettings<SplitAssetsSettings>
{
    /// <summary>The entries of each list of replacements by name, filled when the list is first searched.</summary>
    static readonly Dictionary<object, object> _assetsCache = new(ReferenceEqualityComparer.Instance);

    RuleSplitAssets[] ruledAssets = [];

    static SplitAssetsSettings() => Statics.OnReset(OnAppReset);

    public static string GetLocalizationKey(AbRule rule, string name) =>
        Or(GetAsset<LocalizedString>(rule, name)?.localizationKey, name);

    public static string GetSoundKey(AbRule rule, string name) => Or(GetAsset<SplitSoundKey>(rule, name)?.key, name);

    public static string GetSplitPetGuidReplacement(AbRule rule, string name) =>
        Or(GetAsset<SplitPetGuid>(rule, name)?.petGuid, name);

    public static string GetSplitCatGuidReplacement(AbRule rule, string name) =>
        Or(GetAsset<SplitCatGuid>(rule, name)?.petGuid, name);

    public static string GetSplitTutorialUri(AbRule rule, string name) =>
        Or(GetAsset<SplitTutorialUri>(rule, name)?.tutorialUri, name);

    public static string GetSelectPetPopupUri(AbRule rule, string name) =>
        Or(GetAsset<SplitSelectPetPopupUri>(rule, name)?.uri, name);

    public static Sprite? GetSprite(AbRule rule, string name) =>
        GetAsset<SplitSprite>(rule, name) is { art: { Length: > 0 } art } ? Art.Get(art) : null;

    /// <summary>The rule's replacement of that name and type; null if there is none.</summary>
    public static T? GetAsset<T>(AbRule rule, string? assetName) where T : class =>
        GetAssetsList<T>(rule) is { } list && assetName != null
            ? GetOrCreateCache(list).GetValueOrDefault(assetName)
            : null;

    public static List<SplitAsset<T>>? GetAssetsList<T>(AbRule rule) where T : class
    {
        if (GetInstance().GetRuleAssets(rule) is not { } assets)
        {
            EngineLog.Warning($"Unable to find split assets for rule {rule}");
            return null;
        }
        var list = assets.ListOf<T>();
        if (list == null) EngineLog.Error($"Can't get split assets list for {typeof(T).Name}. Not supported yet.");
        return list;
    }

    public RuleSplitAssets? GetRuleAssets(AbRule rule) => Array.Find(ruledAssets, assets => assets.Rule == rule);

    public static void OnAppReset() => _assetsCache.Clear();

    /// <summary>The entries of a list by name. Of two entries with one name the first counts.</summary>
    static Dictionary<string, T> GetOrCreateCache<T>(List<SplitAsset<T>> list)
    {
        if (_assetsCache.TryGetValue(list, out object? known)) return (Dictionary<string, T>)known;
        var byName = new Dictionary<string, T>();
        foreach (var (name, replacement) in list) byName.TryAdd(name, replacement);
        _assetsCache[list] = byName;
        return byName;
    }

    static string Or(string? replacement, string name) => string.IsNullOrEmpty(replacement) ? name : replacement;
}

/// <summary>All that one rule replaces.</summary>
public sealed class RuleSplitAssets
{
    /// <summary>A label for people.</summary>
    public string GroupName { get; init; } = "";

    public AbRule Rule { get; init; }
    public List<SplitAsset<SplitSprite>> Sprites { get; init; } = [];
    public List<SplitAsset<LocalizedString>> Localization { get; init; } = [];
    public List<SplitAsset<SplitSoundKey>> Sounds { get; init; } = [];
    public List<SplitAsset<AssetReference>> DownloadableSprites { get; init; } = [];
    public List<SplitAsset<SplitSelectPetPopupUri>> SelectPetPopup { get; init; } = [];
    public List<SplitAsset<SplitPetGuid>> PetGuidReplacement { get; init; } = [];

    /// <summary>Pets that are replaced for some owners only.</summary>
    public List<SplitAsset<SplitCatGuid>> CatGuidReplacement { get; init; } = [];

    public List<SplitAsset<SplitTutorialUri>> TutorialName { get; init; } = [];

    internal List<SplitAsset<T>>? ListOf<T>()
    {
        ReadOnlySpan<object> lists =
        [
            Sprites, Localization, Sounds, DownloadableSprites, SelectPetPopup, PetGuidReplacement, CatGuidReplacement,
            TutorialName,
        ];
        foreach (object list in lists)
            if (list is List<SplitAsset<T>> found) return found;
        return null;
    }
}

/// <param name="assetName">What is replaced.</param>
/// <param name="splitAsset">What takes its place.</param>
public sealed record SplitAsset<T>(string assetName, T splitAsset);

// The type of a replacement says in which list it is looked for.
public sealed record SplitSprite(string? art);
public sealed record SplitSoundKey(string? key);
public sealed record SplitSelectPetPopupUri(string? uri);
public sealed record SplitPetGuid(string? petGuid);
public sealed record SplitCatGuid(string? petGuid);
public sealed record SplitTutorialUri(string? tutorialUri);
