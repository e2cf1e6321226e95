/*
 * Compares what the invitation popup, the quest tab, the win screen, the map and the wardrobe say
 * of a garment, and checks that quests and win-screen targets pass over one that is already owned.
 * A test calls StartAt with a level, may bring a garment to a step, and then reads texts from the
 * nodes on screen. Private helpers open the screens and return their words as one string, which
 * AssertSays compares. The helpers share one running game, so what one of them leaves open is
 * there for the next.
 */
using Step = Purlpaws.GarmentStep;

namespace Purlpaws.Tests.Quests;

/// <summary>All screens agree on where a garment stands.</summary>
public sealed class GarmentWayTests : RunningQuestsTest
{
    const string Cosy = "hat_teapot_cosy", Pretzel = "scarf_pretzel";

    static GarmentWay WayOf(string garment) => GarmentWay.Of(Dresser.Kind(garment));

    /// <summary>Brings the teapot cosy to that step.</summary>
    static void Bring(Step step)
    {
        // NoPattern has no case, so for that step the cosy stays as StartAt left it.
        switch (step)
        {
            case Step.HalfPattern: Named("teapot_cosy_part1").ForceComplete(); break;
            case Step.Pattern: Named("teapot_cosy_pattern").ForceComplete(); break;
            case Step.OnNeedles: Outfitter.PutOnNeedles(Cosy, minutes: 9); break;
            case Step.Knitted: Outfitter.Give(Cosy); break;
            // DressItem takes the inventory item that Give returns, so a worn garment is a knitted
            // one first.
            case Step.Worn: Core.Get<Character>()!.DressItem(Outfitter.Give(Cosy), false); break;
        }
    }

    /// <summary>
    /// The levels are where the pattern, or half of it, is found. A row without levels gives an
    /// empty array, and the garment must then be of special origin.
    /// </summary>
    [Theory]
    [InlineData("scarf_opinions", 8)]
    [InlineData(Cosy, 14, 18)]
    [InlineData(Pretzel, 55)]
    [InlineData("hat_frog")]
    public void Levels_halves_milestones_or_an_event_bring_a_pattern(string garment, params int[] levels)
    {
        // Level 2 lies below the lowest level in the rows, 8, so NoPattern holds for every garment
        // here.
        StartAt(2);
        var way = WayOf(garment);
        Assert.Equal((Step.NoPattern, levels.Length == 0), (way.Step, way.Garment.IsSpecialOrigin));
        Assert.Equal(levels, way.PatternLevels);
    }

    /// <summary>
    /// The texts are fragments to be found on the five screens, and an empty one means that the
    /// screen says nothing. At level 16 the second half is due at 18, hence "2 levels to go".
    /// Needles set for 9 minutes read "08m", because time has run on by the time the map is looked
    /// at.
    /// </summary>
    [Theory]
    [InlineData(7, Step.NoPattern, "Find Pattern 0 / 2", "Halves at levels 14 and 18", "", "", "Level 18")]
    [InlineData(16, Step.HalfPattern, "Find Pattern 1 / 2", "", "2 levels to go", "chained", "Level 18")]
    [InlineData(18, Step.Pattern, "Knit", "", "The pattern is complete!", "Knit", "Knit")]
    [InlineData(20, Step.Pattern, "Knit", "", "The pattern is complete!", "Knit", "Knit")]
    [InlineData(19, Step.OnNeedles, "On Needles", "", "", "08m", "08m")]
    [InlineData(19, Step.Knitted, "Ready", "", "", "Recolour", "Recolour")]
    [InlineData(21, Step.Worn, "Ready", "", "", "Recolour", "Recolour")]
    public void Every_screen_says_the_same_of_a_garment(
        int level, Step step, string invitation, string tab, string win, string map, string wardrobe)
    {
        StartAt(level);
        Stage.SkipAchievements();
        Bring(step);
        // The model is checked before the screens, so a step that Bring failed to reach shows up
        // here and not as a wrong text.
        Assert.Equal(step, WayOf(Cosy).Step);
        AssertSays(invitation, OnInvitation());
        AssertSays(tab, OnQuestTab());
        AssertSays(win, OnWinScreen(level));
        AssertSays(map, OnMap());
        AssertSays(wardrobe, InWardrobe(level));
    }

    [Fact]
    public void What_an_event_brings_now_is_said_to_be_there()
    {
        const string elsewhere = "A prize from an event. Keep an eye on the map!";
        StartAt(45);
        Collector.Join();
        // Single throws unless the shop has exactly one knitting item, so the sentence about
        // coupons is tested on a garment that is really on sale.
        string sold = Collector.Model.ShopModel.GetShopPackages().Select(static offer => offer.Package.FirstItem()!)
            .Single(static item => item.itemTag == ItemTag.KnittingItem).name;
        string contest = Entrant.AwaitWeek().Title.value;
        Dresser.Enter(45);

        Assert.Equal($"The shop of “{Collector.Model.Title!.value}” has it, for coupons.", InPopup(sold));
        Assert.Equal($"A prize from the contest “{contest}”.", InPopup("scarf_runner_up"));
        Assert.Equal(elsewhere, InPopup("hat_do_not_open"));

        // One hour after the monthly tasks close, the same garment asked for again has no shop
        // that sells it.
        Collector.GoTo(Collector.Model.MonthlyTasks!.CloseTime.AddHours(1));
        Assert.Null(WayOf(sold).SoldIn);

        static string InPopup(string garment)
        {
            var kind = Dresser.Kind(garment);
            // The wardrobe shows one tab at a time, so the tab is worked out from the garment's
            // own slot before its cell is looked up.
            Dresser.Open(Wardrobe.CharacterSlotToWardrobeTab(kind.charSlotType));
            var wardrobe = Core.Get<SceneManager>()!.GetScene<Wardrobe>()!;
            wardrobe.ShowItemPopup(Nodes.First<CollectionUI>()!.GetWardrobeItemViewByBaseGuid(kind.guid)!.WardrobeView);
            Play(1);
            // The text has to be read before the popup is destroyed. The Play after that lets it
            // go, so that the next call's search doesn't find the old popup.
            string said = Nodes.First<ClothItemUI>()!._origin.text;
            wardrobe.DestroyClothPopup();
            Play(1);
            return said;
        }
    }

    [Fact]
    public void However_early_a_garment_is_knitted_it_is_not_asked_for_again()
    {
        StartAt(1);
        // Garments given in one round stay owned in the next, so the later knit quests are checked
        // with ever more already knitted.
        Assert.All(Manager.GetListOfQuestsWithType(QuestType.KnitCloth), static knit =>
        {
            var garment = QuestController.GetRewardFromQuest(knit)!;
            int level = knit.PayloadNumber(Quest.KnitLevelkey)!.Value;
            // Before the gift the target at the quest's level is its garment, and after it the
            // target must have moved on to something else.
            Assert.Equal(garment.guid, ProgressTarget.FindMinMaxLevelsForKnitQuest(Database.dataList, level).ItemGuid);
            Outfitter.Give(garment.name);
            Assert.NotEqual(garment.guid,
                ProgressTarget.FindMinMaxLevelsForKnitQuest(Database.dataList, level).ItemGuid);
        });
        // With the garment of every knit quest owned, no quest may be left to offer.
        Assert.Empty(Core.Get<QuestController>()!.CheckQuests());
    }

    [Fact]
    public void The_win_screens_bar_never_goes_back_however_early_a_garment_is_knitted()
    {
        StartAt(19);
        Outfitter.Give(Cosy);
        // The levels are 19 to 24. With bounds of 18 and 28, for example, level 19 would fill (19
        // - 18) / 10 = 0.1 of the bar. Without the cast to float, the division would give 0 for
        // every level below the upper bound.
        var shares = Enumerable.Range(19, 6).Select(static level =>
        {
            var target = ProgressTarget.FindClosestProgressTarget(level, null);
            return (level - target.MinLevel) / (float)(target.MaxLevel - target.MinLevel);
        }).ToList();
        // Sorting changes the list if the share falls from any level to the next, so equality
        // means that the bar never goes back.
        Assert.Equal(shares.Order(), shares);
    }

    [Fact]
    public void A_party_counts_all_its_garments_and_leads_to_the_milestone_that_brings_one()
    {
        StartAt(45);
        var (party, told) = (Named("downs_party").guid, new List<string>());
        // The fleece is number 2 of 3 for the party, and once it's owned the lemonade hat is
        // number 3 of 3. The total doesn't shrink as garments are gained.
        Assert.Equal((2, 3), QuestHelpers.GetClothIndexesForPartyQuest(party, GuidOf("item/jumper_borrowed_fleece")));
        Outfitter.Give("jumper_borrowed_fleece");
        Assert.Equal((3, 3), QuestHelpers.GetClothIndexesForPartyQuest(party, GuidOf("item/hat_lemonade")));

        var popup = QuestStage.Invite("downs_party");
        popup.onCollectPatternClick += told.Add;
        Play(1.5);
        // The third holder belongs to the garment still missing, and its Find button must hand
        // over the guid of the pretzel scarf.
        popup.view.GetField("obj-holder_3")!.Node.Parent!.Part<Button>("Find").Click();
        popup.Node.DestroyNow();
        Assert.Equal([GuidOf($"item/{Pretzel}")], told);

        MapVisit.ArriveAt(45);
        // The guid from the popup is passed on to the map as a click would do. The map must then
        // bring level 55 into view from 45, since that is where the scarf's pattern is found.
        Core.Get<QuestController>()!.StartQuestOnClick(told[0]);
        Play(3);
        Assert.True(IsOnScreen(Core.Get<Map>()!.GetLevelButton(55)!.Node));
    }

    [Fact]
    public void A_party_that_was_over_before_it_asked_for_a_third_garment_stays_over_and_pays_no_more()
    {
        StartAt(81);
        var (party, finish) = (Named("downs_party"), Named("downs_party.finish"));
        Outfitter.Give("hat_lemonade");
        Outfitter.Give("jumper_borrowed_fleece");
        party.ForceComplete();
        Core.Get<MapEventBus>()!.StartSpecialEvent(finish.description);
        Manager.CollectItemReward(party);
        Manager.CollectItemReward(finish);
        // Saved progress has one entry for each success condition. Taking out index 2 leaves two,
        // as if the party had asked for two garments when it was finished and paid.
        Saved.questsProgressData!.map[party.guid].successProgress.RemoveAt(2);
        // The save is forced, so that Restart reads the shortened progress.
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: true);
        // Coins are counted after both rewards were collected, so any later rise would be a second
        // payment.
        int coins = Owned("coins");

        // The mismatch of two entries and three conditions is reported during loading, so the
        // error has to be expected before Restart.
        ExpectError("doesn't match count of success conditions in save");
        Restart();
        Outfitter.Give(Pretzel);
        Manager.CollectItemReward(Named("downs_party"));
        Assert.Equal((Quest.State.Completed, coins), (Named("downs_party.finish").state, Owned("coins")));
        Assert.Equal(Step.Knitted, WayOf(Pretzel).Step);
    }

    /// <summary>
    /// The centre decides, so a node that is partly cut off by the edge still counts as on screen.
    /// </summary>
    static bool IsOnScreen(Node node) =>
        new Area(0, 0, Screen.Width, Screen.Height).Contains(ScreenAreaOf(node).Center);

    static void AssertSays(string expected, string words)
    {
        // Every string contains the empty one, so silence needs a check of its own.
        if (expected == "") Assert.Equal("", words);
        else Assert.Contains(expected, words);
    }

    static string WordsOn(Node node) => string.Join(' ', node.GetAllBelow<TextProxy>().Select(static it => it.text));

    static string OnInvitation()
    {
        var popup = QuestStage.Invite();
        Play(1.5);
        var card = popup.view.GetField("obj-holder_1")!.Node.Parent!;
        // Names of the active parts go in front of the texts, so an expected fragment can also be
        // met by the name of a part that is shown.
        string shown = string.Join(' ',
            card.Children.Where(static part => part.Active && part.Name != "Picture").Select(static part => part.Name));
        shown += $" {WordsOn(card)}";
        popup.Node.DestroyNow();
        return shown;
    }

    static string OnQuestTab()
    {
        string name = Dresser.Kind(Cosy).localizedName.value;
        var tab = Quester.OpenTab();
        // ToList reads the rows while the tab is still open. A lazy query would run after
        // PressBack, when they are gone.
        var rows = Nodes.All<QuestCellLayout>().Select(static row => WordsOn(row.Node))
            .Where(words => words.Contains(name, StringComparison.Ordinal)).ToList();
        PressBack();
        StepUntil(() => !tab.IsAlive());
        return string.Join(' ', rows);
    }

    static string OnWinScreen(int level)
    {
        // If the closest target at this level is another item, the bar isn't about the cosy. The
        // screen is then not opened and the result is empty.
        if (ProgressTarget.FindClosestProgressTarget(level, null).ItemGuid != Dresser.Kind(Cosy).guid) return "";
        var screen = WinSamples.Open(level, stars: 3);
        Play(4);
        string words = WordsOn(screen._winScreenProgressUI.Node);
        screen.Node.DestroyNow();
        return words;
    }

    static string OnMap()
    {
        MapVisit.EnterMap();
        MapVisit.PassNews();
        // From far below, its location isn't there yet.
        if (Core.Get<Map>()!.GetLevelButton(20) is not { Node.Parent: { } slot }) return "";
        var pillow = slot.GetBelow<LevelClothRewardStateSwitcher>()!;
        // While the chain is shown it stands for the whole pillow, and the texts are not read.
        return pillow._chainRoot.Active ? "chained" : WordsOn(pillow.Node);
    }

    static string InWardrobe(int level)
    {
        Dresser.Enter(level);
        Dresser.Open(Wardrobe.WardrobeTabType.Head);
        var cell = Nodes.First<CollectionUI>()!.GetWardrobeItemViewByBaseGuid(Dresser.Kind(Cosy).guid)!.WardrobeView;
        return WordsOn(cell.Node);
    }
}
