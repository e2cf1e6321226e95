/*
 * Plays the celebration that turns what is left of a won level into flowers and points. Celebrate
 * wins with one swap, listens on the event bus from the moment the bonus state begins, and returns
 * the score at that moment with the numbers of moves shown afterwards. The tests compare these
 * with the moves or seconds that were left, and the last one cuts the celebration short with a
 * tap.
 */
namespace Purlpaws.Tests.Match3;

public class FeastTests : BoardTest
{
    /// <summary>
    /// The empty last line ends the text with a line break, so that the settings can be appended as
    /// a line of their own.
    /// </summary>
    const string Cells = """
        r g b g
        g r r b
        b g g r
        colours yellow purple pink lemon darkblue

        """;

    /// <summary>
    /// Counts the simple bombs created during the bonus state; xUnit builds a new instance for each
    /// test, so it starts at 0.
    /// </summary>
    int flowers;

    /// <summary>The score with which the feast begins, and each number of moves that is shown during it.</summary>
    (int Before, List<int> Shown) Celebrate(string settings)
    {
        Start(Cells + settings);
        int before = 0;
        var shown = new List<int>();
        var bus = Core.Get<SessionEventBus>()!;
        bus.onStateChange += (_, state) =>
        {
            // Listening for moves starts only here, so the change caused by the winning swap is
            // not in the list.
            if (state != SessionAssistant.State.BonusGame) return;
            before = Session.score;
            bus.onMovesCountChange += shown.Add;
        };
        bus.onChipCreate += (type, _, _) =>
        {
            if (type == ChipType.SimpleBomb && Session.currentState == SessionAssistant.State.BonusGame) flowers++;
        };
        // The red chip goes down beside two others, and that match is enough for 60 points.
        Swap(0, 2, Side.Bottom);
        StepUntil(static () => !Session.isPlaying);
        Assert.Equal(1, Time.Scale);
        Assert.DoesNotContain(Log, entry => entry.Kind is LogKind.Exception or LogKind.Error);
        return (before, shown);
    }

    [Fact]
    public void Leftover_moves_become_flowers_and_points()
    {
        var sounds = new List<string>();
        AudioAssistant.Asked += sound =>
        {
            if (Session.currentState == SessionAssistant.State.BonusGame) sounds.Add(sound);
        };
        // The swap leaves ten moves. The number falls singly to 4 and then straight to 0, which
        // makes seven flowers, but the points must still exceed 3000 for each of the ten.
        var (before, shown) = Celebrate("goal score 60 | moves 11");
        Assert.Equal([9, 8, 7, 6, 5, 4, 0], shown);
        Assert.Equal(7, flowers);
        Assert.DoesNotContain("CreateBomb", sounds);
        Assert.True(Session.score > before + 10 * 3000);
    }

    [Fact]
    public void More_moves_than_cells_are_paid_too()
    {
        // Forty moves are left on twelve cells, so there can't be a cell for each, yet all must be
        // paid.
        var (before, shown) = Celebrate("goal score 60 | moves 41");
        Assert.Equal(0, shown[^1]);
        Assert.True(Session.score > before + 40 * 3000);
    }

    [Fact]
    public void A_timed_level_pays_its_seconds_in_flowers_only()
    {
        var (before, shown) = Celebrate("goal score 60 | seconds 14");
        Assert.Empty(shown);
        Assert.InRange(flowers, 4, 5);
        // The gain is the flowers' own 3000 each and less than one more: with four flowers, 12000
        // to 15000.
        Assert.InRange(Session.score, before + flowers * 3000, before + (flowers + 1) * 3000);
        Assert.Equal(0, Session.timeLeft);
    }

    [Fact]
    public void A_tap_hurries_the_feast()
    {
        // With some boards the feast is over before the tap.
        RandomSource.Shared.Seed(1);
        Start(Cells + "goal score 60 | moves 11");
        Game.CurrentLevelNumber = 5;
        Chip.Swap(ChipAt(0, 2), Side.Bottom, swipeSpeed: 1);
        StepUntil(() => Session.currentState == SessionAssistant.State.BonusGame, seconds: 10);
        // The press is fed only once the bonus state has begun; within two frames it must cancel
        // the token of the animations.
        Input.FeedPress(true, default);
        GameLoop.Step(2);
        Assert.True(Session.AnimationCt.IsCancellationRequested);
        StepUntil(static () => !Session.isPlaying, seconds: 5);
        Assert.Equal((0, 1), (Session.movesCount, Time.Scale));
    }
}
