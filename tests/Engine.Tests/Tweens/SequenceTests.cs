/*
 * Plays sequences of tweens, pauses and calls against the engine's frame clock. The constructor
 * makes the node that most parts move, callbacks write to the log through Note, and Play advances
 * time at 60 frames a second. The tests then compare the log and the node's place or scale with
 * the expected timeline.
 */
namespace Purlpaws.Tests;

public class SequenceTests : EngineTest
{
    readonly Node cat;
    readonly List<string> log = new();

    public SequenceTests() => cat = new Node("cat");

    /// <summary>
    /// The frame number in front lets one comparison check both order and timing.
    /// </summary>
    void Note(string text) => log.Add($"{Time.Frame}:{text}");

    [Fact]
    public void Parts_run_in_turn_together_or_at_their_time()
    {
        new Sequence()
            .Append(cat.MoveXTo(10, 0.1f).Started(() => Note("right")).Completed(() => Note("there")))
            .Join(cat.ScaleTo(2, 0.05f).Completed(() => Note("grown")))
            .AppendPause(0.1f)
            .Append(() => Note("call"))
            .Append(cat.MoveXTo(30, 0.1f).Relative().Completed(() => Note("far")))
            .Insert(0.15f, () => Note("inserted"))
            .Completed(() => Note("completed"));
        Play(1);
        // Six frames make 0.1 s. The first move ends at 6, the pause at 12 and the last move at
        // 18, while the insert counts from the sequence's start: 0.15 s is frame 9.
        Assert.Equal(["1:right", "3:grown", "6:there", "9:inserted", "12:call", "18:far", "18:completed"], log);
        // Relative adds to where the first move ended: 10 + 30.
        Assert.Equal(40, cat.Position.X, 0.001);
    }

    [Fact]
    public void Each_loop_begins_at_the_start_and_repeats_pauses_and_calls()
    {
        new Sequence()
            .AppendPause(0.1f)
            .Append(cat.ScaleTo(2, 0.1f).WithEase(Ease.Linear))
            .Append(cat.ScaleTo(1, 0.1f).WithEase(Ease.Linear))
            .Append(() => Note("beat"))
            .Loops(-1);
        var scales = new List<float>();
        for (int i = 0; i < 12; i++)
        {
            Play(0.05);
            scales.Add(MathF.Round(cat.LocalScale.X, 2));
        }
        // One loop lasts 0.3 s, so six samples cover it, and the second six must repeat them,
        // pause included.
        Assert.Equal([1, 1, 1.5f, 2, 1.5f, 1, 1, 1, 1.5f, 2, 1.5f, 1], scales);
        Assert.Equal(["18:beat", "36:beat"], log);
    }

    [Fact]
    public void Out_and_back_runs_the_whole_timeline_backwards()
    {
        new Sequence()
            .Append(cat.MoveXTo(10, 0.5f).WithEase(Ease.Linear))
            .Append(cat.MoveXTo(30, 0.5f).WithEase(Ease.Linear).Completed(() => Note("turns")))
            .Loops(2, yoyo: true);
        var places = new List<float>();
        for (int i = 0; i < 8; i++)
        {
            Play(0.25);
            places.Add(MathF.Round(cat.Position.X, 1));
        }
        Assert.Equal([5, 10, 20, 30, 20, 10, 5, 0], places);
        // The way back passes the same end of the second part but doesn't tell it again.
        Assert.Equal(["60:turns"], log);
    }

    [Fact]
    public void One_ease_bends_the_whole_timeline()
    {
        new Sequence()
            .Append(cat.MoveXTo(100, 0.5f).WithEase(Ease.Linear))
            .Append(() => Note("halfway"))
            .AppendPause(0.5f)
            .WithEase(Ease.InQuad);
        Play(0.5);
        // Half the time squared is a quarter of the one-second timeline, which is halfway through
        // the first move.
        Assert.Equal(50, cat.Position.X, 0.01);
        Play(0.5);
        // The square root of a half is 0.707, which is frame 42.4.
        Assert.Equal(["43:halfway"], log);
    }

    [Fact]
    public void A_sequence_completes_restarts_and_dies_as_a_whole()
    {
        var other = new Node("other");
        var sequence = new Sequence()
            .Append(other.ScaleTo(2).Completed(() => Note("grown")))
            .Append(cat.MoveXTo(10, 1).Killed(() => Note("part killed")))
            .Append(other.MoveXTo(20, 1))
            .Append(() => Note("call"))
            .Completed(() => Note("completed"));
        Play(0.5);
        sequence.Complete();
        Assert.Equal((10, 20), (cat.Position.X, other.Position.X));
        // Parts are killed only once the whole sequence has completed, so this call comes last.
        Assert.Equal(["1:grown", "30:call", "30:completed", "30:part killed"], log);

        sequence.Restart();
        // Restart puts the start values back at once, before another frame runs.
        Assert.Equal((0, 0, 1), (cat.Position.X, other.Position.X, other.LocalScale.X));
        cat.Destroy();
        Play(2);
        Assert.Equal(20, other.Position.X);
        // The part of the destroyed cat still takes up its second, so the end comes 120 frames
        // after frame 30.
        Assert.Equal(["31:grown", "150:call", "150:completed", "150:part killed"], log.Skip(4));

        sequence.Restart();
        other.Destroy();
        GameLoop.Step(2);
        Assert.True(sequence.IsDone);
    }

    [Fact]
    public void A_call_may_start_its_own_sequence_again()
    {
        // The variable must be assigned before the lambda can capture it; the call runs only
        // later, when it holds the real sequence.
        Sequence sequence = null!;
        sequence = new Sequence().Append(cat.MoveXTo(10, 0.1f)).Append(() => Note("again"))
            .Append(() => sequence.Restart());
        Play(0.4);
        Assert.Equal(["6:again", "12:again", "18:again", "24:again"], log);
    }
}
