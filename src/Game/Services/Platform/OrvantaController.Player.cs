using Orvanta;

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

// Compares the platform's player with the one whose save this is.
public sealed partial class OrvantaController
{
    const int MillisecondsToNextCheck = 250;

    /// <summary>Raised with the player's id when somebody logs in and the save is nobody's yet.</summary>
    public event Action<string>? UserLoggedIn;

    /// <summary>Raised with the player's id when they log out.</summary>
    public event Action<string>? UserLoggedOut;

    /// <summary>Raised with the old and the new player's id when another player logs in.</summary>
    public event Action<string, string>? UserAccountSwitch;

    /// <summary>The platform's legacy id of the player: saves and backend know no other. Empty for nobody.</summary>
    public string ProfileId { get; private set; } = "";

    public bool IsLoggedIn => ProfileId != "";

    /// <summary>The platform's proof that <see cref="ProfileId"/> is the player's own, or null.</summary>
    public string? AccessToken => ReadProfile()?.Data?.GetLegacyGamerAccessToken().Data;

    static string SavedProfileId => Core.GetOrDefault<ISavedGame>()?.PlayerId ?? "";

    /// <summary>Called where a platform might want a login. Ours tells of changes by itself.</summary>
    public void CheckUserAuth() { }

    public ProfileChangeResult CheckCurrentProfile()
    {
        GameLogger.Log("OrvantaController: Checking CurrentProfile");
        var read = ReadProfile();
        if (read?.Data is not { } profile)
            return Failed("Current profile is null. Probably not logged in. Message: " + GetErrorMessage(read?.Error));

        var result = OnCurrentProfileChanged(profile.PlayerID, SavedProfileId, read);
        GameLogger.Log("OrvantaController: Profile check result: {0}", result);
        HandleLocale(read);
        return result;
    }

    /// <param name="currentPlayerId">The platform's newer kind of id; null or empty if nobody is signed in.</param>
    /// <param name="curProfileResult">Null: it is read now.</param>
    public ProfileChangeResult OnCurrentProfileChanged(
        string? currentPlayerId, string? prevGamerProfileId, OrvantaResult<CurrentProfile>? curProfileResult = null)
    {
        string previous = prevGamerProfileId ?? "";
        if (string.IsNullOrEmpty(currentPlayerId)) return LogOut(previous);

        curProfileResult ??= ReadProfile();
        if (curProfileResult?.Data is not { } profile)
        {
            return Failed($"Error getting current profile for playerID {currentPlayerId}: "
                + GetErrorMessage(curProfileResult?.Error));
        }
        if (profile.PlayerID != currentPlayerId)
        {
            return Failed("Current profile ID and new profile ID are out of sync in Orvanta SDK! "
                + $"{profile.PlayerID} - {currentPlayerId}");
        }
        var legacy = profile.GetLegacyGamerProfileID();
        return string.IsNullOrEmpty(legacy.Data)
            ? Failed("Error getting legacy profile Id! Error: " + GetErrorMessage(legacy.Error))
            : LogIn(legacy.Data, previous);
    }

    public static string GetErrorMessage(OrvantaError? error) =>
        error == null ? "[null error data]" : $"{error.message} ({error.code})";

    async Task CheckProfileUntilAnswered()
    {
        while (CheckCurrentProfile() == ProfileChangeResult.Error)
            await Tasks.Delay(MillisecondsToNextCheck, DestroyToken);
    }

    void OnPlayerChanged(string? playerId)
    {
        var result = OnCurrentProfileChanged(playerId, SavedProfileId);
        DebugPanel.Log("Orvanta ProfileID", "System", ProfileId);
        if (result is not (ProfileChangeResult.NoChange or ProfileChangeResult.Error)) HandleLocale();
    }

    ProfileChangeResult LogOut(string previous)
    {
        ProfileId = "";
        GameLogger.Log("OrvantaController: User logged out {0}", previous);
        UserLoggedOut.SafeInvoke(previous);
        return ProfileChangeResult.Logout;
    }

    ProfileChangeResult LogIn(string id, string previous)
    {
        ProfileId = id;
        if (previous == "")
        {
            GameLogger.Log("OrvantaController: User logged in {0}", id);
            UserLoggedIn.SafeInvoke(id);
            return ProfileChangeResult.Login;
        }
        if (previous == id)
        {
            GameLogger.Log("OrvantaController: Attempted Account Switch, but IDs are the same: {0}. Ignoring", id);
            return ProfileChangeResult.NoChange;
        }
        GameLogger.Log("OrvantaController: User Account Switch. From {0} to {1}", previous, id);
        UserAccountSwitch.SafeInvoke(previous, id);
        return ProfileChangeResult.Switch;
    }

    static OrvantaResult<CurrentProfile>? ReadProfile() => Sdk?.ProfilesApi.GetCurrentProfile();

    static ProfileChangeResult Failed(string reason)
    {
        GameLogger.Error("OrvantaController: {0}", reason);
        return ProfileChangeResult.Error;
    }
}
