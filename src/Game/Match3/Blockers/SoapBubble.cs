namespace Purlpaws;

/// <summary>A bubble over a cell. The chip under it moves as if there were none; any hit bursts it.</summary>
public sealed class SoapBubble : Component, IPoolObject, ICounterResetter
{
    public Slot? Slot { get; set; }

    /// <summary>Hits left.</summary>
    public int Level { get; set; } = 1;

    /// <summary>One hit.</summary>
    public void BubbleCrush() => throw new NotImplementedException();

    /// <summary>Takes no more hits in this board event.</summary>
    public void ResetCounter() => throw new NotImplementedException();

    public void PlayAppear() => throw new NotImplementedException();

    /// <summary>A chip has landed under it.</summary>
    public void PlayReact() => throw new NotImplementedException();

    /// <summary>Shows a hint until the board changes.</summary>
    public void Flashing(int eventCount) => throw new NotImplementedException();

    public void OnGet() => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();
}
