/*
 * Gives speech its defaults and limits, and builds the path of the voice file and the address for
 * synthesis anew on each read.
 */
namespace Purlpaws;

public static class SpecialAbilitiesConstants
{
    public const string CONFIG_FILE_NAME = "language_voice_config";
    public const string DEFAULT_AUDIO_ENCODING = "MP3";
    public const float DEFAULT_PITCH = 0, DEFAULT_SPEAKING_RATE = 1;
    public const float MIN_TTS_VOLUME = 0, MAX_TTS_VOLUME = 1;
    public const float DEFAULT_TTS_VOLUME = SpecialAbilitiesSettingsState.DEFAULT_TTS_VOLUME;

    public static string CONFIG_SAVE_PATH =>
        Path.Combine(AppContext.BaseDirectory, "content", "speech", CONFIG_FILE_NAME + ".bytes");

    /// <summary>
    /// The slash is trimmed so that a host with or without one at its end gives the same address.
    /// </summary>
    public static string GOOGLE_TEXT_TO_SPEECH_URL =>
        SpeechSettings.GetInstance().Host.TrimEnd('/') + "/v1/text:synthesize";
}
