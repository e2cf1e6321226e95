using Purlpaws.Automation;

namespace Purlpaws.Tools;

/// <summary>What the board promises to win with.</summary>
public enum PromisedWin { None, Swap, Pin, Basket }

/// <summary>A promise that a player has believed.</summary>
/// <param name="What">What was done, and where.</param>
public sealed record FollowedHint(PromisedWin Kind, string What, bool IsKept);

// The player who waits for "this wins now", does it, and looks whether it was true.
public sealed partial class LevelPlayer
{
    /// <summary>
    /// The player is given moves so that always this many are left: near its goal every level promises something.
    /// </summary>
    const int MovesToSpare = 30;

    /// <summary>The most moves in a game, because some boards never promise anything.</summary>
    const int MostMoves = 150;

    /// <summary>How many frames a promised win may take: no blast and no flight to the goal lasts longer.</summary>
    const int LongestWin = 15 * 60;

    PromisedWin Wanted { get; init; }
    FollowedHint? followed;

    /// <summary>
    /// Does what the board promises to win with. True if the promise has been tested, or if the player has waited too
    /// long for one.
    /// </summary>
    bool FollowHint()
    {
        if (Wanted == PromisedWin.None) return false;
        Session.movesCount = MovesToSpare;
        Session.timeLeft = Math.Max(Session.timeLeft, MovesToSpare);
        if (moves >= MostMoves) return true;
        if (DoWhatWins() is not { } what) return false;

        for (int waited = 0; waited < LongestWin && !IsWon; waited++) Step();
        followed = new FollowedHint(Wanted, what, IsWon);
        return true;
    }

    string? DoWhatWins()
    {
        var goal = Game.CurrentLevel!.target;
        if (Wanted == PromisedWin.Swap)
        {
            if (Session.balancer.GetWinningSimpleMove(Session.FindMoves(calcPotential: false), goal) is not { } move)
                return null;
            Swap(move);
            return $"{move.from} to {move.to}";
        }

        var (pins, baskets) = Wanted == PromisedWin.Pin ? (1, 0) : (0, 1);
        var (cell, booster) = Session.balancer.GetWinningBoosterHint(goal, pins, baskets, crossBoosters: 0);
        if (booster == BoosterType.None) return null;
        string what = $"{booster} on {Describe(cell)}";
        BoosterPlay.TakeUp($"{booster}");
        BoosterPlay.TapCell(cell);
        return what;
    }
}
