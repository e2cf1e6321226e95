namespace Purlpaws.Analytic;

/// <summary>
/// A sink for makers: shows each event in a window, the next one when that is closed. The debug panel switches it on.
/// </summary>
public sealed class EventWindow : IAnalyticsExtension
{
    readonly Queue<BindParams> waiting = new();
    LogEventDebugUI? open;
    bool isOn;

    public AnalyticsLayer Layer => AnalyticsLayer.Service;
    public bool IsInitialized => true;

    public void Toggle()
    {
        isOn = !isOn;
        waiting.Clear();
    }

    public void Init() { }

    public void FlushEvents() { }

    public void SendEvent(string name, Payload payload)
    {
        if (!isOn) return;
        string values = string.Join('\n', payload.Select(static pair => $"{pair.Key}: {pair.Value}"));
        // Lines of JSON can only break at a blank.
        waiting.Enqueue(new BindParams().Add("txt-eventName", name).Add("txt-eventData", values.Replace(",", ", ")));
        // A change of screens takes the window away without a word.
        if (!open.IsAlive()) ShowNext();
    }

    public void Dispose() => waiting.Clear();

    void ShowNext()
    {
        open = waiting.TryDequeue(out var next) ? Core.GetOrDefault<UIManager>()?.ShowLogEventUI(next) : null;
        open?.onClose += ShowNext;
    }
}
