namespace Purlpaws.Logging;

using FieldState = Sorrel.FieldState;

/// <summary>
/// States of a level's board, one after another, with what the balancers thought of each: for those who tune them.
/// </summary>
public sealed class FieldLogData
{
    public LevelIdentity level;
    public FieldTarget target;
    public int width, height;
    public bool isDoubleTarget;
    public int sugarTypeIndex;
    public List<FieldLogState> fieldStates = new();

    /// <summary>The simulated boards among them, whole.</summary>
    public List<FieldState> rawStates = new();

    FieldLogState? Last => fieldStates.LastOrDefault();

    /// <summary>Adds the live board, if there is one.</summary>
    public void LogFieldState(string stateName)
    {
        if (FieldLogState.Create(stateName) is { } state) fieldStates.Add(state);
    }

    /// <summary>Adds a simulated board.</summary>
    public void LogFieldState(string stateName, FieldState state)
    {
        fieldStates.Add(FieldLogState.Create(stateName, state));
        rawStates.Add(FieldState.DeepClone(state));
    }

    public void RemoveLastLog()
    {
        if (fieldStates.Count > 0) fieldStates.RemoveAt(fieldStates.Count - 1);
    }

    // All that follows is noted on the last state, if there is one.

    public void LogSlotsToRemove(IReadOnlyList<int2> toRemove) => Last?.toRemoveCoords = [.. toRemove];
    public void LogBlockCrushSlots(IReadOnlyList<int2> toCrush) => Last?.blockCrushCoords = [.. toCrush];
    public void LogPotential(int potential) => Last?.potential = potential;

    /// <summary>Potentials of the same cell add up.</summary>
    public void LogCoordPotential(int x, int y, int potential)
    {
        if (Last is not { potentialCoords: var known }) return;
        int at = known.FindIndex(entry => (entry.x, entry.y) == (x, y));
        if (at < 0) known.Add(new CoordInt(x, y, potential));
        else known[at] = known[at] with { value = known[at].value + potential };
    }

    /// <param name="balance">The range of help.</param>
    public void LogCalcParams(Vector2 balance, int precision, int lastPrecisionChoice)
    {
        if (Last is not { } state) return;
        (state.helpFrom, state.helpTo) = (balance.X, balance.Y);
        (state.currentPrecision, state.lastPrecisionChoice) = (precision, lastPrecisionChoice);
    }

    public void HighlightStateSlot(int index, Color color) => Last?.HighlightSlot(index, color, height);
}
