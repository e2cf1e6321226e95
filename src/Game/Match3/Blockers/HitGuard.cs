namespace Purlpaws;

/// <summary>Lets one hit through in each board event, unless <see cref="Close"/> was called in it.</summary>
public struct HitGuard
{
    /// <summary>The board event in which <see cref="Close"/> was called last.</summary>
    public int lastEvent { get; private set; }

    static int Now => Core.GetOrDefault<SessionAssistant>()?.eventCount ?? 0;

    /// <summary>No more hits count in this board event.</summary>
    public readonly bool IsClosed => lastEvent == Now;

    public void Close() => lastEvent = Now;

    /// <summary>Asks whether a hit counts, and notes that it did.</summary>
    public bool Pass(bool force = false)
    {
        if (IsClosed && !force) return false;
        Close();
        return true;
    }
}
