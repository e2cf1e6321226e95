namespace Purlpaws.Tools;

/// <summary>A player who does what a lesson shows, and knows of it only what is on the screen.</summary>
public static class Pupil
{
    /// <summary>How many frames the pointer needs to show a swipe once.</summary>
    const int FramesOfASwipe = 135;

    /// <summary>The overlay that says a line; null if none does.</summary>
    public static TutorialUI? Overlay => Nodes.All<TutorialUI>().Find(static ui => ui.panel.Node.ActiveInHierarchy);

    /// <summary>Steps until a lesson on the board says its line, and the player has read it.</summary>
    public static void AwaitOverlay()
    {
        StepUntil(static () => Overlay != null, seconds: 20);
        Play(1);
    }

    /// <summary>Watches the pointer for a while; then swipes as it does, or taps where it stays.</summary>
    public static void FollowPointer()
    {
        var pointer = Overlay!.WhiteCircle.Node;
        var way = new List<Vector2>();
        for (int frame = 0; frame < FramesOfASwipe && pointer.IsAlive(); frame++)
        {
            way.Add(Camera.Showing(pointer)!.WorldToScreen(pointer.Position));
            GameLoop.Step();
        }
        // It rests where the swipe begins.
        var start = way.CountBy(static place => place).MaxBy(static it => it.Value).Key;
        var end = way.MaxBy(place => Vector2.Distance(place, start));
        if (start == end) TapAt(start);
        else Swipe(start, end);
        Play(0.5);
    }

    /// <summary>Makes any move that the board has.</summary>
    public static void Move()
    {
        var move = Core.Get<SessionAssistant>()!.FindMoves(calcPotential: false)[0];
        Swipe(move.from, move.to);
        Play(0.5);
    }
}
