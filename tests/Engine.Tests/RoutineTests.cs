/*
 * Checks when routines and asynchronous methods go on, counted in game frames. A test starts
 * routines on the shared host, moves time with GameLoop.Step or Play, and compares the log, where
 * Note writes the frame number before each text. The expected lists therefore fix both the order
 * and the frame of every entry. Starting comes before the first step, so what runs inside the
 * starting call is logged as frame 0.
 */
using System.Collections;

namespace Purlpaws.Tests;

public class RoutineTests : EngineTest
{
    sealed class Host : Component;

    readonly Host host;
    readonly List<string> log = new();

    public RoutineTests() => host = new Node("host").Add(new Host());

    void Note(string text) => log.Add($"{Time.Frame}:{text}");

    [Fact]
    public void The_first_step_runs_inside_the_call_and_a_waiter_goes_on_in_the_same_frame()
    {
        // Inner runs up to its wait before StartRoutine returns, so outer has a routine to wait
        // for. Its two frames end in frame 2. Outer goes on there and starts Nested at once, whose
        // one-frame wait puts the end in frame 3.
        var inner = host.StartRoutine(Inner());
        host.StartRoutine(Outer());
        Note("started");
        GameLoop.Step(4);
        Assert.Equal(["0:inner", "0:outer", "0:started", "2:inner ends", "2:outer goes on", "2:nested", "3:end"], log);

        IEnumerator Inner()
        {
            Note("inner");
            yield return Wait.Frames(2);
            Note("inner ends");
        }

        IEnumerator Outer()
        {
            Note("outer");
            yield return inner;
            Note("outer goes on");
            yield return Nested();
            Note("end");
        }

        IEnumerator Nested()
        {
            Note("nested");
            yield return null;
        }
    }

    /// <summary>
    /// At 60 frames a second, half a second makes 30 frames. A wait of zero seconds still costs one
    /// frame, just as null does.
    /// </summary>
    public static TheoryData<string, object?, int> Waits => new()
    {
        { "null", null, 1 },
        { "no time at all", 0.0, 1 },
        { "half a second", 0.5, 30 },
        { "five frames", 5, 5 },
    };

    [Theory]
    [MemberData(nameof(Waits))]
    public void A_wait_takes_exactly_its_time(string what, object? wait, int frames)
    {
        // Stays at -1 if the wait isn't over within the 60 steps, so that case fails too.
        int ended = -1;
        host.StartRoutine(Body());
        GameLoop.Step(60);
        Assert.True(ended == frames, $"{what} took {ended} frames");

        IEnumerator Body()
        {
            yield return wait is double seconds ? Wait.Seconds(seconds) : wait is int count ? Wait.Frames(count) : null;
            ended = Time.Frame;
        }
    }

    [Fact]
    public void Scaled_waits_follow_the_time_scale_and_real_ones_do_not()
    {
        host.StartRoutine(Body(Wait.Seconds(1), "scaled"));
        host.StartRoutine(Body(Wait.RealSeconds(1), "real"));
        // With the scale at 0, two seconds pass as 120 frames: the real wait ends at frame 60, the
        // scaled one gains nothing. At scale 3 its one second takes 20 frames more, which gives
        // 140.
        Time.Scale = 0;
        Play(2);
        Time.Scale = 3;
        Play(2);
        Assert.Equal(["60:real", "140:scaled"], log);

        IEnumerator Body(IWaitable wait, string name)
        {
            yield return wait;
            Note(name);
        }
    }

    [Fact]
    public void Stopping_all_from_inside_lets_the_routine_run_to_its_next_wait()
    {
        host.StartRoutine(Body());
        GameLoop.Step(3);
        Assert.Equal(["1:before", "1:after"], log);

        IEnumerator Body()
        {
            yield return null;
            Note("before");
            // The running body cannot be cut off in the middle, so "after" is still logged. Only
            // the step behind the next yield is dropped.
            host.StopAllRoutines();
            Note("after");
            yield return null;
            Note("never");
        }
    }

    [Fact]
    public void Nothing_runs_any_more_on_an_object_that_goes_in_this_frame()
    {
        var going = new Node("going").Add(new Host());
        // This routine was started first and so runs first in frame 1. The other is due in the
        // same frame, but its object has just been destroyed, so its step must be left out.
        host.StartRoutine(Body(going.Node.Destroy, "destroyed"));
        going.StartRoutine(Body(static () => { }, "never"));
        GameLoop.Step(3);
        Assert.Equal(["1:destroyed"], log);

        IEnumerator Body(Action act, string name)
        {
            yield return null;
            act();
            Note(name);
        }
    }

    [Fact]
    public void An_error_ends_only_its_own_routine()
    {
        // The bad routine comes first, so an exception that got out of it would keep the good one
        // from its step.
        host.StartRoutine(Bad());
        host.StartRoutine(Good());
        GameLoop.Step(2);
        Assert.Equal(["1:good"], log);
        Assert.Single(Log, entry => entry.Text.Contains("moth"));

        IEnumerator Bad()
        {
            yield return null;
            throw new InvalidOperationException("moth");
        }

        IEnumerator Good()
        {
            yield return null;
            Note("good");
        }
    }

    [Fact]
    public void Asynchronous_methods_go_on_in_the_game_frame_and_their_failures_are_logged()
    {
        // Runs to the first await inside this call. NextFrame brings it to frame 1, and 500
        // milliseconds are 30 frames more, hence 31.
        Body().Forget();
        GameLoop.Step(40);
        Assert.Equal(["1:frame", "31:half a second", "31:worker back"], log);
        Assert.Single(Log, entry => entry.Text.Contains("moth"));

        async Task Body()
        {
            await Tasks.NextFrame();
            Note("frame");
            await Tasks.Delay(500);
            Note("half a second");
            await Task.Yield();
            // If this failed, the exception would end up in the engine's log through Forget, and
            // the missing third entry would make the test fail.
            Assert.True(MainThread.IsCurrent);
            // The frame is fixed text here, so this entry proves the order and the thread but not
            // the frame number.
            log.Add("31:worker back");
            throw new InvalidOperationException("moth");
        }

    }
}
