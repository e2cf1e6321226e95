namespace Purlpaws;

/// <summary>What the photo booth offers, besides the places that the pet can live in.</summary>
public sealed class PhotoBoothSettings : ScriptableSettings<PhotoBoothSettings>
{
    public List<CatMoodContentEntry> EmotionsAddressable = [];
    public List<EffectContentEntry> EffectsAddressable = [];

    /// <summary>Each belongs to the effect at the same index; effects beyond the last have none.</summary>
    public List<EffectOverrideEntry> EffectsOverridesAddressable = [];

    public List<BackgroundContentEntry> SpineBackgroundsAddressable = [];

    /// <summary>
    /// The settings as a record of the <see cref="MiscDB"/>, through which a download can replace them.
    /// </summary>
    internal static MiscDBElement Element => new()
    {
        elementGuid = PhotoHelpers.BoothGuid,
        elementName = PhotoController.PHOTO_BOOTH_NAME,
        viewURI = PhotoController.PHOTO_BOOTH_NAME,
    };
}
