namespace Orvanta;

public enum PresenceStatus { Online = 0, Offline = 1 }

/// <summary>Whether another player is online.</summary>
public sealed record PresenceInfo(string PlayerID, PresenceStatus Status, bool IsPlayingSameGame);

/// <summary>One of several presences that were asked for at once, or why it is missing.</summary>
public sealed record PresenceInfoResult
{
    public PresenceInfoResult(PresenceInfo presenceInfo) => PresenceInfo = presenceInfo;
    public PresenceInfoResult(OrvantaError error) => Error = error;

    public OrvantaError? Error { get; }
    public PresenceInfo? PresenceInfo { get; }
}
