namespace Orvanta;

// What the platform's stats, leaderboards, achievements, deep links and cloud slots answer.

public sealed record StatRecord(string Name, int Value);

public sealed record AggregatedStat(string Name, int Value);

public sealed record SubmitStatRecordResult(StatRecord? SubmittedStat, AggregatedStat? AggregatedStat);

public sealed record LeaderboardEntry(int Position, int Rank, long Score, Profile Profile);

public sealed record LeaderboardEntryPage(
    string? StartCursor, string? EndCursor, bool HasMoreBeforeStart, bool HasMoreAfterEnd,
    IReadOnlyList<LeaderboardEntry> LeaderboardEntries);

public readonly record struct LeaderboardInfo(int Count, string Name);

public sealed record Achievement(string Name, bool IsLocked);

public sealed record DeepLinkContext(byte[]? Payload, Profile? SendingPlayer);

public sealed record BlobContainer(byte[]? Blob, string? ServerSyncTimestamp);

/// <summary>The device and the cloud hold different content for one slot.</summary>
public sealed record Conflict(BlobContainer? Local, BlobContainer? Remote);

/// <summary>Exactly one of the two is there.</summary>
public sealed record ReadPlayerBlobResult(BlobContainer? BlobContainer, Conflict? Conflict);

public sealed record WritePlayerBlobResult(Conflict? Conflict);

public sealed record DeletePlayerBlobResult(Conflict? Conflict);
