using Purlpaws.Automation;

namespace Purlpaws.Tools;

/// <summary>
/// Plays levels in the whole game without ever waiting: the next move as soon as the board takes one, and more moves as
/// soon as they are offered. However quick the hand, a level has to end with a win or a loss. Every other game begins
/// with a few moves only, so that it comes to an offer.
/// </summary>
sealed class HastyPlayer
{
    /// <summary>How many frames pass from one move to the next.</summary>
    const int Beat = 18;

    /// <summary>How far from a cell's middle a drag begins, and how far one goes that is too short, in cells.</summary>
    const float FarthestStray = 0.45f, ShortWay = 0.4f;

    /// <summary>In frames.</summary>
    const int SlowestDrag = 8;

    const int FewMoves = 3, MostPurchases = 2, Precision = 93;

    /// <summary>How many seconds of the game a wait may take. Neither a feast nor a shuffle lasts longer.</summary>
    const double Patience = 60;

    readonly RandomSource dice = new(1);
    readonly Faults faults;
    int wins, purchases;

    HastyPlayer(Faults faults) => this.faults = faults;

    static SessionAssistant Session => Core.Get<SessionAssistant>()!;

    /// <summary>Plays the levels at each speed that the player can choose.</summary>
    /// <returns>True if all levels came to an end.</returns>
    public static bool Play(List<int> levels)
    {
        using var faults = new Faults();
        var player = new HastyPlayer(faults);
        RenderImage.AreDrawn = false;
        foreach (int level in levels)
        {
            player.PlayLevel(level);
            Console.WriteLine($"Up to level {level}: {player.wins} games won, moves bought {player.purchases} times, "
                + $"{faults.All.Count} faults");
        }
        foreach (string fault in faults.All) Console.WriteLine(fault);
        return faults.All.Count == 0;
    }

    /// <summary>A fault ends it, and the next level gets a new game.</summary>
    void PlayLevel(int level)
    {
        using var stage = new Stage();
        stage.SkipToMap();
        for (int game = 0; game < 2 * M3TimeScaleConfig.Data.Count; game++)
        {
            var (speed, hasFewMoves) = (game / 2, game % 2 == 1);
            try
            {
                PlayLevel(level, speed, hasFewMoves);
            }
            catch (Exception error) when (error is TimeoutException or InvalidOperationException)
            {
                faults.Add($"Level {level}, speed {speed + 1}{(hasFewMoves ? ", few moves" : "")}: {error.Message}");
                break;
            }
        }
    }

    void PlayLevel(int level, int speed, bool hasFewMoves)
    {
        const int plenty = 1000;
        LevelWay.SetGems(plenty);
        LevelWay.Open(level);
        while (Game.TimeScaleService!.CurrentM3SettingIndex != speed) Game.TimeScaleService.SetNextM3Setting();
        AwaitTurn();
        if (hasFewMoves)
            (Session.movesCount, Session.timeLeft) = (FewMoves, FewMoves * SessionAssistant.SecondsForMove);

        double changed = Time.Now;
        for (object? last = null; Nodes.First<GameWinUI>() == null && Nodes.First<GameLostUI>() == null;)
        {
            var now = (Session.currentState, Session.eventCount, Session.score, Session.extraMovesBought);
            if (!now.Equals(last)) (last, changed) = (now, Time.Now);
            if (Time.Now - changed > Patience) throw new TimeoutException($"stuck in {now}");

            if (Nodes.First<NoMoreMovesUI>() is not { } offer) Move();
            else if (Session.extraMovesBought == MostPurchases) offer.Back();
            else if (CanTap(offer.buyButton.Node)) BuyMoves(offer);
            GameLoop.Step(Beat);
        }
        purchases += Session.extraMovesBought;
        if (Session.reachedTheTarget) wins++;
    }

    /// <summary>Only a hand that has rested since the offer came can buy.</summary>
    static void BuyMoves(NoMoreMovesUI offer)
    {
        Drive.Play(1);
        Tap(offer.buyButton);
    }

    /// <summary>
    /// Drags from anywhere in the cell, and often after a drag that was too short. The board has to make just that
    /// swap.
    /// </summary>
    void Move()
    {
        if (!Session.MaySwap || BotMatch3.ChooseMove(Precision, dice) is not { } move) return;
        var (from, to) = Slot.GetSlot(move.from)!.chip != null ? (move.from, move.to) : (move.to, move.from);
        var way = PlaceOfCell(to) - PlaceOfCell(from);
        var last = Session.swipeCoord;
        var start = PlaceOfCell(from) + way.Length() * new Vector2(Stray(), Stray());
        if (dice.Range(0, 3) == 0) Swipe(start, start + ShortWay * way, frames: 1);
        Swipe(start, start + way, dice.Range(1, SlowestDrag));
        if (Session.swipeCoord != to && Session.swipeCoord != last)
            throw new InvalidOperationException($"A drag from {from} to {to} has swapped with {Session.swipeCoord}");

        float Stray() => dice.Range(-FarthestStray, FarthestStray);
    }
}
