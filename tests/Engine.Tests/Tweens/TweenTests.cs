/*
 * Covers single tweens: their course over time, how they end, which callbacks they tell, and how
 * they share a target. Most tests start a tween on the cat made in the constructor, let frames
 * pass with Play or GameLoop.Step, and then read its place. Callbacks write to the log through
 * Note, with the frame number in front. Frames last a sixtieth of a second, so expected numbers
 * such as 30 stand for half a second.
 */
namespace Purlpaws.Tests;

public class TweenTests : EngineTest
{
    /// <summary>
    /// Reaches 1.5 halfway, so a move to 10 must stand at 15 there. This shows that progress isn't
    /// clamped to 1.
    /// </summary>
    static readonly Curve overshooting = new(new(0, 0), new(0.5f, 1.5f), new(1, 1));

    readonly Node cat;
    readonly List<string> log = new();

    public TweenTests() => cat = new Node("cat");

    void Note(string text) => log.Add($"{Time.Frame}:{text}");

    /// <summary>
    /// Each row holds a name, a starter and the places after 0.5, 1, 1.5 and 2 s. When two tweens
    /// share a target, the later one reads its start after the earlier one's first step. In "later
    /// one lends" that is 50 * (1 - (89/90)²) = 1.1, where the yoyo returns at 0.5 s; the earlier
    /// move then goes on and is at 44.44 after 1 s. A later tween that ends elsewhere stops a
    /// finite earlier one for good, but an endless loop takes over again.
    /// </summary>
    public static TheoryData<string, Func<Node, Tween>, float[]> Courses => new()
    {
        { "straight", cat => cat.MoveXTo(10, 1).WithEase(Ease.Linear), [5, 10, 10, 10] },
        { "quadratic out unless told otherwise", cat => cat.MoveXTo(10, 1), [7.5f, 10, 10, 10] },
        { "after a delay", cat => cat.MoveXTo(10, 1).WithEase(Ease.Linear).After(0.5f), [0, 5, 10, 10] },
        { "in three loops", cat => cat.MoveXTo(10, 1).WithEase(Ease.InQuad).Loops(3), [2.5f, 0, 2.5f, 0] },
        { "out and back", cat => cat.MoveXTo(10, 1).WithEase(Ease.InQuad).Loops(2, yoyo: true), [2.5f, 10, 2.5f, 0] },
        { "from there", cat => cat.MoveXTo(10, 1).From().After(0.5f).WithEase(Ease.Linear), [10, 5, 0, 0] },
        { "relative", cat => At(cat, 3).MoveXTo(10, 1).Relative().WithEase(Ease.Linear), [8, 13, 13, 13] },
        { "relative, from there", cat => At(cat, 3).MoveXTo(10, 1).From().Relative().WithEase(Ease.Linear),
            [8, 3, 3, 3] },
        { "at a speed", cat => cat.MoveXTo(10).AtSpeed(5).WithEase(Ease.Linear), [2.5f, 5, 7.5f, 10] },
        { "at once", cat => cat.MoveXTo(10), [10, 10, 10, 10] },
        { "by a curve that passes 1", cat => cat.MoveXTo(10, 1).WithEase(overshooting), [15, 10, 10, 10] },
        { "unscaled", cat => cat.MoveXTo(10, 1).WithEase(Ease.Linear).On(Clock.Unscaled), [5, 10, 10, 10] },
        { "later one wins", cat => { cat.MoveXTo(50, 1.5f); return cat.MoveXTo(10, 0.5f); }, [10, 10, 10, 10] },
        {
            "later one lends", cat => { cat.MoveXTo(50, 1.5f); return cat.MoveXTo(9, 0.25f).Loops(2, true); },
            [1.1f, 44.44f, 50, 50]
        },
        { "a loop goes on", cat => { cat.MoveXTo(8, 0.5f).Loops(-1); return cat.MoveXTo(10, 0.75f); },
            [8.95f, 0, 0, 0] },
    };

    [Theory]
    [MemberData(nameof(Courses))]
    public void A_tween_takes_its_course(string how, Func<Node, Tween> start, float[] placesEachHalfSecond)
    {
        start(cat);
        // The scale drops to 0 after the start but before the first frame, so this tween gets no
        // scaled time at all.
        if (how == "unscaled") Time.Scale = 0;
        foreach (float place in placesEachHalfSecond)
        {
            Play(0.5);
            Assert.True(MathF.Abs(cat.Position.X - place) < 0.01f,
                $"{how}: {cat.Position.X} at {Time.Unscaled:0.0} s, not {place}");
        }
    }

    /// <summary>
    /// The short way from 350 to 20 is +30, halfway 365, which wraps to 5. Turning fully goes by
    /// -330, halfway 185, which wraps to -175.
    /// </summary>
    [Theory]
    [InlineData(350, 20, false, 5)]
    [InlineData(350, 20, true, -175)]
    [InlineData(10, -160, false, -75)]
    public void A_turn_takes_the_short_way_unless_told_otherwise(float from, float to, bool fully, float halfway)
    {
        cat.LocalRotation = from;
        cat.TurnTo(to, 1, fully).WithEase(Ease.Linear);
        Play(0.5);
        Assert.Equal(halfway, Wrapped(cat.LocalRotation), 0.01);
        Play(0.5);
        Assert.Equal(Wrapped(to), Wrapped(cat.LocalRotation), 0.01);

        // Brings an angle into -180 to 180, so that equal directions compare equal whatever number
        // of turns lies between them.
        static float Wrapped(float angle) => MathF.IEEERemainder(angle, 360);
    }

    [Fact]
    public void Turning_by_degrees_adds_them_all()
    {
        cat.LocalRotation = 30;
        cat.TurnBy(-720, 1).WithEase(Ease.Linear);
        Play(0.5);
        // Compared without wrapping, because the angle itself must count the turns: 30 - 360.
        Assert.Equal(-330, cat.LocalRotation, 0.01);
    }

    [Fact]
    public void Calls_come_in_order_and_start_values_are_read_after_the_delay()
    {
        cat.MoveXTo(10, 0.05f).After(0.1f).Loops(2)
            .Started(() => Note("started"))
            .Completed(() => Note("completed"))
            .Killed(() => Note("killed"));
        // Set after the tween was made but within its delay. The tween must start from 7, not from
        // 0.
        cat.Position = new Vector2(7, 0);
        GameLoop.Step(6);
        Assert.Equal(7, cat.Position.X);
        GameLoop.Step(10);
        // The delay takes 6 frames and the two loops 3 each. Completion is told once, after the
        // last loop.
        Assert.Equal(["6:started", "12:completed", "12:killed"], log);
    }

    [Theory]
    [InlineData("kill", 5, "30:killed")]
    [InlineData("complete", 10, "30:completed, 30:killed")]
    [InlineData("complete silently", 10, "30:killed")]
    [InlineData("token", 10, "30:completed, 30:killed")]
    [InlineData("token while paused", 5, "")]
    [InlineData("kill by id", 5, "30:killed")]
    [InlineData("complete by target", 10, "30:completed, 30:killed")]
    [InlineData("complete by target silently", 10, "30:killed")]
    [InlineData("destroy", 5, "31:killed")]
    public void A_tween_ends_as_it_is_told(string how, float place, string calls)
    {
        using var skip = new CancellationTokenSource();
        // Adding the number makes a new string at run time, so killing by the literal "move1"
        // works only if ids are compared by value.
        var tween = cat.MoveXTo(10, 1).WithEase(Ease.Linear).Id("move" + 1).WithCancellation(skip.Token)
            .Completed(() => Note("completed")).Killed(() => Note("killed"));
        Play(0.5);
        switch (how)
        {
            case "kill": tween.Kill(); break;
            case "complete": tween.Complete(); break;
            case "complete silently": tween.Complete(tells: false); break;
            // Cancelling completes the tween rather than just stopping it: it jumps to 10 and
            // tells both calls in the same frame.
            case "token": skip.Cancel(); break;
            case "token while paused": tween.Pause(); skip.Cancel(); break;
            case "kill by id": Assert.Equal(1, Tweens.Kill("move1")); break;
            case "complete by target": Assert.Equal(1, Tweens.Kill(cat, complete: true)); break;
            case "complete by target silently": Tweens.Kill(cat, complete: true, tells: false); break;
            // The tween finds out about a destroyed target only in the next step, hence frame 31
            // instead of 30.
            case "destroy": cat.Destroy(); break;
        }
        Play(1);
        skip.Cancel();
        // The tween has already ended in the rows whose calls are compared, so cancelling and
        // killing it again must add nothing to the log.
        tween.Kill();
        Assert.Equal(place, cat.Position.X, 0.01);
        if (how != "token while paused") Assert.Equal(calls, string.Join(", ", log));
    }

    [Fact]
    public void A_kept_tween_can_be_restarted_any_number_of_times()
    {
        var tween = cat.MoveXTo(10, 0.5f).Paused().Completed(() => Note("completed"));
        Play(1);
        Assert.Equal(0, cat.Position.X);
        for (int i = 0; i < 2; i++)
        {
            tween.Restart();
            Play(0.25);
            tween.Restart();
            // Restart sets the place back at once; no step lies between.
            Assert.Equal(0, cat.Position.X);
            Play(0.5);
            Assert.True(tween.IsDone);
        }
        // The paused second takes 60 frames, and each round adds 15 + 30. The run that was cut
        // short tells nothing.
        Assert.Equal(["105:completed", "150:completed"], log);
    }

    [Fact]
    public void A_delayed_call_can_be_replaced_and_follows_its_clock()
    {
        Time.Scale = 0.5f;
        Tweens.After(1, () => Note("first")).Id(7);
        // Frees id 7 before it is used again. Only the second call may be heard.
        Tweens.Kill(7);
        Tweens.After(1, () => Note("scaled")).Id(7);
        Tweens.After(1, () => Note("unscaled"), Clock.Unscaled);
        Play(3);
        // At half speed a scaled second takes 120 frames, while the unscaled clock ignores
        // Time.Scale.
        Assert.Equal(["60:unscaled", "120:scaled"], log);
    }

    [Fact]
    public void A_call_may_start_the_whole_game_anew()
    {
        var kept = cat.MoveXTo(10, 1);
        // Reset runs from inside the tween update, with one tween started before it and one after,
        // so the update must survive losing its whole list.
        Tweens.After(0.1f, GameLoop.Reset);
        cat.ScaleTo(2, 1);
        Play(0.2);
        Tweens.After(0.1f, () => Note("new game"));
        // A handle from before the reset must not hit a tween of the new game.
        kept.Kill();
        Play(0.2);
        // The frame count began again at the reset in frame 6. Six frames of that Play were left,
        // and the delay adds six more.
        Assert.Equal(["12:new game"], log);
    }

    [Fact]
    public void Numbers_are_told_at_every_step_and_end_exactly()
    {
        var counts = new List<int>();
        float last = 0;
        // A float can't hold 20,000,001, as above 2^24 it skips odd numbers. The last count must
        // therefore be exact without passing through one.
        Tweens.Count(0, 20_000_001, 0.1f, counts.Add);
        Tweens.Value(1, 0.3f, 0.1f, value => last = value);
        Play(1);
        Assert.Equal(6, counts.Count);
        Assert.Equal(20_000_001, counts[^1]);
        // Compared without a tolerance: the last step has to hand over the goal itself.
        Assert.Equal(0.3f, last);
    }

    [Fact]
    public void A_tween_goes_on_while_its_object_is_off_and_a_wait_ends_when_it_is_killed()
    {
        var host = new Node("host").Add(new Host());
        var tween = cat.MoveXTo(10, 10);
        cat.Active = false;
        // The routine runs on a node of its own, since the cat is switched off.
        host.StartRoutine(Waiting());
        Play(0.5);
        Assert.True(cat.Position.X > 0);
        tween.Kill();
        GameLoop.Step();
        // The kill comes in frame 30, and the waiting routine goes on in the next step.
        Assert.Equal(["31:goes on"], log);

        System.Collections.IEnumerator Waiting()
        {
            yield return tween;
            Note("goes on");
        }
    }

    [Fact]
    public void Tweens_in_turn_keep_exact_time_and_an_error_ends_only_its_own()
    {
        Tweens.Value(0, 1, 1, _ => throw new InvalidOperationException("moth"));
        int turns = 0;
        Again();
        Play(2);
        // Each tween starts from the completion of the one before and still ends 12 frames later.
        // A frame lost at each handover would give 13, 26, 39.
        Assert.Equal(["12:1", "24:2", "36:3", "48:4"], log.Take(4));
        // One entry shows that the failing tween ended at its first error; otherwise it would
        // throw again in the following frames.
        Assert.Single(Log, entry => entry.Text.Contains("moth"));

        void Again() => cat.MoveXTo(turns, 0.2f).Completed(() =>
        {
            Note($"{++turns}");
            Again();
        });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_shake_moves_to_and_fro_and_ends_where_it_began(bool fades)
    {
        cat.Position = new Vector2(5, 7);
        cat.ShakePlace(1, new Shake(10, Vibrato: 100, FadesOut: fades));
        cat.ShakeRotation(1, new Shake(10, FadesOut: fades));
        float early = 0, late = 0, turned = 0;
        // Stops two frames short of the full second, so that the movement can be measured before
        // the shake ends.
        for (int i = 0; i < 58; i++)
        {
            GameLoop.Step();
            float away = Vector2.Distance(cat.Position, new Vector2(5, 7));
            if (i < 20) early = MathF.Max(early, away);
            if (i > 50) late = MathF.Max(late, away);
            turned = MathF.Max(turned, MathF.Abs(cat.Rotation));
        }
        Assert.InRange(early, 5, 10.01f);
        Assert.InRange(turned, 3, 10.01f);
        // A fading shake has to be weak in its last frames, a steady one still strong.
        Assert.True(fades ? late < 2 : late > 4, $"{late} at the end");
        GameLoop.Step(2);
        // An exact comparison: the shake must put the place back rather than come to rest near it.
        Assert.Equal(new Vector2(5, 7), cat.Position);
        Assert.Equal(0, cat.Rotation);
    }

    [Fact]
    public void A_path_leads_through_every_point_at_an_even_pace_and_tells_each()
    {
        Vector2[] points = [new(100, 100), new(200, 0), new(400, 0)];
        var told = new List<int>();
        cat.MoveAlong(points, reached: Reached).AtSpeed(200).WithEase(Ease.Linear);
        GameLoop.Step();
        while (Tweens.IsRunning(cat))
        {
            var last = cat.Position;
            GameLoop.Step();
            // 200 units a second are 3.33 a frame, with some room for bends. The final step is
            // left out because it may be shorter.
            if (Tweens.IsRunning(cat)) Assert.InRange(Vector2.Distance(last, cat.Position), 3.1f, 3.5f);
        }
        Assert.Equal([0, 1, 2], told);
        Assert.Equal(points[^1], cat.Position);

        void Reached(int index)
        {
            // Counts a point only if the cat is within about one step of it, so a call at the
            // wrong time leaves a gap in the list.
            if (Vector2.Distance(points[index], cat.Position) < 3.5f) told.Add(index);
        }
    }

    [Fact]
    public void Rectangles_and_drawables_move_too()
    {
        var panel = new Node("panel").Add(new UIRect());
        var group = panel.Node.Add(new CanvasGroup());
        var image = panel.Node.Add(new SpriteRenderer());
        panel.SlideTo(new Vector2(3, 4), 0.1f);
        // The target is the rectangle component itself, and killing by it must find the slide.
        Assert.Equal(1, Tweens.Kill(panel));
        panel.SlideTo(new Vector2(30, 40), 0.1f);
        group.FadeTo(0.5f, 0.1f);
        image.TintTo(new Color(1, 0, 0), 0.1f);
        image.FadeTo(0.25f, 0.1f);
        Play(0.2);
        Assert.Equal(new Vector2(30, 40), panel.AnchoredPosition);
        Assert.Equal(0.5f, group.Alpha);
        // Tint and fade run on the same image at once: the tint sets the colour and leaves the
        // alpha to the fade.
        Assert.Equal(new Color(1, 0, 0, 0.25f), image.Color);
    }

    /// <summary>
    /// Adds nothing to Component; it is only there so that a routine can be started on a node.
    /// </summary>
    sealed class Host : Component;

    /// <summary>
    /// Places the node before the tween is made and returns it, so a course can start from x in one
    /// expression.
    /// </summary>
    static Node At(Node node, float x)
    {
        node.Position = new Vector2(x, 0);
        return node;
    }
}
