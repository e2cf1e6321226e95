using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Film strips of what a player does all the time: swipes that match, and one that doesn't.</summary>
static class MoveStrips
{
    const int Width = 540, Height = 960, InRow = 10, Pictures = 60;

    /// <summary>No three in a row; each of the swipes below changes that, except the refused one.</summary>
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

    /// <summary>The finger needs so many pictures for its way.</summary>
    static readonly (string Name, int2 From, int2 Way, int Pictures)[] swipes =
    [
        ("plain", new(1, 3), new(-1, 0), 4), ("slow", new(1, 3), new(-1, 0), 20), ("refused", new(0, 0), new(1, 0), 4),
        ("wanted", new(3, 2), new(0, 1), 4), ("flower", new(2, 5), new(0, -1), 4),
        ("wanted-flower", new(2, 3), new(0, -1), 4),
    ];

    public static void Draw(string folder, string[] names)
    {
        double[] moments = [.. Enumerable.Range(0, Pictures).Select(static picture => picture / 30.0)];
        foreach (var (name, from, way, length) in swipes)
        {
            if (names.Length > 0 && !names.Contains(name)) continue;
            using var stage = new Stage(Width, Height);
            Splash.ChosenLevel = new LevelProfileAsset(2, "", LevelText.Read(Board));
            Play(5);
            stage.SaveStrip(Path.Combine(folder, name + ".png"), moments, InRow, SKRect.Create(Width, Height),
                picture => MoveFinger(from, from + way, picture / (float)length));
        }
    }

    static void MoveFinger(int2 from, int2 to, float share)
    {
        var finger = Vector2.Lerp(PlaceOfCell(from), PlaceOfCell(to), share);
        if (share == 0) Input.FeedPress(true, finger);
        else if (share < 1) Input.FeedMove(finger);
        else if (share == 1) Input.FeedPress(false, finger);
    }
}
