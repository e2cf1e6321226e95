/*
 * Simulates the flights of birds: picks a cell for each, hits it and notes the flight. FlyBird and
 * MixBird get their candidates from GetPrioritySlots, which sorts cells into four shared lists and
 * hands out the best one that isn't empty; GetBirdTargetFromSlots then draws from it, leaning to
 * one half of the board. Since the lists are reused, a result holds only until the next search,
 * which an explosion may start. ValidCandidate reads the hit marks of the current event, so
 * targets depend on what was hit before.
 */
namespace Sorrel;

// Where birds fly on a simulated board. The live birds are told, and fly to the same cells.
public sealed partial class DynamicDifficulty
{
    /// <summary>The percentage of flights that ignore whether the level is to be easier or harder.</summary>
    const int UnsteeredFlights = 30;

    // The candidates of one search, from the best kind to the last resort.
    readonly List<int> _resWithBlockAndChip = new(128), _resWithBlock = new(128);
    readonly List<int> _result = new(128), _resLowPriority = new(128);

    /// <summary>
    /// Without a target nothing is recorded or hit. The target is claimed before the explosion, so
    /// that a hit on its obstacle through BlockCrush clears the claim again.
    /// </summary>
    void FlyBird(FieldState state, int from, ChipColor color)
    {
        int to = GetBirdTargetFromSlots(GetPrioritySlots(state, color, target));
        if (to < 0) return;
        RecordFlight(from, to);
        BirdTakeTarget(state, to);
        Explosion(state, to, checkSides: true, color);
    }

    /// <summary>A bird carries a bomb to its target; two birds become three.</summary>
    void MixBird(FieldState state, int a, int b)
    {
        // If both are birds, the one at a leads and the one at b becomes the cargo.
        var (bird, other) = state.TypeAt(a) == ChipType.Bird ? (a, b) : (b, a);
        // Read while both chips still stand, because they are removed before the search and the
        // blast need these values.
        var (color, cargo) = (state.ColorAt(bird), state.TypeAt(other));
        // Each hit carries both colours, so an obstacle that asks for a colour, such as a pin
        // cushion, accepts either.
        DoHit(state, a, new Hit(ByUser: true, state.ColorAt(a), state.ColorAt(b)), checkSides: true);
        DoHit(state, b, new Hit(ByUser: true, state.ColorAt(b), state.ColorAt(a)), checkSides: true);
        state.RemoveChip(a);
        state.RemoveChip(b);
        ClearHitCheck(state);

        var candidates = GetPrioritySlots(state, color, target);
        int first = TakeBirdTarget(candidates);
        // The two chips are spent by now, even if there is nowhere to fly.
        if (first < 0) return;
        RecordFlight(bird, first);

        if (cargo == ChipType.Bird)
        {
            // The first draw may have emptied the list. Nothing has exploded yet, so the same
            // search gives the same cells: if 17 is the only candidate, the second bird also goes
            // to 17 and the third gets -1.
            if (candidates.Count == 0) candidates = GetPrioritySlots(state, color, target);
            // Chosen before anything explodes: a bird that is set off would fill the list anew.
            ReadOnlySpan<int> further = [TakeBirdTarget(candidates), TakeBirdTarget(candidates)];
            Explosion(state, first, checkSides: true, color);
            foreach (int to in further)
            {
                if (to < 0) continue;
                Explosion(state, to, checkSides: true, color);
                // Both extra birds start from the second chip's cell, while the leading one
                // started from its own.
                RecordFlight(other, to);
                BirdTakeTarget(state, to);
            }
        }
        else
        {
            var blast = new SimulatedBlast(state, stackalloc BlastCell[BlastSize]);
            Strike(state, blast.SetPowerupLoop(cargo, first), color);
        }
        BirdTakeTarget(state, first);
    }

    void RecordFlight(int from, int to)
    {
        // Outside a recorded choice the flight only changes the simulated board. _choiceData must
        // be set whenever _fillChoice is.
        if (_fillChoice) _choiceData!.birdCoords.Add(new BiIndex(from, to));
    }

    /// <summary>
    /// Claims the obstacle on the cell, the static one before one that is a chip. The vine search
    /// passes over claimed parts, and BlockCrush lifts the claim when it hits. A cell without an
    /// obstacle gets no mark.
    /// </summary>
    static void BirdTakeTarget(FieldState state, int cell)
    {
        if (state.HasBlock(cell)) state.staticBlockers[cell].isTakenTarget = true;
        else if (state.HasChipBlock(cell)) state.dynamicBlockers[cell].isTakenTarget = true;
    }

    /// <summary>
    /// Removes the drawn cell, so that the next draw from the list goes elsewhere. On an empty list
    /// the draw is -1, and removing that changes nothing.
    /// </summary>
    int TakeBirdTarget(List<int> candidates)
    {
        int chosen = GetBirdTargetFromSlots(candidates);
        candidates.Remove(chosen);
        return chosen;
    }

    /// <summary>
    /// Mostly in the lower half of the board if the level is to be easier, for more falls there, and else in the upper
    /// half; -1 without candidates.
    /// </summary>
    int GetBirdTargetFromSlots(List<int> candidates)
    {
        if (candidates.Count == 0) return -1;
        int end = _random.Next(candidates.Count);
        // The cell at the drawn index is taken as it is in 30 of 100 cases, and also at index 0,
        // where no earlier candidates are left to scan.
        if (end == 0 || _random.Next(100) < UnsteeredFlights) return candidates[end];

        // Scans the candidates before the drawn index in random slices, moving towards the front.
        // With end 7 and a start of 4 it tests 4, 5 and 6, then perhaps 1 to 3, then 0. Each start
        // is below its end, so the loop finishes.
        while (end > 0)
        {
            int start = _random.Next(end);
            for (int i = start; i < end; i++)
            {
                // The remainder is the row. With a height of 9 the limit is 9 - 4 = 5, so rows 0
                // to 4 are low and an odd middle row counts as low.
                bool isLow = candidates[i] % height < height - height / 2;
                if (isLow == IsEasier) return candidates[i];
            }
            end = start;
        }
        // None of the scanned cells lies in the wanted half, so any candidate will do.
        return candidates[_random.Next(candidates.Count)];
    }

    /// <summary>The best kind of cells that a bird of that colour finds; good until the next search.</summary>
    /// <param name="goal">None looks at all cells.</param>
    List<int> GetPrioritySlots(FieldState state, ChipColor color, FieldTarget goal)
    {
        // Toys have a search of their own. If it finds nothing, the goal becomes None, which looks
        // at the whole board and also ends the recursion below.
        if (goal == FieldTarget.SugarDrop && GetToyCandidates(state) is { } underToys) return underToys;
        if (goal == FieldTarget.SugarDrop) goal = FieldTarget.None;

        ClearCandidates();
        for (int cell = 0; cell < size; cell++)
            if (ServesGoal(state, cell, color, goal) && ValidCandidate(state, cell, color)) AddCandidate(state, cell);
        // Asks for the level's target and not the goal of this search, so soap still counts in the
        // fallback, while ducks count only there.
        if (target == FieldTarget.Bubbles) AddBubbleSources(state, color, withDucks: goal == FieldTarget.None);

        // Any chip helps to fill a carpet.
        if (_result.Count == 0 && state.match3GameData.blockerZoneRootsCount > 0)
        {
            for (int cell = 0; cell < size; cell++)
                if (!state.HasBlock(cell) && ValidCandidate(state, cell, color)) _result.Add(cell);
        }
        if (BestCandidates is { } best) return best;
        // A goal that finds nothing is searched once more as None. That second search returns
        // _result even when empty, so callers get a list and not null.
        return goal == FieldTarget.None ? _result : GetPrioritySlots(state, color, FieldTarget.None);
    }

    /// <summary>
    /// Gives the list itself and not a copy: TakeBirdTarget removes cells from it directly.
    /// </summary>
    List<int>? BestCandidates => _resWithBlockAndChip.Count > 0 ? _resWithBlockAndChip
        : _resWithBlock.Count > 0 ? _resWithBlock
        : _result.Count > 0 ? _result
        : _resLowPriority.Count > 0 ? _resLowPriority
        : null;

    void ClearCandidates()
    {
        _resWithBlockAndChip.Clear();
        _resWithBlock.Clear();
        _result.Clear();
        _resLowPriority.Clear();
    }

    /// <summary>
    /// Only a first filter, as ValidCandidate must agree too. For a colour goal a cell without a
    /// chip passes here, but needs an obstacle worth a hit there. A goal without an arm throws, so
    /// a new one must be added.
    /// </summary>
    static bool ServesGoal(FieldState state, int cell, ChipColor color, FieldTarget goal) => goal switch
    {
        FieldTarget.Jelly or FieldTarget.HiddenObject => state.slotData[cell].jellyLevel > 0,
        FieldTarget.Block => state.HasBlock(cell, BlockType.Block),
        FieldTarget.Color => !state.HasChip(cell) || state.levelData.targetColors.HasColor(state.ColorAt(cell)),
        FieldTarget.Thimble => state.TypeAt(cell) == ChipType.Thimble,
        FieldTarget.Bag => state.HasBlock(cell, BlockType.Scissors),
        FieldTarget.Bubbles => state.slotData[cell].bubbleLevel > 0,
        FieldTarget.Eggs => state.HasBlock(cell, BlockType.Egg),
        FieldTarget.Pyramid => PyramidBirdCondition(state, cell),
        FieldTarget.Pearls => state.HasChipBlock(cell) && state.dynamicBlockers[cell].blockType == BlockType.Stone,
        FieldTarget.PinCushion =>
            state.HasBlock(cell, BlockType.PinCushion) && state.staticBlockers[cell].blockColor == color,
        FieldTarget.None or FieldTarget.SugarDrop => true,
    };

    /// <summary>A bird's hit may free a ring there.</summary>
    static bool PyramidBirdCondition(FieldState state, int cell) => state.HasBlock(cell)
        ? state.TypeAt(cell) == ChipType.PyramidRing || state.staticBlockers[cell].spawnType != ChipType.None
            || state.HasBlock(cell, BlockType.Vine)
        : state.HasChipBlock(cell) && state.dynamicBlockers[cell].spawnType != ChipType.None;

    /// <summary>
    /// A cell can enter several lists: a shielded one with a free chip goes into both block lists
    /// and into _result or _resLowPriority. This doesn't double its chance, since only one list is
    /// drawn from. An unshielded cell without a free chip enters none.
    /// </summary>
    void AddCandidate(FieldState state, int cell)
    {
        bool isShielded = state.IsShielded(cell);
        if (isShielded) _resWithBlock.Add(cell);
        if (!state.HasChip(cell) || state.IsLocked(cell)) return;
        if (isShielded) _resWithBlockAndChip.Add(cell);
        (M3Helper.IsBirdLowPriorityType(state.TypeAt(cell)) ? _resLowPriority : _result).Add(cell);
    }

    void AddBubbleSources(FieldState state, ChipColor color, bool withDucks)
    {
        // Ducks join the better block list that is in use. If both are empty they open
        // _resWithBlock, which still ranks above the soap in _result.
        var ducks = _resWithBlockAndChip.Count > 0 ? _resWithBlockAndChip : _resWithBlock;
        for (int cell = 0; cell < size; cell++)
        {
            bool isSoap = state.HasBlock(cell, BlockType.Soap), isDuck = state.TypeAt(cell) == ChipType.Duck;
            if (isSoap && ValidCandidate(state, cell, color)) _result.Add(cell);
            if (isDuck && withDucks && ValidCandidate(state, cell, color)) ducks.Add(cell);
        }
    }

    /// <summary>A bird of that colour would achieve something there.</summary>
    bool ValidCandidate(FieldState state, int cell, ChipColor color)
    {
        // Leaves out cells that this event has already hit and those where it has just freed a
        // chip.
        if (!state.Exists(cell) || movementCoords[cell] || hitMarker[cell]) return false;
        if (!state.HasChip(cell)) return state.HasBlock(cell) && IsWorthAHit(state, cell, color);

        if (state.HasAnyBlock(cell))
        {
            // A locked chip is a target for the sake of its obstacle, judged by the bird's colour.
            // Otherwise the obstacle must be one that lets the hit through, and is judged by the
            // chip's own colour.
            if (state.IsLocked(cell) && IsWorthAHit(state, cell, color)) return true;
            bool letsThrough = state.HasChipBlock(cell)
                || state.slotData[cell].blockType is BlockType.Branch or BlockType.Net;
            if (!letsThrough || !IsWorthAHit(state, cell, state.ColorAt(cell))) return false;
        }
        var type = state.TypeAt(cell);
        return type is ChipType.SimpleChip or ChipType.Duck or ChipType.Thimble or ChipType.ExtraMoves or ChipType.Stone
            || M3Helper.IsBirdLowPriorityType(type);
    }

    static bool IsWorthAHit(FieldState state, int cell, ChipColor color) =>
        state.ValidateBlock(state.BlockAt(cell), color, cell);

    /// <summary>What holds the toys up; null if nothing does that a bird could hit.</summary>
    List<int>? GetToyCandidates(FieldState state)
    {
        ClearCandidates();
        for (int toy = 0; toy < size; toy++)
        {
            if (state.TypeAt(toy) != ChipType.Sugar) continue;
            if (state.HasBlock(toy) && IsWorthAHit(state, toy, state.ColorAt(toy)))
            {
                // A toy held by its own obstacle outranks everything found so far, so it is
                // returned alone and BestCandidates, which would prefer a block list, is bypassed.
                _result.Clear();
                _result.Add(toy);
                return _result;
            }
            AddVineEnd(state, toy);
            AddCandidatesBelow(state, toy);
        }
        return BestCandidates;
    }

    void AddCandidatesBelow(FieldState state, int cell)
    {
        // Follows the way the toy would fall, to the cell where it drops out or to the end of the
        // path. The count stops the walk even if the path runs in a circle.
        for (int visited = 0; visited < largeSize && state.slotFixedData[cell].hasNextGravitySlot; visited++)
        {
            cell = state.slotFixedData[cell].nextGravityCoordIndex;
            if (!state.HasAnyBlock(cell))
            {
                if (ValidCandidate(state, cell, ChipColor.None)) _result.Add(cell);
            }
            else if (IsWorthAnyHit(state, cell))
            {
                // Goes into a list above _result, so obstacles in the toy's way are chosen before
                // loose chips.
                _resWithBlock.Add(cell);
            }
            else
            {
                AddVineEnd(state, cell);
            }
            if (state.slotFixedData[cell].sugarDropSlot) return;
        }
    }

    static bool IsWorthAnyHit(FieldState state, int cell)
    {
        // Steps through the enum by value, so the playable colours must lie between Red and Fish.
        for (var color = ChipColor.Red; color <= ChipColor.Fish; color++)
            if (IsWorthAHit(state, cell, color)) return true;
        return false;
    }

    void AddVineEnd(FieldState state, int cell)
    {
        // Several cells under a toy can lead to the same vine, whose end is listed once.
        if (IsSugarVineBlockValid(state, cell, out int end) && !_resLowPriority.Contains(end)) _resLowPriority.Add(end);
    }

    /// <summary>A vine goes from its tip: finds the part further out that no bird has chosen yet.</summary>
    bool IsSugarVineBlockValid(FieldState state, int cell, out int end)
    {
        end = -1;
        bool isRoot = state.HasBlock(cell, BlockType.VineRoot);
        if (!isRoot && !state.HasBlock(cell, BlockType.Vine)) return false;

        for (int other = 0, furthest = state.slotData[cell].blockId; other < size; other++)
        {
            if (!IsOfSameVine(state, cell, other) || state.staticBlockers[other].isTakenTarget) continue;
            // From the pot the first free part in cell order will do, because HitVine passes a hit
            // on to the tip of that arm. From a vine cell only higher ids count: at id 2 with
            // parts 3 and 4 the end is 4, or 3 if 4 is taken.
            if (isRoot && end < 0 || !isRoot && state.slotData[other].blockId > furthest)
                (end, furthest) = (other, state.slotData[other].blockId);
        }
        return end >= 0;
    }
}
