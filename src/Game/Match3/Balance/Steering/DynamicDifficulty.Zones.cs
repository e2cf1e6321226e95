namespace Sorrel;

// A harder level gives new chips the colours that are rare around them, so that they find no partners.
public sealed partial class DynamicDifficulty
{
    /// <summary>How far a zone reaches around a chip from a generator, and around one from an obstacle.</summary>
    const int GeneratedRadius = 3, ReleasedRadius = 2;

    /// <summary>Draws from the bag for a colour that the zone lacks.</summary>
    const int ZoneDraws = 10;

    /// <summary>The colours of the zone that was looked at last, the rarest first.</summary>
    readonly RefList<ColorValue> colorValues = new(32);

    /// <summary>
    /// Gives new chips colours that are rare around them. Leaves out those with another new chip two cells to the left,
    /// to the right or below.
    /// </summary>
    void RecolorSpawnedChipsByZoneColor(int stateIndex)
    {
        var state = allStates[stateIndex];
        for (int cell = 0; cell < size; cell++)
        {
            if (!IsNew(cell) || !CanRecolorize(state, cell)) continue;
            if (IsNew(cell - 2 * height) || IsNew(cell + 2 * height) || cell % height >= 2 && IsNew(cell - 2)) continue;
            GetBalancedColorForGeneratedChips(stateIndex, cell, GeneratedRadius);
        }

        bool IsNew(int cell) => (uint)cell < size && state.HasGeneratedChip(cell);
    }

    /// <summary>Recolours the chip, if there is a colour that doesn't match and that the goal doesn't want.</summary>
    ChipColor GetBalancedColorForGeneratedChips(int stateIndex, int cell, int radius)
    {
        var state = allStates[stateIndex];
        var (type, before) = (state.TypeAt(cell), state.ColorAt(cell));
        EvaluateColorZone(state, cell, radius);

        for (int i = 0; i < ZoneDraws; i++)
        {
            var drawn = DrawColor(type, isSmart: true, GetColorFlags(state, cell));
            if (Chip.IsColored(drawn) && !IsInZone(drawn) && TryColor(drawn)) return drawn;
        }
        foreach (var (color, _) in colorValues)
            if (Suits(type, color) && IsAdmitted(state, cell, color) && TryColor(color)) return color;
        return before;

        bool TryColor(ChipColor color)
        {
            if (target == FieldTarget.Color && state.levelData.targetColors.HasColor(color)) return false;
            SpawnChipForAllStates(stateIndex, cell, color);
            bool matches = AnyStateHasValuableSolutionAt(stateIndex, cell, Valuable.Any);
            if (matches) SpawnChipForAllStates(stateIndex, cell, before);
            else SyncNewChip(state, cell);
            return !matches;
        }
    }

    /// <summary>A chip of that type can have that colour. No special has the colour of food.</summary>
    static bool Suits(ChipType type, ChipColor color) =>
        !Chip.IsPowerup(type) || Chip.IsColored(color) && !Chip.IsFoodColor(color);

    /// <summary>Counts the colours around a cell into <see cref="colorValues"/>.</summary>
    void EvaluateColorZone(FieldState state, int centre, int radius)
    {
        colorValues.Clear();
        var (first, last) = state.GetBottomBoundaryRadius(centre, radius, out int bottomHeight);
        for (int start = first; start <= last; start += height)
        {
            int left = 2 * radius + 1 - Math.Abs(bottomHeight);
            for (int cell = start; left > 0 && cell < state.nearestTop[start]; cell++)
            {
                // The chips above a gap will fall into it.
                if (state.Exists(cell) && !state.HasChip(cell) && !state.HasBlock(cell)) continue;
                left--;
                if (cell != centre && state.HasChip(cell)) AddColorValueToArray(state.ColorAt(cell));
            }
        }
        colorValues.Span.Sort(static (a, b) => a.value - b.value);
    }

    void AddColorValueToArray(ChipColor color)
    {
        if (color is ChipColor.None or ChipColor.Random or ChipColor.Universal or ChipColor.Uncolored) return;
        foreach (ref var counted in colorValues)
        {
            if (counted.color != color) continue;
            counted = counted with { value = counted.value + 1 };
            return;
        }
        colorValues.Add(new ColorValue(color, 1));
    }

    bool IsInZone(ChipColor color)
    {
        foreach (var counted in colorValues)
            if (counted.color == color) return true;
        return false;
    }

    /// <summary>Chips that obstacles have left get their colour once it is known where they come to rest.</summary>
    void ReEvaluateBlockerSpawns(FieldState state)
    {
        if (!_fillChoice) return;
        var choices = _choiceData!.blockSpawnIdentities;
        for (int i = _blockSpawnedChips.Count - 1; i >= 0; i--)
        {
            int source = _blockSpawnedChips[i], cell = FindReleasedChip(state, source), entry = 0;
            if (cell < 0) continue;
            while (choices[entry].index != source) entry++;
            var color = GetBalancedColorForBlockSpawns(state, cell, ReleasedRadius);
            state.Recolor(cell, color);
            choices[entry] = new ChipIndexIdentity(choices[entry].identity.type, color, source);
        }
        _blockSpawnedChips.Clear();
    }

    int FindReleasedChip(FieldState state, int source)
    {
        // By genIndex too: the chips that were there before the run all have the generationId of cell 0.
        for (int cell = 0; cell < size; cell++)
            if (state.HasChip(cell) && state.chipData[cell] is { genIndex: > 0 } chip && chip.generationId == source)
                return cell;
        return -1;
    }

    /// <summary>
    /// Chooses a colour for a chip: any if the level is to be easier, else one that is missing around it, or the one
    /// that leaves the weakest moves.
    /// </summary>
    ChipColor GetBalancedColorForBlockSpawns(FieldState state, int cell, int radius)
    {
        var (type, before) = (state.TypeAt(cell), state.ColorAt(cell));
        if (IsEasier) return DrawColor(type, isSmart: false);

        EvaluateColorZone(state, cell, radius);
        for (int i = 0; i < ZoneDraws; i++)
            if (DrawColor(type, isSmart: true) is var drawn && Chip.IsColored(drawn) && !IsInZone(drawn)) return drawn;

        var rarest = colorValues.Length > 0 ? colorValues[0].color : before;
        var (best, least) = (Suits(type, rarest) ? rarest : before, int.MaxValue);
        foreach (var (color, _) in colorValues)
        {
            if (!Suits(type, color)) continue;
            state.Recolor(cell, color);
            if (HasValuableSolutionAt(state, cell, Valuable.Any)) continue;
            int potential = state.AllMovesPotentialsAtRadius(cell, radius);
            if (potential < least) (best, least) = (color, potential);
        }
        return best;
    }
}
