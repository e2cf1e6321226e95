/*
 * Checks the golden fish race from joining to payment, partly in a running game and partly on bare
 * objects such as LocalRace. The game tests go to the map, join through helpers, record a catch
 * and then move the clock, restart or crash the stage. Afterwards they read the participation, the
 * standings or the popups on the screen. Where a test announces the race again after a restart, it
 * does so before it goes to the map. The tests on bare objects use a fixed seed and fixed dates,
 * so their races can be repeated exactly.
 */
using Purlpaws.GoldenFishes;
using static Purlpaws.Tools.Angler;

namespace Purlpaws.Tests.Events;

public sealed class GoldenFishesTests : GameTest
{
    static int Coins => Core.Get<Inventory>()!.CoinsItem.quantity;

    /// <summary>
    /// Searches the rows on the screen at every call, so it is null while the board has no row for
    /// the player.
    /// </summary>
    static Fisher? Me => Nodes.All<Fisher>().Find(static row => row.IsMe);

    /// <summary>
    /// Expects exactly one gift of coins: Single throws if there is none or more than one, and also
    /// if the gifts are null.
    /// </summary>
    static int CoinsIn(GoldenFishesRewardDto[]? gifts) =>
        gifts!.Single(static gift => gift.itemGuid == GuidHelper.CoinsGUID).quantity;

    /// <summary>
    /// Distinct folds equal skins together, so a result with one name means that all fish on the
    /// screen wear that skin.
    /// </summary>
    static string[] FishSkins => [.. Nodes.All<GoldenFishesSkeletonSwitcher>()
        .Select(static fish => fish.Node.Get<SpineChipAnimation>()!.skeleton.Skin).Distinct()];

    /// <summary>
    /// A place gets the gift with the highest targetPlace that is not above it. Place 10 lies past
    /// 4 but before 11 and gets the gift of 4, place 50 gets that of 11, and place 0 lies before
    /// every band and gets null.
    /// </summary>
    [Theory]
    [InlineData(0, null)]
    [InlineData(1, 2)]
    [InlineData(3, 1)]
    [InlineData(10, 4)]
    [InlineData(50, 0)]
    public void A_place_gets_the_gift_of_its_band(int place, int? band)
    {
        // The bands are out of order on purpose, and 3 occurs twice. The quantity is the index in
        // this list, so place 3 giving 1 shows that the first of two equal bands counts.
        int[] firstPlaces = [11, 3, 1, 3, 4];
        var race = new GoldenFishesEventInfo(new()
        {
            rewardConditions = [.. firstPlaces.Select(static (first, index) =>
                new GoldenFishesRewardConditionDto { targetPlace = first, rewards = [new() { quantity = index }] })],
        });
        Assert.Equal(band, race.GetRewards(place)?[0].quantity);
    }

    [Fact]
    public void The_first_win_joins_and_shows_the_board()
    {
        StartGame().SkipToMap();
        AwaitRace();
        LevelWay.Enter(Level);
        // The player has not joined yet, so the level still has plain fish and its win brings no
        // points. That is why the board starts at place 21 with 0.
        Assert.Equal(["fish"], FishSkins);
        LevelWay.Win(stars: 1);
        LevelWay.PressNext();
        LevelWay.Await<GoldenFishesLeaderboardPopup>(2);
        Assert.Equal((21, 0), (Me!.Place, Me.Points));
        Tap("Play");
        Play(1);
        Assert.Null(Nodes.First<GoldenFishesLeaderboardPopup>());
    }

    [Fact]
    public void Who_wants_to_see_only_dogs_still_races_with_the_own_cat()
    {
        StartGame().SkipToMap();
        // The setting hides cats, but the player's own row must still show the red cat.
        AccessibilitySamples.Settings.ViewModel.SetCatsVisible(false);
        OpenBoard(levels: 0);
        Assert.Equal(UIConfig.CatPreviewHelper.GetCatPreview(GuidHelper.CAT_RED_GUID), Me!.Part<Image>("Pet").Sprite);
    }

    [Fact]
    public void The_board_leads_into_a_golden_level_whose_catch_is_sent_and_a_replay_is_plain()
    {
        StartGame().SkipToMap();
        OpenBoard(levels: 0);
        Tap("Play");
        AwaitScreen(SceneName.Game);
        Play(2);
        Assert.Null(Nodes.First<GoldenFishesLeaderboardPopup>());
        PressPlay();
        AwaitTurn();
        Assert.Equal(["golden_fish"], FishSkins);

        Catch(17);
        LevelWay.Win(stars: 1);
        LevelWay.Await<GameWinUI>(1);
        Assert.Equal(17, Standings().Single(static row => row.IsMe).Score);
        // Once the score has arrived, nothing may be left in the progress, or it could be sent a
        // second time.
        Assert.Empty(Fishes._Participation!.progress!);

        // The level has been won by now, so entering it again shows plain fish although the race
        // goes on.
        LevelWay.Enter(Level);
        Assert.Equal(["fish"], FishSkins);
    }

    /// <summary>
    /// The counter depends on the level and the warning on the catch. With no fish caught the
    /// counter shows without a warning, and level 15 has neither.
    /// </summary>
    [Theory]
    [InlineData(Level, 5, true, true)]
    [InlineData(Level, 0, true, false)]
    [InlineData(15, 0, false, false)]
    public void A_level_counts_golden_fish_if_it_has_any_and_warns_of_losing_those_that_were_caught(
        int level, int caught, bool counts, bool warns)
    {
        StartGame().SkipToMap();
        Join();
        Shopper.Become(level, coins: 0);
        LevelWay.Enter(level);
        Assert.Equal(counts, Nodes.First<GameUI>()!._goldenFishesCounterParent.Active);
        Catch(caught);
        Assert.Equal(warns, LevelWay.RunOutOfMoves()._isGoldenFishes);
    }

    [Fact]
    public void After_the_race_nothing_warns_of_losing_its_fish()
    {
        StartGame().SkipToMap();
        Join();
        LevelWay.Enter(Level);
        Catch(12);
        // The race ends in the middle of the level, so the 12 fish are worth nothing more and
        // losing them needs no warning.
        AwaitEnd();
        Assert.False(LevelWay.RunOutOfMoves()._isGoldenFishes);
    }

    [Fact]
    public void A_first_win_joins_also_if_the_game_ends_during_the_feast()
    {
        var stage = StartGame();
        stage.SkipToMap();
        AwaitRace();
        LevelWay.Enter(Level);
        // Starts the win directly and crashes the stage a second later, before the player has gone
        // through the screens that follow. The participation must exist all the same after the
        // next start.
        Core.Get<SessionAssistant>()!.GameWin();
        Play(1);
        stage.Crash();
        stage.SkipToMap();
        Assert.NotNull(Fishes._Participation?.gfId);
    }

    [Fact]
    public void A_catch_that_is_sent_only_after_the_end_still_decides_the_place()
    {
        StartGame().SkipToMap();
        // The catch is only recorded and not sent. 5000 points are enough for the first place, but
        // only if they are delivered before the place is worked out.
        Join()._Participation!.RecordProgress(5000, Level, false);
        AwaitEnd();
        Assert.Equal(1, Fishes._Participation!.prevGfPlace);
    }

    [Fact]
    public void A_player_whose_save_has_come_to_another_backend_goes_on_in_the_race()
    {
        StartGame().SkipToMap();
        AwaitRace();
        ExpectError("404", "PutScore");
        // Replaces the board with one that the backend does not know, so sending the score first
        // fails with 404. The game must then find its way to a valid board and deliver the 17
        // points there.
        Fishes.UpdateOrCreateGfParticipation(Fishes.ActiveGoldenFishes!.Id!, "board of another backend");
        Fishes._Participation!.RecordProgress(17, Level, false);
        Fishes.SendScore();
        Play(1);
        Assert.Equal(17, Standings().Single(static row => row.IsMe).Score);
    }

    [Fact]
    public void A_game_that_ends_during_the_feast_keeps_the_catch()
    {
        var stage = StartGame();
        stage.SkipToMap();
        Join();
        Shopper.Become(level: 42, coins: 0);
        LevelWay.Enter(42);
        Catch(17);
        // The catch has to outlast a crash one second into the win, and the next start must send
        // it without any help.
        Core.Get<SessionAssistant>()!.GameWin();
        Play(1);
        stage.Crash();
        stage.SkipToMap();
        Play(1);
        Assert.Equal(17, Standings().Single(static row => row.IsMe).Score);
    }

    [Fact]
    public void A_catch_made_while_another_is_on_its_way_is_kept_through_a_restart()
    {
        var stage = StartGame();
        stage.SkipToMap();
        var mine = Join()._Participation!;
        mine.RecordProgress(10, 36, false);
        Fishes.SendScore();
        // No time passes between SendScore and this line, so the first 10 points are still on
        // their way. Clearing all progress on arrival would lose the 20, and clearing none would
        // send the 10 twice. Only 10 + 20 = 30 is right.
        mine.RecordProgress(20, 37, false);
        Play(1);
        Shopper.Become(level: 40, coins: 0);
        stage.Restart();
        Announce();
        stage.SkipToMap();
        Play(1);
        Assert.Equal(30, Standings().Single(static row => row.IsMe).Score);
    }

    /// <summary>
    /// After four days the board is shown first and its Reward button leads to the gift. After nine
    /// days the gift popup comes without the board.
    /// </summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(9, false)]
    public void A_race_that_ended_while_the_player_was_away_pays_once(int daysAway, bool showsBoard)
    {
        var stage = StartGame();
        stage.SkipToMap();
        Join(levels: 200);
        stage.Restart(TimeSpan.FromDays(daysAway));
        Announce();
        stage.SkipToMap();
        if (showsBoard)
        {
            LevelWay.Await<GoldenFishesLeaderboardPopup>(2);
            Tap("Reward");
        }
        LevelWay.Await<GoldenFishRewardPopup>(4);
        // Both numbers are read before the claim, as the gift may no longer be available after it.
        int before = Coins, gift = CoinsIn(Fishes.GetRewardDtos());
        Tap("Claim");
        Play(1);
        // A second claim must change nothing, so the coins rise by one gift only.
        Fishes.ClaimRewards();
        Assert.Equal(before + gift, Coins);
        Assert.Null(Nodes.First<GoldenFishesLeaderboardPopup>());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void What_a_gift_holds_is_told_beside_its_row_and_within_the_list(int row)
    {
        StartGame().SkipToMap();
        OpenBoard(levels: 200);
        var fisher = Nodes.All<Fisher>().ElementAt(row);
        fisher.ShowRewards();
        Play(0.1);
        var bubble = ScreenAreaOf(fisher.Node.GetBelow<GoldenFishRewardHint>()!.Bubble.Node);
        Assert.False(bubble.Overlaps(ScreenAreaOf(fisher.Node)));
        var list = ScreenAreaOf(fisher.Node.GetAbove<ScrollView>()!.Viewport.Node);
        // Both are upright rectangles, so it is enough that two opposite corners of the bubble lie
        // in the list.
        Assert.True(list.Contains(bubble.Min) && list.Contains(bubble.Max));
    }

    [Fact]
    public void After_a_race_the_ribbon_leads_to_its_gift_and_the_levels_lose_their_mark()
    {
        StartGame().SkipToMap();
        Join(levels: 200);
        MapVisit.ArriveAt(Level);
        // Waits for the mark first; otherwise its absence after the race would prove nothing.
        StepUntil(IsLevelMarked, 5);

        AwaitEnd();
        Play(0.5);
        Assert.False(IsLevelMarked());
        var ribbon = Nodes.First<MapSceneUI>()!.GoldenFishesRibbon;
        // The badge stays on the ribbon while a gift waits. Once it is claimed, the whole ribbon
        // goes.
        Assert.True(ribbon._badge.Node.Active);
        Fishes.ClaimRewards();
        Play(0.5);
        Assert.False(ribbon.Node.Active);
    }

    [Fact]
    public void Races_that_end_again_after_a_wrong_date_pay_nothing_more()
    {
        // An older save holds a single paid race in this field, and it has to count as paid like
        // those in the list.
        var mine = new GoldenFishesParticipation { paidGfId = "paid in an older save" };
        string[] ended = ["pond", "lake", "pond", "lake", "paid in an older save", "sea"];
        // The filter changes mine as it goes, so the races run one after another. Pond and lake
        // pay at their first end only, and the race from the older save does not pay at all.
        Assert.Equal(["pond", "lake", "sea"], ended.Where(race =>
        {
            mine.SetupParticipation(race, "board");
            mine.OnEventOver();
            mine.SetMyPlace(1);
            bool pays = mine.CanClaimReward();
            mine.ClaimReward();
            return pays;
        }));
    }

    [Fact]
    public void Who_sees_the_end_of_a_race_that_was_paid_before_gets_nothing_for_it_nor_its_place_in_the_next()
    {
        StartGame().SkipToMap();
        OpenBoard(levels: 200);
        var mine = Fishes._Participation!;
        // Marks the running race as paid before it ends, as if its end had been seen once already.
        mine.paidGfIds.Add(mine.gfId!);
        MoveClock(Fishes.ActiveGoldenFishes!.End.AddSeconds(1) - UnbiasedTime.ServerTime);
        Play(5);
        Assert.DoesNotContain(Nodes.All<KitButton>(), static button => button.Node.Name == "Reward");
        PressBack();
        Play(1);
        Assert.Null(Nodes.First<GoldenFishesLeaderboardPopup>());

        Join();
        AwaitEnd();
        // The second race was joined without a win, so its place must be 21 and not the good place
        // left from the first.
        Assert.Equal(21, mine.prevGfPlace);
    }

    [Fact]
    public void A_gift_that_nobody_took_is_paid_before_the_next_race_has_one()
    {
        StartGame().SkipToMap();
        Join(levels: 200);
        int gift = CoinsIn(Fishes.ActiveGoldenFishes!.GetRewards(place: 1));
        AwaitEnd();
        Join();
        AwaitEnd();
        // Nobody claims the first gift, yet the coins equal it by the end of the second race. That
        // race is then the one whose place, 21, is kept.
        Assert.Equal((21, gift), (Fishes._Participation!.prevGfPlace, Coins));
    }

    [Fact]
    public void Without_a_connection_the_board_can_be_tried_again_or_left()
    {
        StartGame().SkipToMap();
        Join();
        // Marks the info graphics as seen, so that they do not come up in place of the board.
        Stage.AwaitSave().importantData.gfInfoGraphicsWasShown = true;
        Connection.SetOfflineModeForSeconds(3);
        Fishes.ShowGoldenFishesLeaderboard();
        LevelWay.Await<NetworkErrorPopup>(2);
        // Four seconds outlast the three without a connection, so the retry can succeed.
        Play(4);
        Nodes.First<NetworkErrorPopup>()!.retryButton.Click();
        StepUntil(static () => Me != null, awaited: "the board has its rows");

        // This time the connection stays away for longer than the test needs, so cancelling is the
        // only way out.
        Connection.SetOfflineModeForSeconds(60);
        MoveClock(Fishes.ActiveGoldenFishes!.End.AddSeconds(1) - UnbiasedTime.ServerTime);
        LevelWay.Await<NetworkErrorPopup>(4);
        Nodes.First<NetworkErrorPopup>()!.cancelButton.Click();
        Play(2);
        Assert.Null(Nodes.First<GoldenFishesLeaderboardPopup>());
    }

    /// <summary>
    /// Every level brings 25 points: 14 levels make 350 and should end in the middle, 30 make 750
    /// and should end near the top.
    /// </summary>
    [Theory]
    [InlineData(0, 18, 21)]
    [InlineData(14, 4, 14)]
    [InlineData(30, 1, 3)]
    public void Whoever_wins_more_levels_ends_higher(int levels, int bestPlace, int worstPlace)
    {
        var places = new List<int>();
        for (int seed = 0; seed < 30; seed++)
        {
            var race = NewRace(seed);
            for (int level = 0; level < levels; level++) race.Add(new() { Level = level, Score = 25 });
            places.Add(race.Standings(race.End).Single(static row => row.IsMe).Rank);
        }
        // The place in one race depends on its seed, so the average of 30 races is judged.
        Assert.InRange(places.Average(), bestPlace, worstPlace);
    }

    [Fact]
    public void Rivals_fish_by_the_clock_until_the_end_whatever_the_player_catches()
    {
        var race = NewRace(seed: 7);
        var before = CatchesAfter(hours: 5);
        race.Add(new() { Level = 1, Score = 500 });
        Assert.Equal(before, CatchesAfter(hours: 5));

        var later = CatchesAfter(hours: 8);
        Assert.All(before, rival => Assert.True(later[rival.Key] >= rival.Value));
        // Within three hours some rivals must catch something, but not so many that they all seem
        // to move together.
        Assert.InRange(later.Count(rival => rival.Value > before[rival.Key]), 2, 15);
        // The race lasts 66 hours, so nothing may be added after that.
        Assert.Equal(CatchesAfter(hours: 66), CatchesAfter(hours: 500));

        // Rivals are told apart by the name of their cat, and ToDictionary throws if two of them
        // share one.
        Dictionary<string, int> CatchesAfter(int hours) => race.Standings(race.Start.AddHours(hours))
            .Where(static row => !row.IsMe).ToDictionary(static row => row.Cat.CatName, static row => row.Score);
    }

    [Fact]
    public void The_result_waits_until_the_curtain_has_gone()
    {
        StartGame().SkipToMap();
        Join(levels: 2);
        var screens = Core.Get<SceneManager>()!;
        screens.LoadScene(SceneName.Shop);
        AwaitScreen(SceneName.Shop);
        AwaitEnd();
        screens.LoadScene(SceneName.Map);
        // Stops at the first step in which the popup exists, so a popup that comes while the map
        // is still loading fails the check below.
        StepUntil(static () => Nodes.First<GoldenFishesLeaderboardPopup>() != null, seconds: 10);
        Assert.True(screens.IsSceneFullyLoaded);
    }

    [Fact]
    public void A_result_that_waits_for_another_popup_ends_with_a_game_that_starts_afresh()
    {
        StartGame().SkipToMap();
        Join(levels: 2);
        Core.Get<UIManager>()!.ShowPopup(Helpers.CreateInstance<BaseUI>(Footprint.InfoPopup)!);
        AwaitEnd();
        // The info popup is open, so this call has to wait and its task stays pending. Resetting
        // the app must cancel it, or the old result would turn up in the new game.
        var showing = Fishes.TryShowGoldenFishPopupAsync(canShowActive: false, default);
        Play(1);
        Assert.Null(Nodes.First<GoldenFishesLeaderboardPopup>());
        Helpers.ResetApp(ProjectScenes.splashSceneName);
        Play(0.3f);
        Assert.True(showing.IsCanceled);
        Assert.Null(Nodes.First<GoldenFishesLeaderboardPopup>());
    }

    [Fact]
    public void Who_joins_in_the_last_hours_does_not_win_with_one_level()
    {
        StartGame().SkipToMap();
        AwaitRace();
        // Three hours before the end the rivals have fished for most of the race, and one level
        // must not be enough to overtake them.
        MoveClock(Fishes.ActiveGoldenFishes!.End.AddHours(-3) - UnbiasedTime.ServerTime);
        Play(0.1);
        Join(levels: 1);
        AwaitEnd();
        Assert.InRange(Fishes._Participation!.prevGfPlace, 15, 21);
    }

    [Fact]
    public void Who_sets_the_date_back_to_before_the_race_has_not_won_it()
    {
        var stage = StartGame();
        stage.SkipToMap();
        Join(levels: 2);
        // Rivals fish by the clock, so at a date before the start they would have nothing and two
        // levels would win. The place must come out as it would at the real end.
        FalsifyDate(TimeSpan.FromDays(-20));
        stage.Restart();
        Announce();
        stage.SkipToMap();
        StepUntil(static () => Fishes.CanCollectRewardsForPreviousEvent, 5);
        Assert.InRange(Fishes._Participation!.prevGfPlace, 15, 21);
    }

    [Fact]
    public void A_race_that_a_wrong_date_had_ended_pays_the_place_at_its_true_end()
    {
        var stage = StartGame();
        stage.SkipToMap();
        Join(levels: 2);
        FalsifyDate(TimeSpan.FromDays(-20));
        // With the false date the race counts as ended. When the date is right again it goes on,
        // and the 200 levels won then must decide the place that is paid.
        Reopen();
        StepUntil(static () => Fishes.CanCollectRewardsForPreviousEvent, 5);
        FalsifyDate(TimeSpan.Zero);
        Reopen();

        Join(levels: 200);
        int gift = CoinsIn(Fishes.ActiveGoldenFishes!.GetRewards(place: 1)), before = Coins;
        AwaitEnd();
        Fishes.ClaimRewards();
        Assert.Equal(before + gift, Coins);

        void Reopen()
        {
            stage.Restart();
            Announce();
            stage.SkipToMap();
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(60)]
    public void Rivals_who_are_seen_together_are_of_many_breeds(int hours)
    {
        const int rowsInSight = 6;
        for (int seed = 0; seed < 30; seed++)
        {
            var race = NewRace(seed);
            string[] breeds = [.. race.Standings(race.Start.AddHours(hours))
                .Where(static row => !row.IsMe).Select(row => row.Cat.CatSkinItemId)];
            // Slides a window of six rows down the list and wants at least three breeds in each.
            // Twenty rivals, for example, would give 15 windows.
            for (int top = 0; top + rowsInSight <= breeds.Length; top++)
                Assert.True(breeds[top..(top + rowsInSight)].Distinct().Count() >= 3, $"race {seed}, from place {top}");
        }
    }

    [Fact]
    public void The_board_shows_the_pet_that_the_player_has_now_by_its_new_name()
    {
        StartGame().SkipToMap();
        Join();
        // The pet and its name change after joining, so the standings may not keep those from the
        // moment of joining.
        var pet = Outfitter.Adopt("cat_black");
        Core.Get<Character>()!.SetCurrentCatName("Tom");
        Assert.Equal(new() { CatSkinItemId = pet.baseGUID, CatName = "Tom" },
            Standings().Single(static row => row.IsMe).Cat);
    }

    [Theory]
    [InlineData(Level, true)]
    [InlineData(15, false)]
    public void The_map_promises_golden_fish_only_where_there_are_any(int level, bool isMarked)
    {
        StartGame().SkipToMap();
        Join();
        MapVisit.ArriveAt(level);
        // Waits a fixed time, because the row without a mark has no event to wait for.
        Play(3);
        Assert.Equal(isMarked, IsLevelMarked());
    }

    /// <summary>
    /// From 12 January 15:00 to 15 January 09:00 is 66 hours, which the test of the rivals relies
    /// on.
    /// </summary>
    static LocalRace NewRace(int seed) => new()
    {
        Seed = seed, Start = new(2026, 1, 12, 15, 0, 0), End = new(2026, 1, 15, 9, 0, 0),
    };

    static bool IsLevelMarked() => Nodes.All<FishMark>().Any(static mark => mark.Picture.Active);

    /// <summary>
    /// Sets the count through reflection. It replaces the number and does not add to it, so the
    /// last call decides.
    /// </summary>
    static void Catch(int fish) => typeof(SessionAssistant).GetProperty(nameof(SessionAssistant.totalFishCollected))!
        .SetValue(Core.Get<SessionAssistant>(), fish);
}
