namespace Purlpaws.Automation;

// Which swap a bot makes. The player in the tools chooses by it too.
public sealed partial class BotMatch3
{
    /// <summary>Out of the moves on the board; null if there is none.</summary>
    /// <param name="precision">How many percent of the moves are left out, the worst first: with 0 any will do, with
    /// 100 only the best.</param>
    /// <param name="preferred">Two cells, in either order, whose swap is made whenever it is possible.</param>
    public static Move? ChooseMove(int precision, RandomSource dice, (int2 From, int2 To) preferred = default)
    {
        var moves = FindMoves();
        if (moves.Count == 0) return null;
        if (IsGiven(preferred) && moves.Find(move => move.from == preferred.From && move.to == preferred.To
            || move.from == preferred.To && move.to == preferred.From) is { } wanted) return wanted;

        var rising = moves.OrderBy(static move => move.potential).ToList();
        int worst = Math.Clamp((int)(moves.Count * precision / 100f), 0, moves.Count - 1);
        return rising[dice.Range(worst, moves.Count)];
    }

    /// <summary>
    /// The possible moves. With beads between the cells the planner searches, on its copy of the board. It knows no
    /// swaps with an empty cell: where only these are left, the board itself is asked.
    /// </summary>
    static List<Move> FindMoves()
    {
        var (session, level) = (Core.Get<SessionAssistant>()!, Game.CurrentLevel!);
        var planned = !level.walls.Exists(static wall => wall.wallType != WallType.BambooWall) ? []
            : session.FindMovesDD().ConvertAll(move => new Move
            {
                from = int2.FromIndex(move.from, level.height),
                to = int2.FromIndex(move.to, level.height),
                potential = move.potential,
            });
        return planned.Count > 0 ? planned : session.FindMoves();
    }

    static bool IsGiven((int2 From, int2 To) move) =>
        move.From != move.To && move is { From: { x: >= 0, y: >= 0 }, To: { x: >= 0, y: >= 0 } };
}
