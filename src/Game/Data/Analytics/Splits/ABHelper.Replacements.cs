namespace Purlpaws;

// What a player under a rule gets in place of the usual thing. Everybody else gets the usual thing.
public static partial class ABHelper
{
    public static string GetSplitLocalizationForRule(AbRule rule, string key) =>
        IsRuled(rule) ? SplitAssetsSettings.GetLocalizationKey(rule, key) : key;

    public static string GetSplitSoundForRule(AbRule rule, string key) =>
        IsRuled(rule) ? SplitAssetsSettings.GetSoundKey(rule, key) : key;

    public static string GetSplitLevelTutorialUri(AbRule rule, string uri) =>
        IsRuled(rule) ? SplitAssetsSettings.GetSplitTutorialUri(rule, uri) : uri;

    /// <summary>Among those who have dogs, the full choice of pets is a test of its own.</summary>
    public static string GetSplitSelectPetPopupUri(AbRule rule, string uri)
    {
        if (!IsRuled(rule)) return uri;
        bool hasFullChoice = rule == AbRule.DogsGroupEnabled && IsChoosePetFull;
        return SplitAssetsSettings.GetSelectPetPopupUri(hasFullChoice ? AbRule.ChoosePetFull : rule, uri);
    }

    [return: NotNullIfNotNull(nameof(sprite))]
    public static Sprite? GetSplitSpriteForRule(AbRule rule, Sprite? sprite) =>
        IsRuled(rule) && sprite != null ? SplitAssetsSettings.GetSprite(rule, sprite.Name) ?? sprite : sprite;

    /// <summary>The picture that replaces another one for the player's group; null if none does.</summary>
    public static AssetReference? GetDownloadableSpriteForRule(AbRule rule, string key) =>
        IsRuled(rule) ? SplitAssetsSettings.GetAsset<AssetReference>(rule, key) : null;

    public static string GetSplitPetGuidReplacement(AbRule rule, string petGuid) =>
        IsRuled(rule) ? SplitAssetsSettings.GetSplitPetGuidReplacement(rule, petGuid) : petGuid;

    /// <summary>Replaces the pets of some owners only, always the same ones: so many of 256 as
    /// <see cref="ProjectParameters.CatsFwTransformRate"/> says.</summary>
    public static string GetSplitPetGuidReplacement(AbRule rule, string petGuid, string? userId) =>
        IsRuled(rule) && PetPreferenceHelper.LastByteOf(userId) < ProjectParameters.CatsFwTransformRate
            ? SplitAssetsSettings.GetSplitCatGuidReplacement(rule, petGuid)
            : petGuid;
}
