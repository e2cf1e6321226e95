/*
 * Plays the lessons on the board as a pupil would and checks that they complete their quests and
 * hand back the cells, hints, boosters and buttons they had held. A test comes to its level
 * through Enter, or starts a Stage there when it needs a certain seed or window. It then waits for
 * each overlay before it acts, because a lesson may show several in turn. AwaitEnd waits until no
 * lesson is left, and AssertAllIsGivenBack then looks at the board and the controls.
 */
using Purlpaws.Abilities;

namespace Purlpaws.Tests;

public sealed class BoardLessonTests : GameTest
{
    /// <summary>
    /// Enter starts the game here and only then goes to the level under test. Tests that bring
    /// their own lesson stay on this level.
    /// </summary>
    const string WithoutLessons = "12";

    static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    static Game Level => Core.Get<SceneManager>()!.GetScene<Game>()!;
    /// <summary>
    /// A lesson locks a cell by switching off its collider. An empty list thus means a locked
    /// board, and a free board has as many entries as slots.
    /// </summary>
    static List<int2> OpenCells =>
        Slot.GetAll(static slot => slot.slotCollider.Enabled).ConvertAll(static it => it.coord);

    /// <summary>A chip that a hint makes swell.</summary>
    static Chip? Hinted => Slot.GetAll(static slot => slot.chip?.Node.LocalScale.X > 1.02f).FirstOrDefault()?.chip;

    /// <param name="steps">'p' follows the pointer, 'm' is any move, 'f' the match that sets the bird off.</param>
    [Theory]
    [InlineData(1, "pm", "first_match first_goal")]
    [InlineData(2, "p", "first_flower")]
    [InlineData(3, "p", "first_button")]
    [InlineData(4, "pf", "first_bird first_flight")]
    [InlineData(5, "pp", "first_multicolour_chip first_multicolour_swap")]
    [InlineData(7, "ppm", "pin_lesson first_boxes")]
    [InlineData(8, "p", "first_mix")]
    [InlineData(13, "pp", "basket_lesson")]
    [InlineData(27, "ppp", "paw_lesson")]
    [InlineData(46, "m", "first_belts")]
    [InlineData(96, "m", "first_minute")]
    [InlineData(126, "m", "first_score")]
    [InlineData(130, "m", "first_mittens")]
    [InlineData(151, "m", "first_fireworks")]
    [InlineData(171, "m", "first_needles")]
    [InlineData(181, "m", "first_cakes")]
    [InlineData(189, "m", "first_acorns")]
    public void Following_a_level_s_lessons_completes_them_and_gives_all_back(int level, string steps, string quests)
    {
        Enter(level);
        // A lesson may have a booster used, so the number at the end shows whether the player has
        // paid for it.
        int boosters = CountBoosters();

        foreach (char step in steps)
        {
            // Each step has an overlay of its own. Level 4 with "pf" follows the pointer at the
            // first one, and swipes from (4, 1) to (4, 2) at the second.
            Pupil.AwaitOverlay();
            if (step == 'p') Pupil.FollowPointer();
            else if (step == 'm') Pupil.Move();
            else Swipe(new int2(4, 1), new int2(4, 2));
        }
        AwaitEnd();

        // The name is passed along as the message, so a failure tells which quest is still open.
        Assert.All(quests.Split(' '), static name => Assert.True(IsCompleted(name), name));
        Assert.Equal(boosters, CountBoosters());
        AssertAllIsGivenBack();
    }

    /// <summary>
    /// The board depends on the seed, but the taught move must not. Four seeds are tried for each
    /// level.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(8)]
    public void The_taught_move_is_there_with_every_seed_and_is_the_only_one(int level)
    {
        for (int seed = 1; seed <= 4; seed++)
        {
            using var stage = new Stage(level: $"{level}", seed: seed, lessons: true);
            AwaitTurn();
            Pupil.AwaitOverlay();

            // A level can hold several swap lessons; the one that isn't waiting is being shown.
            var (from, to) = Nodes.All<SwapLesson>().Single(static lesson => !lesson.IsWaiting).Swipe;
            // Strict equivalence allows no further cell: the two of the swap are open and the rest
            // are locked.
            Assert.Equivalent(new[] { from, to }, OpenCells, strict: true);
            if (level > 1) StepUntil(static () => Core.Get<GameUI>()!.IsHintShown, seconds: 3);
        }
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(5)]
    public void The_hint_of_the_taught_move_does_not_cover_the_words(int level)
    {
        // The narrow window leaves the least room beside the words, so an overlap would show here
        // first.
        using var stage = new Stage(WindowShape.Narrow, $"{level}", lessons: true);
        AwaitTurn();
        Pupil.AwaitOverlay();
        StepUntil(static () => Core.Get<GameUI>()!.IsHintShown, seconds: 3);
        // The hint may still be moving when it first counts as shown, so its area is measured a
        // second later.
        Play(1);

        Assert.False(ScreenAreaOf(Pupil.Overlay!._text.Node).Overlaps(ScreenAreaOf(Nodes.First<CatHintUI>()!.Node)));
    }

    [Fact]
    public void The_picture_stays_beside_the_words_for_as_long_as_they_do()
    {
        using var stage = new Stage(level: "3", seed: 1, lessons: true);
        AwaitTurn();
        Pupil.AwaitOverlay();
        var (words, picture) = (Pupil.Overlay!, Nodes.First<CatHintUI>()!.Node);

        var (from, to) = Nodes.All<SwapLesson>().Single(static lesson => !lesson.IsWaiting).Swipe;
        Swipe(from, to);
        // Stops at the first frame in which either of them goes or the picture starts to shrink.
        // If the picture were first, the words would still be alive and the check would fail.
        StepUntil(() => !words.IsAlive() || !picture.IsAlive() || picture.LocalScale.X < 1);
        Assert.False(words.IsAlive());
    }

    [Fact]
    public void What_opens_during_a_lesson_lies_over_it()
    {
        using var stage = new Stage(level: "1", seed: 1, lessons: true);
        AwaitTurn();
        Pupil.AwaitOverlay();
        // The first pointer is followed to reach the second overlay, under which the player may
        // use the menu.
        Pupil.FollowPointer();
        StepUntil(static () => Pupil.Overlay == null);
        Pupil.AwaitOverlay();
        Play(1);

        var menu = CurtainMenuUI.Current!;
        Tap(menu.curtainMenuButton);
        Play(2);
        // What lies foremost in the middle of the screen must be the menu, not the lesson's veil.
        // The question below has to pass the same check.
        Assert.Equal(menu.Node, Front.ViewAt(Engine.Screen.Size / 2));
        PressBack();
        Play(2);
        Assert.Equal(ECurtainMenuStatus.Closed, menu.MenuStatus);

        var question = Helpers.CreateInstance<ResolveSaveDataUI>(Footprint.PopupResolveSave)!;
        question.ShowComparison(new PersistedData(), new PersistedData(), isNewGame: false);
        Play(1);
        Assert.Equal(question.Node, Front.ViewAt(Engine.Screen.Size / 2));
    }

    /// <summary>The line comes as the first match has fallen, and a quick hand is at the next one already.</summary>
    [Fact]
    public void A_click_that_was_meant_for_the_board_selects_a_chip_and_leaves_the_line_to_be_read()
    {
        using var stage = new Stage(level: "1", seed: 1, lessons: true);
        AwaitTurn();
        Pupil.AwaitOverlay();
        Pupil.FollowPointer();
        StepUntil(static () => Pupil.Overlay == null);
        StepUntil(static () => Pupil.Overlay != null);
        // A tenth of a second is too short to have read the line, so this click counts as one for
        // the board.
        Play(0.1);
        // The place comes from a move that exists, so there is a chip to select.
        var place = PlaceOfCell(Session.FindMoves(calcPotential: false)[0].from);
        TapAt(place);
        Play(1);
        Assert.NotNull(Slot.activeSlot);
        Assert.NotNull(Pupil.Overlay);
        // The same tap a second later is meant for the line and ends it.
        TapAt(place);
        Play(1);
        Assert.Null(Pupil.Overlay);
    }

    [Fact]
    public void After_the_line_about_purple_hearts_the_hint_shows_some()
    {
        // Otherwise the hint would be the last of the moves, which isn't purple on this board.
        using var stage = new Stage(level: "1", seed: 1, lessons: true);
        AwaitTurn();
        Pupil.AwaitOverlay();
        Pupil.FollowPointer();
        StepUntil(static () => Pupil.Overlay == null);
        Pupil.AwaitOverlay();

        // While the line stands no chip may swell, or the hint would come before the player has
        // read it.
        Play(2);
        Assert.Null(Hinted);
        // The counter of moves lies off the board, so this tap ends the line without touching a
        // chip.
        TapAt(ScreenAreaOf(Core.Get<GameUI>()!.MovesCounter).Center);
        StepUntil(static () => Hinted != null, seconds: 5);
        // An overlay may remain for the hint, but not one with words.
        Assert.False(Pupil.Overlay is { HasText: true });
        Assert.Equal(ChipColor.Purple, Hinted!.color);
    }

    [Fact]
    public void The_tap_that_ends_the_line_about_the_bird_leaves_no_chip_swollen()
    {
        Enter(4);
        Pupil.AwaitOverlay();
        Pupil.FollowPointer();
        StepUntil(static () => Pupil.Overlay == null);
        Pupil.AwaitOverlay();

        // The tap must come while a chip is swollen, as only then could it be left in that size.
        StepUntil(static () => Hinted != null, seconds: 5);
        TapAt(ScreenAreaOf(Core.Get<GameUI>()!.MovesCounter).Center);
        StepUntil(static () => Pupil.Overlay == null, seconds: 1);
        StepUntil(static () => Hinted == null, seconds: 2);
    }

    [Fact]
    public void The_first_bird_flies_to_what_the_goal_wants_as_the_line_says()
    {
        // The bird's target may differ from seed to seed, so one lucky board would prove little.
        for (int seed = 1; seed <= 8; seed++)
        {
            using var stage = new Stage(level: "4", seed: seed, lessons: true);
            AwaitTurn();
            Pupil.AwaitOverlay();
            Pupil.FollowPointer();
            StepUntil(static () => Pupil.Overlay == null);
            Pupil.AwaitOverlay();

            ChipColor? struck = null;
            var bird = Chip.GetAll(static chip => chip.chipType == ChipType.Bird).Single();
            ((Bird)bird.logic!).OnFlightStart += () =>
                struck = Chip.GetAll(chip => chip != bird && chip is { destroying: true, slot: not null })
                    .Single().color;
            Swipe(new int2(4, 1), new int2(4, 2));
            StepUntil(() => struck != null);
            // The message names the seed, with which a failing board can be built again.
            Assert.True(Game.CurrentLevel!.IsTargetColor(struck!.Value), $"seed {seed}: {struck}");
        }
    }

    [Fact]
    public void The_pet_goes_on_thinking_of_the_bird_when_the_window_changes()
    {
        Enter(4);
        Pupil.AwaitOverlay();
        Pupil.FollowPointer();
        StepUntil(static () => Pupil.Overlay == null);
        Pupil.AwaitOverlay();

        StepUntil(static () => Core.Get<GameUI>()!.IsHintShown, seconds: 3);
        // The hint is gone one step after the change of size, and then has to come back by itself.
        Screen.SetWindow(1280, 960);
        GameLoop.Step();
        Assert.False(Core.Get<GameUI>()!.IsHintShown);
        StepUntil(static () => Core.Get<GameUI>()!.IsHintShown, seconds: 3);
    }

    /// <summary>
    /// Here the line has been waited for, so the first tap on a cell only ends it. The second tap
    /// on the same cell selects the chip.
    /// </summary>
    [Fact]
    public void The_tap_that_ends_a_line_selects_no_chip()
    {
        Enter(1);
        Pupil.AwaitOverlay();
        Pupil.FollowPointer();
        StepUntil(static () => Pupil.Overlay == null);
        Pupil.AwaitOverlay();

        var cell = PlaceOfCell(new int2(2, 3));
        TapAt(cell);
        Play(1);
        Assert.Null(Slot.activeSlot);
        TapAt(cell);
        Assert.NotNull(Slot.activeSlot);
    }

    [Fact]
    public void A_swipe_that_ends_a_line_leaves_no_other_chip_selected()
    {
        Enter(1);
        Pupil.AwaitOverlay();
        Pupil.FollowPointer();
        // Between the two overlays the player has the turn for a moment, and a chip selected then
        // stays so when the line appears.
        StepUntil(static () => Pupil.Overlay == null && IsPlayersTurn);
        TapAt(PlaceOfCell(new int2(2, 3)));
        var selected = Slot.activeSlot!;
        Pupil.AwaitOverlay();
        Assert.Same(selected, Slot.activeSlot);

        Pupil.Move();
        Play(1);
        Assert.Null(Slot.activeSlot);
        // The field and the mark on the chip are separate: the slot could be forgotten while its
        // chip still looks selected.
        Assert.False(selected.look!.SelectionMark.Enabled);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(7)]
    [InlineData(9)]
    public void A_lesson_that_is_cut_short_gives_all_back_and_comes_again(int level)
    {
        Enter(level);
        Pupil.AwaitOverlay();

        // Destroying the node ends the lesson without completing its quest, so no step of the
        // lesson itself can tidy up afterwards.
        Nodes.First<BoardLesson>()!.Node.Destroy();
        AwaitEnd();
        AssertAllIsGivenBack();

        // The quest is still open, so the lesson must appear again. This time it is cut short by
        // going to another level, which has to give back just as much.
        LevelWay.Enter(level);
        Pupil.AwaitOverlay();
        LevelWay.Enter(12);
        AssertAllIsGivenBack();
    }

    [Fact]
    public void A_quest_that_is_completed_before_the_goals_have_been_shown_leaves_no_lesson_behind()
    {
        Enter(12);
        LevelWay.Open(8);
        // The lesson is already there while the popup with the goals is open, but it hasn't begun.
        // Completing its quest now must take it away before it locks anything.
        StepUntil(static () => Nodes.First<BoardLesson>() != null);

        QuestOf("first_mix").ForceComplete();
        AwaitTurn();
        Play(2);

        AssertAllIsGivenBack();
    }

    [Fact]
    public void A_booster_that_is_put_back_can_be_taken_up_again()
    {
        Enter(7);
        Pupil.AwaitOverlay();
        Pupil.FollowPointer();

        // Putting the booster back leads to the step before. Thus the pointer is followed three
        // times in all, though the lesson has two steps.
        Core.Get<IBoosterLogic>()!.Cancel();
        Pupil.FollowPointer();
        Pupil.FollowPointer();

        Assert.True(IsCompleted("pin_lesson"));
    }

    [Fact]
    public void A_multicolour_chip_is_taught_wherever_it_was_made()
    {
        Enter(12);
        // The chip's first lesson would limit the board to its own swap. With its quest completed
        // and the lesson on the level removed, the chip can be made elsewhere.
        QuestOf("first_multicolour_chip").ForceComplete();
        LevelWay.Enter(5);
        Nodes.First<BoardLesson>()!.Node.Destroy();
        // These cells are in column 0, but the chip will be made in column 3. The lesson must go
        // by where the chip is and not by its own coordinates.
        Give(new MatchMulticolorSecondEntry
        {
            _firstCoord = new(0, 7), _secondCoord = new(0, 6), _bigCircleParams = new(),
            _textParams = TutorialUIParams.Sized(1240, 250),
        }, "first_multicolour_swap");

        Swipe(new int2(3, 4), new int2(3, 3));
        Pupil.AwaitOverlay();
        Pupil.FollowPointer();
        AwaitEnd();

        Assert.True(IsCompleted("first_multicolour_swap"));
    }

    [Fact]
    public void The_words_make_room_for_a_multicolour_chip_that_has_fallen_behind_them()
    {
        Enter(12);
        QuestOf("first_multicolour_chip").ForceComplete();
        LevelWay.Enter(5);
        Swipe(new int2(3, 4), new int2(3, 3));
        StepUntil(static () => ChipAt(3, 3)?.chipType == ChipType.MultiColorBomb);
        // The chip is made in row 3. Without the three below it, it falls to row 0.
        for (int row = 0; row < 3; row++) ChipAt(3, row)!.DestroyChip();

        Pupil.AwaitOverlay();
        Assert.Equal(0, Nodes.All<SwapLesson>().Single().Swipe.From.y);
        Pupil.FollowPointer();
        AwaitEnd();
        Assert.True(IsCompleted("first_multicolour_swap"));

        static Chip? ChipAt(int x, int y) => Slot.GetSlot(new int2(x, y))!.chip;
    }

    /// <summary>
    /// With TailOnBowl the plate is used without a tap, so there is nothing to teach. The other two
    /// wait for the player.
    /// </summary>
    [Theory]
    [InlineData(6, AbilityType.TailOnBowl, false)]
    [InlineData(6, AbilityType.None, true)]
    [InlineData(40, AbilityType.ExtraFlowerOnStart, true)]
    public void The_first_full_plate_that_waits_for_a_tap_has_a_lesson(int level, AbilityType chosen, bool waits)
    {
        Enter(level);
        // Level 6 has a lesson before this one, and it is played through. On the other level the
        // quest about the fish is completed by force, or its lesson could come first.
        if (level == 6)
        {
            Pupil.AwaitOverlay();
            Pupil.Move();
        }
        else
        {
            QuestOf("first_fish").ForceComplete();
        }
        StepUntil(static () => Pupil.Overlay == null && IsPlayersTurn);
        var (plate, ability) = (FishBowl.InPlay!, chosen == AbilityType.None ? null : new Ability { Type = chosen });
        // The ability is set both for the player and on the plate, as the plate in play was made
        // before the choice.
        UserStats.Current.SelectedActiveAbility = ability;
        plate.SetupAbility(ability);

        plate.CollectFish(plate.Capacity, animated: false);
        if (waits)
        {
            Pupil.AwaitOverlay();
            // While the lesson asks for the tap, no cell may take a move.
            Assert.Empty(OpenCells);
            Pupil.FollowPointer();
        }
        StepUntil(() => plate.UsagesCount == 1);
        AwaitEnd();

        Assert.Equal(waits, IsCompleted("first_plate"));
        AssertAllIsGivenBack();
    }

    [Fact]
    public void The_plates_lesson_comes_again_if_the_level_ends_before_the_tap()
    {
        Enter(38);
        QuestOf("first_fish").ForceComplete();
        // The first visit fills the plate and loses before the tap. The second must find the quest
        // untouched and show the lesson again.
        for (int visit = 0; visit < 2; visit++)
        {
            if (visit > 0) LevelWay.Enter(38);
            UserStats.Current.SelectedActiveAbility = null;
            Assert.Equal(Quest.State.None, QuestOf("first_plate").state);
            FishBowl.InPlay!.CollectFish(FishBowl.InPlay.Capacity, animated: false);
            Pupil.AwaitOverlay();
            LevelWay.LoseAndLeave();
        }
        Assert.False(IsCompleted("first_plate"));
    }

    [Fact]
    public void The_clock_waits_for_the_click_that_the_plates_lesson_asks_for()
    {
        AskForPlate(level: 98);
        // The level runs against time. After 8 seconds under the lesson the rest must be exactly
        // the same.
        float seconds = Session.timeLeft;
        Play(8);
        Assert.Equal(seconds, Session.timeLeft);

        Pupil.FollowPointer();
        AwaitEnd();
        Assert.True(IsCompleted("first_plate"));
        AssertAllIsGivenBack();
    }

    [Fact]
    public void A_lesson_lets_go_when_the_plate_that_it_asks_for_has_been_used()
    {
        AskForPlate(level: 40);
        // The call itself is the condition: it is repeated at each step until it reports that the
        // plate has been used. The lesson is then waiting for a tap that can't come.
        StepUntil(static () => FishBowl.InPlay!.UseBeforeLoss(), seconds: 2);
        AwaitEnd();
        AssertAllIsGivenBack();
    }

    [Fact]
    public void A_lesson_lets_go_when_its_swap_is_no_longer_there()
    {
        Enter(8);
        Pupil.AwaitOverlay();
        var (from, _) = Nodes.All<SwapLesson>().Single().Swipe;
        // Without this chip the taught swap can't be made, so a lesson that kept the other cells
        // locked would hold the player for good.
        Slot.GetSlot(from)!.chip!.DestroyChip();
        AwaitEnd();
        AssertAllIsGivenBack();
    }

    /// <param name="steps">A 'p' for each pointer that has to be followed before.</param>
    [Theory]
    [InlineData(1, "p")]
    [InlineData(4, "p")]
    [InlineData(6, "")]
    [InlineData(7, "pp")]
    [InlineData(9, "")]
    [InlineData(96, "")]
    public void Who_plays_freely_during_a_lesson_can_pause_and_sees_it_but_no_key_leaves(int level, string steps)
    {
        Enter(level);
        foreach (char _ in steps)
        {
            Pupil.AwaitOverlay();
            Pupil.FollowPointer();
        }
        // The old overlay has to go first, or the next wait would take it for the new one. Without
        // steps there was none, and this wait could miss the one that is shown.
        if (steps != "") StepUntil(static () => Pupil.Overlay == null);
        Pupil.AwaitOverlay();
        var menu = CurtainMenuUI.Current!;

        // The veil is made to catch taps for one check, since the pause must be reachable even
        // then.
        Pupil.Overlay!.SetBgRaycast(true);
        Assert.True(CanTap(menu.curtainMenuButton.Node), "The veil lies over the pause");
        Pupil.Overlay!.SetBgRaycast(false);
        Tap(menu.curtainMenuButton);
        Play(2);
        Assert.Equal(ECurtainMenuStatus.Opened, menu.MenuStatus);
        // The first press closes the menu. The second has nothing to close, and during a lesson it
        // must not ask whether to leave the level.
        PressBack();
        Play(2);
        Assert.Equal(ECurtainMenuStatus.Closed, menu.MenuStatus);
        PressBack();
        Play(1);
        Assert.Null(Nodes.First<QuitLevelUI>());
    }

    [Theory]
    [InlineData(9)]
    [InlineData(13)]
    public void The_back_key_closes_the_popup_with_the_goals_also_before_a_lesson(int level)
    {
        Enter(12);
        var popup = LevelWay.Open(level);
        // Both are there at once: the popup waits for the player and the lesson for its turn. The
        // key belongs to the popup and leads back to the map.
        StepUntil(() => popup.IsWaitingForPlayer && Nodes.First<BoardLesson>() != null);
        Play(1);
        PressBack();
        AwaitScreen(SceneName.Map);
    }

    [Fact]
    public void The_ring_lies_around_the_chip_to_click_and_not_on_it()
    {
        Enter(13);
        Pupil.AwaitOverlay();
        Pupil.FollowPointer();
        // The distance between two neighbouring cells is the width of one on this screen.
        float cell = PlaceOfCell(new(5, 2)).X - PlaceOfCell(new(4, 2)).X;
        // The ring may change its size, so it is measured at each of 60 frames. Narrower than a
        // cell it would lie on the chip, and wider than one and a half it would reach over the
        // neighbours.
        for (int frame = 0; frame < 60; frame++)
        {
            GameLoop.Step();
            Assert.InRange(ScreenAreaOf(Pupil.Overlay!.WhiteCircle.Node).Width, cell, 1.5f * cell);
        }
    }

    [Fact]
    public void Who_pauses_to_choose_another_language_can_read_the_line_in_it()
    {
        Enter(1);
        Pupil.AwaitOverlay();
        Pupil.FollowPointer();
        StepUntil(static () => Pupil.Overlay == null);
        Pupil.AwaitOverlay();
        var pause = CurtainMenuUI.Current!.curtainMenuButton;

        Tap(pause);
        Play(2);
        // Arabic is written from right to left, so the change mirrors the screen as well as the
        // words.
        Core.Get<LocalizationAssistant>()!.LearnLanguage("Arabic");
        // The second tap on the same button closes the menu. It must not end the line, which the
        // player hasn't read in the new language.
        TapAt(ScreenAreaOf(pause.Node).Center);
        Play(2);
        Assert.Equal(ECurtainMenuStatus.Closed, CurtainMenuUI.Current!.MenuStatus);
        Assert.True(Pupil.Overlay is { HasText: true });
        // The goals have changed sides.
        Assert.True(ScreenAreaOf(Pupil.Overlay.WhiteCircle.Node).Center.X > Engine.Screen.Width / 2);

        TapAt(ScreenAreaOf(Core.Get<GameUI>()!.MovesCounter).Center);
        Play(1);
        Assert.Null(Pupil.Overlay);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void A_press_on_a_lines_speaker_leaves_the_line_there(int level)
    {
        Assert.SkipUnless(SystemVoice.Exists, "This system has no voice");
        Enter(level);
        // The speaker is there only when reading aloud is switched on.
        AccessibilitySamples.Settings.ViewModel.SetTtsEnabled(true);
        Pupil.AwaitOverlay();
        Pupil.FollowPointer();
        StepUntil(static () => Pupil.Overlay == null);
        Pupil.AwaitOverlay();

        Tap("Speaker");
        Play(1);
        Assert.True(Pupil.Overlay is { HasText: true });
        // A tap elsewhere still ends the line, so the speaker alone is the exception.
        TapAt(ScreenAreaOf(Core.Get<GameUI>()!.MovesCounter).Center);
        Play(1);
        Assert.Null(Pupil.Overlay);
    }

    [Fact]
    public void A_lines_speaker_covers_no_cell_of_a_wide_board()
    {
        Assert.SkipUnless(SystemVoice.Exists, "This system has no voice");
        Enter(26);
        AccessibilitySamples.Settings.ViewModel.SetTtsEnabled(true);
        Pupil.AwaitOverlay();
        Play(1);
        var (last, neighbour) = (PlaceOfCell(new(8, 0)), PlaceOfCell(new(7, 0)));
        // The lower edge of the bottom row is half a cell below its centre. The speaker's top must
        // not reach above it.
        float foot = last.Y - (last.X - neighbour.X) / 2;
        Assert.InRange(ScreenAreaOf(Nodes.Named("Speaker")!).Top, 0, foot);
    }

    [Fact]
    public void A_swap_that_the_board_does_not_have_blocks_nothing()
    {
        Enter(12);

        // The two cells aren't neighbours, so there is no such swap. The lesson has to end by
        // itself instead of locking the board to wait for it.
        Give(new MatchSimpleHighlighted
        {
            _firstCoord = new(1, 1), _secondCoord = new(4, 4), _centerCoord = new(1, 1), _bigCircleParams = new(),
        }, "first_toys");
        AwaitEnd();

        AssertAllIsGivenBack();
    }

    [Fact]
    public void A_highlighted_cell_locks_the_board_until_its_quest_is_completed()
    {
        Enter(12);

        Give(new HighlightSlotEnrty { _targetCoord = new(3, 3), _withHint = true }, "first_toys");
        Play(1);
        // The highlighted cell is locked as well: it is shown, not played.
        Assert.Empty(OpenCells);

        QuestOf("first_toys").ForceComplete();
        AwaitEnd();
        AssertAllIsGivenBack();
    }

    /// <summary>Fills the plate, and waits for the lesson that asks to click it.</summary>
    void AskForPlate(int level)
    {
        // The quest about the fish is completed first, so that filling the plate doesn't bring its
        // lesson. Without an ability the plate waits for a click.
        Enter(level);
        QuestOf("first_fish").ForceComplete();
        UserStats.Current.SelectedActiveAbility = null;
        FishBowl.InPlay!.CollectFish(FishBowl.InPlay.Capacity, animated: false);
        Pupil.AwaitOverlay();
    }

    void Enter(int level)
    {
        // The first turn has to be reached before going on, so the level under test is entered
        // from a running game.
        StartGame(WithoutLessons, lessons: true);
        AwaitTurn();
        LevelWay.Enter(level);
    }

    static void Give(BoardLesson lesson, string quest)
    {
        // The lesson needs its node and its quest before it runs, as it ends with the quest.
        new Node("Lesson").Add(lesson).questGuid = QuestOf(quest).guid;
        lesson.Execute();
    }

    static void AwaitEnd()
    {
        // A lesson may be gone while chips still fall, so the player's turn is awaited too. Two
        // more seconds let what is fading disappear before a test looks for remains.
        StepUntil(static () => Nodes.First<BoardLesson>() == null && IsPlayersTurn, seconds: 20);
        Play(2);
    }

    static Quest QuestOf(string name) => Core.Get<QuestManager>()!.GetQuest(new Tables().GuidOf($"quest/{name}"))!;

    static bool IsCompleted(string quest) => QuestOf(quest).state == Quest.State.Completed;

    /// <summary>
    /// A booster that the player has never had is missing from the inventory and counts as 0.
    /// </summary>
    static int CountBoosters() => Level.GetBoosterManager()!.buttons
        .Sum(static it => Core.Get<Inventory>()!.GetBooster(it.boosterType)?.quantity ?? 0);

    static void AssertAllIsGivenBack()
    {
        Assert.False(TutorialController.IsAnyTutorialShowing);
        Assert.Null(Nodes.First<TutorialUI>());
        // Comparing with the number of slots finds even one cell that stayed locked.
        Assert.Equal(Slot.GetAll().Count, OpenCells.Count);
        Assert.False(Session.BlockHint);
        Assert.True(CurtainMenuUI.Current!.curtainMenuButton.Enabled);
        Assert.All(Level.GetBoosterManager()!.buttons, static booster =>
        {
            // A booster the player hasn't unlocked was disabled before the lesson, so it must be
            // so again; only the available ones may be enabled.
            Assert.Equal(Core.Get<ItemDB>()!.IsItemAvailable(booster.itemGuid, out _), booster.button.Enabled);
            Assert.False(booster.InTutorial);
        });
    }
}
