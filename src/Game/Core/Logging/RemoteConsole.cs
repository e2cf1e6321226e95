using System.Net;
using System.Text;

namespace Purlpaws;

/// <summary>Shows the latest lines of the log to a browser. Only this machine can reach it.</summary>
public sealed class RemoteConsole : Component
{
    public const string ObjectName = "Remote Console";

    const int FirstPort = 55055, PortsToTry = 10, LinesKept = 500;

    readonly Queue<string> lines = new();
    HttpListener? listener;

    /// <summary>The address where the log can be read; null if no port was free.</summary>
    public string? Address { get; private set; }

    /// <summary>The console outlives a fresh start of the game, and with it what the log said before.</summary>
    public static void StartOnce()
    {
        if (Nodes.First<RemoteConsole>() == null) new Node(ObjectName).Add(new RemoteConsole());
    }

    protected override void OnCreate()
    {
        Node.KeepAcrossScenes();
        EngineLog.Written += Keep;
        // Several games may run side by side.
        for (int i = 0; i < PortsToTry && Address == null; i++) TryListen($"http://127.0.0.1:{FirstPort + i}/");
        if (listener is { } open) Task.Run(() => Serve(open));
        GameLogger.Info("Remote console: {0}", Address ?? "no port is free");
    }

    protected override void OnDestroy()
    {
        EngineLog.Written -= Keep;
        listener?.Close();
    }

    void TryListen(string address)
    {
        var tried = new HttpListener { Prefixes = { address } };
        try
        {
            tried.Start();
            (listener, Address) = (tried, address);
        }
        catch (HttpListenerException)
        {
            tried.Close();
        }
    }

    void Keep(LogEntry entry)
    {
        lock (lines)
        {
            lines.Enqueue(entry.Kind == LogKind.Info ? entry.Text : $"{entry.Kind}: {entry.Text}");
            if (lines.Count > LinesKept) lines.Dequeue();
        }
    }

    async Task Serve(HttpListener open)
    {
        while (open.IsListening)
        {
            try
            {
                var answer = (await open.GetContextAsync()).Response;
                answer.ContentType = "text/plain; charset=utf-8";
                answer.AddHeader("Refresh", "2");
                string page;
                lock (lines) page = string.Join('\n', lines);
                answer.Close(Encoding.UTF8.GetBytes(page), willBlock: true);
            }
            catch (Exception error) when (error is HttpListenerException or IOException or InvalidOperationException)
            {
                // The browser has gone, or the console is closing.
            }
        }
    }
}
