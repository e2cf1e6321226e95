/*
 * Provokes failures in conditions, listeners, the console, scene builders and drawables, then
 * checks that the rest carries on. The proof is mostly twofold: something beside the failure still
 * did its work, and Log, filled by the base class, holds the one expected entry. The last test is
 * about the thread's synchronization context, which the loop must hand back.
 */
using SkiaSharp;

namespace Purlpaws.Tests;

/// <summary>What the game does wrong costs one line in the log and nothing else.</summary>
public class FailureTests : EngineTest
{
    sealed class Host : Component;

    /// <summary>
    /// Fails when asked for its bounds, so the error comes up before there is anything to draw.
    /// </summary>
    sealed class Broken : Drawable
    {
        public override Area LocalBounds => throw new InvalidOperationException("no bounds");
        protected internal override void Draw(Painter painter) { }
    }

    static readonly SKSurface surface = SKSurface.Create(new SKImageInfo(90, 160));

    static void Draw() => Camera.DrawAll(surface.Canvas, SKRect.Create(90, 160));

    [Fact]
    public void A_wait_for_a_condition_that_fails_ends_its_routine_alone()
    {
        var host = new Node("host").Add(new Host());
        int frame = Time.Frame;
        // The condition is false at first and throws only two frames on, so it fails in the middle
        // of waiting and not at the start.
        var failing = host.StartRoutine(Waiting(() =>
            Time.Frame > frame + 1 ? throw new InvalidOperationException("broken") : false));
        // Waits for the failed routine to be done, so it can end only if the failure marks that
        // one as finished and leaves this one running.
        var waiting = host.StartRoutine(Waiting(() => failing.IsDone));
        GameLoop.Step(4);
        Assert.True(failing.IsDone && waiting.IsDone);
        Assert.Contains("broken", Assert.Single(Log).Text);

        static System.Collections.IEnumerator Waiting(Func<bool> condition)
        {
            yield return Wait.For(condition);
        }
    }

    [Fact]
    public void A_listener_that_fails_keeps_nobody_from_hearing()
    {
        int heard = 0;
        EngineLog.Written += static _ => throw new InvalidOperationException("deaf");
        EngineLog.Written += _ => heard++;
        Screen.Resized += static () => throw new InvalidOperationException("broken");
        Screen.Resized += () => heard += 10;
        Screen.SetWindow(300, 400);
        GameLoop.Step();
        // 10 from the resize and 1 from the log entry about the broken listener. Were the deaf
        // listener's own failure logged too, the count would be higher.
        Assert.Equal(11, heard);
    }

    [Fact]
    public void A_console_that_takes_nothing_more_ends_no_game()
    {
        // The console belongs to the whole process, so both writers are kept and put back in the
        // finally block.
        var (output, errors) = (Console.Out, Console.Error);
        // AutoFlush passes the text on at once, so the error arises inside the logging call and
        // not at some later flush.
        using var full = new StreamWriter(new Refusal(new IOException("No space left"))) { AutoFlush = true };
        using var closed = new StreamWriter(new Refusal(new UnauthorizedAccessException())) { AutoFlush = true };
        Console.SetOut(full);
        Console.SetError(closed);
        try
        {
            EngineLog.Info("hello");
            EngineLog.Exception(new InvalidOperationException("oh"));
        }
        finally
        {
            Console.SetOut(output);
            Console.SetError(errors);
        }
        Assert.Equal(2, Log.Count);
    }

    sealed class Refusal(Exception error) : MemoryStream
    {
        public override void Write(ReadOnlySpan<byte> bytes) => throw error;
    }

    [Fact]
    public void A_scene_that_fails_to_build_is_still_the_one_that_is_loaded()
    {
        Scenes.Register("attic", static () =>
        {
            _ = new Node("box");
            throw new InvalidOperationException("dust");
        });
        var load = Scenes.LoadAsync("attic");
        GameLoop.Step(2);
        // The task must not carry the builder's error to whoever waits for it; that is told in the
        // log.
        Assert.True(load.IsCompletedSuccessfully);
        Assert.Equal("attic", Scenes.Active);
        Assert.Contains("dust", Assert.Single(Log).Text);
    }

    [Fact]
    public void What_cannot_be_drawn_is_told_once_and_hides_nothing()
    {
        new Node("camera").Add(new Camera { FitsScreen = true });
        new Node("broken").Add(new Broken());
        var picture = new Node("picture")
            .Add(new SpriteRenderer { Sprite = new Sprite("dot", SKImage.Create(new SKImageInfo(9, 9))) });
        // Two frames are drawn with the same broken node, and still a single entry is expected.
        GameLoop.Step(Draw);
        GameLoop.Step(Draw);
        Assert.True(picture.IsSeen);
        Assert.Contains("no bounds", Assert.Single(Log).Text);
    }

    [Fact]
    public void A_thread_is_given_back_as_it_was_before_the_game()
    {
        // Ends the loop the base class has started, so that Start meets the test's own context.
        GameLoop.End();
        var own = new SynchronizationContext();
        SynchronizationContext.SetSynchronizationContext(own);
        GameLoop.Start();
        // Another context takes its place during the game, and a Reset follows. End must still
        // return the one from before Start. Dispose calls End once more afterwards.
        SynchronizationContext.SetSynchronizationContext(new SynchronizationContext());
        GameLoop.Reset();
        GameLoop.End();
        Assert.Same(own, SynchronizationContext.Current);
    }
}
