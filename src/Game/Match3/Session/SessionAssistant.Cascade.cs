using System.Collections;

namespace Purlpaws;

public sealed partial class SessionAssistant
{
    const int LastMatchSound = 10;

    int solutionSoundCounter = 1;

    /// <summary>A match has made a special: cell, type, colour and the chip.</summary>
    public event Action<int2, ChipType, ChipColor, Chip>? onBombGenerate;

    /// <summary>Passes since the player's move, plus one.</summary>
    public int comboMultiplier { get; private set; } = 1;

    /// <summary>All matches that stand, see <see cref="Balancer.FindSolutions"/>.</summary>
    public List<Solution> FindSolutions(bool useCachedSolutions = false, bool calcPotential = true)
    {
        Slot.DirtyAllChips();
        return balancer.FindSolutions(markDestroy: false, useCachedSolutions, calcPotential);
    }

    public List<Move> FindMoves(int calcDepth = 0, bool calcPotential = true)
    {
        Slot.DirtyAllChips();
        return balancer.FindMoves(calcDepth, calcPotential);
    }

    /// <summary>All possible moves, as the planner finds them on its copy of the board.</summary>
    public List<MatchMove> FindMovesDD(bool calcPotential = true)
    {
        Slot.DirtyAllChips();
        return DD.FindMoves(calcPotential);
    }

    public bool IsAnySolution()
    {
        Slot.DirtyAllChips();
        return Balancer.IsAnySolution();
    }

    /// <summary>Clears these matches, makes their specials, and ends.</summary>
    public IEnumerator MatchSolutions(List<Solution> solutions)
    {
        if (!isPlaying) yield break;
        BlockGravity();
        try
        {
            var specials = new List<List<CombinationChip>>();
            var groups = TakeMatches(solutions, specials);
            foreach (var group in groups) PayFor(group);
            HitObstacles(groups);
            foreach (var group in groups) DestroyChips(group);
            foreach (var group in groups) board.WallCrush(group.ConvertAll(static it => it.slot.coord));

            while (groups.Count > 0 && groups.TrueForAll(IsStillThere)) yield return null;
            foreach (var candidates in specials) MakeSpecial(candidates);
            SlotGravity.Reshading();
        }
        finally
        {
            AllowGravity();
        }
        GetMovementID();
    }

    /// <summary>Clears matches until there are none, without waiting for chips to fall.</summary>
    public IEnumerator ForceMatchSolutions()
    {
        while (FindSolutions(calcPotential: false) is { Count: > 0 } solutions)
        {
            int frame = Time.Frame;
            yield return MatchSolutions(solutions);
            // Nets can save all chips of a match, but only for a frame.
            if (Time.Frame == frame) yield return null;
        }
    }

    /// <summary>Looks for matches whenever the board has changed and come to rest.</summary>
    IEnumerator FindingSolutionsRoutine()
    {
        int seenMovement = 0, seenEvent = 0;
        bool HasChanged() => pendingSolution || lastMovementId != seenMovement || eventCount != seenEvent;
        bool HasSettled() => pendingSolution || HaveChipsSettled() && matchBlockers.Count == 0;

        while (true)
        {
            while (!isPlaying) yield return null;
            yield return Held(HasChanged, frames: 3);
            // A chip counts as falling only a frame after it has begun to, so a single quiet frame may be no rest.
            yield return Held(HasSettled, frames: 4);
            if (IsTargetRoutineOver) yield break;

            (seenMovement, seenEvent) = (lastMovementId, eventCount);
            var solutions = FindSolutions(calcPotential: false);
            if (solutions.Count > 0)
            {
                BeginPass();
                // On its own, so that a fault in it doesn't end the search.
                yield return StartRoutine(MatchSolutions(solutions));
                comboMultiplier++;
            }
            else
            {
                if (board.currentState == FieldAssistant.State.Match) board.ChangeState(FieldAssistant.State.Idle);
                if (currentState != State.BonusGame) LogClosenessMove();
            }
            pendingSolution = false;
        }
    }

    void BeginPass()
    {
        board.ChangeState(FieldAssistant.State.Match);
        matchCount++;
        AudioAssistant.Shot($"Match{solutionSoundCounter}");
        solutionSoundCounter = Math.Min(solutionSoundCounter + 1, LastMatchSound);
        DisableGravityForSecond(0.2f);
    }

    /// <summary>
    /// Ends when the condition has held for so many frames without a break; the player's match doesn't wait.
    /// </summary>
    IEnumerator Held(Func<bool> condition, int frames)
    {
        for (int held = 0; ;)
        {
            held = condition() ? held + 1 : 0;
            if (held >= (pendingSolution ? 1 : frames)) yield break;
            yield return null;
        }
    }

    /// <summary>The larger of two matches that share a chip wins.</summary>
    List<SolutionChipGroup> TakeMatches(List<Solution> solutions, List<List<CombinationChip>> specials)
    {
        var groups = new List<SolutionChipGroup>();
        var taken = new HashSet<Chip>();
        foreach (var solution in solutions.OrderByDescending(static solution => solution.count))
        {
            if (solution.chips.Exists(chip => chip.slot == null || taken.Contains(chip))) continue;
            taken.UnionWith(solution.chips);
            EventCounter();
            if (!solution.chips.TrueForAll(static chip => chip.IsMatcheble(checkPos: true))) continue;
            if (TakeMatch(solution) is not { Count: > 0 } group) continue;

            groups.Add(group);
            if (balancer.GetCombinationListForSolution(solution, sort: true) is not { Count: > 0 } candidates) continue;
            specials.Add(candidates);
            group.willGeneratePowerup = !Chip.IsFoodColor(solution.color);
            group.powerupCoord = candidates[0].slot.Node.Position;
        }
        return groups;
    }

    static SolutionChipGroup TakeMatch(Solution solution)
    {
        var group = new SolutionChipGroup();
        foreach (var chip in solution.chips)
        {
            chip.autoMatch = true;
            if (chip.color != solution.color && chip.color != ChipColor.Universal) continue;
            chip.willDestroy = true;
            group.Add(new SolutionChip(chip, chip.slot!));
        }
        if (group.Count > 0)
            AnimationAssistant.Explode((group[0].slot.Node.Position + group[^1].slot.Node.Position) / 2,
                radius: 384, force: 2.25f);
        return group;
    }

    void PayFor(SolutionChipGroup group)
    {
        if (group.Exists(static it => it.chip.chipType == ChipType.Duck)) return;
        int multiplier = IsTargetRoutineOver ? 1 : comboMultiplier;
        if (multiplier > 1) eventBus.GameScreenEvent(GameScreenEventType.ChainReaction);

        var first = group[0].chip;
        int points = M3Helper.GetScoreForSolutionGroup(
            group.Count, multiplier, level.IsTargetColor(first.color), IsBonusMode);
        SetScore(points);
        ScoreBubble.Bubbling(points, first.Node.Position, first.color);
    }

    void HitObstacles(List<SolutionChipGroup> groups)
    {
        var byPlayer = groups.ToLookup(static group => group.Exists(static it => it.chip.movedByPlayer));
        if (byPlayer[true].Skip(1).Any()) eventBus.GameScreenEvent(GameScreenEventType.MultiMatch);
        foreach (var group in byPlayer[true]) HitObstacles(group, byUser: true);
        foreach (var group in byPlayer[false]) HitObstacles(group, byUser: false);
    }

    void HitObstacles(SolutionChipGroup group, bool byUser) =>
        board.SolutionBlockCrush(
            group.ConvertAll(static it => it.slot), byUser, group[0].chip.color, autoMatched: true);

    static float GatherTime => Match3SettingsProxy.MultichipMatchSpeedKoef * 0.35f;

    /// <summary>The chips of a match that makes a special gather where it appears.</summary>
    static void DestroyChips(SolutionChipGroup group)
    {
        if (group.Count >= 4 && IPlate.InPlay != null
            && group.TrueForAll(static it => Chip.IsFoodColor(it.chip.color)))
        {
            ServeTogether(group);
            return;
        }
        foreach (var (chip, slot) in group)
        {
            // A chip whose net this very match has torn off can't be destroyed yet: it stays too.
            bool flies = group.willGeneratePowerup && chip.chipType == ChipType.SimpleChip
                && slot.block?.type != BlockType.Net && chip.CanDestroy();
            if (flies) chip.skipFx = true;
            chip.DestroyChip();
            if (flies && !chip.IsReleasing) chip.Node.MoveTo(group.powerupCoord, GatherTime).WithEase(Ease.InBack);
        }
    }

    /// <summary>Much food at once goes to the plate as one big piece.</summary>
    static void ServeTogether(SolutionChipGroup group)
    {
        var free = new List<Chip>();
        foreach (var (chip, slot) in group)
        {
            if (slot.block?.type == BlockType.Net || !chip.CanDestroy())
            {
                // This tells a chip that its net has saved it.
                chip.DestroyChip();
                continue;
            }
            free.Add(chip);
            chip.TellDestroyed(slot.coord);
        }
        if (free.Count == 0) return;
        free[0].CollectManyFood(free, group.Count);
        if (group.Count == 4) AnalyticHelper.LogFtue(FTUEEventType.combination_four_food);
        if (group.Count == 5) AnalyticHelper.LogFtue(FTUEEventType.combination_five_food_chips);
    }

    static bool IsStillThere(SolutionChipGroup group) =>
        group.TrueForAll(static it => it.chip.destroying && it.chip.slot == it.slot);

    void MakeSpecial(List<CombinationChip> candidates)
    {
        if (Balancer.GetPowerupChip(candidates) is not var (slot, type, color, _)) return;
        if (board.GetNewChip(slot.coord, type, slot.Node.Position, color, notify: true) is not { } special) return;

        madePowerupsCount++;
        eventBus.GameScreenEvent(M3Helper.ToGameScreenEventType(type));
        onBombGenerate.SafeInvoke(slot.coord, type, color, special);
        eventBus.CreateBonus(type, color, LevelInPlay.Number);
        Tweens.After(0.7f * GatherTime, () => Welcome(special)).LivingWith(special.Node);
    }

    /// <summary>Shows off a new special, as the chips that it is made of come together.</summary>
    static void Welcome(Chip special)
    {
        if (special.destroying || special.IsReleasing) return;
        var light = Chip.IsColored(special.color) ? Types.GetChipColorBright(special.color) : Color.White;
        PoolManager.GetParticles("fx-special-made", special.Node.Position, light);
        special.animator?.PlayThenIdle("Hit");
    }
}
