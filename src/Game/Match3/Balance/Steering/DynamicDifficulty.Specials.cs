/*
 * Plays out, on a simulated board, what follows when cells are hit or two chips that react are
 * swapped. Explosion breaks a cell's block first and then hands its chip to ExplodeChip; specials
 * lead back to Explosion through Strike or ExplodeColor, so chains run depth first. MixExplosion
 * picks the reaction of a swapped pair, and bomb and multicolour pairs end in Explosion too. The
 * shared hitMarker ends the recursion; it is only set here, so it must be clear when an event
 * begins.
 */
namespace Sorrel;

// What becomes of a chip that explodes on a simulated board, and of two specials that are swapped.
public sealed partial class DynamicDifficulty
{
    /// <summary>A cell explodes at most once in an event.</summary>
    /// <param name="checkSides">The obstacles beside it are hit too.</param>
    void Explosion(FieldState state, int cell, bool checkSides, ChipColor colorA, ChipColor colorB = ChipColor.None)
    {
        if (hitMarker[cell] || !state.Exists(cell)) return;
        // Set before anything reacts, so two specials in each other's blast can't set one another
        // off without end. A cell whose block stops the hit stays marked too.
        hitMarker[cell] = true;

        if (state.HasAnyBlock(cell))
        {
            // Read before BlockCrush, which may take the block away: the hit that breaks such a
            // block still doesn't reach the chip.
            bool isStopped = state.HasSolidBlock(cell) || state.HasChipBlock(cell);
            BlockCrush(state, cell, new Hit(ByUser: true, colorA, colorB), checkSides: false);
            if (isStopped) return;
        }
        if (state.HasChip(cell)) ExplodeChip(state, cell, checkSides, colorA);
        else DoHit(state, cell, new Hit(ByUser: false, ChipColor.None), checkSides: false);
    }

    void ExplodeChip(FieldState state, int cell, bool checkSides, ChipColor color)
    {
        switch (state.TypeAt(cell))
        {
            case ChipType.SimpleChip or ChipType.Chick:
                HitAndRemove(state, cell, checkSides);
                break;
            case ChipType.SimpleBomb or ChipType.CrossBomb or ChipType.HorBomb or ChipType.VertBomb:
                PowerupExplode(state, cell);
                break;
            case ChipType.MultiColorBomb:
                // The chip goes before its colour is cleared, so the search for targets can't find
                // it.
                HitAndRemove(state, cell, checkSides);
                ExplodeColor(state, color);
                break;
            case ChipType.Bird:
                HitAndRemove(state, cell, checkSides);
                FlyBird(state, cell, color);
                break;
            case ChipType.Sugar or ChipType.Stone:
                DoHit(state, cell, checkSides: false);
                break;
            case ChipType.Duck:
                HitAndRemove(state, cell, checkSides);
                state.slotData[cell].bubbleLevel = 1;
                state.match3GameData.duckActiveCount--;
                break;
            case ChipType.Thimble:
                HitAndRemove(state, cell, checkSides: false);
                state.match3GameData.thimbleActiveCount--;
                break;
            case ChipType.ExtraMoves:
                HitAndRemove(state, cell, checkSides: false);
                break;
        }
    }

    void HitAndRemove(FieldState state, int cell, bool checkSides)
    {
        DoHit(state, cell, checkSides);
        state.RemoveChip(cell);
    }

    void PowerupExplode(FieldState state, int cell)
    {
        // Read while the chip is still there. The blast carries this colour, not that of the hit:
        // a red HorBomb that reaches a MultiColorBomb makes it clear red.
        var (type, color) = (state.TypeAt(cell), state.ColorAt(cell));
        HitAndRemove(state, cell, checkSides: false);
        Strike(state, new SimulatedBlast(state, stackalloc BlastCell[BlastSize]).SetPowerupLoop(type, cell), color);
    }

    /// <summary>No blast has more cells than three rows and three columns.</summary>
    int BlastSize => 6 * largeSize;

    void Strike(FieldState state, ReadOnlySpan<BlastCell> blast, ChipColor colorA, ChipColor colorB = ChipColor.None)
    {
        // The list is complete before the first cell is struck, so a thimble destroyed on the way
        // still limits this blast. Walls are hit even where the cell was marked already.
        foreach (var (cell, walls) in blast)
        {
            Explosion(state, cell, checkSides: false, colorA, colorB);
            state.WallCrush(cell, walls);
        }
    }

    /// <summary>A multicolour chip clears the colour that has hit it, or another one if no chip has that.</summary>
    void ExplodeColor(FieldState state, ChipColor color)
    {
        // If no other colour is found either, the colour stays as it is and the loop below
        // explodes nothing.
        if (!HasTargetsForMulticolorColor(state, color)) color = GetFirstAvailableColor(state, color);
        for (int cell = 0; cell < size; cell++)
        {
            // Tested cell by cell, since an earlier explosion in this loop may have changed the
            // chips further on.
            if (!IsFreeChipOf(state, cell, color)) continue;
            state.chipData[cell].byUser = true;
            Explosion(state, cell, checkSides: true, ChipColor.None);
        }
    }

    bool HasTargetsForMulticolorColor(FieldState state, ChipColor color)
    {
        for (int cell = 0; cell < size; cell++)
            if (IsFreeChipOf(state, cell, color)) return true;
        return false;
    }

    ChipColor GetFirstAvailableColor(FieldState state, ChipColor avoided)
    {
        for (int cell = 0; cell < size; cell++)
        {
            var color = state.ColorAt(cell);
            if (state.HasChip(cell) && color is >= ChipColor.Red and <= ChipColor.DarkGreen && color != avoided)
                return color;
        }
        return avoided;
    }

    static bool IsFreeChipOf(FieldState state, int cell, ChipColor color) =>
        state.HasChip(cell) && !state.IsLocked(cell) && state.ColorAt(cell) == color;

    /// <summary>Lets two specials react; false if the two chips do nothing together.</summary>
    bool MixExplosion(FieldState state, int a, int b)
    {
        if (a == b) return false;
        // The order matters: a MultiColorBomb reacts with plain chips too, so its cases precede
        // the test for two specials, and a Bird must be caught before the bombs. On false the
        // board is unchanged.
        switch (state.TypeAt(a), state.TypeAt(b))
        {
            case (ChipType.MultiColorBomb, ChipType.MultiColorBomb): MixMulticolors(state, a, b); break;
            case (ChipType.MultiColorBomb, _): MixMulticolor(state, a, b); break;
            case (_, ChipType.MultiColorBomb): MixMulticolor(state, b, a); break;
            case var (one, other) when !Chip.IsPowerup(one) || !Chip.IsPowerup(other): return false;
            case (ChipType.Bird, _) or (_, ChipType.Bird): MixBird(state, a, b); break;
            default: MixBombs(state, a, b); break;
        }
        return true;
    }

    void MixMulticolors(FieldState state, int a, int b)
    {
        // Both go first, or the sweep would set them off as single multicolour chips.
        state.RemoveChip(a);
        state.RemoveChip(b);
        for (int cell = 0; cell < size; cell++)
        {
            // An obstacle that wants colours gets the first of them.
            ref readonly var block = ref state.staticBlockers[cell];
            // Worked out before the explosion, which may change the block. Only the cell that
            // linkedBlockIndex names gets the colour.
            var wanted = state.slotData[cell].colors;
            bool wantsColor = block.hasExtraData && block.linkedBlockIndex == cell && wanted.Count > 0;
            Explosion(state, cell, checkSides: false, wantsColor ? wanted[0] : ChipColor.None);
            state.WallCrush(cell, BlastCell.BothWalls);
        }
    }

    void MixMulticolor(FieldState state, int multicolor, int other)
    {
        var (type, color) = (state.TypeAt(other), state.ColorAt(other));
        state.RemoveChip(multicolor);
        // All plain chips turn before the first explodes, or early blasts would destroy some still
        // to turn. A red HorBomb and seven free red SimpleChips make eight HorBombs.
        for (int cell = 0; cell < size && Chip.IsPowerup(type); cell++)
        {
            if (IsFreeChipOf(state, cell, color) && state.TypeAt(cell) == ChipType.SimpleChip)
                state.SpawnChip(cell, type, color, 0, 0);
        }

        // Chips of these types have no colour that tells them apart, so the type decides.
        bool goesByType = type is ChipType.Duck or ChipType.Thimble or ChipType.ExtraMoves;
        for (int cell = 0; cell < size; cell++)
        {
            // A wrong colour always skips the cell, a wrong type only if goesByType is set. The
            // swapped chip was left in place to go off here too.
            if (!IsFreeChipOf(state, cell, color) || goesByType && state.TypeAt(cell) != type) continue;
            state.chipData[cell].byUser = state.chipData[cell].thimbleImmuned = true;
            Explosion(state, cell, checkSides: true, color);
        }
    }

    void MixBombs(FieldState state, int a, int b)
    {
        var (colorA, colorB) = (state.ColorAt(a), state.ColorAt(b));
        var blast = new SimulatedBlast(state, stackalloc BlastCell[BlastSize]);
        // The centre is a; b adds only its type and colour. Two SimpleBombs with a at (4, 4) on a
        // 9 by 9 board strike columns and rows 2 to 6, 25 cells. Two line bombs make one cross,
        // whichever way they point.
        var cells = (state.TypeAt(a), state.TypeAt(b)) switch
        {
            (ChipType.SimpleBomb, ChipType.SimpleBomb) => blast.SetSimpleBombLoop(a, radius: 2),
            (ChipType.HorBomb or ChipType.VertBomb, ChipType.HorBomb or ChipType.VertBomb) =>
                blast.SetPowerupLoop(ChipType.CrossBomb, a),
            _ => blast.SetCrossBombMixLoop(a),
        };
        // Removed after their types have chosen the shape, but before Strike, which would
        // otherwise set off their own blasts as well.
        state.RemoveChip(a);
        state.RemoveChip(b);
        Strike(state, cells, colorA, colorB);
    }
}
