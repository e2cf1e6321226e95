namespace Purlpaws.Engine;

public static partial class Input
{
    static readonly List<Touch> touches = new();
    static readonly List<Touch> touching = new();

    /// <summary>All fingers on the screen, for gestures that need two. A mouse leaves the list empty.</summary>
    public static IReadOnlyList<Touch> Touches => touches;

    public static void FeedTouch(int finger, TouchPhase phase, Vector2 position) =>
        touching.Add(new Touch(finger, phase, position, Vector2.Zero));

    static void StepTouches()
    {
        touches.RemoveAll(static touch => touch.Phase == TouchPhase.Ended);
        for (int i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Phase = TouchPhase.Still, Movement = Vector2.Zero };

        // A finger that came and went between two frames begins in one frame and ends in the next.
        for (int i = 0; i < touching.Count; i++)
            if (Take(touching[i])) touching.RemoveAt(i--);
            else return;
    }

    static bool Take(Touch news)
    {
        int known = touches.FindIndex(touch => touch.Finger == news.Finger);
        if (known < 0)
        {
            if (news.Phase == TouchPhase.Began) touches.Add(news);
            return true;
        }

        var before = touches[known];
        bool isHasty = before.Phase == TouchPhase.Began && news.Phase == TouchPhase.Ended;
        if (isHasty || before.Phase == TouchPhase.Ended) return false;
        touches[known] = before with
        {
            Phase = before.Phase == TouchPhase.Began ? TouchPhase.Began : news.Phase,
            Position = news.Position,
            Movement = before.Movement + news.Position - before.Position,
        };
        return true;
    }
}
