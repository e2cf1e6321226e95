/*
 * Feeds raw finger events and compares what Input.Touches reports in each frame.
 */
namespace Purlpaws.Tests;

public class TouchTests : EngineTest
{
    /// <summary>
    /// Steps one frame before reading, so events fed since the last call show up now.
    /// </summary>
    static string Seen()
    {
        GameLoop.Step();
        return string.Join(", ", Input.Touches.Select(touch => $"{touch.Finger} {touch.Phase} {touch.Movement.X}"));
    }

    [Fact]
    public void Two_fingers_are_followed_each_by_itself()
    {
        Input.FeedTouch(1, TouchPhase.Began, new Vector2(100, 0));
        Input.FeedTouch(2, TouchPhase.Began, new Vector2(500, 0));
        Assert.Equal("1 Began 0, 2 Began 0", Seen());
        Input.FeedTouch(2, TouchPhase.Moved, new Vector2(510, 0));
        Input.FeedTouch(2, TouchPhase.Moved, new Vector2(530, 0));
        // Both moves fall into one frame and add up: 10 + 20 = 30.
        Assert.Equal("1 Still 0, 2 Moved 30", Seen());
        Input.FeedTouch(1, TouchPhase.Ended, new Vector2(90, 0));
        Assert.Equal("1 Ended -10, 2 Still 0", Seen());
        Assert.Equal("2 Still 0", Seen());
    }

    [Fact]
    public void A_finger_that_comes_and_goes_between_two_frames_is_not_lost()
    {
        Input.FeedTouch(1, TouchPhase.Began, Vector2.Zero);
        Input.FeedTouch(1, TouchPhase.Ended, Vector2.Zero);
        Input.FeedTouch(1, TouchPhase.Began, Vector2.Zero);
        // The elements are evaluated left to right, each stepping a frame, so three events fed
        // together must come out one per frame.
        Assert.Equal(["1 Began 0", "1 Ended 0", "1 Began 0"], [Seen(), Seen(), Seen()]);
    }
}
