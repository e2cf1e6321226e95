using System.Text.Json.Serialization;

namespace Purlpaws.Automation;

/// <summary>How far a run of the bots has come; a later run goes on from there.</summary>
public sealed class BotProgress
{
    public string sessionId { get; init; } = Guid.NewGuid().ToString();
    public DateTime sessionStartTime { get; init; } = Device.Now;
    public List<CompletedLevel> completedLevels { get; init; } = new();
    public int totalLevelsToTest { get; set; }
    public int totalAttemptsPlanned { get; init; }
    public string? exportPath { get; init; }
    public BotConfiguration? config { get; init; }
}

/// <param name="ability">Null in old files: then the level is done with every ability.</param>
public sealed record CompletedLevel(string levelIdentity, int levelNumber, string? splitName, int attemptsCompleted,
    DateTime completedAt, int wins, int loses, int errors, int timeouts, string? ability = null)
{
    [JsonIgnore]
    public LevelIdentity Level => new(levelNumber, splitName ?? "");
}

/// <summary>A sign of life for whoever watches the bots.</summary>
public sealed record BotStatus
{
    public DateTime lastHeartbeat { get; } = Device.Now;
    public string? currentLevel { get; init; }
    public int currentAttempt { get; init; }
    public int totalAttempts { get; init; }
    public bool isRunning { get; init; }
    public string? lastResult { get; init; }
    public float memoryUsageMB { get; init; }
    public double sessionDurationSeconds { get; init; }
    public int levelsCompletedThisSession { get; init; }
}

/// <summary>What the watcher asks of the bots.</summary>
public sealed record BotControl(
    bool shouldRestart = false, string? restartReason = null, DateTime requestedAt = default);
