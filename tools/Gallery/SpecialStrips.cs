using SkiaSharp;
using Sorrel.Utils;

namespace Purlpaws.Tools;

/// <summary>Film strips: each special going off, and each two of them swapped, on the same small board.</summary>
static class SpecialStrips
{
    const int Width = 540, Height = 720, InRow = 5;

    /// <summary>The part of the picture that has the board.</summary>
    static readonly SKRect shown = new(0, 75, 540, 645);

    /// <summary>Seconds after the swipe.</summary>
    static readonly double[] moments = [0.2, 0.35, 0.5, 0.6, 0.7, 0.8, 0.95, 1.1, 1.3, 1.5, 1.7, 1.9, 2.2, 2.5, 3];

    /// <summary>What lies at A and B of the board; the player swaps them.</summary>
    static readonly (string Name, string A, string B)[] pairs =
    [
        ("flower", "flower-blue", "y"), ("button", "button-blue", "y"), ("row", "row-blue", "y"), ("column", "column-blue", "y"),
        ("bird", "bird-blue", "y"), ("multi", "multi", "y"),
        ("flower-flower", "flower-blue", "flower-red"), ("button-flower", "button-blue", "flower-red"),
        ("button-button", "button-blue", "button-red"), ("row-row", "row-blue", "row-red"), ("row-column", "row-blue", "column-red"),
        ("row-flower", "row-blue", "flower-red"), ("column-button", "column-blue", "button-red"),
        ("bird-bird", "bird-blue", "bird-red"), ("bird-flower", "bird-blue", "flower-red"), ("bird-button", "bird-blue", "button-red"),
        ("bird-row", "bird-blue", "row-red"), ("multi-flower", "multi", "flower-red"), ("multi-button", "multi", "button-red"),
        ("multi-row", "multi", "row-red"), ("multi-bird", "multi", "bird-red"), ("multi-multi", "multi", "multi"),
    ];

    /// <summary>No three in a row, but B becomes part of a blue match when A and B change places.</summary>
    const string Board = """
        goal score 900000 | moves 30 | colours red green blue yellow
        r g y r g y r
        y r g b r g~1 b
        g y r b g y r
        r g A B y r box2
        b y r g b g y
        y b g r y b g
        g r b y r g net(r)
        """;

    public static void Draw(string folder, string[] names)
    {
        foreach (var (name, a, b) in pairs)
            if (names.Length == 0 || names.Contains(name)) Draw(Path.Combine(folder, name + ".png"), Board.Replace("A", a).Replace("B", b));
    }

    static void Draw(string file, string level)
    {
        using var stage = new Stage(Width, Height);
        Splash.ChosenLevel = new LevelProfileAsset(1, "", LevelText.Read(level));
        stage.Play(5);

        Chip.Swap(Slot.GetSlot(2, 3)!.chip!, Side.Right, swipeSpeed: 1);
        stage.SaveStrip(file, moments, InRow, shown);
        stage.Play(5);
        Console.WriteLine($"{Path.GetFileNameWithoutExtension(file)}: {Core.Get<SessionAssistant>()!.score} points, busy {Chip.busyList.Count}, "
            + $"holding {Chip.gravityBlockers.Count}, {Core.Get<FieldAssistant>()!.currentState}");
    }
}
