namespace Purlpaws;

public sealed partial class Balancer
{
    ExtremeBalancer extremeBalancer => field ??= new ExtremeBalancer(Slot.AllWidth, Slot.AllHeight);

    /// <summary>The first of these swaps that completes the goal by its own match, or else one that brings the last
    /// toy to its exit; null if none does.</summary>
    public Move? GetWinningSimpleMove(List<Move> moves, FieldTarget target)
    {
        var (pins, multis) = PrepareExtremeBalancer();
        extremeBalancer.UpdateTargetData(target);
        var toyMove = target == FieldTarget.SugarDrop ? FindLastToyMove(moves) : null;
        return moves.Find(move => WinsByMatch(move, pins, multis)) ?? toyMove;
    }

    public BoosterHint GetWinningBoosterHint(FieldTarget target, int pinBoosters, int multiBoosters, int crossBoosters)
    {
        UpdateExtremeBalancer();
        return extremeBalancer.GetWinningBoosterHint(target, pinBoosters, multiBoosters, crossBoosters);
    }

    void UpdateExtremeBalancer()
    {
        extremeBalancer.UpdateSessionData(Core.Get<SessionAssistant>()!);
        extremeBalancer.UpdateTargetData(LevelInPlay.Profile!);
    }

    /// <summary>
    /// Lets the <see cref="ExtremeBalancer"/> read the board; returns how many of the player's boosters it counts on.
    /// </summary>
    (int Pins, int Multis) PrepareExtremeBalancer()
    {
        var inventory = Core.GetOrDefault<Inventory>();
        var (pins, multis) = (inventory?.PinBoostersCount ?? 0, inventory?.MulticolorBoostersCount ?? 0);
        UpdateExtremeBalancer();
        extremeBalancer.CacheInitialData(pins, multis);
        return (pins, multis);
    }

    static Move? FindLastToyMove(List<Move> moves)
    {
        int missing = LevelInPlay.Profile!.targetSugarDropsCount - Core.Get<SessionAssistant>()!.targetSugarDropsCount;
        // One that a vine holds at its exit would be there after any swap.
        if (missing != 1 || SugarChip.all is not [{ chip: { slot.sugarDropSlot: false } toy }]) return null;
        return moves.Find(move =>
        {
            AnalizSwap(move.from, move.to);
            bool isAtExit = toy.slot is { sugarDropSlot: true };
            AnalizSwap(move.from, move.to);
            return isAtExit;
        });
    }

    /// <summary>The move's match wins the level. If it is the second one that wins, the move is turned round.</summary>
    bool WinsByMatch(Move move, int pins, int multis)
    {
        var (a, b) = (Slot.GetSlot(move.from)?.chip, Slot.GetSlot(move.to)?.chip);
        var marks = (A: a?.movedByPlayer == true, B: b?.movedByPlayer == true);
        AnalizSwap(move.from, move.to);
        Mark(true, true);
        bool byFirst = Wins(move.solution), bySecond = !byFirst && Wins(move.extraSolution);
        Mark(marks.A, marks.B);
        AnalizSwap(move.from, move.to);

        if (bySecond) (move.from, move.to) = (move.to, move.from);
        return byFirst || bySecond;

        bool Wins(Solution? match) => match != null && extremeBalancer.DoesChipsHitLeadToWin(match.chips, pins, multis);

        void Mark(bool isAMoved, bool isBMoved)
        {
            a?.movedByPlayer = isAMoved;
            b?.movedByPlayer = isBMoved;
        }
    }
}
