namespace Purlpaws;

/// <summary>
/// Remembers the live board, so that the balancers can play ahead on it and put all back, as often as they like. It
/// keeps references and numbers: nothing is made, destroyed, shown or told. Not to be confused with
/// <see cref="Sorrel.FieldState"/>, which is a board of its own.
/// </summary>
public sealed class FieldState
{
    readonly bool calcEnabled;

    /// <summary>The remembered cells, by <see cref="Slot.index"/>.</summary>
    SlotState[] _states = [];
    SugarChip[] _allSugarChips = [];
    int _sugarLastSwapEvent, _sugarActiveCount, _thimbleActiveCount, _duckActiveCount, _duckFrameSpawnCount;
    int _extraMovesActiveCount;

    /// <param name="calcEnabled">The cells are in <see cref="Slot.calcMode"/> until the board is put back.</param>
    public FieldState(bool calcEnabled)
    {
        this.calcEnabled = calcEnabled;
        RememberState();
    }

    public void RememberState()
    {
        RememberStatics();
        if (_states.Length != Slot.allIndexed.Length) _states = new SlotState[Slot.allIndexed.Length];
        foreach (var slot in Slot.allIndexed)
        {
            if (slot == null) continue;
            _states[slot.index] = new SlotState(slot);
            if (calcEnabled) slot.calcMode = true;
        }
    }

    /// <summary>Shadows are not part of it, see <see cref="Balancer.RestoreFieldState"/>.</summary>
    public void RestoreState()
    {
        for (int i = 0; i < _states.Length; i++)
        {
            if (Slot.allIndexed[i] is not { } slot) continue;
            _states[i].RestoreState();
            if (calcEnabled) slot.calcMode = false;
        }
        RestoreStatics();
    }

    /// <summary>Remembers only the shared counters of toys, ducks, thimbles and extra moves.</summary>
    public void RememberStatics()
    {
        _allSugarChips = [.. SugarChip.all];
        (_sugarLastSwapEvent, _sugarActiveCount) = (SugarChip.LastSwapEvent, SugarChip.ActiveCount);
        (_duckActiveCount, _duckFrameSpawnCount) = (Duck.ActiveCount, Duck.FrameSpawnCount);
        (_thimbleActiveCount, _extraMovesActiveCount) = (Thimble.ActiveCount, ExtraMoves.ActiveCount);
    }

    public void RestoreStatics()
    {
        SugarChip.all = [.. _allSugarChips];
        (SugarChip.LastSwapEvent, SugarChip.ActiveCount) = (_sugarLastSwapEvent, _sugarActiveCount);
        (Duck.ActiveCount, Duck.FrameSpawnCount) = (_duckActiveCount, _duckFrameSpawnCount);
        (Thimble.ActiveCount, ExtraMoves.ActiveCount) = (_thimbleActiveCount, _extraMovesActiveCount);
    }
}
