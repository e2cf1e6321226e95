using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Film strips of the obstacles that have a show of their own, each on a small board.</summary>
static class BlockerStrips
{
    const int Width = 540, Height = 720, InRow = 5, Pictures = 15;
    const string Settings = "goal score 900000 | moves 30 | colours red green blue yellow\n";

    /// <summary>The part of the picture that has the board.</summary>
    static readonly SKRect shown = new(0, 130, 540, 630);

    /// <summary>A board, the seconds between two pictures, and what happens before each, by its number.</summary>
    static readonly (string Name, string Board, double Step, Action<int> Act)[] scenes =
    [
        ("soap", """
            r g       y r    g
            b soap(y) r box2 y
            g r       b y    r
            r b       r r    b
            slide 1,2 4,2 4,0
            """, 0.2, HitAt(1, 2)),
        ("clock", """
            r            g      y      r      g
            clock2(bird) clock3 clock4 clock6 clock8
            g            r      b      y      r
            r            b      r      r      b
            """, 0.13, HitAt(1, 5)),
        ("basket", """
            r           g             y           r          g
            b           y             r           y          y
            g           r             b           y          r
            basket-fish basket-purple basket2-red basket-blue b
            """, 0.17, HitAt(1, 3, 5)),
        ("bag", """
            r   g y        r g
            bag y r        g y
            g   r box2     y r
            y   b scissors y b
            tape 0,2 2,2 2,0
            """, 0.3, HitAt(1, 1, 1, 1)),
        ("firework", """
            r g                     y r g
            b firework2-bird-flower < g y
            g ^                     ^ y r
            r b                     r r box2
            """, 0.24, static picture =>
        {
            if (picture is 1 or 4) Board.AddPowerup(new int2(4, 3), ChipType.Bird, ChipColor.Blue, notify: true);
        }),
        ("vine", """
            r g y         r g
            b y r         g y
            g r pot(bird) y r
            r b r         r b
            vine 2,1 2,3 4,3 grown 2 | vine 2,1 1,1 1,3 grown 1
            """, 0.35, static picture =>
        {
            Session.EventCounter();
            if (picture is 1 or 4) VineRoot.Grow();
            if (picture >= 7) Board.BlockCrush(new int2(2, 1), beside: false, byUser: true);
        }),
    ];

    static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    static FieldAssistant Board => Core.Get<FieldAssistant>()!;

    public static void Draw(string folder, string[] names)
    {
        foreach (var (name, board, step, act) in scenes)
        {
            if (names.Length > 0 && !names.Contains(name)) continue;
            using var stage = new Stage(Width, Height);
            Splash.ChosenLevel = new LevelProfileAsset(1, "", LevelText.Read(Settings + board));
            Play(5);
            double[] moments = [.. Enumerable.Range(0, Pictures).Select(picture => picture * step)];
            stage.SaveStrip(Path.Combine(folder, name + ".png"), moments, InRow, shown, act);
        }
    }

    /// <summary>Hits every obstacle but boxes before each of these pictures.</summary>
    static Action<int> HitAt(params int[] pictures) => picture =>
    {
        for (int hits = pictures.Count(it => it == picture); hits > 0; hits--)
        {
            Session.EventCounter();
            foreach (var slot in Slot.GetAll(static slot => slot.block is not (null or Block)))
                Board.BlockCrush(slot.coord, beside: false, byUser: true);
        }
    };
}
