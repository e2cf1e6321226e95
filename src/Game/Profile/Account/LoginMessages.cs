using System.Globalization;

namespace Purlpaws;

/// <summary>The message that logs a player in.</summary>
public sealed class OrvantaAuthData
{
    public AuthPayload deviceInfo = new();
    public string orvantaId = "";

    /// <summary>The platform's proof that the id is this player's own: an id alone opens no account.</summary>
    public string orvantaToken = "";

    /// <summary>The second number of the game's version.</summary>
    public static int DataProtocolVersion =>
        int.Parse(Device.Facts.AppVersion.Split('.')[1], CultureInfo.InvariantCulture);
}

public sealed class AuthPayload
{
    public string deviceId = "", platform = "", appVersion = "";
    public int protocolVersion;
}

/// <summary>The answer to a login.</summary>
public sealed class AuthMessage
{
    /// <summary>The access token; null if the player has no account.</summary>
    public string? token;

    public string? facebook, error;
    public bool allowDeletion;
}

public sealed class ServerSyncTimeMessage
{
    /// <summary>The server's time, in milliseconds since 1970.</summary>
    public long utc_time;
}
