/*
 * Turns social events that arrive as JSON into typed C# events for friends, blocks and presence.
 * AddSocialEvent reads the envelope and queues it through QueuedApi; Dispatch then chooses the
 * subscribers and the parser by eventId, and SocialEventParser turns the inner eventMsg into a
 * Profile or a PresenceInfo.
 */
using Purlpaws.Native;

namespace Orvanta;

/// <summary>Friends, blocked players and who is online. The game asks nothing of it; its events still come.</summary>
public interface ISocialApi;

public sealed class NoOpSocialApi : ISocialApi;

public class SocialApi : QueuedApi, ISocialApi
{
    public event Action<PresenceInfo>? OnPresenceUpdated;
    public event Action<Profile>? OnFriendAdded;
    public event Action<Profile>? OnFriendRemoved;
    public event Action<Profile>? OnBlockAdded;
    public event Action<Profile>? OnBlockRemoved;

    public void AddSocialEvent(string json) => Enqueue(Read<OrvantaEvent>(json));

    protected override bool Dispatch(OrvantaEvent pushed)
    {
        return pushed.eventId switch
        {
            "onFriendAdded" => Tell(OnFriendAdded, SocialEventParser.ProfileFromEventMsg),
            "onFriendRemoved" => Tell(OnFriendRemoved, SocialEventParser.ProfileFromEventMsg),
            "onPresenceUpdated" => Tell(OnPresenceUpdated, SocialEventParser.PresenceFromEventMsg),
            "onBlockAdded" => Tell(OnBlockAdded, SocialEventParser.ProfileFromEventMsg),
            "onBlockRemoved" => Tell(OnBlockRemoved, SocialEventParser.ProfileFromEventMsg),
            _ => false,
        };

        // Returns true even if the message parses to null, so Dispatch reports whether the id is
        // known, not whether its content was readable. Emit gets the id with a suffix, such as
        // "onFriendAddedEvent".
        bool Tell<T>(Action<T>? subscribers, Func<string?, T?> parse) where T : class
        {
            Emit(pushed.eventId + "Event", subscribers, parse(pushed.eventMsg));
            return true;
        }
    }
}

public sealed class AndroidSocialApi(INativeObject platformSdk) : SocialApi
{
    public INativeObject platformSdk { get; } = platformSdk;
}

public static class SocialEventParser
{
    /// <param name="isPlayingSameGame">1 for yes.</param>
    sealed record PresenceData(string? playerId, string? status, int isPlayingSameGame);

    public static Profile? ProfileFromEventMsg(string? eventMsg) => ProfilesEventParser.ProfileFromEventMsg(eventMsg);

    /// <summary>
    /// Gives null without a non-empty playerId. Otherwise player "p1" with status "online" and
    /// isPlayingSameGame 1 becomes Online and true; any number but 1 means false.
    /// </summary>
    public static PresenceInfo? PresenceFromEventMsg(string? eventMsg) =>
        QueuedApi.Read<PresenceData>(eventMsg) is { playerId.Length: > 0 } read
            ? new PresenceInfo(read.playerId, MapPresenceStatus(read.status), read.isPlayingSameGame == 1)
            : null;

    /// <summary>
    /// Null or any unknown status counts as Offline. The invariant upper case keeps "online"
    /// matching on a Turkish device, where i has another capital.
    /// </summary>
    public static PresenceStatus MapPresenceStatus(string? status) =>
        status?.ToUpperInvariant() == "ONLINE" ? PresenceStatus.Online : PresenceStatus.Offline;
}
