namespace Purlpaws;

/// <summary>The content of an access token.</summary>
public class TovariTokenData
{
    public string userId = "";
    public long created, expires;

    /// <summary>A game with an older one is not served.</summary>
    public int protocolVersion;

    public long iat;
    public string serverVersion = "";

    public void Dump() => GameLogger.Backend.Info(
        "TovariTokenData\nuserId: {0}\ncreated: {1}\nexpires: {2}\nprotocolVersion: {3}\niat: {4}\n" +
        "serverVersion: {5}\n", userId, created, expires, protocolVersion, iat, serverVersion);
}
