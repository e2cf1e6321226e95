namespace Purlpaws.Engine;

/// <summary>
/// Waits for the next press, wherever it falls, such as one that closes a tip. A button below hears it too; for all
/// else it is used: see <see cref="UIEvents.IsPressUsed"/>.
/// </summary>
public sealed class AnyPress : Component, IWaitable
{
    public bool IsDone { get; private set; }

    /// <summary>The controls on this element can be used meanwhile: a press on one doesn't count.</summary>
    public Node? Spared { get; init; }

    /// <param name="met">What the press has met.</param>
    /// <returns>Whether the wait is over.</returns>
    internal bool Hear(Node? met) =>
        IsDone = Spared == null || met?.Get<Control>() == null || !met.IsWithin(Spared);

    protected override void OnEnable()
    {
        if (!IsDone) UIEvents.Await(this);
    }

    protected override void OnDisable() => UIEvents.Forget(this);
}
