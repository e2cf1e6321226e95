using Xunit.Sdk;
using Xunit.v3;

[assembly: Parallelization(Mode = ParallelMode.None)]

namespace Purlpaws.Tests;

/// <summary>
/// A fresh engine and game for each test, which fails if an error is logged that it didn't expect. Derive a test class
/// from it; <see cref="Drive"/> plays, waits and taps.
/// </summary>
public abstract class GameTest : IDisposable, IAsyncDisposable
{
    protected readonly List<LogEntry> Log = new();

    static readonly string? home = Environment.GetEnvironmentVariable("TZ");

    readonly List<string> expectedErrors = new(), allowedErrors = new();
    Stage? stage;

    protected GameTest()
    {
        ResetGame();
        RandomSource.Shared.Seed(1);
        // A test that looks at pixels switches it on. The samples do, so every screen is drawn somewhere.
        RenderImage.AreDrawn = false;
        Logged += Note;
    }

    public virtual void Dispose()
    {
        Logged -= Note;
        stage?.Dispose();
        GameLoop.End();
        Statics.Reset();
        Drive.LiveIn(home);
    }

    /// <summary>The whole game, on its splash; it lasts until the test ends.</summary>
    /// <param name="level">A level's number, or the name of a test board, to go to at once.</param>
    /// <param name="lessons">The player meets the tutorial's lessons.</param>
    protected Stage StartGame(string? level = null, bool lessons = false)
    {
        stage?.Dispose();
        return stage = new Stage(level: level, lessons: lessons);
    }

    /// <summary>Moves the machine to another time zone, such as "Europe/Berlin", until the test ends.</summary>
    protected static void LiveIn(string timeZone)
    {
        Assert.SkipWhen(System.OperatingSystem.IsWindows(), "Windows has one time zone for all programs");
        Drive.LiveIn(timeZone);
    }

    /// <summary>Each of these texts has to occur in an error that is logged before the test ends.</summary>
    protected void ExpectError(params string[] parts) => expectedErrors.AddRange(parts);

    /// <summary>
    /// Errors with one of these texts don't fail the test, whether they come or not, as in random play.
    /// </summary>
    protected void AllowError(params string[] parts) => allowedErrors.AddRange(parts);

    // Complains last: a failure must not keep derived classes from tidying up.
    ValueTask IAsyncDisposable.DisposeAsync()
    {
        string complaints = string.Join('\n', Complaints());
        Dispose();
        Assert.True(complaints == "", complaints);
        return ValueTask.CompletedTask;
    }

    IEnumerable<string> Complaints()
    {
        var errors = Log.FindAll(static entry => entry.Kind >= LogKind.Error);
        return errors.Where(error => !expectedErrors.Concat(allowedErrors).Any(error.Text.Contains))
            .Select(static error => $"Logged without ExpectError: {Faults.Describe(error)}").Distinct()
            .Concat(expectedErrors.Where(part => !errors.Exists(error => error.Text.Contains(part)))
                .Select(static part => $"Expected, but never logged: {part}"));
    }

    void Note(LogEntry entry)
    {
        // The log is written on any thread.
        lock (Log) Log.Add(entry);
    }
}
