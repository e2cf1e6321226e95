/*
 * Adds actions to the debug panel that load another environment's texts or force a language. A
 * forced language has its own preference, which TryLoadLocale asks before the platform's locale.
 */
namespace Purlpaws;

// What translators need: any language, and the texts of any environment.
public sealed partial class LocalizationAssistant
{
    void AddDebug()
    {
        foreach (var environment in Enum.GetValues<EnvType>())
        {
            DebugPanel.AddDelegate($"Load {environment} localization", "Delegates", () =>
            {
                // The language is read at the press, not when the action is added. An environment
                // without an address does nothing.
                if (GetUrl(current_language, environment) is { } url) LoadRemote(url, LoadPhrases);
            });
        }
        foreach (string language in languages)
        {
            DebugPanel.AddDelegate($"Switch to {language}", "Localization", () =>
            {
                Preferences.SetText(LANGUAGE_KEY_DEBUG, language);
                LearnLanguage(language);
                Helpers.ResetApp("splash");
            });
        }
        DebugPanel.AddDelegate("Reset localization language", "Localization", () =>
        {
            // Deleted first, as TryLoadLocale would otherwise choose the forced language again.
            Preferences.Delete(LANGUAGE_KEY_DEBUG);
            string? chosen = Core.GetOrDefault<OrvantaController>()?.GetLocale();
            TryLoadLocale(string.IsNullOrEmpty(chosen) ? SystemLocale : chosen);
            Helpers.ResetApp("splash");
        });
    }
}
