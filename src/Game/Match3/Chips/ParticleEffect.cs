using System.Collections;

namespace Purlpaws;

/// <summary>
/// Sees to the particles beside it in an effect that isn't pooled: to their drawing order and their end.
/// </summary>
public sealed class ParticleEffect : Component
{
    Particles ps = null!;

    public required string sortingLayer { get; init; }
    public int sortingOrder { get; init; }
    public bool killAfterLifetime { get; init; } = true;

    /// <summary>Destroys the object when the last particle is over.</summary>
    public IEnumerator Kill()
    {
        yield return Wait.Seconds(ps.Duration + ps.Lifetime);
        Node.Destroy();
    }

    protected override void OnCreate() => ps = Node.Get<Particles>()!;

    protected override void OnStart()
    {
        (ps.SortingLayer, ps.SortingOrder) = (sortingLayer, sortingOrder);
        if (killAfterLifetime) StartRoutine(Kill());
        if (Node.Parent == null && Slot.folder is { } board) Node.SetParent(board, keepWorld: true);
    }
}
