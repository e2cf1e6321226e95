/*
 * Holds the player's accessibility choices as a small object that is saved as JSON. The defaults
 * stand twice, in the property initialisers for a new object and in Clear for one that is reused,
 * and the two must agree.
 */
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>Whose eyes the colours are corrected for.</summary>
public enum ColorMode
{
    Normal = 0,
    Protanopia = 1,
    Deuteranopia = 2,
    Tritanopia = 3,
}

/// <summary>The player's choices that make the game easier to see and hear.</summary>
public sealed class SpecialAbilitiesSettingsState
{
    public const float DEFAULT_TTS_VOLUME = 1;

    /// <summary>
    /// The attribute fixes the key in the stored JSON, so the property can be renamed freely, while
    /// another key would leave old saves unread.
    /// </summary>
    [JsonPropertyName("_isShapesEnabled")] public bool IsShapesEnabled { get; set; }
    [JsonPropertyName("_isTtsActivated")] public bool IsTtsActivated { get; set; }
    [JsonPropertyName("_isHintsActivated")] public bool IsHintsActivated { get; set; } = true;

    /// <summary>The volume of the speech, from 0 to 1.</summary>
    [JsonPropertyName("_ttsVolume")] public float TtsVolume { get; set; } = DEFAULT_TTS_VOLUME;

    [JsonPropertyName("_colorMode")] public ColorMode ColorMode { get; set; }
    [JsonPropertyName("_showCatsInSocialEvents")] public bool ShowCatsInSocialEvents { get; set; } = true;
    [JsonPropertyName("_showDogsInSocialEvents")] public bool ShowDogsInSocialEvents { get; set; } = true;

    public static SpecialAbilitiesSettingsState Default() => new();

    /// <summary>
    /// A shallow copy is enough as long as all members are plain values; a list added here would be
    /// shared by both objects.
    /// </summary>
    public SpecialAbilitiesSettingsState Clone() => (SpecialAbilitiesSettingsState)MemberwiseClone();

    public void Clear()
    {
        IsShapesEnabled = IsTtsActivated = false;
        TtsVolume = DEFAULT_TTS_VOLUME;
        ColorMode = ColorMode.Normal;
        IsHintsActivated = ShowCatsInSocialEvents = ShowDogsInSocialEvents = true;
    }
}
