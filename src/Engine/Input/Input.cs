namespace Purlpaws.Engine;

/// <summary>
/// Mouse and touch as one pointer, and Escape as the back key. The program (or a test) feeds what happens;
/// the game sees it from the next frame on, with down and up never lost between two frames.
/// </summary>
public static partial class Input
{
    static readonly Queue<(bool Down, Vector2 Position, bool IsLost)> presses = new();
    static readonly List<(char Letter, EditKey? Edit)> typing = new();
    static bool backPressed;
    static Vector2 latest, turned;
    static (double Time, Vector2 Place) lastDown = (double.NegativeInfinity, default);

    /// <summary>The pointer's position, in units of the play area.</summary>
    public static Vector2 Position { get; private set; }

    public static bool Held { get; private set; }
    public static bool WentDown { get; private set; }
    public static bool WentUp { get; private set; }

    /// <summary>
    /// The press that ends in this frame wasn't let go by the hand: it clicks, drops and moves nothing.
    /// </summary>
    public static bool IsPressLost { get; private set; }

    /// <summary>How far the wheel was turned in this frame, in notches: y scrolls up, x to the right.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>The back key went down in this frame.</summary>
    public static bool Back { get; private set; }

    /// <summary>
    /// What was typed since the last frame, in that order, for the text field that has the focus: letters, and keys
    /// that edit.
    /// </summary>
    public static IReadOnlyList<(char Letter, EditKey? Edit)> Typed => typed;

    static readonly List<(char Letter, EditKey? Edit)> typed = new();

    public static void FeedMove(Vector2 position) => latest = position;

    public static void FeedPress(bool down, Vector2 position)
    {
        latest = position;
        presses.Enqueue((down, position, false));
    }

    /// <summary>What a machine tells about its button. Some window managers hand on a quick tap twice.</summary>
    /// <param name="time">In seconds, on any clock.</param>
    public static void FeedPress(bool down, Vector2 position, double time)
    {
        // No hand is as fast. A release too many ends nothing.
        const double echo = 0.02;
        if (down && time - lastDown.Time < echo && position == lastDown.Place) return;
        if (down) lastDown = (time, position);
        FeedPress(down, position);
    }

    /// <summary>Ends a press whose release may never be told.</summary>
    public static void FeedLoss() => presses.Enqueue((false, latest, true));

    public static void FeedWheel(Vector2 notches) => turned += notches;
    public static void FeedBack() => backPressed = true;
    public static void FeedEdit(EditKey key) => typing.Add((default, key));

    public static void FeedText(string text)
    {
        foreach (char letter in text) typing.Add((letter, null));
    }

    internal static void Step()
    {
        WentDown = WentUp = IsPressLost = false;
        if (presses.TryDequeue(out var press))
        {
            Position = press.Position;
            WentDown = press.Down && !Held;
            WentUp = !press.Down && Held;
            IsPressLost = WentUp && press.IsLost;
            Held = press.Down;
        }
        else
        {
            Position = latest;
        }

        (Wheel, turned) = (turned, Vector2.Zero);
        Back = backPressed;
        backPressed = false;
        typed.Clear();
        typed.AddRange(typing);
        typing.Clear();
        StepTouches();
    }

    internal static void Clear()
    {
        presses.Clear();
        typing.Clear();
        touches.Clear();
        touching.Clear();
        backPressed = Held = false;
        lastDown = (double.NegativeInfinity, default);
        latest = turned = Position = default;
        Step();
    }
}

/// <summary>Keys that work in a text field.</summary>
public enum EditKey { Backspace, Delete, Left, Right, Home, End, Enter, MarkAll }
