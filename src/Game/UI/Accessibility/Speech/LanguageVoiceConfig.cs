namespace Purlpaws;

/// <summary>Which voice reads which language, and the key to the speech service.</summary>
public sealed class LanguageVoiceConfig
{
    /// <summary>Enciphered in the file, plain once loaded.</summary>
    public string? apiKey { get; set; }

    public LanguageVoiceData[]? data { get; set; }

    public static LanguageVoiceConfig Default => new();
}

/// <param name="languageTranslationKey">The language as the game names it: "German".</param>
public readonly record struct LanguageVoiceData(string languageTranslationKey, VoiceData voiceData);

/// <summary>Where the speech service is, and what its key is enciphered with. The game ships with none of it.</summary>
public sealed class SpeechSettings : ScriptableSettings<SpeechSettings>
{
    public string Host = "", CipherKey = "", CipherVector = "";
}
