/*
 * Records what the game calls on the platform and lets tests script the replies. Class and New
 * wrap the desktop's objects in a Recorder, which notes a call and then uses the test's answer or,
 * without one, the wrapped object. BridgeTest owns one such bridge per test and offers helpers for
 * results, errors and calls from another thread.
 */
using Purlpaws.Native;

namespace Purlpaws.Tests;

/// <summary>The desktop's end of the bridge, with a record of all calls; a test can answer any itself.</summary>
sealed class RecordingBridge : INativeBridge, IDisposable
{
    readonly DesktopBridge desktop = new();

    public RecordingBridge() => NativeBridge.Current = this;

    public RuntimePlatform Platform { get; set; } = RuntimePlatform.Android;
    public List<(string Method, object?[] Arguments)> Calls { get; } = new();
    /// <summary>
    /// Keyed by the method's name alone, whatever class it is called on. An entry that returns null
    /// still keeps the call from the desktop.
    /// </summary>
    public Dictionary<string, Func<object?[], object?>> Answers { get; } = new();

    public IEnumerable<object?[]> CallsOf(string method) =>
        Calls.Where(call => call.Method == method).Select(call => call.Arguments);

    /// <summary>The proxy that went with the last such call.</summary>
    public INativeObject ProxyOf(string method) => (INativeObject)CallsOf(method).Last()[^1]!;

    public INativeObject Class(string name) => new Recorder(this, desktop.Class(name));
    public INativeObject New(string className) => new Recorder(this, desktop.New(className));

    public void Dispose() => NativeBridge.Current = desktop;

    sealed class Recorder(RecordingBridge bridge, INativeObject real) : INativeObject
    {
        /// <summary>
        /// Field reads pass straight through: they are not recorded and cannot be scripted.
        /// </summary>
        public object? Get(string field) => real.Get(field);

        public object? Call(string method, params object?[] arguments)
        {
            // Noted before it is answered, so a call whose answer throws is on record too.
            bridge.Calls.Add((method, arguments));
            return bridge.Answers.TryGetValue(method, out var answer)
                ? answer(arguments) : real.Call(method, arguments);
        }
    }
}

public abstract class BridgeTest : GameTest
{
    /// <summary>
    /// A field initialiser runs before the base constructor, so the recorder is in place before
    /// GameTest sets anything up.
    /// </summary>
    private protected readonly RecordingBridge Bridge = new();

    public override void Dispose()
    {
        // The base goes first, so calls made while the game is taken down still reach this bridge.
        base.Dispose();
        Bridge.Dispose();
    }

    protected static NativeObject Data(object? data) => new() { ["data"] = data };

    protected static NativeObject Error(int code, string message) =>
        new() { ["error"] = new NativeObject { ["code"] = code, ["message"] = message } };

    /// <summary>Calls on another thread, as the platform does.</summary>
    protected static void CallFromElsewhere(INativeObject proxy, string method, params object?[] arguments)
    {
        var thread = new Thread(() => proxy.Call(method, arguments));
        thread.Start();
        // Waits until the call has returned; work that it handed to the main thread is still
        // pending then.
        thread.Join();
    }
}
