/*
 * Hands milestones of the player's progress to the platform's SDK, each as an event object of its
 * own type. Every method ends in the private Log, and LogLevel reports a level as a progress
 * checkpoint.
 */
using Orvanta;

namespace Purlpaws.Analytic;

/// <summary>Milestones that the platform wants to hear of. They go to its SDK, not through the controller.</summary>
public interface ITelemetryLogger
{
    /// <summary>The logger. It exists from the start, before <see cref="Core"/> has it.</summary>
    static ITelemetryLogger Logger { get; } = new TelemetryLogger();

    void LogNewGameStart();
    void LogFTUEStart();
    void LogFTUEComplete();
    void LogFTUEStepComplete(double number, string name, string description);
    void LogGameComplete();
    void LogProgressCheckpointComplete(double number, string name, string type, string description);
}

public sealed class TelemetryLogger : ITelemetryLogger
{
    public void LogNewGameStart() => Log(new NewGameStart());
    public void LogFTUEStart() => Log(new FirstTimeUserExperienceStart());
    public void LogFTUEComplete() => Log(new FirstTimeUserExperienceComplete());

    public void LogFTUEStepComplete(double number, string name, string description) =>
        Log(new FirstTimeUserExperienceStepComplete(number, name, description));

    public void LogGameComplete() => Log(new GameComplete());

    public void LogProgressCheckpointComplete(double number, string name, string type, string description) =>
        Log(new ProgressCheckpointComplete(number, name, type, description));

    /// <summary>
    /// While the SDK has no instance the milestone is dropped without an error. Nothing is queued,
    /// so one that comes too early is not sent later.
    /// </summary>
    static void Log(InGameEvent milestone) => OrvantaGamesSdk.Instance?.TelemetryApi.LogEvent(milestone);
}

public static class TelemetryLoggerExtensions
{
    /// <summary>
    /// D4 pads the level to four digits, so 7 gives "level_0007" and names sort in level order up
    /// to 9999; 12345 simply becomes "level_12345".
    /// </summary>
    public static void LogLevel(this ITelemetryLogger logger, int level) =>
        logger.LogProgressCheckpointComplete(level, $"level_{level:D4}", "LEVEL", "");
}
