using System.Collections;

namespace Purlpaws;

public sealed partial class Chip
{
    bool hasToldDestroyed;

    /// <summary>Its end, if nothing protects it; a net takes the hit instead.</summary>
    public void DestroyChip(object? sender = null) => throw new NotImplementedException();

    /// <summary>Tells the level that the chip of that cell is destroyed; once in a chip's life.</summary>
    public void TellDestroyed(int2 coord)
    {
        if (hasToldDestroyed) return;
        hasToldDestroyed = true;
        Core.Map<SessionEventBus>(bus => bus.ChipDestroy(chipType, color, coord));
    }

    /// <summary>Leaves its cell, shrinks away and goes back to the pool, also when it is being destroyed.</summary>
    /// <param name="collection">It still counts for the goal.</param>
    public void HideChip(bool collection) => throw new NotImplementedException();

    /// <summary>Grows in from nothing.</summary>
    public void ShowChip(float duration, float delay = 0) => throw new NotImplementedException();

    /// <summary>Counts for the goal, once.</summary>
    public void CollectTarget(int count) => throw new NotImplementedException();

    /// <summary>Flies to what wants it, is counted, and goes back to the pool.</summary>
    public IEnumerator CollectAndDestroyChip(int count) => throw new NotImplementedException();

    /// <summary>Four or more pieces of food become one big one, which flies to the plate.</summary>
    public void CollectManyFood(IReadOnlyList<Chip> chipsToAnimate, int count) => throw new NotImplementedException();

    /// <summary>The puff in its colour.</summary>
    public void TrySpawnDestroyFx() => throw new NotImplementedException();

    /// <summary>No puff this time.</summary>
    public bool skipFx { get; set; }
}
