using System.Text.RegularExpressions;

namespace Purlpaws;

/// <summary>Turns texts into sound. A refusal or a failure is a line in the log and no clip, never an exception.
/// </summary>
public interface ITTSService
{
    /// <summary>The game's language can be spoken. If false, nothing speaks even with speech switched on.</summary>
    bool HasVoice { get; }

    /// <param name="languageKey">The game's current language, unless given.</param>
    Task<SoundClip?> RequestAudioClip(
        string text, string? languageKey = null, CancellationToken cancellation = default);
}

/// <summary>Uses the speech service if the game has its address and a key, and else the system's own voice.</summary>
public sealed partial class TextToSpeechService(
    ILanguageVoiceConfigProvider configProvider, LocalizationAssistant localization, ISpecAbilitiesSettings settings)
    : ITTSService
{
    static readonly string[] timeUnits = ["days", "hours", "minutes", "seconds"];

    public bool HasVoice => configProvider.IsTTSEnabled
        && (UsesService || SystemVoice.Speaks(GetVoiceData(localization.current_language).languageCode ?? ""));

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

    string FormalizeTextForVoice(string text) => InWords(RichTextTags.Replace(text, ""));

    /// <summary>A voice would spell the "2/6" of a progress bar and the "05h" of a countdown.</summary>
    string InWords(string text)
    {
        if (Share.Match(text) is { Success: true } share)
            return localization.Format("speech/share", share.Groups[1].Value, share.Groups[2].Value);
        if (TimeLeft.Match(text) is not { Success: true } time) return text;
        string? unit = Array.Find(timeUnits, unit => localization[$"timer/{unit}"] == time.Groups[2].Value);
        return unit == null ? text : localization.Format($"speech/{unit}", time.Groups[1].Value);
    }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex RichTextTags { get; }

    [GeneratedRegex("^([0-9]+)/([0-9]+)$")]
    private static partial Regex Share { get; }

    [GeneratedRegex(@"^0?([0-9]+)\s*([^0-9\s]+)$")]
    private static partial Regex TimeLeft { get; }
}
