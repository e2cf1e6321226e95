namespace Purlpaws.Engine;

/// <summary>
/// Waits for the next press, wherever it falls, such as one that closes a tip. A button below hears it too; for all
/// else it is used: see <see cref="UIEvents.IsPressUsed"/>.
/// </summary>
public sealed class AnyPress : Component, IWaitable
{
    public bool IsDone { get; internal set; }

    protected override void OnEnable()
    {
        if (!IsDone) UIEvents.Await(this);
    }

    protected override void OnDisable() => UIEvents.Forget(this);
}
