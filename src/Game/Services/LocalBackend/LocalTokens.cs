using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Purlpaws;

/// <summary>
/// The proofs that the <see cref="LocalBackend"/> accepts: the platform's, that a player is who they say, and its own
/// access tokens. Their key is made anew in each run of the program and never leaves its memory.
/// </summary>
public static class LocalTokens
{
    /// <summary>The oldest protocol that the backend still speaks.</summary>
    const int ProtocolVersion = 0;

    const string ServerVersion = "local-1", Bearer = "Bearer ", Header = """{"alg":"HS256","typ":"JWT"}""";

    /// <summary>Some let the game run for months, and would find it logged out in the middle of a contest.</summary>
    static readonly TimeSpan lifetime = TimeSpan.FromDays(3650);

#pragma warning disable RS0030 // A secret.
    static readonly byte[] key = RandomNumberGenerator.GetBytes(32);
#pragma warning restore RS0030

    /// <summary>The access token that the desktop's platform gives to its player.</summary>
    public static string PlatformToken(string player) => Sign("platform:" + player);

    internal static bool IsPlatformToken(string token, string player) => AreSame(token, PlatformToken(player));

    /// <summary>A JSON Web Token.</summary>
    internal static string Issue(string player, string device)
    {
        var now = new DateTimeOffset(Device.UtcNow, TimeSpan.Zero);
        var claims = new Claims
        {
            userId = Helpers.sha256_hash(player)[..24],
            created = now.ToUnixTimeMilliseconds(),
            expires = (now + lifetime).ToUnixTimeMilliseconds(),
            iat = now.ToUnixTimeSeconds(),
            protocolVersion = ProtocolVersion,
            serverVersion = ServerVersion,
            sub = player,
            device = device,
        };
        string signed = $"{Encode(Header)}.{Encode(DotNetJsonParser.Serialize(claims))}";
        return $"{signed}.{Sign(signed)}";
    }

    /// <summary>
    /// The session of a request; null unless its header holds a token that was issued here and is still valid.
    /// </summary>
    internal static Session? ReadSession(string? authorization)
    {
        if (authorization?.StartsWith(Bearer, StringComparison.Ordinal) != true) return null;
        if (authorization[Bearer.Length..].Split('.') is not [var header, var payload, var signature]) return null;
        if (!AreSame(signature, Sign($"{header}.{payload}"))) return null;

        // Signed here, so it can be read.
        var claims = DotNetJsonParser.Deserialize<Claims>(Encoding.UTF8.GetString(Base64Url.DecodeFromChars(payload)))!;
        bool runs = Device.UtcNow < Helpers.FromEpochMiliseconds(claims.expires);
        return runs ? new Session(claims.sub, claims.device) : null;
    }

    static string Encode(string text) => Base64Url.EncodeToString(Encoding.UTF8.GetBytes(text));

    static string Sign(string text) => Base64Url.EncodeToString(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(text)));

    static bool AreSame(string given, string right) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(given), Encoding.UTF8.GetBytes(right));

    internal sealed record Session(string Player, string Device);

    sealed class Claims : TovariTokenData
    {
        public string sub = "", device = "";
    }
}
