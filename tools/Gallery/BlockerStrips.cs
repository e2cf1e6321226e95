/*
 * Plays small boards with obstacles and saves fifteen moments of each as a film strip. Each scene
 * has a board in the level text format, a step in seconds and an action. Draw builds a fresh stage
 * for a scene, lets it settle and hands the action to SaveStrip, which calls it with a picture's
 * number before playing on to that picture. The actions, many of them made by HitAt, reach the
 * running game through Session and Board, so they work only while a stage exists.
 */
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Film strips of the obstacles that have a show of their own, each on a small board.</summary>
static class BlockerStrips
{
    const int Width = 540, Height = 720, InRow = 5, Pictures = 15;
    const string Settings = "moves 30 | colours red green blue yellow\n";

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
        ("egg", """
            r g    y r           g
            b egg2 r egg(flower) y
            g r    b b           r
            r b    r r           b
            """, 0.11, HitAt(1, 6)),
        ("pearl", """
            r g            y r             g
            b pearl2(bird) r seaweed2(box) y
            g r            b b             r
            r b            r r             b
            """, 0.11, HitAt(1, 6)),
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
            // Cells count from the bottom left, so in this board of four rows (4, 3) is the top
            // right corner.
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
            // The vine grows twice, and from picture 7 on the pot at (2, 1), the third cell of the
            // second row from below, is hit before each picture: eight hits up to picture 14.
            if (picture is 1 or 4) VineRoot.Grow();
            if (picture >= 7) Board.BlockCrush(new int2(2, 1), beside: false, byUser: true);
        }),
        ("cake", """
            r           g              g r          g
            beads-r-g-b cake-r-g-b-y-p < cake-r-g-b <
            g           ^              ^ ^          ^
            p           b              r r          beads-y-y-p
            """, 0.2, HitAt(1, 3, 5)),
        ("carpet", """
            r            g g       r             g
            carpet12-red y r       g             y
            ^            < b       carpet40-blue <
            ^            < <(bird) r             b
            """, 0.22, static picture =>
        {
            // Red comes in four lots of 3, which makes the 12 that carpet12-red names. Blue comes
            // singly before each of the 15 pictures, so carpet40-blue is still under way at the
            // end.
            if (picture is 1 or 3 or 5 or 7) Session.CollectTarget(ChipType.SimpleChip, ChipColor.Red, 3);
            Session.CollectTarget(ChipType.SimpleChip, ChipColor.Blue, 1);
        }),
        ("pyramid", """
            r              g               y               r                g
            box(ring1-red) box2(ring2-red) box3(ring5-red) net(ring1-blue)  box5(ring2-blue)
            g              r               b               box5(ring3-blue) box5(ring4-blue)
            r              pyramid3-red    r               pyramid4-blue    b
            goal pyramids
            """, 0.3, static picture =>
        {
            if (picture is < 1 or > 3) return;
            Session.EventCounter();
            // Row 2 is the second from the top. The loop hits its first four cells, three boxes
            // and the net, once before each of pictures 1 to 3, and leaves out the box5 at x = 4.
            for (int x = 0; x < 4; x++) Board.BlockCrush(new int2(x, 2), beside: false, byUser: true);
        }),
        ("needle", """
            r            g y r needle
            needle(bird) < r g ^
            g            r b y ^
            r            b r r b
            """, 0.17, HitAt(1, 3, 5, 7)),
        ("cushion", """
            r          g          y          r          g
            b          y          r          g          y
            cushion5-r cushion4-g cushion3-b cushion2-y b
            r          b          r          r          b
            goal cushions
            """, 0.2, HitAt(1, 3)),
        ("sock", """
            r~ g  y~ r~ g~
            b~ y  r~ g~ y~
            g~ r~ b~ y~ r~
            r  b~ r~ r  b
            goal socks | sock L 0,3 down | sock O 2,2 | sock r 3,1 | sock 2 1,0 turned
            """, 0.22, static picture =>
        {
            Session.EventCounter();
            // Pictures 1 to 4 spare every third diagonal, and from picture 5 on no cell is spared.
            // So the jelly at (0, 0) is crushed from picture 1, but that at (1, 1), where the sum
            // is 2, only from picture 5. Cells without jelly are passed over.
            foreach (var slot in Slot.GetAll())
                if (picture > 0 && (slot.coord.x + slot.coord.y) % 3 != 2 || picture > 4) slot.jelly?.JellyCrush();
        }),
    ];

    /// <summary>
    /// Looked up at each use, because the scenes are static while each of them plays on a stage of
    /// its own.
    /// </summary>
    static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    static FieldAssistant Board => Core.Get<FieldAssistant>()!;

    public static void Draw(string folder, string[] names)
    {
        foreach (var (name, board, step, act) in scenes)
        {
            if (names.Length > 0 && !names.Contains(name)) continue;
            // A board that names a goal anywhere in its text keeps it; the others get a score to
            // reach. Settings and this line both end in a line break, so the board's first row
            // starts a line of its own.
            string goal = board.Contains("goal") ? "" : "goal score 900000\n";
            using var stage = new Stage(Width, Height);
            Splash.ChosenLevel = new LevelProfileAsset(1, "", LevelText.Read(Settings + goal + board));
            // These five seconds pass before the strip starts, as its moments count from the call
            // of SaveStrip.
            Play(5);
            // Picture 0 is at 0 and the last at 14 steps, so a step of 0.2 ends at 2.8 seconds. An
            // action for picture 6 happens right after picture 5 was taken.
            double[] moments = [.. Enumerable.Range(0, Pictures).Select(picture => picture * step)];
            stage.SaveStrip(Path.Combine(folder, name + ".png"), moments, InRow, shown, act);
        }
    }

    /// <summary>Hits every obstacle but boxes before each of these pictures.</summary>
    static Action<int> HitAt(params int[] pictures) => picture =>
    {
        // A number given several times means several hits at once: HitAt(1, 1, 1, 1) hits four
        // times before picture 1 and does nothing before the others.
        for (int hits = pictures.Count(it => it == picture); hits > 0; hits--)
        {
            Session.EventCounter();
            // The cells are looked up again for each hit, so one that has lost its obstacle to an
            // earlier hit drops out.
            foreach (var slot in Slot.GetAll(static slot => slot.GetBlockLogic() is not (null or Block)))
                Board.BlockCrush(slot.coord, beside: false, byUser: true, color: ChipColor.Random);
        }
    };
}
