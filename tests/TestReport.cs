using System.Collections.Concurrent;
using Microsoft.Testing.Platform.Builder;
using Microsoft.Testing.Platform.Configurations;
using Microsoft.Testing.Platform.Extensions;
using Microsoft.Testing.Platform.Extensions.Messages;
using Microsoft.Testing.Platform.Messages;
using Microsoft.Testing.Platform.Services;
using Microsoft.Testing.Platform.TestHost;
using Timer = System.Threading.Timer;

// What the game logs in a test is shown only if that test fails.
[assembly: CaptureConsole]

namespace Purlpaws.Tests;

/// <summary>
/// Lets "dotnet test" end with the names of all tests that failed, and name a test that runs for minutes while it does.
/// Of what it is told, it prints only results at once, and lists only files at the end; so it is told of such.
/// </summary>
public sealed class TestReport(IMessageBus bus, string folder) : IDataConsumer, IDataProducer
{
    const int Patience = 2;

    readonly ConcurrentDictionary<string, Timer> running = new();
    readonly FileInfo file = new(Path.Combine(folder, $"{typeof(TestReport).Assembly.GetName().Name}.txt"));
    string failures = "";

    public string Uid => nameof(TestReport);
    public string Version => "1";
    public string DisplayName => "Test report";
    public string Description => "Names the tests that failed, or that run for minutes";
    public Type[] DataTypesConsumed => [typeof(TestNodeUpdateMessage)];
    public Type[] DataTypesProduced => [typeof(TestNodeUpdateMessage)];

    /// <summary>The test platform calls it, as Directory.Build.props says.</summary>
    public static void AddExtensions(ITestApplicationBuilder builder, string[] arguments)
    {
        // An editor shows all this by itself.
        if (!arguments.Contains("dotnettestcli")) return;
        builder.TestHost.AddDataConsumer(static services =>
            new TestReport(services.GetMessageBus(), services.GetConfiguration().GetTestResultDirectory()));
    }

    public Task<bool> IsEnabledAsync() => Task.FromResult(true);

    public async Task ConsumeAsync(IDataProducer producer, IData data, CancellationToken cancellation)
    {
        var update = (TestNodeUpdateMessage)data;
        var (session, test) = (update.SessionUid, update.TestNode);
        var state = test.Properties.SingleOrDefault<TestNodeStateProperty>();
        if (state is InProgressTestNodeStateProperty)
        {
            running[test.Uid] = new(_ => Tell(session, $"{test.Uid}-runs", test.DisplayName,
                new SkippedTestNodeStateProperty($"No, not skipped: it has been running for {Patience} minutes")),
                null, TimeSpan.FromMinutes(Patience), Timeout.InfiniteTimeSpan);
            return;
        }

        if (running.TryRemove(test.Uid, out var timer)) timer.Dispose();
        var error = (state as FailedTestNodeStateProperty)?.Exception
            ?? (state as ErrorTestNodeStateProperty)?.Exception;
        if (error == null) return;
        failures += $"{test.DisplayName}\n{error.Message}\n{error.StackTrace}\n\n";
        file.Directory!.Create();
        await File.WriteAllTextAsync(file.FullName, failures, cancellation);
        await Tell(session, test.Uid, test.DisplayName,
            InProgressTestNodeStateProperty.CachedInstance, new FileArtifactProperty(file, "Failures"));
    }

    Task Tell(SessionUid session, string uid, string name, params IProperty[] what) => bus.PublishAsync(this,
        new TestNodeUpdateMessage(session, new() { Uid = uid, DisplayName = name, Properties = new(what) }));
}
