using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>
/// Film strips: each special going off, and each two of them swapped, on the same small board; and how obstacles take
/// hit after hit.
/// </summary>
static class SpecialStrips
{
    const int Width = 540, Height = 720, InRow = 5;

    /// <summary>The part of the picture that has the board.</summary>
    static readonly SKRect shown = new(0, 75, 540, 645);

    /// <summary>Seconds after the swipe.</summary>
    static readonly double[] moments = [0.2, 0.35, 0.5, 0.6, 0.7, 0.8, 0.95, 1.1, 1.3, 1.4, 1.5, 1.7, 1.9, 2.2, 3];

    static readonly string[] specials = ["flower", "button", "row", "column", "bird", "multi"];

    /// <summary>The chips in the three marked cells of the board. The player swaps the first two.</summary>
    static readonly (string Name, string Cells)[] scenes =
    [
        .. from it in specials select (it, $"{Piece(it, "blue")} y y"),
        .. from it in specials from other in specials[Array.IndexOf(specials, it)..]
           select ($"{it}-{other}", $"{Piece(it, "blue")} {Piece(other, "red")} y"),
        ("row-strikes-flower", "row-blue y flower-red"), ("row-strikes-multi", "row-blue y multi"),
        ("flower-button-strike-multi", "flower-blue button-red multi"),
    ];

    /// <summary>No three in a row, but the middle one of the marked cells becomes part of a blue match.</summary>
    const string Board = """
        goal score 900000 | moves 30 | colours red green blue yellow
        r g y r g y r
        y r g b r g~1 b
        g y r b g y r
        r g ? ? ? r box2
        b y r g b g y
        y b g r y b g
        g r b y r g net(r)
        """;

    const string Obstacles = """
        goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere
        box5 box4 box3 box2 box1 box2(bird) box(flower)
        egg5 egg4 egg3 egg2 egg1 egg3(flower) egg2(bird)
        net2(r) net(g) net2(bird) net2(multi) net(box3) r g
        moth2(r) moth(g) y b moth2(b) r g
        r~2 g~1 y~2 b~1 r@ g@2 y@
        g r b y g r b
        """;

    public static void Draw(string folder, string[] names)
    {
        foreach (var (name, cells) in scenes)
            if (IsWanted(name)) Film(Path.Combine(folder, name + ".png"), Board.Replace("? ? ?", cells), Swap);
        if (IsWanted("obstacles")) Film(Path.Combine(folder, "obstacles.png"), Obstacles, HitEverything, each: 3);

        bool IsWanted(string name) => names.Length == 0 || names.Contains(name);
    }

    static string Piece(string special, string color) => special == "multi" ? special : $"{special}-{color}";

    static void Swap() => Chip.Swap(Slot.GetSlot(2, 3)!.chip!, Side.Right, swipeSpeed: 1);

    static void HitEverything()
    {
        Core.Get<SessionAssistant>()!.EventCounter();
        var board = Core.Get<FieldAssistant>()!;
        Slot.ForEach(slot =>
        {
            if (slot.hasBlock || slot.jelly != null || slot.soapBubble != null)
                board.SlotCrush(slot.coord, colorCrush: true);
        });
    }

    /// <param name="each">Does it again before every so many pictures; 0 for only once.</param>
    static void Film(string file, string level, Action act, int each = 0)
    {
        using var stage = new Stage(Width, Height);
        Splash.ChosenLevel = new LevelProfileAsset(1, "", LevelText.Read(level));
        Play(5);

        stage.SaveStrip(file, moments, InRow, shown, picture =>
        {
            if (picture == 0 || each > 0 && picture % each == 0) act();
        });
        Play(5);
        string name = Path.GetFileNameWithoutExtension(file);
        Console.WriteLine($"{name}: {Core.Get<SessionAssistant>()!.score} points, busy {Chip.busyList.Count}, "
            + $"holding {Chip.gravityBlockers.Count}, {Core.Get<FieldAssistant>()!.currentState}");
    }
}
