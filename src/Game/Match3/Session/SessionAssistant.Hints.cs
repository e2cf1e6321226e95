using System.Collections;
using CatHintType = Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws;

// Help for players who hesitate: the board shows a swap, and the pet thinks of what it would bring.
public sealed partial class SessionAssistant
{
    const float NudgeShare = 0.3f, NudgeForce = 10, SwollenChip = 1.065f, MoveTime = 0.6f, PauseTime = 0.4f;
    const int CyclesInARow = 3;

    readonly List<Slot> _hintSlots = new();
    Routine? asyncHintRoutine;
    HintArrow? hintArrow;

    /// <summary>A special move was found.</summary>
    public event Action<CatHintType, Move>? onHintFound;

    /// <summary>Lessons show hints of their own.</summary>
    public bool BlockHint { get; set; }

    public float hintDelay =>
        IsEarlyLevel ? ProjectParameters.SecondBoardHintFTUEDelay : ProjectParameters.SecondBoardHintDelay;

    public bool canShowHint => isPlaying && !BlockHint && currentState == State.Field;

    static bool IsEarlyLevel => Game.CurrentLevelNumber <= ProjectParameters.MaxFastHintLevel;

    /// <summary>The player can switch them off.</summary>
    static bool IsHintsEnabled => Profile?.persistedData.importantData.specialAbilitiesState?.IsHintsActivated ?? true;

    /// <summary>Chooses a move and shows it, when that is allowed.</summary>
    public void ShowHint()
    {
        if (!canShowHint || movesCount < 1 || !IsHintsEnabled
            || FindMoves(calcPotential: false) is not { Count: > 0 } moves) return;
        var special = moves.FindAll(static move =>
            IsSolutionSpecial(move.solution) || IsSolutionSpecial(move.extraSolution));
        Move move;
        if (special.Count > 0)
        {
            move = GetMoveByPriorityMap(special);
            onHintFound.SafeInvoke(GetHintTypeByMove(move), move);
        }
        else
        {
            move = FilterPriorityMoves(moves).GetRandomElement(moves[0]);
        }
        ShowMoveHint(move);
    }

    public void ShowMoveHint(Move? move)
    {
        if (move is not { potential: > 0, solution: not null }) return;
        asyncHintRoutine?.Stop();
        asyncHintRoutine = StartRoutine(AsyncHint(move));
    }

    /// <summary>Shows this move, whatever is shown now.</summary>
    public void ForceShowHint(Move move) => StartRoutine(ForceShow(move));

    public void StopHint(Move? move)
    {
        HideOutline();
        asyncHintRoutine?.Stop();
        Tweens.Kill("hint");
        foreach (var chip in move?.solution?.chips ?? []) chip.slot?.StopFlashing();
    }

    /// <summary>One hint for each state of the board, once it has been quiet for some time.</summary>
    IEnumerator ShowingHintRoutine()
    {
        yield return Wait.Seconds(hintDelay);
        float patience = IsEarlyLevel ? ProjectParameters.BoardHintFTUEDelay : ProjectParameters.BoardHintDelay;
        bool wasEnabled = IsHintsEnabled;
        for (int hinted = 0; !IsTargetRoutineOver;)
        {
            yield return WaitChipsStableTime(patience);
            if ((hinted < eventCount || wasEnabled != IsHintsEnabled) && iteraction && movesCount > 0)
            {
                (hinted, wasEnabled) = (eventCount, IsHintsEnabled);
                ShowHint();
            }
            yield return null;
        }
    }

    IEnumerator ForceShow(Move move)
    {
        StopHint(move);
        yield return null;
        ShowMoveHint(move);
    }

    IEnumerator AsyncHint(Move move)
    {
        int level = Game.CurrentLevelNumber;
        if (ProjectParameters.NewHintMaxLevel is var last and not -1 && level > last) return HintJumping(move);
        return HintOutline(move, ProjectParameters.NewHintOutlineMaxLevel is var most && (most == -1 || level <= most));
    }

    /// <summary>The chip leans towards its new cell, again and again until the board changes; a line runs around it
    /// and the match.</summary>
    IEnumerator HintOutline(Move move, bool withOutline)
    {
        HideOutline();
        var (from, to) = (Slot.GetSlot(move.from), Slot.GetSlot(move.to));
        if (from == null || to == null) yield break;
        if (from.chip == null || !move.solution!.chips.Contains(from.chip)) (from, to) = (to, from);
        foreach (var chip in move.solution!.chips)
            if (chip.slot is { } slot) _hintSlots.Add(slot == from ? to : slot == to ? from : slot);
        if (!_hintSlots.Contains(from)) _hintSlots.Add(from);

        for (int shownFor = eventCount; eventCount == shownFor;)
        {
            if (withOutline) DrawOutline(from, to);
            for (int cycle = 0; cycle < CyclesInARow && eventCount == shownFor; cycle++)
            {
                if (from.chip is not { } mover || !IsThere(mover)) break;
                mover.impulse = (to.Node.Position - from.Node.Position) * (NudgeShare * NudgeForce);
                foreach (var chip in move.solution.chips) Swell(chip);
                yield return UntilChanged(shownFor, MoveTime + PauseTime);
            }
            DisableOutline();
            yield return UntilChanged(shownFor, hintDelay);
            yield return null;
        }
        HideOutline();
    }

    /// <summary>Waits, but not beyond the next change of the board.</summary>
    IEnumerator UntilChanged(int shownFor, float seconds)
    {
        for (float passed = 0; passed < seconds && eventCount == shownFor; passed += Time.Delta) yield return null;
    }

    IEnumerator HintJumping(Move move)
    {
        foreach (var chip in move.solution!.chips)
        {
            if (!IsThere(chip)) continue;
            chip.slot?.Flashing(eventCount);
            yield return Wait.Seconds(0.05f);
        }
        yield return Wait.Seconds(hintDelay);
    }

    void DrawOutline(Slot from, Slot to)
    {
        foreach (var slot in _hintSlots) slot.DrawOutline(_hintSlots);
        if (!hintArrow.IsAlive()) hintArrow = HintArrow.Create();
        hintArrow.Show(from, to);
    }

    void DisableOutline()
    {
        foreach (var slot in _hintSlots) slot.DisableOutline();
        if (hintArrow.IsAlive()) hintArrow.Hide();
    }

    void HideOutline()
    {
        DisableOutline();
        _hintSlots.Clear();
    }

    static void Swell(Chip chip)
    {
        if (!IsThere(chip)) return;
        chip.Node.ScaleTo(SwollenChip, MoveTime / 2).Loops(2, yoyo: true).Id("hint");
        chip.slot?.Glow(MoveTime / 2);
    }

    static bool IsThere(Chip chip) => chip is { destroying: false, willDestroy: false, IsReleasing: false };

    /// <summary>It makes a special, mixes two, or feeds the pet.</summary>
    static bool IsSolutionSpecial(Solution? solution) => solution != null
        && !solution.chips.Exists(static chip => chip.chipType == ChipType.Duck)
        && (solution.mix || solution.chips.Count > 3 || solution.chips.Count == 3 && IsFood(solution));

    static bool IsFood(Solution solution) => solution.chips.TrueForAll(static chip => Chip.IsFoodColor(chip.color));

    /// <summary>The best move; of several as good, one that catches more fish.</summary>
    static Move GetMoveByPriorityMap(List<Move> moves)
    {
        Move? best = null;
        int bestIndex = int.MaxValue;
        foreach (var move in moves)
        {
            int index = IndexOf(move.solution, move), extra = IndexOf(move.extraSolution, move);
            if (extra < index) (move.solution, move.extraSolution, index) = (move.extraSolution, move.solution, extra);
            bool catchesMore = index == bestIndex && best != null && IsFood(move.solution!)
                && move.solution!.chips.Count > best.solution!.chips.Count;
            if (index < bestIndex || catchesMore) (best, bestIndex) = (move, index);
        }
        if (best != null) return best;
        EngineLog.Error(
            $"Unable to find Hint priority map for current list of moves ({moves.Count}). Choosing random.");
        return moves.GetRandomElement(moves[0]);
    }

    static int IndexOf(Solution? solution, Move move)
    {
        if (solution == null) return int.MaxValue;
        var data = new MovesHintPriorityMap.MoveData();
        if (solution.mix)
        {
            data.firstChipType = Slot.GetSlot(move.from)?.chip?.chipType ?? default;
            data.secondChipType = Slot.GetSlot(move.to)?.chip?.chipType ?? default;
        }
        else if (IsFood(solution))
        {
            data.fishCombination = true;
        }
        else
        {
            foreach (var shape in Match3Settings.Combinations)
            {
                if (!M3Helper.IsCombinationValid(shape, solution)) continue;
                data.fiveInARow |= shape.chip == ChipType.MultiColorBomb;
                data.fourInARow |= shape.chip == ChipType.SimpleBomb;
                data.crossCombo |= shape.chip == ChipType.CrossBomb;
                data.twoXtwo |= shape.chip == ChipType.Bird;
            }
        }
        int index = MovesHintPriorityMap.GetPriorityMapIndex(data);
        return index < 0 ? int.MaxValue : index;
    }

    static CatHintType GetHintTypeByMove(Move move)
    {
        if (move.solution is not { chips.Count: > 0 } solution) return CatHintType.None;
        if (solution.mix) return CatHintType.Mix;
        if (solution.chips.Exists(static chip => Chip.IsFoodColor(chip.color))) return CatHintType.FishCombo;
        foreach (var shape in Match3Settings.Combinations)
        {
            if (!M3Helper.IsCombinationValid(shape, solution)) continue;
            return shape.chip switch
            {
                ChipType.SimpleBomb => CatHintType.FourInARow,
                ChipType.MultiColorBomb => CatHintType.FiveInARow,
                ChipType.Bird => CatHintType.TwoXTwo,
                _ => GetCrossHintType(move, solution),
            };
        }
        return CatHintType.None;
    }

    /// <summary>A T has one long arm, an L and a plus have more.</summary>
    static CatHintType GetCrossHintType(Move move, Solution solution)
    {
        var (from, to) = (Slot.GetSlot(move.from), Slot.GetSlot(move.to));
        var landing = to?.chip?.color == solution.color ? from : to;
        int longArms = Sorrel.Utils.Utils.straightSides.Count(side =>
            landing?[side] is { } next && next.chip?.color == solution.color
                && next[side]?.chip?.color == solution.color);
        return longArms == 1 ? CatHintType.CrossComboT : CatHintType.CrossCombo;
    }

    /// <summary>Mixes, else moves with a special in them, else all.</summary>
    static List<Move> FilterPriorityMoves(List<Move> moves)
    {
        var mixes = moves.FindAll(static move => move.solution is { mix: true });
        if (mixes.Count > 0) return mixes;
        var withSpecial = moves.FindAll(static move =>
            move.solution?.chips.Exists(static chip => Chip.IsPowerupOrMulti(chip.chipType)) == true);
        return withSpecial.Count > 0 ? withSpecial : moves;
    }
}
