/*
 * Checks how clips, their player and the animator behave over time, on one chest node that each
 * test moves or scales. Player builds three clips, and their moments write the frame and a text
 * into the log, so a test can compare both the order and the time of calls. Play and GameLoop.Step
 * advance the game by frames of a sixtieth of a second. Some tests read the node's position or
 * scale instead, and the last ones drive an Animator by triggers, flags and numbers.
 */
namespace Purlpaws.Tests;

public class ClipTests : EngineTest
{
    readonly Node chest;
    readonly List<string> log = new();

    /// <summary>
    /// Starts at x = 100 rather than 0, which shows that a clip's positions are added to the node's
    /// own.
    /// </summary>
    public ClipTests() => chest = new Node("chest") { LocalPosition = new Vector2(100, 0) };

    void Note(string text) => log.Add($"{Time.Frame}:{text}");

    /// <summary>
    /// Receives the calls that a clip makes by name. Only a test that adds it to the chest sees
    /// "spill" in its log.
    /// </summary>
    sealed class Answering(Action<string> note) : Component
    {
        protected override void OnCall(string operation, object? with)
        {
            if (operation == "Spill") note($"spill {with}");
        }
    }

    /// <summary>
    /// The moments of "open" are declared out of order on purpose: they must come by their time,
    /// not by their place in the list. A key of Move is a time, then x and y.
    /// </summary>
    ClipPlayer Player(bool playsByItself = false) => chest.Add(new ClipPlayer
    {
        PlaysByItself = playsByItself,
        Clips =
        {
            new Clip("open", 0.5f)
                .Move(chest, (0, 0, 0), (0.5f, 0, 50)).WithEase(Ease.Linear)
                .Call(0.5f, () => Note("last"))
                .Call(0, () => Note("first"))
                .Call(0.25f, "Spill", 3),
            new Clip("idle", 0.2f) { Loops = true }.Scale(chest, (0, 1), (0.1f, 2), (0.2f, 1))
                .Call(0.2f, () => Note("beat")),
            new Clip("far", 0.4f).Move(chest, (0, 0, 1000)),
        },
    });

    [Fact]
    public void A_clip_shows_its_time_and_calls_each_moment_before_it_counts_as_ended()
    {
        chest.Add(new Answering(Note));
        var player = Player();
        // Asks from within the last moment whether the clip still plays; the log's "plays True"
        // shows that it ends only afterwards.
        player["open"]!.Call(0.5f, () => Note($"plays {player.IsPlaying}"));
        Assert.True(player.Play("open"));
        Play(0.25);
        // Halfway through 0.5 seconds, the linear move has covered 25 of its 50.
        Assert.Equal(new Vector2(100, 25), chest.LocalPosition);
        Play(0.25);
        Assert.False(player.IsPlaying);
        Assert.Equal(new Vector2(100, 50), chest.LocalPosition);
        Assert.Equal(["1:first", "15:spill 3", "30:last", "30:plays True"], log);
    }

    /// <summary>
    /// The frames are just enough for half a second: 30 / 60 * 1, or 15 / 60 * 2. At speed 100 a
    /// single frame leaps past the end, and must still make both calls in order.
    /// </summary>
    [Theory]
    [InlineData(1, 30)]
    [InlineData(2, 15)]
    [InlineData(100, 1)]
    public void No_moment_is_lost_at_any_speed(float speed, int frames)
    {
        var player = Player();
        player["open"]!.Speed = speed;
        player.Play("open");
        GameLoop.Step(frames);
        Assert.False(player.IsPlaying);
        Assert.Equal(["first", "last"], log.Select(call => call.Split(':')[1]));
    }

    [Fact]
    public void A_loop_goes_on_until_it_is_stopped_and_a_queued_clip_follows_an_ending_one()
    {
        var player = Player();
        player.Play("far");
        player.Queue("idle");
        // "far" lasts 24 frames, after which the queued loop begins. Its beat comes every 12
        // frames, so at 36, 48 and 60, and the 39 frames played next end at 63.
        Play(0.4);
        Assert.True(player.Plays("idle"));
        Play(0.65);
        Assert.Equal(["36:beat", "48:beat", "60:beat"], log);
        // Stopping a clip that has already ended leaves the loop alone, while stopping the loop
        // also rewinds it.
        player.Stop("far");
        Assert.True(player.IsPlaying);
        player.Stop("idle");
        Assert.False(player.IsPlaying);
        Assert.Equal(0, player["idle"]!.Time);
    }

    [Fact]
    public void A_cross_fade_slides_from_one_clip_into_the_next()
    {
        var player = Player();
        player.Play("open");
        // Leaves the chest at a height of 10, from which the fade has to rise to 1000.
        Play(0.1);
        player.CrossFade("far");
        var heights = new List<float>();
        for (int i = 0; i < 12; i++)
        {
            GameLoop.Step();
            heights.Add(chest.LocalPosition.Y);
        }
        // The first step lies between the two clips: a jump would give 1000 at once. The heights
        // must never fall, and 12 frames are enough to arrive.
        Assert.InRange(heights[0], 11, 120);
        Assert.Equal(heights.Order(), heights);
        Assert.Equal(1000, heights[^1]);
    }

    [Fact]
    public void A_moment_can_be_shown_without_playing_and_unknown_names_change_nothing()
    {
        var player = Player();
        player.Show("open", 0.25f);
        Assert.Equal(new Vector2(100, 25), chest.LocalPosition);
        // Without a time it shows the beginning, so the height goes back to 0.
        player.Show("open");
        player.Show("moth");
        player.Queue("moth");
        Assert.False(player.Play("moth"));
        Play(0.5);
        Assert.Equal(new Vector2(100, 0), chest.LocalPosition);
        // Showing a moment makes none of the clip's calls, not even the one at 0.
        Assert.Empty(log);
    }

    [Fact]
    public void Switching_on_starts_from_the_beginning()
    {
        var player = Player(playsByItself: true);
        Play(0.25);
        player.Enabled = false;
        Assert.False(player.IsPlaying);
        Play(1);
        // With the node inactive, enabling the player starts nothing and Play refuses. Only
        // activating the node starts the first clip, 75 frames in, so its calls come at 76 and
        // 105.
        chest.Active = false;
        player.Enabled = true;
        Assert.False(player.Play("idle"));
        chest.Active = true;
        GameLoop.Step(30);
        Assert.False(player.IsPlaying);
        Assert.Equal(["1:first", "76:first", "105:last"], log);
    }

    [Fact]
    public void The_time_scale_governs_clips()
    {
        var player = Player();
        player.Play("open");
        Time.Scale = 0;
        Play(1);
        Assert.Equal(0, chest.LocalPosition.Y);
        Time.Scale = 3;
        // Five frames at triple speed make 5 * 3 / 60 = 0.25 seconds, half of the move.
        GameLoop.Step(5);
        Assert.Equal(25, chest.LocalPosition.Y, 0.001);
    }

    [Fact]
    public void Keys_are_joined_smoothly_without_swinging_beyond_them()
    {
        var clip = new Clip("pop", 1).Scale(chest, (0, 0), (0.2f, 0.1f), (0.5f, 1.2f), (1, 1));
        var scales = new List<float>();
        for (int i = 0; i <= 100; i++)
        {
            clip.ShowAt(i / 100f);
            scales.Add(chest.LocalScale.X);
        }
        // The highest and lowest values are those of the keys themselves, so the curve doesn't
        // overshoot at 1.2 or dip below 0.
        Assert.Equal((0, 1.2f, 1), (scales[0], scales.Max(), scales[^1]));
        Assert.Equal(0, scales.Min());
        // The steepest stretch climbs 1.1 in 0.3 seconds, about 0.037 a sample on average; the
        // limit leaves room for easing but not for a jump.
        Assert.True(scales.Zip(scales.Skip(1), (a, b) => MathF.Abs(b - a)).Max() < 0.08f);
    }

    [Fact]
    public void An_animator_follows_triggers_flags_and_ends()
    {
        var animator = chest.Add(new Animator
        {
            Clips =
            {
                State("closed", loops: true), State("open"), State("empty", loops: true), State("locked", loops: true),
            },
        }
            .On("open", play: "open", from: "closed")
            .AfterEnd("open", play: "empty")
            .When(it => it.Flag("locked") && it.Number("keys") < 1, play: "locked")
            .On("reset", play: "closed"));

        // Names that no rule mentions are accepted and change nothing; the first clip goes on
        // looping.
        animator.Trigger("moth");
        animator.Set("moths", 5);
        Assert.Equal("closed", After(0.3));
        animator.Trigger("open");
        Assert.Equal("open", After(0.1));
        Assert.Equal("empty", After(0.1));
        animator.Trigger("reset");
        Assert.Equal("closed", After(0.3));
        animator.Set("locked", true);
        // One key makes the condition for "locked" false, even with the flag set.
        animator.Set("keys", 1);
        Assert.Equal("closed", After(0.1));
        animator.Set("keys", 0);
        // The trigger and the condition now both apply: "open" comes first, and the condition
        // takes over shortly after, without waiting for its end.
        animator.Trigger("open");
        Assert.Equal("open", After(0.02));
        Assert.Equal("locked", After(0.02));

        animator.Set("locked", false);
        // Switching the node off and on takes the animator back to its first clip.
        chest.Active = false;
        chest.Active = true;
        Assert.Equal("closed", After(0.1));

        static Clip State(string name, bool loops = false) => new(name, 0.2f) { Loops = loops };

        string After(double seconds)
        {
            Play(seconds);
            return animator.Current!.Name;
        }
    }

    [Fact]
    public void A_number_can_place_things_directly()
    {
        // The number serves as the clip's time, so the keys may start below 0. No frame is
        // stepped: Set places the node at once, at 100 - 500 = -400 for -1.
        var tabs = new Clip("tabs", 1).Move(chest, (-1, -500, 0), (0, 0, 0), (1, 500, 0));
        var animator = chest.Add(new Animator()).Follow("scroll_progress", tabs);
        animator.Set("scroll_progress", -1);
        Assert.Equal(-400, chest.LocalPosition.X);
        animator.Set("scroll_progress", 0.5f);
        Assert.InRange(chest.LocalPosition.X, 300, 450);
    }
}
