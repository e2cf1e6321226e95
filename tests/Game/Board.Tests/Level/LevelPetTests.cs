using Purlpaws.Tests.Match3;
using CatHintType = Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws.Tests.Screens;

/// <summary>How the pet takes part in a level, and that it is in nobody's way.</summary>
public class LevelPetTests : BoardTest
{
    readonly GameUI screen;

    /// <summary>
    /// The name of the clip that runs at this moment, or null when none runs. It needs the view and
    /// the skeleton that the constructor provides.
    /// </summary>
    string? Clip => screen.catView!.catSpineView!.anim.Current()?.Clip;

    public LevelPetTests()
    {
        // The order counts here: Fill reads the level that Start has set up, and SetCat needs the
        // view that SetCatView has put in place.
        new Node("Texts").Add(new LocalizationAssistant());
        // The goal of 900000 points is far beyond what one blast brings, so no test wins the level
        // by accident.
        Start("""
            goal score 900000 | moves 9 | colours yellow purple pink lemon darkblue | stars 5000 7000 9000
            r g b g r
            g multi multi b g
            b g r r b
            """);
        // Keeps the session from giving hints of its own, so the hints that are measured are those
        // a test asks for.
        Session.BlockHint = true;
        screen = Helpers.CreateInstance<GameUI>(GameUI.Template)!;
        screen.Fill(new LevelProfileAsset(1, "", Game.CurrentLevel!));
        screen.SetCatView(CatView.GetNew());
        screen.catView!.SetCat(PetBody.CreateStandIn());
        Play(0.2);
    }

    [Fact]
    public void The_last_moves_stand_out_and_worry_the_pet_until_there_are_more()
    {
        // Five moves are few enough for worry and ten, further down, are not. The 0.6 seconds let
        // the mark fade fully in or out.
        Session.movesCount = 5;
        Play(0.6);
        Assert.Equal(("MOOD_WORRIED", 1), (Clip, screen.FewMoves.Alpha));
        // The expression gives the group above the counter only if it is faded, and null
        // otherwise. A failure thus reports the faded group itself.
        Assert.Null(screen.MovesCounter.GetAbove<CanvasGroup>() is { Alpha: < 1 } faded ? faded : null);

        Session.movesCount = 10;
        Play(0.6);
        Assert.Equal((CatTemper.Calm, 0), (screen.catView!.Temper, screen.FewMoves.Alpha));
        Assert.StartsWith("IDLE", Clip);
    }

    [Fact]
    public void Its_joy_lasts_as_long_as_a_blast()
    {
        // Swaps the two multi chips in the middle line, which sets off a long blast.
        Chip.Swap(ChipAt(1, 1), Side.Right, swipeSpeed: 1);
        Play(0.4);
        // Looks at each frame while the session is busy, because a short fall back to idling would
        // be missed by a check at the end.
        for (; Session.IsBusy; GameLoop.Step()) Assert.DoesNotContain("IDLE", Clip);
        Play(2);
        Assert.Equal(CatTemper.Calm, screen.catView!.Temper);
    }

    [Theory]
    [InlineData("EMOTION_1_OOOH")]
    [InlineData("EMOTION_5_EXPLODE")]
    [InlineData("EMOTION_5_EXPLODE2")]
    [InlineData("EMOTION_9_WIN")]
    [InlineData("IDLE_MIX_MOVE2")]
    [InlineData("PLATE_ACTIVATE")]
    public void Its_ears_stay_in_the_window_when_it_jumps(string clip)
    {
        var figure = screen.catView!.catSpineView!.anim;
        float top = screen.Top.Node.Position.Y;
        // A jump is high for a few frames only, so the bounds are checked in each of them until
        // the clip is done.
        for (var jump = figure.Play(clip)!; !jump.IsDone; GameLoop.Step()) Assert.InRange(figure.Bounds.Top, 0, top);
    }

    [Theory]
    [InlineData(540, 960)]
    [InlineData(720, 960)]
    public void Neither_its_hints_nor_a_gain_cover_a_counter_or_the_pet(int width, int height)
    {
        Screen.SetWindow(width, height);
        var solution = new Solution { color = ChipColor.Red };
        // These are the two r in the last line of the layout, as y counts from the bottom. They
        // match the colour of the solution.
        solution.chips.AddRange([ChipAt(2, 0), ChipAt(3, 0)]);
        var figure = screen.catView!.Node.GetBelow<Skeleton>()!;
        Node[] counters = [screen.MovesCounter, screen.targetHandler.scoreTarget.valueRoot!];
        foreach (var type in (CatHintType[])[CatHintType.FiveInARow, CatHintType.CrossCombo, CatHintType.SimpleButton])
        {
            screen.ShowHint(type, new Move { from = new(2, 0), to = new(3, 0), solution = solution });
            Play(3);
            // The gain is shown while the hint is still there, so both are measured in the crowded
            // case.
            screen.ShowScore(2300);
            Play(0.3);
            var gain = AreaOf(screen.scoreShower.Node);
            Assert.False(AreaOf(screen.emptyFill.Node).Overlaps(gain));
            foreach (var over in (Area[])[AreaOf(Nodes.First<CatHintUI>()!.Node), gain])
            {
                Assert.DoesNotContain(counters, node => AreaOf(node).Overlaps(over));
                Assert.False(figure.Bounds.Overlaps(over), $"{type} lies on the pet");
            }
            // The gain is at its widest while it swells, so its left edge must still lie inside
            // the window.
            Assert.True(ScreenAreaOf(screen.scoreShower.Node).Left > 0, "A gain swells out of the screen");
        }
    }

    [Theory]
    [InlineData(540, 9)]
    [InlineData(540, 7)]
    [InlineData(570, 7)]
    [InlineData(580, 9)]
    [InlineData(620, 9)]
    [InlineData(660, 9)]
    [InlineData(660, 7)]
    [InlineData(700, 9)]
    [InlineData(720, 9)]
    public void Its_hints_lie_between_the_pet_and_a_full_board_in_every_window(int width, int columns)
    {
        const float smallest = 0.5f;
        Screen.SetWindow(width, 960);
        // Replaces the board of the constructor by nine full rows. The cut keeps 2 * columns - 1
        // characters, chips and blanks: 13 for seven columns, 17 for nine. The two alternating
        // lines never put equal chips above one another and hold no three in a row, so nothing
        // matches at the start.
        Start("goal score 900000 | moves 9 | colours yellow purple pink lemon darkblue | stars 5000 7000 9000\n"
            + string.Join('\n', Enumerable.Range(0, 9).Select(y =>
                (y % 2 == 0 ? "r g b g r g b g r" : "g b r r g b r b g")[..(2 * columns - 1)])));
        Play(0.5);
        var solution = new Solution { color = ChipColor.Red };
        solution.chips.AddRange([ChipAt(2, 0), ChipAt(3, 0)]);
        // The upper edge of the board, moved into the coordinates in which AreaOf measures.
        // Heights grow upwards here, so a hint is clear of the board when its bottom is not below
        // this value.
        float board = screen.Top.Node.Position.Y - Screen.Height + Core.Get<GameCamera>()!.BoardTop;
        foreach (var type in (CatHintType[])[CatHintType.FiveInARow, CatHintType.CrossCombo, CatHintType.SimpleButton])
        {
            screen.ShowHint(type, new Move { from = new(2, 0), to = new(3, 0), solution = solution });
            Play(3);
            var hint = AreaOf(Nodes.First<CatHintUI>()!.Node);
            // The anchor is scaled down where room is short. Half size is the limit, so a hint may
            // not be fitted in by making it tiny.
            Assert.True(screen._hintAnchor.Node.LocalScale.X >= smallest, $"{type} is too small to be seen");
            Assert.True(hint.Bottom >= board, $"{type} reaches {board - hint.Bottom} over the board");
            Assert.False(AreaOf(screen.emptyFill.Node).Overlaps(hint), $"{type} lies on the score's line");
            Assert.False(screen.catView!.Node.GetBelow<Skeleton>()!.Bounds.Overlaps(hint), $"{type} lies on the pet");
        }
    }

    /// <summary>
    /// Carries the node's own rectangle through its transform, so scale and the place of its
    /// parents are included. The node must have a Rect.
    /// </summary>
    static Area AreaOf(Node node) => node.Rect!.Local.Transformed(node.ToWorld);

    [Fact]
    public void Its_ribbons_go_when_the_goal_is_reached()
    {
        // Exactly the goal from the constructor's layout, so reaching it is enough and it need not
        // be passed.
        Session.score = 900000;
        Play(2);
        Assert.All(screen._catFrameRibbons, static ribbon => Assert.Equal(0, ribbon.Alpha));
    }
}
