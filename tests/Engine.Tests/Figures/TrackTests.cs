/*
 * Checks when clips start, complete, end and raise events, and what pose they leave on the bones.
 * The constructor subscribes to the skeleton before anything is played, and each callback adds a
 * line to one shared list. Tests play or queue clips, advance the loop in steps of 1/60 second,
 * and compare the drained list with the expected order. Some listeners call back into the
 * skeleton, which pins down what happens when a clip is started from inside another one's end.
 */
using System.Collections;

namespace Purlpaws.Tests;

/// <summary>What flows on the board wait for: ends, passes and events of clips.</summary>
public class TrackTests : EngineTest
{
    /// <summary>
    /// The clip "nod" has no length of its own, so its last keys at 0.5 set it. "turn" has no
    /// "move" keys, which lets tests see where the height comes from while it plays.
    /// </summary>
    const string Figure = """
        {
          "bones": [{ "name": "head", "at": [0, 100] }],
          "clips": {
            "nod": { "bones": { "head": {
                "turn": [[0, 0], [0.5, 30, "linear"]], "move": [[0, 0, 0], [0.5, 0, 10, "linear"]] } } },
            "turn": { "length": 0.5, "bones": { "head": { "turn": [[0, -45]] } } },
            "still": "still",
            "count": { "length": 1, "events": [
                [0, "zero"], [0.25, "a", { "int": 3, "float": 0.5, "text": "left" }], [0.25, "b"], [1, "last"]] },
            "fill": { "length": 2, "percents": true },
          },
        }
        """;

    readonly Skeleton cat = new() { Data = SkeletonReader.Read("cat", Figure) };
    readonly List<string> told = new();

    public TrackTests()
    {
        cat.Started += entry => Tell("starts", entry);
        cat.Completed += entry => Tell("completes", entry);
        cat.Ended += entry => Tell("ends", entry);
        cat.EventReached += (_, moment) => told.Add(moment.Name);
        new Node("cat").Add(cat);
    }

    /// <summary>
    /// Adds " away" when the entry is no longer current on its track at the moment of the call.
    /// Expected texts without that word therefore also prove that the entry was still in place.
    /// </summary>
    void Tell(string what, TrackEntry entry) =>
        told.Add($"{entry.Clip} {what}{(cat.Current(entry.Track) == entry ? "" : " away")}");

    /// <summary>
    /// Empties the list as it reads it, so each assertion covers just what happened since the one
    /// before.
    /// </summary>
    string Told()
    {
        string text = string.Join(", ", told);
        told.Clear();
        return text;
    }

    float Turn
    {
        get => MathF.Round(cat.Bone("head")!.Turn, 3);
    }

    [Fact]
    public void A_finished_clip_tells_its_end_and_leaves_the_track_empty_with_its_last_pose()
    {
        cat.Play("nod");
        // The clip lasts 30 steps, so after 29 it must still be playing and the next step must end
        // it.
        GameLoop.Step(29);
        Assert.Equal("nod starts", Told());
        Assert.True(cat.IsPlaying);

        GameLoop.Step();
        Assert.Equal("nod completes, nod ends", Told());
        Assert.Null(cat.Current());
        Assert.Equal(30, Turn);

        Play(1);
        Assert.Equal("", Told());
        Assert.Equal(30, Turn);
        cat.ToSetupPose();
        Assert.Equal(0, Turn);
    }

    [Fact]
    public void A_clip_starts_from_the_setup_pose_and_not_from_what_the_last_one_left()
    {
        cat.Play("nod");
        Play(1);
        cat.Play("turn");
        // "nod" left the height at 110. "turn" doesn't move the head, so 100 can only come from
        // the setup pose.
        Assert.Equal((-45, 100), (Turn, cat.Bone("head")!.At.Y));
    }

    [Fact]
    public void A_loop_completes_at_each_pass_until_something_is_queued_behind_it()
    {
        cat.Play("nod", loop: true);
        // 1.25 seconds pass the ends at 0.5 and 1. The queued clip then waits for the end of the
        // running pass, at 1.5.
        Play(1.25);
        Assert.Equal("nod starts, nod completes, nod completes", Told());

        var next = cat.Queue("turn")!;
        Assert.NotSame(next, cat.Current());
        Play(0.25);
        Assert.Equal("nod completes, nod ends, turn starts", Told());
        Assert.Same(next, cat.Current());
        Play(0.5);
        Assert.Equal("turn completes, turn ends", Told());
    }

    [Fact]
    public void A_replaced_or_cleared_clip_ends_once_inside_the_call_while_it_is_still_current()
    {
        cat.Play("nod");
        cat.Play("turn");
        // A clip that is cut off ends without completing, and its end is told before the start of
        // its successor.
        Assert.Equal("nod starts, nod ends, turn starts", Told());
        cat.Clear();
        Assert.Equal("turn ends", Told());
        Assert.Equal(-45, Turn);
        cat.Clear();
        Play(2);
        Assert.Equal("", Told());
    }

    /// <summary>
    /// Playing from inside Completed also ends the old clip, which must not be ended a second time
    /// afterwards. Both cases give the same order, so the figure's own listeners hear an event
    /// before the entry's listener can start something new.
    /// </summary>
    [Theory]
    [InlineData("completed")]
    [InlineData("ended")]
    public void A_listener_of_the_end_can_start_the_next_clip(string when)
    {
        var entry = cat.Play("nod")!;
        if (when == "ended") entry.Ended += _ => cat.Play("turn");
        else entry.Completed += _ => cat.Play("turn");
        Play(0.5);
        Assert.Equal("nod starts, nod completes, nod ends, turn starts", Told());
        Assert.Equal("turn", cat.Current()!.Clip);
    }

    [Fact]
    public void Cutting_a_chain_of_clips_runs_it_to_its_last_link()
    {
        bool gravityAllowed = false;
        // The end of "nod" starts "turn" while Clear is still at work. Clear has to end that one
        // too, or the flag set by the last link would stay false.
        cat.Play("nod")!.Ended += _ => cat.Play("turn")!.Ended += _ => gravityAllowed = true;
        cat.Clear();
        Assert.True(gravityAllowed);
        Assert.False(cat.IsPlaying);
    }

    [Fact]
    public void A_figure_that_returns_to_idling_at_every_end_can_still_be_interrupted()
    {
        // Each end starts the same clip again, so running the chain to its last link, as a cut
        // does, would go on forever here. The skeleton has to give up, log one line and let the
        // new clip in.
        void Idle() => cat.Play("turn", loop: true)!.Ended += _ => Idle();
        Idle();
        cat.Play("nod");
        Assert.Equal("nod", cat.Current()!.Clip);
        Assert.Single(Log);
    }

    [Fact]
    public void Events_come_in_order_with_their_data_for_all_that_a_step_passes()
    {
        SkeletonEvent seen = default;
        cat.Play("count")!.EventReached += (_, moment) => seen = moment.Name == "a" ? moment : seen;
        GameLoop.Step();
        Assert.Equal("count starts, zero", Told());
        // One step now covers 100 / 60, about 1.67 seconds, which is more than the whole clip. The
        // remaining events must all come from this step, those at the same time in the order of
        // the data.
        Time.Scale = 100;
        GameLoop.Step();
        Assert.Equal("a, b, last, count completes, count ends", Told());
        Assert.Equal(new SkeletonEvent(0.25f, "a", 3, 0.5f, "left"), seen);
    }

    [Fact]
    public void Time_set_ahead_brings_the_events_jumped_over_unless_they_are_skipped()
    {
        var entry = cat.Play("count")!;
        // With its speed at 0 the clip moves only by the time set here. The next step tells what
        // lies up to 0.5, and the two after it must not repeat anything.
        entry.TimeScale = 0;
        entry.Time = 0.5f;
        GameLoop.Step(3);
        Assert.Equal("count starts, zero, a, b", Told());

        // JumpTo drops "zero", "a" and "b", so only "last" is left to tell.
        cat.Play("count")!.JumpTo(0.5f);
        Play(0.6);
        Assert.Equal("count ends, count starts, last, count completes, count ends", Told());
    }

    [Fact]
    public void A_fill_clip_runs_from_mark_to_mark_and_never_ends_while_it_stands()
    {
        // As the clocks on the board do: run, and stop exactly at the mark when its event comes.
        float target = 1 / 3f;
        var fill = cat.Play("fill")!;
        fill.EventReached += (entry, moment) =>
        {
            if (int.Parse(moment.Name) < target * 100) return;
            entry.TimeScale = 0;
            entry.Time = entry.EndTime * target;
        };
        Play(3);
        Assert.Equal(2 / 3f, fill.Time, 4);
        Assert.Equal("34", told[^1]);

        target = 1;
        fill.TimeScale = 1;
        told.Clear();
        Play(5);
        Assert.Equal(2, fill.Time);
        Assert.Equal("100", told[^1]);
        Assert.Same(fill, cat.Current());
    }

    [Fact]
    public void An_unknown_name_is_one_log_line_and_changes_nothing()
    {
        cat.Play("nod");
        Assert.Null(cat.Play("moonwalk"));
        Assert.Null(cat.Queue("moonwalk"));
        // Three calls fail but the log holds two lines: TrySetSkin hands its failure back as a
        // result that is not null.
        Assert.NotNull(cat.TrySetSkin("moon"));
        Assert.Equal(2, Log.Count);
        Assert.Equal((0f, false, "nod"), (cat.DurationOf("moonwalk"), cat.HasClip("moonwalk"), cat.Current()!.Clip));
    }

    [Fact]
    public void A_routine_waits_for_a_clip_and_never_for_one_that_cannot_come()
    {
        var waits = new List<int>();
        cat.StartRoutine(Body());
        Play(3);
        Assert.Equal([30, 60, 60], waits);

        // The first wait ends with the first pass of the loop, at 30, although the loop itself
        // goes on. Cut then replaces "fill" and with it drops the queued "nod". Waiting for the
        // dropped entry must return at once, hence 60 twice.
        IEnumerator Body()
        {
            yield return cat.Play("nod", loop: true);
            waits.Add(Time.Frame - 1);
            var entry = cat.Play("fill");
            var dropped = cat.Queue("nod");
            Tasks.Delay(1).Forget();
            cat.StartRoutine(Cut());
            yield return entry;
            waits.Add(Time.Frame - 1);
            yield return dropped;
            waits.Add(Time.Frame - 1);
        }

        IEnumerator Cut()
        {
            yield return Wait.Frames(29);
            cat.Play("still");
        }
    }

    [Fact]
    public void Tracks_play_at_once_and_the_higher_one_shows()
    {
        cat.Play("nod", loop: true);
        cat.Play("turn", track: 24);
        Play(0.25);
        // "turn" rules the angle on the higher track, while the height of 105 shows through from
        // "nod". Once "turn" is over, "nod" is a quarter second into its second pass, and its 15
        // degrees appear.
        Assert.Equal((-45, 105), (Turn, MathF.Round(cat.Bone("head")!.At.Y)));
        Play(0.5);
        Assert.Equal(15, Turn);
        Assert.Null(cat.Play("turn", track: 25));
    }

    [Fact]
    public void A_skeleton_follows_its_clock_and_its_own_speed_and_stands_while_it_is_off()
    {
        var entry = cat.Play("fill")!;
        // Half speed makes 0.5 of the first second. The seconds with the node off and with the
        // time scale at 0 add nothing; the unscaled clock ignores that scale and adds another 0.5.
        cat.TimeScale = 0.5f;
        Play(1);
        Assert.Equal(0.5f, entry.Time, 3);
        cat.Node.Active = false;
        Play(1);
        cat.Node.Active = true;
        Time.Scale = 0;
        Play(1);
        Assert.Equal(0.5f, entry.Time, 3);
        cat.Clock = Clock.Unscaled;
        Play(1);
        Assert.Equal(1, entry.Time, 3);
    }
}
