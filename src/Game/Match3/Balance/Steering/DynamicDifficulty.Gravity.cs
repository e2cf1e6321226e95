namespace Sorrel;

// The fall on a simulated board, and what its generators drop. The chips that are recorded here are the plan.
public sealed partial class DynamicDifficulty
{
    /// <summary>The most steps of a fall. Without a limit, chips could go round and round through portals.</summary>
    const int MostSteps = FastBalancer.MostSteps;

    /// <summary>The generators of toys that have dropped a chip in this fall, once for each chip.</summary>
    readonly List<int> sugarGenerators = new(16);

    /// <summary>Lets a board fall until it rests.</summary>
    /// <param name="recordSpawns">The new chips join the plan.</param>
    /// <returns>The steps that chips took; 0 if nothing fell or appeared.</returns>
    int Gravity(FieldState state, bool canSpawnChips, bool recordSpawns)
    {
        sugarGenerators.Clear();
        int steps = 0;
        bool isShaded = false;
        while (true)
        {
            var region = new FallRegion(0, width, 0);
            while (steps < MostSteps && MoveChips(state, ref region, canSpawnChips, recordSpawns) is > 0 and var moves)
                steps += moves;
            if (steps < MostSteps && state.HeavyGravity()) steps++;
            if (steps >= MostSteps || !ShadeEmptyRow(state)) break;
            isShaded = true;
        }
        PlanToys(state);
        if (isShaded) state.Reshade();
        return steps;
    }

    /// <summary>Moves each chip by a step, from the left and from below.</summary>
    int MoveChips(FieldState state, ref FallRegion region, bool canSpawnChips, bool recordSpawns)
    {
        int moves = 0;
        var next = new FallRegion(region.EndColumn, 0, height);
        for (int x = region.FirstColumn; x < region.EndColumn; x++)
        {
            for (int y = region.FirstRow; y < height; y++)
            {
                int cell = x * height + y;
                if (state.IsOpen(cell))
                {
                    if (canSpawnChips && state.IsGenerator(cell) && Spawn(state, cell, recordSpawns)) moves++;
                    else next.Include(x, y);
                }
                if (!state.HasChip(cell) || !state.GravityReaction(cell, isHeavy: false, out var to)) continue;

                state.slotDynamicData[to.x * height + to.y].movementId = ++_movementId;
                next.Include(x, y);
                next.Include(to.x, to.y);
                // Where a portal ends, the next chip comes from its other end.
                ref readonly var ways = ref state.slotFixedData[cell];
                if (ways.isTubeExit) next.Include(ways.tubeEnterIndex / height, ways.tubeEnterIndex % height);
                moves++;
            }
        }
        region = next;
        return moves;
    }

    /// <summary>
    /// Chips may slide into the highest row that nothing has filled from above; false if there is none.
    /// </summary>
    bool ShadeEmptyRow(FieldState state)
    {
        int row = -1;
        for (int cell = 0; cell < size; cell++)
            if (state.IsOpen(cell) && !state.slotData[cell].shadow) row = Math.Max(row, cell % height);
        if (row < 0) return false;

        for (int cell = row; cell < size; cell += height)
            if (state.Exists(cell) && !state.HasChip(cell)) state.slotData[cell].shadow = true;
        return true;
    }

    bool Spawn(FieldState state, int cell, bool recordSpawns)
    {
        var chip = GetGeneratorChip(state, cell, state.slotFixedData[cell].bonusSpawnType);
        if (chip == ChipIdentity.None) return false;

        state.SpawnChip(cell, chip.type, chip.color, cell, ++_genIndex);
        state.slotDynamicData[cell].movementId = ++_movementId;
        if (!recordSpawns) return true;

        newChips[cell]!.Add(chip, _genIndex);
        if (state.slotFixedData[cell].canSpawnToys) sugarGenerators.Add(cell);
        return true;
    }

    /// <summary>The chip that a generator makes next; None if it has nothing to drop.</summary>
    ChipIdentity GetGeneratorChip(FieldState state, int cell, ChipType request)
    {
        ref readonly var generator = ref state.slotFixedData[cell];
        ref var game = ref state.match3GameData;
        var limits = state.levelData;

        if (generator.canSpawnThimbles && game.thimbleActiveCount < limits.thimbleMaxCount
            && limits.thimbleFreqStep > 0 && game.swapEventDelayed % limits.thimbleFreqStep == 0)
        {
            game.thimbleActiveCount++;
            return new ChipIdentity(ChipType.Thimble, ChipColor.Random);
        }

        if (Chip.IsPowerupOrMulti(request))
        {
            ref var slot = ref state.slotData[cell];
            bool isDue = generator.bonusFrequencyStep > 0 && slot.bonusFrameSpawnCount < generator.bonusGenerateCount
                && game.swapEventDelayed - slot.lastBonusSpawnEvent >= generator.bonusFrequencyStep;
            if (isDue) slot.bonusFrameSpawnCount++;
            else if (generator.canSpawnChips) request = ChipType.SimpleChip;
            else return ChipIdentity.None;
        }

        var drawn = smartRandom.Next(request, generator.canSpawnChips, limits.smartRandomEnabled, generator.colorFlags);
        if (drawn.type != ChipType.Duck) return drawn;
        if (game.duckFrameSpawnCount >= limits.ducksProbability || game.duckActiveCount >= limits.ducksMaxCount)
            return GetGeneratorChip(state, cell, ChipType.None);
        game.duckFrameSpawnCount++;
        game.duckActiveCount++;
        return drawn;
    }

    /// <summary>Toys that are due take the place of the last chips of the plan; the board keeps those chips.</summary>
    void PlanToys(FieldState state)
    {
        ref var game = ref state.match3GameData;
        int most = state.levelData.sugarMaxCount;
        if (target != FieldTarget.SugarDrop || most < 1) return;

        int due = Math.Min(game.creatingSugarDropCount, Math.Clamp(most - game.sugarActiveCount, 1, most));
        foreach (int cell in sugarGenerators)
        {
            if (state.HasSolidBlock(cell) || !state.ReadyToSpawnSugar()) continue;
            var path = newChips[cell]!.chips;
            for (int i = path.Count - 1; i >= 0 && due > 0; i--)
            {
                if (path[i].identity.type == ChipType.Sugar) continue;
                path[i] = new ChipIndexIdentity(ChipType.Sugar, ChipColor.Uncolored, path[i].index);
                game.sugarActiveCount++;
                game.sugarLastSwapEvent = game.swapEventDelayed;
                game.creatingSugarDropCount--;
                due--;
            }
        }
    }
}
