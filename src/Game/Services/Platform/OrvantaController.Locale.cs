using Orvanta;

namespace Purlpaws;

// The language that the player has chosen on the platform.
public sealed partial class OrvantaController
{
    bool _isHandlingLocale;

    /// <summary>
    /// Raised with a code such as "de" when the platform's language is known; not if the player has chosen none.
    /// </summary>
    public event Action<string>? LocaleUpdated;

    /// <summary>The player's language on the platform; null if it knows no player.</summary>
    public string? GetLocale() => ReadProfile()?.Data?.PreferredLanguage;

    /// <param name="currentProfileResult">Null: it is read now.</param>
    public void HandleLocale(OrvantaResult<CurrentProfile>? currentProfileResult = null)
    {
        string? language = (currentProfileResult ?? ReadProfile())?.Data?.PreferredLanguage;
        GameLogger.Log("OrvantaController: Handle locale: {0}", string.IsNullOrEmpty(language) ? "empty" : language);
        if (!string.IsNullOrEmpty(language)) LocaleUpdated.SafeInvoke(language);
    }

    public void ResetPreferredLanguage() => ResetPreferredLanguageAsync().Forget();

    public async Task ResetPreferredLanguageAsync()
    {
        if (Sdk?.ProfilesApi is not { } profiles) return;
        GameLogger.Log("OrvantaController: ResetPreferredLanguage");
        await profiles.ResetPreferredLanguage();
    }

    public async Task TryResetAndHandleLocale(OrvantaResult<CurrentProfile>? currentProfileResult = null)
    {
        if (_isHandlingLocale) return;
        _isHandlingLocale = true;
        try
        {
            await ResetPreferredLanguageAsync();
        }
        finally
        {
            _isHandlingLocale = false;
            HandleLocale(currentProfileResult);
        }
    }
}
