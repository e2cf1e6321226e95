using System.Collections;
using CatHintType = Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws;

// Help for players who hesitate: the board shows a swap, and the pet thinks of what it would bring. In the last moves
// it shows what wins at once, if anything does. MoveHints chooses among the other swaps.
public sealed partial class SessionAssistant
{
    /// <summary>The board event at which a winning move was shown.</summary>
    int _winningMoveEventCount = -1;
    BoosterHint _boosterHint;

    /// <summary>A special move was found.</summary>
    public event Action<CatHintType, Move>? onHintFound;

    /// <summary>Keeps hints from appearing, because lessons show their own.</summary>
    public bool BlockHint { get; set; }

    public float hintDelay =>
        IsEarlyLevel ? ProjectParameters.SecondBoardHintFTUEDelay : ProjectParameters.SecondBoardHintDelay;

    public bool canShowHint => isPlaying && !BlockHint && currentState == State.Field;

    ShownHint hint => field ??= new ShownHint(this);

    static bool IsEarlyLevel => LevelInPlay.Number <= ProjectParameters.MaxFastHintLevel;

    /// <summary>Hints are on. The player can switch them off.</summary>
    static bool IsHintsEnabled => SpecialAbilitiesSettingsService.Current?.IsHintsActivated ?? true;

    public void ShowMoveHint(Move? move) => hint.Show(move);
    public void ForceShowHint(Move move) => StartRoutine(hint.ForceShow(move));
    public void StopHint(Move? move) => hint.Stop(move);

    /// <summary>Chooses a hint and shows it, when that is allowed.</summary>
    public void ShowHint()
    {
        if (!canShowHint || hint.IsForBooster || _winningMoveEventCount == eventCount || movesCount < 1) return;
        var moves = FindMoves(calcPotential: false);
        bool isNearlyOver = movesCount <= ProjectParameters.BoosterHintMinMovesCount;
        if (isNearlyOver && (TryShowWinningMove(moves) || TryShowBoosterHint())) return;
        if (!IsHintsEnabled || moves.Count == 0) return;
        if (!moves.TrueForAll(MoveHints.StrandsToy)) moves.RemoveAll(MoveHints.StrandsToy);

        var special = moves.FindAll(static move =>
            MoveHints.IsSolutionSpecial(move.solution) || MoveHints.IsSolutionSpecial(move.extraSolution));
        Move move;
        if (special.Count > 0)
        {
            // Of several as good, the first is taken.
            move = MoveHints.GetMoveByPriorityMap([.. special.OrderByDescending(MoveHints.CountTargets)
                .ThenByDescending(static move => move.solution!.chips.Count)]);
            onHintFound.SafeInvoke(MoveHints.GetHintTypeByMove(move), move);
        }
        else
        {
            move = MoveHints.FilterPriorityMoves(moves).GetRandomElement(moves[0]);
        }
        ShowMoveHint(move);
    }

    /// <summary>Shows one hint for each state of the board, once it has been quiet for some time.</summary>
    IEnumerator ShowingHintRoutine()
    {
        yield return Wait.Seconds(hintDelay);
        float patience = IsEarlyLevel ? ProjectParameters.BoardHintFTUEDelay : ProjectParameters.BoardHintDelay;
        bool wasEnabled = IsHintsEnabled;
        for (int hinted = 0; !IsTargetRoutineOver;)
        {
            // Thinking begins with the player's turn, not behind the popup with the goals. What forbids hints only
            // delays them.
            yield return Utils.WaitFor(() => canShowHint && IsPlayersTurn, patience);
            // The wait ends a frame after its last look at the board, and a swap may have begun since.
            if (!IsPlayersTurn) continue;
            if (hinted < eventCount || wasEnabled != IsHintsEnabled)
            {
                (hinted, wasEnabled) = (eventCount, IsHintsEnabled);
                ShowHint();
            }
            yield return null;
        }
    }

    bool TryShowWinningMove(List<Move> moves)
    {
        if (balancer.GetWinningSimpleMove(moves, level.target) is not { } best) return false;
        // The event ends whatever is shown now.
        EventCounter();
        ShowMoveHint(best);
        _winningMoveEventCount = eventCount;
        return true;
    }

    bool TryShowBoosterHint()
    {
        if (Core.GetOrDefault<IBoosterPanel>() is not { } panel || Core.GetOrDefault<Inventory>() is not { } inventory)
            return false;
        _boosterHint = balancer.GetWinningBoosterHint(
            level.target, inventory.PinBoostersCount, inventory.MulticolorBoostersCount, crossBoosters: 0);
        if (_boosterHint.boosterType == BoosterType.None || Slot.GetSlot(_boosterHint.hintCoord) is not { } slot)
            return false;

        EventCounter();
        hint.ShowBooster(panel, slot, _boosterHint.boosterType);
        return true;
    }

    void ResetHints()
    {
        hint.Reset();
        _winningMoveEventCount = -1;
    }
}
