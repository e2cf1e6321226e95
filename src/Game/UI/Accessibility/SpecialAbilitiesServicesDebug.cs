/*
 * Fills a category of the debug panel with one speech button for each configured language and two
 * colour buttons for each mode, which call the services only when pressed.
 */
namespace Purlpaws;

/// <summary>The debug panel's buttons for hearing each voice, and for seeing as other eyes do.</summary>
sealed class SpecialAbilitiesServicesDebug(
    TextToSpeechVoiceSource voiceSource, ITTSService speechService, IColorCorrectionService colorCorrectionService)
{
    const string CATEGORY = "SpecialAbilities", VOICE_SAMPLE_TEXT = "This is debug sample text voice!";

    public void AddButtons(LanguageVoiceConfig? config)
    {
        CreateTextToSpeechDebug(config);
        CreateColorCorrectionDebug();
    }

    void CreateTextToSpeechDebug(LanguageVoiceConfig? config)
    {
        // Without a config, or without data in it, there are no speech buttons, but the colour
        // buttons still follow.
        foreach (var (language, _) in config?.data ?? [])
            DebugPanel.AddDelegate($"Play_{language}", CATEGORY, () => PlayAudio(language).Forget());
    }

    void CreateColorCorrectionDebug()
    {
        foreach (var mode in Enum.GetValues<ColorMode>())
        {
            DebugPanel.AddDelegate(
                $"Set_{mode}_Mode", CATEGORY, () => colorCorrectionService.SetColorCorrectionMode(mode));
            DebugPanel.AddDelegate(
                $"Set_{mode}_Simulation", CATEGORY, () => colorCorrectionService.SetColorDebugMode(mode));
        }
    }

    /// <summary>
    /// The language is handed over so that the sample isn't spoken in the game's current one. While
    /// speech is off in the settings, the clip is null.
    /// </summary>
    async Task PlayAudio(string languageKey) =>
        await voiceSource.PlayClip(await speechService.RequestAudioClip(VOICE_SAMPLE_TEXT, languageKey));
}
