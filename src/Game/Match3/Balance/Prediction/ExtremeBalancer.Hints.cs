/*
 * Tries a match or a booster on the grids and reports whether it reaches the goal. The public
 * methods empty and refill the grids and set amountOfTargetToWin; the private searches then run a
 * test over the cells through TryFind. A trial clears the hits, marks what the candidate would hit
 * and lets DidHitDataLeadToWin judge, while two of the pin's tests read the answer straight from
 * the grids. The methods share one set of grids and checkedIdentities, so questions must be asked
 * one after another, never at the same time.
 */
namespace Sorrel;

// The search for a match or a booster that wins at once. Of several cells the first in board order is named.
public sealed partial class ExtremeBalancer
{
    /// <summary>The most cells of an obstacle that a pin takes away.</summary>
    const int MostPinnedCells = 4;

    /// <summary>A match of so many chips leaves a special.</summary>
    const int ChipsForSpecial = 4;

    /// <summary>The multicolour booster does the same on all chips of a kind: one of each is tried.</summary>
    readonly List<ChipIdentity> checkedIdentities = new(88);

    /// <summary>The chips of a match, lying where the swap has brought them, win the level.</summary>
    public bool DoesChipsHitLeadToWin(List<Chip> chips, int pins, int multis)
    {
        // The goal is not set here: it is the one left by the last UpdateTargetData, which must
        // have run before.
        if (!IsGoalOnBoard) return false;
        ReadBoard(pins, multis, out _, out _);

        Slot? moved = null;
        foreach (var chip in chips)
        {
            // A chip without a slot has no cell on the board, so it hits nothing.
            if (chip.slot is not { coord: var (x, y) } slot) continue;
            hitValues[x, y] = 1;
            ProcessNeighborUserOnlyHitData(x, y);
            if (chip.movedByPlayer) moved = slot;
        }
        // The special that is born there is in the toy's way again.
        if (targetIsGravity && chips.Count >= ChipsForSpecial && moved != null)
            hitValues[moved.coord.x, moved.coord.y] = 0;
        return DidHitDataLeadToWin();
    }

    public BoosterHint GetWinningBoosterHint(FieldTarget goal, int pinBoosters, int multiBoosters, int crossBoosters)
    {
        // The goal comes first, since IsGoalOnBoard and ReadBoard both depend on it.
        UpdateTargetData(goal);
        if (!IsGoalOnBoard) return default;
        ReadBoard(pinBoosters, multiBoosters, out int powerupsCount, out int targetCount);
        return GetWinningBoosterHint(pinBoosters, multiBoosters, crossBoosters, powerupsCount, targetCount);
    }

    /// <summary>Finds a booster that wins a level at once, before the level's first move.</summary>
    public BoosterHint GetWinningBoosterHint(LevelProfile level, int pinBoosters, int multiBoosters, int crossBoosters)
    {
        UpdateTargetData(level);
        // The new progress copies its jelly and colour counts from levelTargetData, so that must
        // hold this level by now. The counts it does not copy start at 0.
        sessionProgressData = new SessionProgressData(levelTargetData);
        UpdateTargetData(level.target);
        if (!IsGoalOnBoard) return default;

        // The fill skips cells that the level does not describe, so values of an earlier board
        // would stay there.
        CleanupArrayValues();
        FillFieldArrayValues(level, pinBoosters, multiBoosters, out int powerupsCount, out int targetCount);
        amountOfTargetToWin = GetAmountOfTargetToWin(target, targetCount);
        return GetWinningBoosterHint(pinBoosters, multiBoosters, crossBoosters, powerupsCount, targetCount);
    }

    /// <summary>
    /// Tries pin, cross and multicolour in that order and stops at the first that wins. With 0
    /// pins, and a cross and a multicolour that would both win, the hint names the cross.
    /// </summary>
    BoosterHint GetWinningBoosterHint(
        int pinBoosters, int multiBoosters, int crossBoosters, int powerupsCount, int targetCount)
    {
        // With nothing left to win, PinClearsToysWay would compare its count with 0 and accept any
        // obstacle that it gets to count.
        if (amountOfTargetToWin < 1) return default;
        if (pinBoosters > 0 && TryGetPinBoosterWinningCoord(powerupsCount, targetCount, out var coord))
            return new BoosterHint(coord, BoosterType.Pin);
        if (crossBoosters > 0 && TryGetCrossBoosterWinningCoord(targetCount, out coord))
            return new BoosterHint(coord, BoosterType.Cross);
        if (multiBoosters > 0 && TryGetMulticolorBoosterWinningCoord(powerupsCount, targetCount, out coord))
            return new BoosterHint(coord, BoosterType.Basket);
        return default;
    }

    void ReadBoard(int pins, int multis, out int powerupsCount, out int targetCount)
    {
        CleanupArrayValues();
        FillFieldArrayValues(target, pins, multis, out powerupsCount, out targetCount, calcPotentials: false);
        amountOfTargetToWin = GetAmountOfTargetToWin(target, targetCount);
    }

    bool TryGetPinBoosterWinningCoord(int powerupsCount, int targetCount, out int2 winCoord)
    {
        // Only the cells of one obstacle can go together here, so the rings are not walked when
        // more than four cells are in the way or needed.
        if (targetIsGravity && targetCount <= MostPinnedCells && amountOfTargetToWin <= MostPinnedCells
            && TryFind(static (self, x, y, _) => self.PinClearsToysWay(x, y), targetCount, out winCoord)) return true;
        if (targetCount > 0 && amountOfTargetToWin == 1)
            return TryFind(static (self, x, y, _) => self.PinTakesLastTarget(x, y), targetCount, out winCoord);

        // The lambda search is skipped when there are no powerups, and the out parameter needs a
        // value on that path too.
        winCoord = default;
        return powerupsCount > 0 && TryFind(static (self, x, y, targets) =>
            self.HasPowerup(x, y) && self.blockValues[x, y] < 1
            && self.TypeAt(x, y) is not (ChipType.MultiColorBomb or ChipType.Bird)
            && self.IsPowerupExplosionLeadsToWin(self.powerupValues[x, y], x, y, targets), targetCount, out winCoord);
    }

    /// <summary>
    /// The cell needs a chip of a colour from Red to DarkGreen. The blast is worked out as if a
    /// CrossBomb lay there; the chip in the grids is not changed.
    /// </summary>
    bool TryGetCrossBoosterWinningCoord(int targetCount, out int2 winCoord) => TryFind(static (self, x, y, targets) =>
        self.CanChoose(x, y) && (ChipColor)self.colorValues[x, y] is >= ChipColor.Red and <= ChipColor.DarkGreen
        && self.IsPowerupExplosionLeadsToWin((int)ChipType.CrossBomb, x, y, targets), targetCount, out winCoord);

    bool TryGetMulticolorBoosterWinningCoord(int powerupsCount, int targetCount, out int2 winCoord)
    {
        // Cleared once for both passes, so a kind tried as a special in the first is not tried
        // again as a plain chip in the second.
        checkedIdentities.Clear();
        // IsNewKind notes the kind as it asks, so it stands after the checks of the cell. Placed
        // earlier, a locked chip would use up its kind and hide a free one of the same kind.
        if (powerupsCount > 0 && TryFind(static (self, x, y, targets) =>
            self.CanChoose(x, y) && self.HasPowerup(x, y) && self.IsNewKind(x, y)
            && self.IsMulticolorUseOnPowerupLeadsToWin(x, y, targets), targetCount, out winCoord)) return true;

        return TryFind(static (self, x, y, _) =>
            self.lockedValues[x, y] < 1 && self.blockValues[x, y] < 1
            && self.TypeAt(x, y) is not (ChipType.None or ChipType.Sugar) && self.IsNewKind(x, y)
            && self.IsMulticolorSimpleUseLeadsToWin(self.typeValues[x, y], self.colorValues[x, y]),
            targetCount, out winCoord);
    }

    /// <param name="wins">Gets this, a cell and the count; a static lambda allocates nothing.</param>
    bool TryFind(Func<ExtremeBalancer, int, int, int, bool> wins, int targetCount, out int2 coord)
    {
        // The order of cells decides the answer: with wins at (0, 3) and (1, 0), column 0 comes
        // first and (0, 3) is named.
        foreach (var (x, y) in cells)
        {
            coord = new int2(x, y);
            if (wins(this, x, y, targetCount)) return true;
        }
        // The default is also the coordinate of a real cell, so callers must go by the returned
        // bool.
        coord = default;
        return false;
    }

    /// <summary>
    /// Looks only at obstacles that keep hits from the chip; one counted in blockValues alone does
    /// not rule the cell out.
    /// </summary>
    bool CanChoose(int x, int y) => IsOpen(x, y) && lockedValues[x, y] < 1;

    /// <summary>
    /// Type and colour together make a kind, so a HorBomb and a VertBomb of one colour are two.
    /// Asking twice about one kind gives true, then false.
    /// </summary>
    bool IsNewKind(int x, int y)
    {
        var kind = new ChipIdentity(TypeAt(x, y), (ChipColor)colorValues[x, y]);
        if (checkedIdentities.Contains(kind)) return false;
        checkedIdentities.Add(kind);
        return true;
    }

    /// <summary>All that is in the toys' way is one obstacle that wants one more colour.</summary>
    bool PinClearsToysWay(int x, int y)
    {
        if (targetValues[x, y] < 1 || multiBlockValues[x, y] is { level: < 1 } or { blockType: BlockType.BlockerZone })
            return false;
        // Walks the ring and counts the cells in the toys' way that are one hit from opening. If
        // three of four cells take 1 more hit and the fourth takes 2, the count is 3, enough for
        // an amount of 3 but not of 4. A cell linked to itself ends the walk after one step.
        var (start, count) = (new int2(x, y), 0);
        do
        {
            if (blockingBlockValues[x, y] == 1 && targetValues[x, y] > 0) count++;
        }
        while (NextInRing(ref x, ref y, start));
        return count >= amountOfTargetToWin;
    }

    /// <summary>
    /// Holds only when amountOfTargetToWin is 1, which the caller checks: it asks whether this one
    /// cell yields a target, not how many.
    /// </summary>
    bool PinTakesLastTarget(int x, int y)
    {
        if (targetValues[x, y] < 1) return false;
        if (targetIsBlocker && valuableBlockValues[x, y] == 1) return true;
        if (IsOpen(x, y))
            return TypeAt(x, y) is not (ChipType.None or ChipType.MultiColorBomb) && CountsWhenHit(x, y)
                && !IsCompleteColor(x, y);
        // Under a closed obstacle the pin must take its last hit, with nothing coming out of it. A
        // chip beneath rules the cell out, unless the goal is toys and that chip is itself an
        // obstacle.
        return blockingBlockValues[x, y] == 1 && blockSpawnValues[x, y] < 1 && targetCanHitByBlockCrush
            && (!HasChip(x, y) || targetIsGravity && chipBlocks[x, y] != noneChipTypeValue);
    }

    /// <summary>The cell has a colour of which the goal has enough already.</summary>
    bool IsCompleteColor(int x, int y) => target == FieldTarget.Color
        && ((ChipColor)colorValues[x, y] == colorTargets.colorA ? colorTargetCurrentA : colorTargetCurrentB) == 0;

    bool IsPowerupExplosionLeadsToWin(int powerupValue, int x, int y, int targetCount)
    {
        // Hits of the cell tried before would otherwise add to this one and report a win that
        // neither reaches alone.
        ClearHits();
        PowerupExplosion(powerupValue, x, y);
        CheckBirdsPotentialWin(targetCount);
        return DidHitDataLeadToWin();
    }

    bool IsMulticolorUseOnPowerupLeadsToWin(int x, int y, int targetCount)
    {
        if (TypeAt(x, y) != ChipType.MultiColorBomb)
            return IsMulticolorUseWithTypeTransformLeadsToWin(typeValues[x, y], colorValues[x, y], targetCount);
        ClearHits();
        // Each cell gets one hit, so an open target worth 2 still adds only 1 to the count.
        FillIntValues(hitValues, 1);
        return DidHitDataLeadToWin();
    }

    /// <summary>All plain chips of the colour become that special; rows and columns take turns.</summary>
    bool IsMulticolorUseWithTypeTransformLeadsToWin(int typeValue, int colorValue, int targetCount)
    {
        ClearHits();
        // Array.Copy treats a grid as one long row, and cells has one entry for each element, so
        // the whole grid is saved.
        Array.Copy(powerupValues, powerupBackupValues, cells.Length);
        Array.Copy(typeValues, typeBackupValues, cells.Length);
        var type = (ChipType)typeValue;
        foreach (var (x, y) in cells)
        {
            if (TypeAt(x, y) != ChipType.SimpleChip || colorValues[x, y] != colorValue) continue;
            // The turn is taken before the chip is set: from a HorBomb the first plain chip
            // becomes a VertBomb, the second a HorBomb, the third a VertBomb. Other types stay as
            // they are.
            type = type == ChipType.HorBomb ? ChipType.VertBomb : type == ChipType.VertBomb ? ChipType.HorBomb : type;
            powerupValues[x, y] = typeValues[x, y] = (int)type;
        }

        ExplodeAllChipsOfColor(colorValue);
        CheckBirdsPotentialWin(targetCount);
        if (DidHitDataLeadToWin()) return true;
        // The next kind must be tried on the real board. After a win the search ends, and the next
        // reading refills both grids.
        Array.Copy(powerupBackupValues, powerupValues, cells.Length);
        Array.Copy(typeBackupValues, typeValues, cells.Length);
        return false;
    }

    /// <summary>All chips of the colour go; of those without one, all of that type.</summary>
    bool IsMulticolorSimpleUseLeadsToWin(int typeValue, int colorValue)
    {
        ClearHits();
        // Outside this range the colour does not tell chips apart, so the type has to match as
        // well.
        bool isRealColor = (ChipColor)colorValue is >= ChipColor.Red and <= ChipColor.Candy;
        foreach (var (x, y) in cells)
        {
            if (!IsOpen(x, y) || !HasChipOf(x, y, colorValue) || !isRealColor && typeValues[x, y] != typeValue)
                continue;
            // A chip that HitUnlessBomb does not settle goes off as a special, with its own blast.
            if (!HitUnlessBomb(x, y)) PowerupExplosion(powerupValues[x, y], x, y);
            ProcessNeighborUserOnlyHitData(x, y);
        }
        return DidHitDataLeadToWin();
    }

    /// <summary>
    /// Resets what a trial writes and leaves the board itself alone. The colours go back to
    /// noneColorValue, not 0, because the count for cakes takes any other number for a colour that
    /// has hit.
    /// </summary>
    void ClearHits()
    {
        FillIntValues(hitValues, 0);
        FillIntValues(userOnlyBlockHitValues, 0);
        FillIntValues(blockHitColorValues, noneColorValue);
        birdHits = 0;
    }
}
