/*
 * Tests the planner that steers refills, on running boards. Most tests start a level, choose a
 * steering and call PlayMove, which returns the boards foreseen during the move; they then compare
 * these, or what fell, with the live board. Others look at what turns the planner on: earlier
 * losses, a level's setting, a developer's switch. Steering is held in static overrides and in the
 * session's tracker data, so it is set after the level has started and before the first move.
 */
using static Purlpaws.SessionAssistant;

namespace Purlpaws.Tests.Match3;

public sealed class PlannerTests : SteeringTest
{
    /// <summary>
    /// The text ends with a line break, so a test can append further settings as a line of their
    /// own. Forty or eighty moves neither use up the 99 moves nor are likely to reach 999 reds. The
    /// board has seven columns and six rows, counted from the bottom, so y 5 is the top row.
    /// </summary>
    const string Plain = """
        goal red 999 | moves 99 | colours red green blue yellow purple
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .

        """;

    public static TheoryData<string> TestBoards =>
        [.. Directory.GetFiles(Path.Combine(LevelFiles.Folder, "test"), "*.txt")
            .Select(static file => Path.GetFileNameWithoutExtension(file))];

    [Theory]
    [MemberData(nameof(TestBoards))]
    public void No_question_changes_the_board_and_steered_moves_come_to_rest(string board)
    {
        Start(LevelFiles.Read($"test/{board}")!);
        for (int turn = 0; turn < 4 && !IsOver; turn++)
        {
            Steer(turn % 2 == 0 ? ConfigOverride.Easy : ConfigOverride.Hard);
            StepUntil(static () => Session.IsPlayersTurn);
            var move = Session.FindMoves()[0];
            // Taken before the questions and compared after them, while no frame runs in between,
            // so a difference can come only from the planner's calls.
            var before = Fingerprint();

            Assert.Equal(0, Session.DD.GravitySteps());
            Assert.NotEmpty(Session.FindMovesDD());
            Session.FillBranchFlySlotIndexes([], 0);
            Session.DD.Work(move, Session.lastMovementId, Session.GetDDConditionResult()!.Value, choiceData: null);
            Session.DD.CalcMoveWithAutomatches(move, Session.lastMovementId);

            Assert.Equal(before, Fingerprint());
            PlayMove();
        }

        // A tuple compares by value, even as an object. The spawn lists are counted too, because
        // chips queued in a generator would change later refills without showing on the board.
        // Slots without a generator give null, which Sum skips.
        static object Fingerprint() => (DescribeLiveBoard(), Session.GetGameData(), Session.lastMovementId,
            Session.eventCount, Slot.allIndexed.Sum(static slot => slot?.slotGenerator?.spawnList.Count));
    }

    [Theory]
    [InlineData(ConfigOverride.Easy)]
    [InlineData(ConfigOverride.Hard)]
    public void The_cascade_ends_on_the_board_that_was_planned(ConfigOverride steering)
    {
        const int moves = 40;
        Start(Plain);
        Steer(steering);
        int asPlanned = 0;
        // The last run counts, as it foresees the end of the cascade. A move without a run gives
        // an empty list, which doesn't match the pattern and so counts as not planned. At least 30
        // of the 40 must agree.
        for (int i = 0; i < moves; i++)
            if (PlayMove() is [.., var foreseen] && foreseen == DescribeLiveBoard()) asPlanned++;

        // Not all: the planner's blasts take no time, and on the live board chips fall between them.
        Assert.InRange(asPlanned, moves * 3 / 4, moves);
    }

    [Fact]
    public void Gaps_behind_a_portal_are_foreseen_to_fill()
    {
        Start(LevelFiles.Read("test/portals")!);
        foreach (var slot in Slot.GetAll(static slot => slot.coord is { x: > 3, y: 0 })) slot.chip = null;
        Session.DD.GravitySteps();

        // The live gaps are still open, as no frame has run since they were made; the planner's
        // own gravity must have filled them.
        Assert.DoesNotContain(Slot.GetAll(), static slot => !Session.DD.MainState.HasChip(slot.index));
    }

    [Fact]
    public void An_easier_board_offers_specials_more_often_than_chance_and_a_harder_one_less()
    {
        // Each count starts a new board and plays 80 moves, so the three can be compared directly.
        var (easier, unsteered, harder) =
            (CountOffers(ConfigOverride.Easy), CountOffers(ConfigOverride.Off), CountOffers(ConfigOverride.Hard));

        Assert.True(easier > unsteered && unsteered > harder, $"{easier}, {unsteered}, {harder}");

        static int CountOffers(ConfigOverride steering)
        {
            Start(Plain);
            Steer(steering);
            return Enumerable.Range(0, 80).Count(static _ =>
            {
                PlayMove();
                // More than three chips in a match make a special. A turn counts once, however
                // many such moves it offers.
                return Session.FindMoves().Exists(static move => move.solution!.count > 3);
            });
        }
    }

    [Theory]
    [InlineData(ConfigOverride.Easy)]
    [InlineData(ConfigOverride.Hard)]
    public void A_generator_keeps_to_its_colours(ConfigOverride steering)
    {
        Start(Plain + "gen 3,5 chips only red blue green");
        Steer(steering);
        var planned = new HashSet<ChipColor>();
        Core.Get<SessionEventBus>()!.onChipCreate += (type, color, coord) =>
        {
            if (type == ChipType.SimpleChip && coord == new int2(3, 5)) planned.Add(color);
        };
        for (int i = 0; i < 40; i++) PlayMove();

        // A set has no order, so the colours are sorted by their enum value, not by their place in
        // the level's text. All three must have come, and no other.
        Assert.Equal([ChipColor.Red, ChipColor.Green, ChipColor.Blue], planned.Order());
    }

    [Fact]
    public void A_planned_thimble_comes_once()
    {
        // All seven generators of the top row may drop thimbles, so a plan that overlooked the
        // limit could bring several at once.
        Start(Plain + "thimbles 1\ngen 0,5..6,5 chips thimbles");
        Steer(ConfigOverride.Hard);
        int most = 0;
        for (int i = 0; i < 10; i++)
        {
            PlayMove();
            most = Math.Max(most, Thimble.ActiveCount);
        }
        Assert.Equal(1, most);
    }

    [Theory]
    [InlineData("", false, true)]
    [InlineData("planner off", false, false)]
    [InlineData("", true, false)]
    public void A_level_or_a_developer_can_switch_the_planner_off(string setting, bool isDisabled, bool isSteered)
    {
        Start(Plain + setting);
        Session.playerTrackerData = new PlayerTrackerData();
        // No steering is forced here; three replays are what gives the planner cause to run, so
        // that each switch has something to stop.
        Session.playerTrackerData.Track(TrackerConditionOption.LevelReplays_StarsHunt, 3, increment: false);
        _ddDisabledOverride = isDisabled;

        Assert.Equal(isSteered, PlayMove().Count > 0);
    }

    [Fact]
    public void Nothing_is_planned_before_the_first_move()
    {
        Start(Plain);
        Steer(ConfigOverride.Easy);
        ChipAt(3, 3).DestroyChip();
        Play(3);

        // The gap has been refilled up to the top, yet without a single run of the planner.
        Assert.True(SlotAt(3, 5).hasChip);
        Assert.Equal(0, Session.ddWorkCount);
    }

    [Fact]
    public void After_three_losses_the_game_steers_for_the_player()
    {
        StartGame().SkipToMap();
        // The pass number equals the losses so far: the first game must be unsteered, the fourth
        // steered towards easier.
        for (int losses = 0; losses <= 3; losses++)
        {
            Tap("Tab play");
            AwaitTurn();
            int runs = PlayMove().Count;
            if (losses == 0) Assert.Equal(0, runs);
            if (losses == 3)
            {
                Assert.True(runs > 0);
                Assert.Equal(TrackerConditionType.Easier, Session.GetDDConditionResult()?.type);
            }
            LevelWay.LoseAndLeave();
        }
    }

    [Fact]
    public void The_survey_writes_each_answer_beside_the_truth()
    {
        StartGame().SkipToMap();
        Tap("Tab play");
        AwaitTurn();
        _ddConfigOverride = ConfigOverride.Hard;
        var survey = DDRandomizer.Create();
        int moves = Session.movesCount;
        Answer("None");
        LevelWay.LoseAndLeave();
        (Game.CurrentLevelNumber, Game.CurrentLevelSplit) = (1, "a,b");
        Answer("Easy");

        // The second split holds a comma and is therefore quoted, or it would spread over two
        // columns; the first is empty and leaves its column blank.
        Assert.Equal(
            $"Level,Split,Answer,Result,IsWin,MovesLeft\n1,,None,Hard,False,0\n1,\"a,b\",Easy,Hard,False,{moves}\n",
            File.ReadAllText(survey.ResultsPath));

        void Answer(string answer)
        {
            survey.MakeSurveyUI();
            Play(1);
            Tap(answer);
            Play(1);
            Tap("Close");
            Play(1);
        }
    }
}
