/*
 * These tests open the screen that surrounds a running board and check its goals, move counter,
 * stars, pet hints, praise texts, layout and banner. Most begin with Open, which starts a level
 * from a text description, builds the GameUI on top of it and lets 0.2 seconds pass. They then
 * change the session or the window, advance time by hand with Play, StepUntil or GameLoop.Step,
 * and read the nodes. Session, Game, Core and Screen are shared state, so a level has to be
 * started before anything on the board is looked up.
 */
using Purlpaws.Tests.Match3;
using Sorrel;
using CatHintType = Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws.Tests.Screens;

public class LevelScreenTests : BoardTest
{
    /// <summary>
    /// The first line of cells is the highest row, so the red chip that begins it is at column 0,
    /// row 2. The empty line at the end makes the text end in a line break, so a test can append
    /// its goal line directly.
    /// </summary>
    const string Cells = """
        r g b g
        g r r b
        b g g r
        colours yellow purple pink lemon darkblue

        """;

    /// <summary>
    /// Starts the level before the screen is made, because Fill and StarDynPos both read
    /// Game.CurrentLevel. The number goes into the profile and into Game.CurrentLevelNumber, which
    /// lets a test pose as a later level while using a tiny board.
    /// </summary>
    static GameUI Open(string level, int number = 1)
    {
        new Node("Texts").Add(new LocalizationAssistant());
        Start(level);
        var screen = Helpers.CreateInstance<GameUI>(GameUI.Template)!;
        screen.Fill(new LevelProfileAsset(number, "", Game.CurrentLevel!));
        screen.StarDynPos(StarMarks.Of(Game.CurrentLevel!));
        Game.CurrentLevelNumber = number;
        Play(0.2);
        return screen;
    }

    static string TextOf(Node? node) => node!.Get<TextProxy>()!.text;

    [Theory]
    [InlineData("goal red 20", "20", "17")]
    [InlineData("goal red 3", "3", "")]
    [InlineData("goal red 20 green 5", "20", "17")]
    public void Collected_chips_arrive_at_their_goal(string goal, string before, string after)
    {
        var goals = Open($"{Cells}{goal} | moves 9").targetHandler;
        // A level with one goal uses the single target and one with several uses numbered targets,
        // so the active node decides which one holds the first goal.
        var target = goals.yarnTargetSingle.Node.Active ? goals.yarnTargetSingle : goals.yarnTarget_1;
        Assert.Equal(before, TextOf(target.valueRoot));

        // The red chip drops from row 2 to row 1 and completes r r r there. Three chips are
        // collected, so 20 becomes 17, while 3 becomes 0 and the mark of completion must appear in
        // place of a number.
        Swap(0, 2, Side.Bottom);
        Play(1);
        Assert.Equal(after == "", target.completeRoot!.Active);
        if (after != "") Assert.Equal(after, TextOf(target.valueRoot));
    }

    /// <summary>
    /// The chip at column 0, row 1 carries the +9, and destroying it starts the counting. The scale
    /// is read at the very frame when the count is 17, since a second later the counter must be
    /// back at its normal size.
    /// </summary>
    [Fact]
    public void The_counter_stays_swollen_while_moves_are_counted_up()
    {
        var screen = Open("+9 g b g\ng r r b\ngoal red 20 | moves 9 | colours yellow purple pink lemon | fall nowhere");
        Session.EventCounter();
        ChipAt(0, 1).DestroyChip();
        StepUntil(static () => Session.movesCount == 17, seconds: 3);
        Assert.Equal(1.25f, screen.MovesCounter.LocalScale.Y, 2);
        Play(1);
        Assert.Equal((Vector2.One, true), (screen.MovesCounter.LocalScale, screen.MovesLabel.doAnim));
    }

    /// <summary>
    /// The bar is not proportional to the score: 1900 of 2000 would be 0.95, yet the first star
    /// stands at 0.6 and the fill must meet it there. The goal of 90000 keeps the level from being
    /// won by these scores.
    /// </summary>
    [Fact]
    public void Stars_light_up_when_the_bar_reaches_them()
    {
        var screen = Open(Cells + "goal score 90000 | moves 9 | stars 1900 1950 2000");
        var stars = new List<GameScreenEventType>();
        Core.Get<SessionEventBus>()!.onGameScreenEvent += stars.Add;

        Session.score = 1900;
        Play(1);
        Assert.Equal(0.6f, screen.fillImage.Fill, 3);
        Assert.Equal(0.6f * screen.emptyFill.Width, screen.Stars[0].AnchoredPosition.X, 1);
        Assert.Single(stars, GameScreenEventType.GotStar);

        // A score far beyond the last star must leave the bar at 1. It passes two stars at once,
        // and both must be announced, which makes three events together with the earlier one.
        Session.score = 5000;
        Play(1);
        Assert.Equal(1, screen.fillImage.Fill);
        Assert.Equal(3, stars.Count(static it => it == GameScreenEventType.GotStar));
    }

    [Fact]
    public void A_star_that_comes_only_with_the_win_is_heard_too()
    {
        Open(Cells + "goal red 20 | moves 9 | stars 1900 1950 2000");
        var sounds = new List<string>();
        // Listening begins after Open, so a sound made while the screen was opening can't satisfy
        // the check.
        AudioAssistant.Asked += sounds.Add;
        Session.StartRoutine(Session.YouWin());
        Play(0.1);
        Assert.Contains("Star1", sounds);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_waits_for_the_pet_to_go_and_come_is_told_even_if_there_is_none(bool hasPet)
    {
        var screen = Open(Cells + "goal red 20 | moves 9");
        if (hasPet) screen.SetCatView(CatView.GetNew());
        screen.catView?.SetCat(PetBody.CreateStandIn());
        int told = 0;
        // The three moves are chained through their callbacks and take 0.3 + 0.3 + 0.5 = 1.1
        // seconds, which fits into the 1.5 played. One lost callback would leave the count at 0,
        // and a repeated one would raise it above 1.
        screen.MoveCatDown(0.3f, () => screen.MoveCatUp(0.3f, () => screen.MoveCatLeft(0.5f, () => told++)));
        Play(1.5);
        Assert.Equal(1, told);
    }

    /// <summary>Players who know where a booster is find it there again.</summary>
    [Fact]
    public void The_boosters_stand_in_the_same_places_with_and_without_a_plate()
    {
        // Putting fish among the colours in place of purple is what brings the plate into the
        // level. The first screen is destroyed before the second is opened, and ToList runs both
        // levels once, so that later reads of the list don't open them again.
        var places = new[] { Cells, Cells.Replace("purple", "fish") }.Select(static cells =>
        {
            var screen = Open(cells + "goal red 20 | moves 9");
            Play(1);
            var place = (screen.Plate!.IsEnabled, screen.boosterManager.buttons[0].Node.Position);
            screen.Node.DestroyNow();
            return place;
        }).ToList();
        // Both expected entries use the position from the first level, so only the state of the
        // plate may differ.
        Assert.Equal([(false, places[0].Position), (true, places[0].Position)], places);
    }

    [Fact]
    public void Buttons_plate_and_boosters_stand_apart_below_the_board()
    {
        var screen = Open(Cells.Replace("purple", "fish") + "goal red 20 | moves 9");
        Area[] row = [AreaOf(screen.Part<Button>("Speed").Node), AreaOf(screen.Plate.Node),
            AreaOf(screen.boosterManager.buttons[0].Node)];
        // An overlap would give a negative gap. With the left gap above 60 and a difference below
        // 20, the right one is above 40 as well.
        float left = row[1].Left - row[0].Right, right = row[2].Left - row[1].Right;
        Assert.True(left > 60 && MathF.Abs(left - right) < 20, $"The gaps are {left} and {right}");
        Assert.True(row[1].Top < AreaOf(screen.BoardPlace.Node).Bottom);

        // Converts a node's own rectangle to world space, so that nodes with different parents can
        // be compared.
        static Area AreaOf(Node node) => node.Rect!.Local.Transformed(node.ToWorld);
    }

    /// <summary>
    /// The windows range from a tall one to one five times as wide as high, with two close
    /// neighbours at ratios of 0.74 and 0.75.
    /// </summary>
    [Theory]
    [InlineData(540, 960)]
    [InlineData(740, 1000)]
    [InlineData(750, 1000)]
    [InlineData(2000, 400)]
    public void Everything_has_its_place_in_any_window(int width, int height)
    {
        var screen = Open(Cells + "goal red 200 green 200 | moves 99");
        Screen.SetWindow(width, height);
        Play(0.1);

        foreach (var label in screen.Node.GetAllBelow<Label>())
        {
            // The bounds go from the label to the world and then through the camera that shows
            // this label. In the result the window spans 0 to 1 on both axes, whatever its size in
            // pixels.
            var area = label.LocalBounds.Transformed(label.Node.ToWorld * Camera.Showing(label.Node)!.ToViewport);
            Assert.True(area is { Left: >= 0, Right: <= 1, Bottom: >= 0, Top: <= 1 }, $"'{label.Text}' lies at {area}");
        }
        var (board, top) = (screen.BoardPlace, screen.Top);
        // The board's upper edge may not rise above the lower edge of the top bar, with one unit
        // of tolerance. The minimum height rules out a layout that avoids overlap by shrinking the
        // board's place.
        float boardTop = board.Node.FromLocal(new(0, board.Local.Top)).Y;
        Assert.InRange(boardTop, 0, top.Node.FromLocal(new(0, top.Local.Bottom)).Y + 1);
        Assert.True(board.Height > 1200);
    }

    /// <summary>Rounding differs from pixel to pixel.</summary>
    [Theory]
    [InlineData(7, 7)]
    [InlineData(7, 8)]
    [InlineData(7, 9)]
    [InlineData(8, 8)]
    [InlineData(8, 9)]
    [InlineData(9, 7)]
    [InlineData(9, 9)]
    public void The_board_fits_its_place_in_every_window(int columns, int rows)
    {
        var screen = Open(LevelOf(columns, rows));
        Play(1);
        // Tries 201 neighbouring widths, with two frames for the layout to settle after a change.
        for (int width = 530; width <= 730; width++)
        {
            Screen.SetWindow(width, 960);
            GameLoop.Step(2);
            var (board, place) = (AreaOfBoard(), ScreenAreaOf(screen.BoardPlace.Node));
            // Both corners inside means that the whole board is inside. The next check demands
            // over 65% of the place in at least one direction, so a tiny board can't pass.
            Assert.True(place.Contains(board.Min) && place.Contains(board.Max), $"{width}: {board} is not in {place}");
            Assert.True(board.Width > 0.65f * place.Width || board.Height > 0.65f * place.Height, $"{width}: {board}");
        }
    }

    /// <summary>
    /// The loss happens at a width of 720 and the window returns to 540 only afterwards. A board
    /// that stopped following on defeat would keep its size for 720 and differ from the first
    /// measurement.
    /// </summary>
    [Fact]
    public void The_board_of_a_lost_level_follows_the_window_behind_the_popup()
    {
        Open(LevelOf(9, 9));
        Screen.SetWindow(540, 960);
        Play(1);
        var before = AreaOfBoard();
        Screen.SetWindow(720, 960);
        Play(0.1);
        Session.GameLose();
        Screen.SetWindow(540, 960);
        Play(0.1);
        Assert.Equal(before, AreaOfBoard());
    }

    [Fact]
    public void The_light_for_the_last_toy_shines_where_the_toy_is()
    {
        Open("goal toys 1 | moves 5 | colours red green blue yellow | exit 0,0..2,0\nb r g\ng r b\nr toy r");
        // The toy's node is taken before the wait, while the toy is still known to be in its slot.
        var toy = ChipAt(1, 0).Node;
        StepUntil(static () => Nodes.Named("fx-target-hit") != null);
        // Light and toy are seen by different cameras, so their world positions can't be compared
        // directly. Both are turned into screen positions, which may be at most 1 apart.
        var cameras = Core.Get<CameraManager>()!;
        var light = cameras.main.WorldToScreen(Nodes.Named("fx-target-hit")!.Position);
        Assert.InRange(Vector2.Distance(light, cameras.board.WorldToScreen(toy.Position)), 0, 1);
    }

    static string LevelOf(int columns, int rows)
    {
        // Nine cells are 17 characters with their spaces, and n columns need 2n - 1 of them: 7
        // columns take 13 and end in r. More than 9 columns would run past the end of the text and
        // throw.
        string row = string.Join(' ', Enumerable.Repeat("r g b", 3))[..(2 * columns - 1)];
        return string.Concat(Enumerable.Range(0, rows).Select(y => (y % 2 == 0 ? row : row.Replace('r', 'y')) + "\n"))
            + "goal red 200 | moves 99 | colours purple pink lemon darkblue";
    }

    static Area AreaOfBoard()
    {
        var camera = Core.Get<CameraManager>()!.board;
        // Slot positions are centres, so half a slot is added outwards at the lowest and the
        // highest slot to reach the board's outer edges.
        var corner = new Vector2(ProjectParameters.SlotOffset / 2);
        return Area.Between(camera.WorldToScreen(SlotAt(0, 0).Node.Position - corner),
            camera.WorldToScreen(SlotAt(Slot.AllWidth - 1, Slot.AllHeight - 1).Node.Position + corner));
    }

    /// <summary>
    /// The pairs of rows mark the limits: a simple hint is last shown at level 29 and a fish combo
    /// at level 6, while a mix is still shown at 30. The starting swap must take away a visible
    /// hint; where none was shown, the last check holds already.
    /// </summary>
    [Theory]
    [InlineData(CatHintType.Simple, 29, true)]
    [InlineData(CatHintType.Simple, 30, false)]
    [InlineData(CatHintType.Mix, 30, true)]
    [InlineData(CatHintType.FishCombo, 6, true)]
    [InlineData(CatHintType.FishCombo, 7, false)]
    public void The_pet_helps_as_much_as_the_level_allows(CatHintType type, int level, bool isShown)
    {
        var screen = Open("r flower bird g\ng r r b\ngoal red 20 | moves 9 | colours yellow purple pink lemon", level);
        var solution = new Solution { color = ChipColor.Red, mix = type == CatHintType.Mix };
        solution.chips.AddRange([ChipAt(1, 1), ChipAt(2, 1)]);
        screen.ShowHint(type, new Move { from = new(1, 1), to = new(2, 1), solution = solution });
        Play(4);
        Assert.Equal(isShown, screen.IsHintShown);

        Core.Get<SessionEventBus>()!.ChipSwapInit();
        Assert.False(screen.IsHintShown);
    }

    /// <summary>
    /// Moving the red chip from (1, 0) to (1, 1) makes a row of three at height 1 and a column of
    /// three above it, which share one cell: 5 chips. The solution also lists (2, 2), the sixth,
    /// and this one must not be drawn.
    /// </summary>
    [Fact]
    public void The_pet_shows_a_T_as_a_T_even_if_more_chips_go_with_it()
    {
        var screen = Open("g r g b\ny r r g\nr b r y\ng r g b\ngoal red 20 | moves 9 | colours purple pink lemon");
        Session.BlockHint = true;
        var solution = new Solution { color = ChipColor.Red };
        solution.chips.AddRange(
            [ChipAt(1, 0), ChipAt(0, 1), ChipAt(2, 1), ChipAt(1, 2), ChipAt(2, 2), ChipAt(1, 3)]);
        screen.ShowHint(CatHintType.CrossComboT, new Move { from = new(1, 0), to = new(1, 1), solution = solution });
        Play(4);
        Assert.Equal(5, Nodes.First<CrossComboCatHintUI>()!.chips[0].Children.Count);
    }

    [Fact]
    public void The_pet_forgets_a_move_whose_chips_go_while_it_thinks()
    {
        var screen = Open($"{Cells}goal red 20 | moves 9");
        Session.BlockHint = true;
        var solution = new Solution { color = ChipColor.Red };
        solution.chips.AddRange([ChipAt(0, 2), ChipAt(1, 1), ChipAt(2, 1)]);
        screen.ShowHint(CatHintType.CrossCombo, new Move { from = new(0, 2), to = new(0, 1), solution = solution });
        // The chip goes right after the hint is asked for and before time passes, so the solution
        // is complete when asked and broken by the time the hint would appear.
        ChipAt(2, 1).DestroyChip();
        Play(4);
        Assert.False(screen.IsHintShown);
    }

    /// <summary>
    /// The swap completes b b b in the lowest row. What falls makes r r r there, and then the third
    /// cell decides: g gives g g g and a third match, while y ends the chain at two.
    /// </summary>
    [Theory]
    [InlineData("g", 9, 3, true)]
    [InlineData("y", 9, 2, false)]
    [InlineData("g", 1, 3, true)]
    [InlineData("g", 9, 3, false, "lesson")]
    [InlineData("g", 9, 3, false, "pet")]
    public void Three_matches_after_one_swap_are_praised_unless_a_lesson_or_the_pet_follows(
        string third, int moves, int matches, bool isPraised, string follows = "")
    {
        var screen = Open($"""
            y p k y
            p g g k
            {third} r b p
            b b r r
            goal score 900000 | moves {moves} | colours lemon darkblue darkgreen yellow pink purple
            """);
        var praises = screen.Node.GetBelow<ComboFeedback>()!.texts;
        bool seen = false;
        // The lesson exists before the swap, whereas the pet's turn is imitated later, when the
        // last expected match has been counted.
        if (follows == "lesson") new Node("Lesson").Add(new TargetEntry());
        Chip.Swap(ChipAt(2, 0), Side.Top, swipeSpeed: 1);
        for (int frame = 0; frame < 60 * 8; frame++)
        {
            GameLoop.Step();
            if (follows == "pet" && Session.matchCount == matches) Session.ChangeState(SessionAssistant.State.Booster);
            // A praise comes and goes within the 480 frames, so a sighting is remembered rather
            // than looked for at the end.
            seen |= praises.Any(static style => style.text.Node.Active);
        }
        Assert.Equal((isPraised, matches), (seen, Session.matchCount));
    }

    [Fact]
    public void A_swap_during_a_praise_starts_a_new_count()
    {
        var screen = Open("""
            y p k y
            p g g k
            g r b p
            b b r r
            goal score 900000 | moves 9 | colours lemon darkblue darkgreen yellow pink purple
            """);
        var praises = screen.Node.GetBelow<ComboFeedback>()!.texts;
        bool IsPraising() => praises.Any(static style => style.text.Node.Active);
        Chip.Swap(ChipAt(2, 0), Side.Top, swipeSpeed: 1);
        while (!IsPraising()) GameLoop.Step();

        // Lays r r b at the bottom with a red chip above the blue one, so that the next swap makes
        // a sure match whatever fell in before.
        Put(0, 0, ChipColor.Red);
        Put(1, 0, ChipColor.Red);
        Put(2, 0, ChipColor.Blue);
        Put(2, 1, ChipColor.Red);
        Chip.Swap(ChipAt(2, 0), Side.Top, swipeSpeed: 1);
        while (IsPraising()) GameLoop.Step();
        // The count runs on from the first three, so 4 or 5 means that one or two matches
        // followed. That is too few for praise, though the total is above three.
        Assert.InRange(Session.matchCount, 4, 5);
        for (int frame = 0; frame < 60 * 4; frame++)
        {
            GameLoop.Step();
            Assert.False(IsPraising());
        }

        static void Put(int column, int row, ChipColor color)
        {
            // The old chip is looked up before the new one takes its cell, and released last
            // because its position is still needed.
            var old = ChipAt(column, row);
            Core.Get<FieldAssistant>()!.GetNewSimpleChip(new(column, row), old.Node.Position, color, notify: false);
            old.Release();
        }
    }

    /// <summary>
    /// Without a tap the banner must still be there after 2.95 seconds and be gone after 3.10.
    /// Cancelled at once, it must be gone after 0.20, and the check at 0.05 is waived because it
    /// may already have left.
    /// </summary>
    [Theory]
    [InlineData(1, false, 3.0)]
    [InlineData(2, true, 3.0)]
    [InlineData(2, true, 0.1)]
    public void A_tap_hurries_the_banner(int level, bool offersTap, double ends)
    {
        Open(Cells + "goal score 900000 | moves 9", level);
        var banner = Helpers.CreateInstance<TargetReachedUI>(Footprint.TargetReached)!;
        using var tap = new CancellationTokenSource();
        banner.StartRoutine(banner.Animate(tap.Token));
        Assert.Equal(offersTap, banner._tapToContinue.Active);
        if (ends < 1) tap.Cancel();

        Play(ends - 0.05);
        Assert.True(banner._ribonAnim.Node.Active || ends < 1);
        Play(0.15);
        Assert.False(banner._ribonAnim.Node.Active);
    }
}
