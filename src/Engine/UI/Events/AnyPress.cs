namespace Purlpaws.Engine;

/// <summary>
/// Waits for the next press, wherever it falls, such as one that closes a tip. An element below hears it too; the board
/// asks <see cref="UIEvents.IsPressUsed"/> first.
/// </summary>
public sealed class AnyPress : Component, IWaitable
{
    public bool IsDone { get; private set; }

    /// <summary>Tells by what a press has met whether it was meant for something else.</summary>
    public Predicate<Node?>? Ignores { get; init; }

    /// <param name="met">What the press has met.</param>
    /// <returns>Whether the wait is over.</returns>
    internal bool Hear(Node? met) => IsDone = Ignores?.Invoke(met) != true;

    protected override void OnEnable()
    {
        if (!IsDone) UIEvents.Await(this);
    }

    protected override void OnDisable() => UIEvents.Forget(this);
}
