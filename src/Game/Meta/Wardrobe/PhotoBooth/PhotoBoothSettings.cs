namespace Purlpaws;

/// <summary>What the photo booth offers, besides the places that the pet can live in.</summary>
public sealed class PhotoBoothSettings : ScriptableSettings<PhotoBoothSettings>
{
    public const string ElementGuid = "5e340643-3a97-4d40-a30e-1bd0acbcbcf8";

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
        elementGuid = ElementGuid,
        elementName = PhotoController.PHOTO_BOOTH_NAME,
        viewURI = PhotoController.PHOTO_BOOTH_NAME,
    };
}
