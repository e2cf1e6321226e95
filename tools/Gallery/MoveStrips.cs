using SkiaSharp;
using Sorrel.Utils;

namespace Purlpaws.Tools;

/// <summary>Film strips of what a player does all the time: swipes that match, and one that doesn't.</summary>
static class MoveStrips
{
    const int Width = 540, Height = 960, InRow = 10, Pictures = 60;

    /// <summary>No three in a row; each of the swipes below changes that.</summary>
    const string Board = """
        goal red 40 blue 40 | stars 4000 8000 12000 | moves 30 | colours red green blue yellow
        r g y r g y r
        y r g y r g b
        b g r g g y r
        r y b y b r g
        y b r b b r y
        y r g r y b g
        g r b y r g b
        """;

    static readonly (string Name, int2 From, int2 Way)[] swipes =
    [
        ("plain", new(1, 3), new(-1, 0)), ("wanted", new(3, 2), new(0, 1)), ("refused", new(0, 0), new(1, 0)),
        ("flower", new(2, 5), new(0, -1)), ("wanted-flower", new(2, 3), new(0, -1)),
    ];

    public static void Draw(string folder, string[] names)
    {
        double[] moments = [.. Enumerable.Range(0, Pictures).Select(static picture => picture / 30.0)];
        foreach (var (name, from, way) in swipes)
        {
            if (names.Length > 0 && !names.Contains(name)) continue;
            using var stage = new Stage(Width, Height);
            Splash.ChosenLevel = new LevelProfileAsset(2, "", LevelText.Read(Board));
            stage.Play(5);
            stage.SaveStrip(Path.Combine(folder, name + ".png"), moments, InRow, SKRect.Create(Width, Height),
                picture => Swipe(from, from + way, picture));
        }
    }

    /// <summary>A finger that needs a few pictures for its way.</summary>
    static void Swipe(int2 from, int2 to, int picture)
    {
        const int last = 5;
        var (start, end) = (PlaceOf(from), PlaceOf(to));
        if (picture == 1) Input.FeedPress(true, start);
        else if (picture < last) Input.FeedMove(Vector2.Lerp(start, end, picture / (last - 1f)));
        else if (picture == last) Input.FeedPress(false, end);
    }

    internal static Vector2 PlaceOf(int2 cell) =>
        Core.Get<CameraManager>()!.board.WorldToScreen(Slot.GetSlot(cell)!.Node.Position);
}
