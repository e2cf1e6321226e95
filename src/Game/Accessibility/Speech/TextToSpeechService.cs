using System.Text.RegularExpressions;

namespace Purlpaws;

/// <summary>Turns texts into sound. A refusal or a failure is a line in the log and no clip, never an exception.
/// </summary>
public interface ITTSService
{
    /// <summary>Speech is possible. If false, nothing could speak even with speech switched on.</summary>
    bool HasVoice { get; }

    /// <param name="languageKey">The game's current language, unless given.</param>
    Task<SoundClip?> RequestAudioClip(
        string text, string? languageKey = null, CancellationToken cancellation = default);
}

/// <summary>Asks the speech service where the settings name one, and else the system's own voice.</summary>
public sealed partial class TextToSpeechService(
    ILanguageVoiceConfigProvider configProvider, LocalizationAssistant localization, ISpecAbilitiesSettings settings)
    : ITTSService
{
    public bool HasVoice => configProvider.IsTTSEnabled && (UsesService || SystemVoice.Exists);

    bool UsesService => SpeechSettings.GetInstance().Host != "" && configProvider.Config?.apiKey is { Length: > 0 };

    public async Task<SoundClip?> RequestAudioClip(
        string text, string? languageKey = null, CancellationToken cancellation = default)
    {
        if (Refusal() is { } refusal)
        {
            GameLogger.Warn(refusal);
            return null;
        }
        try
        {
            string words = FormalizeTextForVoice(text);
            var voice = GetVoiceData(languageKey ?? localization.current_language);
            if (string.IsNullOrWhiteSpace(words)) throw new ArgumentException("Text to convert is null or empty!");
            if (!voice.IsValid) throw new ArgumentException("Voice data is invalid!");
            return UsesService || !SystemVoice.Exists
                ? await TextToSpeechUtility.GetSpeechAudioFromGoogle(
                    configProvider.Config?.apiKey, words, voice, cancellation)
                : await Tasks.InBackground(() => SystemVoice.Record(words, voice.languageCode!, cancellation));
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            GameLogger.Error("{0}", error.Message);
            return null;
        }
    }

    string? Refusal() =>
        !settings.IsTtsActivated ? "TextToSpeechService is not activated in settings!"
        : !configProvider.IsTTSEnabled ? "TextToSpeechService is disabled in config!"
        : UsesService && !Device.IsOnline ? "TextToSpeechService - Internet is required!"
        : null;

    VoiceData GetVoiceData(string languageKey) =>
        Array.Find(configProvider.Config?.data ?? [], entry => entry.languageTranslationKey == languageKey).voiceData;

    static string FormalizeTextForVoice(string text) => RichTextTags.Replace(text, "");

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex RichTextTags { get; }
}
