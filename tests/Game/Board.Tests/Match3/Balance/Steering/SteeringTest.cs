using static Purlpaws.SessionAssistant;

namespace Purlpaws.Tests.Match3;

/// <summary>A board that is steered, and a way to compare it with the planner's.</summary>
public abstract class SteeringTest : BoardTest
{
    protected static void Steer(ConfigOverride steering)
    {
        Session.playerTrackerData = new PlayerTrackerData();
        _ddConfigOverride = steering;
    }

    /// <summary>Makes the best move and waits for the next turn.</summary>
    /// <returns>The boards that the planner has foreseen meanwhile, one for each run.</returns>
    protected static List<string> PlayMove()
    {
        var move = Session.FindMoves().MaxBy(static move => move.potential)!;
        var (from, to) = Slot.GetSlot(move.from)!.hasChip ? (move.from, move.to) : (move.to, move.from);
        int runs = Session.ddWorkCount, swaps = Session.swapEvent;
        var foreseen = new List<string>();
        Chip.Swap(ChipAt(from.x, from.y), Utils.SideFromCoords(from, to), swipeSpeed: 1);
        StepUntil(() =>
        {
            if (Session.ddWorkCount > runs + foreseen.Count) foreseen.Add(Describe(Session.DD.PlannedState));
            return IsOver || Session.swapEvent > swaps && Session.IsPlayersTurn;
        });
        return foreseen;
    }

    protected static bool IsOver => Session.IsTargetRoutineOver || Session.movesCount == 0;

    protected static string DescribeLiveBoard()
    {
        var mirror = new Sorrel.FieldState(Slot.AllWidth, Slot.AllHeight);
        mirror.CacheDynamicData();
        return Describe(mirror);
    }

    /// <summary>A line for each cell, with all that lies in it.</summary>
    protected static string Describe(Sorrel.FieldState state) => string.Join('\n', Enumerable.Range(0, state.size)
        .Where(cell => state.Exists(cell))
        .Select(cell =>
        {
            var slot = state.slotData[cell];
            return $"{cell / state.height},{cell % state.height}:"
                + (state.HasChip(cell) ? $" {state.ColorAt(cell)} {state.TypeAt(cell)}" : "")
                + (state.HasAnyBlock(cell) ? $" {state.BlockAt(cell).blockType} {state.BlockAt(cell).level}" : "")
                + (state.HasBlock(cell) && slot.colors.Count > 0 ? $" wants {slot.colors.Count}" : "")
                + $" ~{slot.jellyLevel} o{slot.bubbleLevel} |{slot.rightWallData.level} _{slot.topWallData.level}";
        }));
}
