namespace Purlpaws;

public enum ProfileChangeResult
{
    None = 0,
    Login = 1,
    Logout = 2,
    Switch = 3,
    NoChange = 4,
    Error = 5,
}

/// <summary>
/// Who plays, as the platform knows it. On a desktop that is one local player who is logged in at once; everybody who
/// shares a backend folder is the same player.
/// </summary>
public sealed partial class OrvantaController : SingleCoreController
{
    const string PlayerKey = "orvanta.player";

    public enum OverlayState
    {
        None = 0,
        Locked = 1,
        Unlocked = 2,
    }

    /// <summary>With the new id; there was none before.</summary>
    public event Action<string>? UserLoggedIn;

    /// <summary>With the id that it was.</summary>
    public event Action<string>? UserLoggedOut;

    /// <summary>With the id that it was and the new one.</summary>
    public event Action<string, string>? UserAccountSwitch;

    /// <summary>
    /// With the language that the player has chosen on the platform, such as "de"; not if there is none.
    /// </summary>
    public event Action<string>? LocaleUpdated;

    public string currentGamerProfileId { get; private set; } = "";
    public bool IsLoggedIn => currentGamerProfileId != "";

    // After all services are there, so that none of them misses the news.
    protected override void OnStart() => OnCurrentProfileChanged(LocalPlayer());

    /// <summary>Compares the platform's player with the one whose save this is, and tells what has changed.</summary>
    /// <param name="locale">The player's language there; a desktop has none but the system's, which the game knows
    /// already.</param>
    public ProfileChangeResult OnCurrentProfileChanged(string currentPlayerId, string locale = "")
    {
        var result = CompareProfiles(currentPlayerId);
        if (locale != "") LocaleUpdated.SafeInvoke(locale);
        return result;
    }

    ProfileChangeResult CompareProfiles(string currentPlayerId)
    {
        var saved = Core.GetOrDefault<SaveGameAssistant>()?.userProfile.persistedData.importantData;
        string previous = saved?.playerOrvantaId ?? "";
        currentGamerProfileId = currentPlayerId;
        if (!IsLoggedIn)
        {
            GameLogger.Log("OrvantaController: User logged out {0}", previous);
            UserLoggedOut.SafeInvoke(previous);
            return ProfileChangeResult.Logout;
        }
        if (previous == "")
        {
            UserLoggedIn.SafeInvoke(currentGamerProfileId);
            return ProfileChangeResult.Login;
        }
        if (previous == currentGamerProfileId) return ProfileChangeResult.NoChange;
        UserAccountSwitch.SafeInvoke(previous, currentGamerProfileId);
        return ProfileChangeResult.Switch;
    }

    /// <summary>Desktops have no such button: it is never visible.</summary>
    public bool ShowMenuButton(bool show, OverlayState state) => false;

    /// <summary>The language is the system's; there is nothing to reset.</summary>
    public void ResetPreferredLanguage() { }

    static string LocalPlayer()
    {
        string known = Preferences.GetText(PlayerKey, Guid.NewGuid().ToString("N"));
        try
        {
            known = LocalBackend.Open().PlayerId(known);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GameLogger.Backend.Warn("The backend cannot be reached, the player stays who it was: {0}", error.Message);
        }
        Preferences.SetText(PlayerKey, known);
        return known;
    }
}
