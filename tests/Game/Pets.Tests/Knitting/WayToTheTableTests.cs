/*
 * Walks a player between wins, the map, quests and the knitting table, and checks that a garment
 * due at a level bars the next one until it is knitted. The constructor leaves a player with a cat
 * on the map, PrepareForTheScarf brings map and quests to level 10, and WinAndGoOn wins a level
 * and presses next. The Await helpers then step the game until the expected place is reached.
 * Start and SetCosts are not used here, so garments keep the costs they were loaded with.
 */
using static Purlpaws.Tools.Knitter;
using static Purlpaws.Tools.QuestStage;

namespace Purlpaws.Tests.Knitting;

/// <summary>There and back from a win, the map and a quest, and the garments that bar the way.</summary>
public class WayToTheTableTests : KnittingTest
{
    const int ScarfLevel = 10;

    readonly Stage stage;

    public WayToTheTableTests()
    {
        stage = StartGame();
        stage.SkipToMap();
        Outfitter.Adopt("cat_red");
    }

    /// <summary>
    /// Asked for on each use, as tests restart the game and enter the map again between uses.
    /// </summary>
    static Map TheMap => Core.Get<Map>()!;

    [Fact]
    public void The_first_star_pays_for_the_beret_and_the_second_level_follows()
    {
        Saved.questProgressData.FTUECompleted = false;
        WinAndGoOn(1);
        AwaitTable(Outfitter.Hat);
        PressBack();
        // With the first-time tutorial unfinished, the back key must leave the player at the
        // table, and neither button may offer a way out.
        Assert.False(CanTap(View.backButton.Node) || CanTap(View.skipButton.Node));
        // Counted after the win has paid out, so the drop measured below is the cost of the beret
        // alone.
        int won = AllYarn;
        Knit();
        AwaitTurn();
        Assert.Equal((2, won - CostOf(Outfitter.Hat)), (Game.CurrentLevelNumber, AllYarn));
        Assert.Equal(Quest.State.Completed, Named("first_garment").state);
    }

    [Fact]
    public void The_scarf_follows_its_level_and_waits_on_the_map_for_a_player_who_backs_out()
    {
        WinTheScarfsLevel();
        AwaitTable(Scarf);
        PressBack();
        AwaitMap();
        Assert.False(Game.CanPlayNextLevel(ScarfLevel, out _));

        Play(3);
        stage.Restart();
        AwaitMap();
        // Enters at level 10, whose button carries the garment to be tapped below.
        MapVisit.EnterMap(new MapSceneContext { level = ScarfLevel, withArrow = false });
        AwaitMap();
        Play(2);
        TapOn(TheMap.GetLevelButton(ScarfLevel)!.Clothes!.Node);
        AwaitTable(Scarf);
        Knit();
        AwaitMap();
        Assert.Equal(Quest.State.Completed, Named("opinions").state);
        // The same question was answered with false before the scarf was knitted, so the knitting
        // alone opens the way to level 11.
        Assert.True(Game.CanPlayNextLevel(ScarfLevel, out _));
        Play(2);
        Tap("Tab play");
        AwaitScreen(SceneName.Game);
        Assert.Equal(ScarfLevel + 1, Game.CurrentLevelNumber);
    }

    [Fact]
    public void A_player_who_closes_the_game_on_the_win_screen_finds_the_scarf_on_the_map()
    {
        PrepareForTheScarf();
        LevelWay.Enter(ScarfLevel);
        LevelWay.Win(1);
        // Next is never pressed, so the game closes before the player has been led to the table.
        LevelWay.Await<GameWinUI>(seconds: 2);
        stage.Restart();
        AwaitMap();
        Play(2);
        TapOn(TheMap.GetLevelButton(ScarfLevel)!.Clothes!.Node);
        AwaitTable(Scarf);
    }

    [Fact]
    public void Other_work_on_the_needles_is_finished_first_and_the_scarf_comes_next()
    {
        Outfitter.PutOnNeedles(Jumper, minutes: 2);
        WinTheScarfsLevel();
        // The jumper still has time to run, so the way leads to this popup first; finishing it
        // there frees the needles for the scarf.
        Tap(LevelWay.Await<TimeKnittingPopup>(seconds: 1)._finishButton);
        AwaitTable(Jumper);
        Tap("Collect");
        TapThroughWearing();
        AwaitTable(Scarf);
        Knit();
        AwaitScreen(SceneName.Game);
        Assert.Equal((ScarfLevel + 1, Quest.State.Completed), (Game.CurrentLevelNumber, Named("opinions").state));
    }

    [Fact]
    public void A_milestones_garment_has_its_own_button_and_comes_after_what_is_ready_on_the_needles()
    {
        const int milestone = 15;
        PrepareForTheScarf();
        MapVisit.Reach(milestone);
        Quester.Reach(milestone);
        // Zero minutes make the hat ready at once, so it competes with the milestone's jumper for
        // the next visit to the table.
        Outfitter.PutOnNeedles(Outfitter.Hat, minutes: 0);
        LevelWay.Enter(milestone);
        LevelWay.Win(1);
        var screen = LevelWay.Await<GameWinUI>(seconds: 6);
        Assert.True(screen.HasJustClaimedMilestoneKnitCloth);
        // Next must be offered and the button for finished knitting must stay hidden, even though
        // the hat is ready.
        Assert.Equal((true, false), (screen.nextButton.Node.Active,
            screen._winScreenProgressUI._knittingReadyCompleteButton.Node.ActiveInHierarchy));

        LevelWay.PressNext();
        Tap(LevelWay.Await<TimeKnittingPopup>(seconds: 12)._finishButton);
        AwaitTable(Outfitter.Hat);
        Tap("Collect");
        TapThroughWearing();
        AwaitTable(Jumper);
    }

    [Fact]
    public void A_garment_that_the_map_gives_free_before_its_level_is_knitted_once_and_bars_no_way()
    {
        PrepareForTheScarf();
        MapVisit.EnterMap();
        AwaitMap();
        Play(2);
        TapOn(TheMap.GetLevelButton(ScarfLevel)!.Clothes!.Node);
        AwaitTable(Scarf);
        Knit();
        AwaitMap();
        // Read after the scarf is knitted, so a second scarf given for the win would show up as
        // extra power.
        int power = Owned.FashionPowerAmount;
        stage.Restart();
        AwaitMap();
        // Knitting early must not count as winning: the level to play is still 10 after a restart.
        Assert.Equal(ScarfLevel, Saved.importantData.currentLevel);

        WinAndGoOn(ScarfLevel);
        AwaitScreen(SceneName.Game);
        StepUntil(static () => Game.CurrentLevelNumber == ScarfLevel + 1);
        Assert.Equal((1, power, Quest.State.Completed),
            (Copies(Scarf).Count, Owned.FashionPowerAmount, Named("opinions").state));
    }

    [Fact]
    public void What_gets_ready_while_its_popup_is_open_has_only_to_be_taken_off()
    {
        StartGame().SkipToMap();
        var popup = Helpers.CreateInstance<TimeKnittingPopup>(Footprint.TimeKnittingPopup)!;
        // 0.05 minutes are 3 seconds: after 1 second the needles are still busy, and after 4 the
        // work is done and no price is shown.
        popup.Setup(Outfitter.PutOnNeedles(Jumper, minutes: 0.05).referenceGUID, "");
        popup.Show();
        Play(1);
        Assert.StartsWith("The needles do", popup.Words.text);
        Play(3);
        Assert.StartsWith("It is done", popup.Words.text);
        Assert.False(popup._showPrice.discountText!.Node.Active);
    }

    [Fact]
    public void A_quest_leads_to_the_table_and_counts_what_is_knitted_there()
    {
        WinTheScarfsLevel();
        AwaitTable(Scarf);
        PressBack();
        AwaitMap();
        Assert.Equal(Quest.State.Active, Named("opinions").state);
        Quester.OpenTab();
        // Starting the quest from its tab must reach the same table that the player backed out of.
        Quester.Screens.StartQuestOnClick(Named("opinions").guid);
        AwaitTable(Scarf);
        Knit();
        AwaitMap();
        Assert.Equal(Quest.State.Completed, Named("opinions").state);
    }

    /// <summary>Even for a player who never gets a second star, buys nothing, and knits other things too.</summary>
    [Fact]
    public void The_first_stars_of_each_location_pay_for_the_garment_that_bars_its_end()
    {
        var (basket, barring) = (new Dictionary<ChipColor, int>(), 0);
        for (int level = 1; level <= MapVisit.LastLevel; level++)
        {
            // Levels 1, 11, 21 and so on open a location. Yarn left over is dropped there, so ten
            // levels must pay for their own garment.
            if (level % 10 == 1) basket.Clear();
            foreach (var yarn in RulesOf(level).firstStarRewards)
            {
                var color = yarn.ToColor();
                int opensAfter = Core.Get<Inventory>()!.GetCoil(color)!.item!.RestrictionLevel;
                Assert.True(opensAfter <= level, $"{color} isn't open at {level}");
                basket[color] = basket.GetValueOrDefault(color) + yarn.amount;
            }
            if (Game.GetItemForKnitting(level) is not { } garment) continue;

            var costs = garment.knittingSettings.values.Select(static layer => layer.layerCost);
            // The dearest layer takes the fullest colour first, as a layer is paid in one colour.
            // With 6 red, 4 blue and layers of 5 and 4, red pays 5 and blue pays 4; the other way
            // round, red would pay 4 and nothing could pay 5.
            foreach (int cost in costs.OrderDescending())
            {
                var fullest = basket.Keys.MaxBy(color => basket[color]);
                Assert.True((basket[fullest] -= cost) >= 0, $"Too little yarn for {garment.name}");
            }
            barring++;
        }
        // Integer division gives one garment per ten levels, plus one more: 50 levels would need
        // 50 / 10 + 1 = 6.
        Assert.Equal(MapVisit.LastLevel / 10 + 1, barring);
    }

    static LevelProfile RulesOf(int level)
    {
        var loading = Core.Get<LevelDB>()!.FindLevelProfileAsset(level);
        // The profile loads while the game runs, so the loop has to be stepped before Result can
        // be read.
        StepUntil(() => loading.IsCompleted);
        return loading.Result!.level!;
    }

    static void WinTheScarfsLevel()
    {
        PrepareForTheScarf();
        WinAndGoOn(ScarfLevel);
    }

    static void PrepareForTheScarf()
    {
        MapVisit.Reach(ScarfLevel);
        Quester.Reach(ScarfLevel);
        Outfitter.Give(Outfitter.Hat);
        Named("opinions_pattern").ForceComplete();
        // Knit taps Ready without buying anything, so the basket must already cover the layers.
        foreach (var coil in Inventory.GetAvailableColorCoils().Values) Set(coil, 9);
    }

    static void WinAndGoOn(int level)
    {
        LevelWay.Enter(level);
        LevelWay.Win(1);
        LevelWay.PressNext();
    }

    static void AwaitTable(string garment)
    {
        // A table with another garment doesn't end the wait, nor does one that can't be left yet.
        PassNewsUntil(() => Core.GetOrDefault<Purlpaws.Knitting>() is { CanBack: true } table
            && table.KnittingItem == Dresser.Kind(garment));
        Play(2);
    }

    static void AwaitMap() => PassNewsUntil(static () => Core.GetOrDefault<Map>() is { acceptInput: true }
        && Core.Get<SceneManager>()!.IsSceneFullyLoaded && !Core.Get<UIManager>()!.IsShowingPopup);

    /// <summary>
    /// Closes an open popup on each step before it looks for the goal. A test that needs a popup
    /// must therefore use it before calling AwaitTable or AwaitMap.
    /// </summary>
    static void PassNewsUntil(Func<bool> hasArrived) => StepUntil(() =>
    {
        if (Core.Get<UIManager>()!.IsShowingPopup) PressBack();
        return hasArrived();
    });

    /// <summary>
    /// Map nodes have world positions, so the camera that shows the node turns its position into a
    /// screen point.
    /// </summary>
    static void TapOn(Node onMap) => TapAt(Camera.Showing(onMap)!.WorldToScreen(onMap.Position));

    static void Knit()
    {
        Tap("Ready");
        TapThroughWearing();
    }
}
