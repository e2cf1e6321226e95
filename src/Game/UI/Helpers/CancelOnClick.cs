namespace Purlpaws;

/// <summary>Lets a tap anywhere skip an animation: hand its token to what can be skipped.</summary>
public sealed class CancelOnClick : Component
{
    CancellationTokenSource source = new();

    public CancellationToken Token => source.Token;

    public void Cancel() => source.Cancel();

    /// <summary>Waits for a tap again, with a new token.</summary>
    public void Reset() => source = new CancellationTokenSource();

    protected override void OnFrame()
    {
        // The second press of a double click was not meant for an animation that the first one has begun.
        if (Input.WentDown && !UIEvents.IsPressStray && !source.IsCancellationRequested) source.Cancel();
    }
}

/// <summary>A wait of some game seconds that a token cuts short.</summary>
public sealed class WaitForSecondsCts(float seconds, CancellationToken ct) : IWaitable
{
    readonly IWaitable wait = Wait.Seconds(seconds);

    public bool IsDone => ct.IsCancellationRequested || wait.IsDone;
}
