namespace Orvanta;

/// <summary>A player, as the platform shows them to others.</summary>
public record Profile(string PlayerID, string? Handle);

/// <summary>The player who is signed in.</summary>
/// <param name="PreferredLanguage">A code such as "de"; may be empty.</param>
public record CurrentProfile(string PlayerID, string? Handle, string? PreferredLanguage) : Profile(PlayerID, Handle)
{
    const int NotSupported = -9;

    /// <summary>The older kind of id, by which the game and its backend know the player.</summary>
    public virtual OrvantaResult<string> GetLegacyGamerProfileID() =>
        new(NotSupported, "Not supported on this platform");

    /// <summary>The token that proves to the backend that the id is this player's own. Never log it.</summary>
    public virtual OrvantaResult<string> GetLegacyGamerAccessToken() =>
        new(NotSupported, "Not supported on this platform");
}

public delegate OrvantaResult<string> LegacyGamerProfileID();

public delegate OrvantaResult<string> LegacyGamerAccessToken();

/// <summary>Asks the platform anew at each request.</summary>
public sealed record CurrentProfileImpl(
    string PlayerID, string? Handle, string? PreferredLanguage,
    LegacyGamerProfileID LegacyProfileId, LegacyGamerAccessToken GamerAccessToken)
    : CurrentProfile(PlayerID, Handle, PreferredLanguage)
{
    public override OrvantaResult<string> GetLegacyGamerProfileID() => LegacyProfileId();
    public override OrvantaResult<string> GetLegacyGamerAccessToken() => GamerAccessToken();
}

/// <summary>One of several profiles that were asked for at once, or why it is missing.</summary>
public sealed record ProfileResult
{
    public ProfileResult(Profile profile) => Profile = profile;
    public ProfileResult(OrvantaError error) => Error = error;

    public OrvantaError? Error { get; }
    public Profile? Profile { get; }
}

public static class ProfilesEventParser
{
    sealed record TempProfile(string? playerId, string? handle);

    /// <summary>Reads the profile from an event's message; null if there is none in it.</summary>
    public static Profile? ProfileFromEventMsg(string? eventMsg)
    {
        if (!QueuedApi.TryRead(eventMsg, out TempProfile? read)) return null;
        if (!string.IsNullOrEmpty(read?.playerId)) return new Profile(read.playerId, read.handle);
        OvLog.Log("ProfileFromEventMsg missing required fields.");
        return null;
    }
}
