/*
 * Plays the knitting, shop, wardrobe and home screens by taps and drags and checks what the quests
 * count from it. A test first states with Expect how far a quest or trigger should get, then acts,
 * and AssertCounts compares at the end. The constructor brings a game to the map; BecomeKnitter,
 * Knit and Collect are the shared steps at the needles, and Collect serves garments that have a
 * wait.
 */
using static Purlpaws.ChipColor;
using static Purlpaws.Tools.QuestStage;

namespace Purlpaws.Tests.Quests;

/// <summary>Quests count what is knitted, bought, worn and shared on the real screens.</summary>
public class PlayedWardrobeTests : CountingTest
{
    const string Hearts = "pattern_hearts", Digging = "jumper_digging";

    readonly Stage stage;

    /// <summary>
    /// xUnit builds the class anew for each fact and each theory row, so each one begins with its
    /// own StartGame.
    /// </summary>
    public PlayedWardrobeTests()
    {
        stage = StartGame();
        stage.SkipToMap();
    }

    static void BecomeKnitter()
    {
        Outfitter.Adopt("cat_red");
        Knitter.Stock(yarn: 60, coins: 0, Hearts);
    }

    /// <summary>
    /// The position of a yarn in the list is the layer it is dragged to. The list holds objects
    /// because a yarn may be a colour or the name of a pattern.
    /// </summary>
    static void Knit(string garment, params object[] yarns)
    {
        Knitter.SitDown(garment);
        for (int layer = 0; layer < yarns.Length; layer++) Knitter.Drag(yarns[layer], layer);
        Tap("Ready");
        Play(3);
    }

    /// <summary>
    /// The clock has to pass the end of the wait, and the screen needs some play to notice, before
    /// there is a button to tap.
    /// </summary>
    static void Collect()
    {
        MoveClock(TimeSpan.FromHours(1));
        Play(1);
        Tap("Collect");
        Knitter.TapThroughWearing();
    }

    [Fact]
    public void A_garment_without_a_wait_is_a_new_one_each_time_and_the_second_is_also_a_re_knit()
    {
        BecomeKnitter();
        Expect(2, "busy_needles.3");
        Expect(1, "second_thoughts.3");
        Expect(1, "fancy_work.3");
        Expect(2, "quick_change.3");
        Expect(2 * Dresser.Kind(Outfitter.Scarf).FashionPower, "best_dressed.3");
        Expect(2, new ItemKnittedTrigger { filterByType = true, type = ClothesType.Scarf });
        Knit(Outfitter.Scarf, Hearts, Red);
        Knitter.TapThroughWearing();
        Knit(Outfitter.Scarf, Blue, Red);
        Knitter.TapThroughWearing();
        AssertCounts();
    }

    [Fact]
    public void A_garment_on_the_needles_counts_its_yarn_at_the_start_and_itself_when_it_is_collected()
    {
        BecomeKnitter();
        Expect(1, "busy_needles.3");
        Expect(1, "second_thoughts.3");
        Expect(0, "fancy_work.3");
        Expect(2, "quick_change.3");
        Expect(2, new ItemKnittedTrigger { anyItem = true, CheckStartKnitting = true });
        // The second layer has a back, which is a part of its own.
        Expect(3 + 1, new KnitYarnUsedTrigger { requiredClothColor = Red });
        // Blue lies only on the second layer of the second jumper, and that layer counts double.
        // Red gets 1 + 2 from the first jumper and 1 from the second.
        Expect(2, new KnitYarnUsedTrigger { requiredClothColor = Blue });
        Knit(Outfitter.Jumper, Red, Red);
        Assert.Equal(0, Named("busy_needles.3").currentProgress);
        Collect();
        Knit(Outfitter.Jumper, Red, Blue);
        Collect();
        AssertCounts();
    }

    [Theory]
    [InlineData(Outfitter.Scarf)]
    [InlineData(Outfitter.Jumper)]
    public void A_garment_that_is_knitted_anew_with_a_pattern_counts_once_as_such(string garment)
    {
        BecomeKnitter();
        Expect(1, "fancy_work.3");
        Expect(1, "second_thoughts.3");
        // Red comes first, so the pattern arrives with the re-knit and one garment has to raise
        // both counts.
        foreach (object yarn in (object[])[Red, Hearts])
        {
            Knit(garment, yarn, Red);
            if (garment == Outfitter.Jumper) Collect();
            else Knitter.TapThroughWearing();
        }
        AssertCounts();
    }

    [Fact]
    public void The_garment_that_bars_the_way_is_done_when_it_is_collected_and_not_by_a_restart_before_that()
    {
        BecomeKnitter();
        Quester.Reach(30);
        Knit(Digging, Red, Red, Blue);
        stage.Restart();
        stage.SkipToMap();
        MapVisit.PassNews();
        Assert.Equal((Quest.State.Active, 0), (Named("digging").state, Named("lane_party").currentProgress));

        // The restart led back to the map, so the needles must be opened again before Collect can
        // find its button. No yarn is dragged, since the garment is still on them.
        Knitter.SitDown(Digging);
        Collect();
        Assert.Equal((Quest.State.Completed, 1), (Named("digging").state, Named("lane_party").currentProgress));
    }

    [Theory]
    [InlineData("top_rainy_tuesday", 1, 0)]
    [InlineData("cat_black", 0, 1)]
    [InlineData("accessory_daisy", 0, 0)]
    [InlineData("booster_pin", 0, 0)]
    [InlineData("pack_emergency_drawer", 0, 0)]
    public void A_purchase_counts_once_and_a_look_at_the_goods_not_at_all(string name, int garments, int pets)
    {
        var package = Shopper.Sold(name);
        Outfitter.Adopt("cat_red");
        Shopper.Deal(10, package);
        Shopper.Become(level: 20, coins: 9000, gems: 900);
        Shopper.Enter();
        Expect(1, new ShopPurchaseTrigger());
        Expect(garments, new PurchaseTrigger { amount = 1, slotType = CharacterSlotType.Chest });
        Expect(garments, "valued_customer.3");
        // The cat adopted above is already counted, so cat_black makes 2 and the other goods leave
        // 1.
        Expect(1 + pets, "full_house.3");
        Expect(package.FirstItem()!.FashionPower, "best_dressed.3");

        Shopper.Open(package);
        Assert.Equal((0, 1), (Named("valued_customer.3").currentProgress, Named("full_house.3").currentProgress));
        // The place is kept because the second tap must land there even if the button has gone by
        // then. Two quick taps still have to make one purchase.
        var buy = ScreenAreaOf(Nodes.Named("Buy")!).Center;
        TapAt(buy);
        TapAt(buy);
        Play(5);
        AssertCounts();
    }

    [Fact]
    public void The_wardrobe_counts_what_is_put_on_and_taken_off_and_not_what_the_pet_comes_in()
    {
        BecomeKnitter();
        Outfitter.DressUp();
        Play(1);
        var anything = new ItemDescription { mode = ItemDescription.Mode.AnyItem };
        // The first choice of the scarf puts it on and the second takes it off. Both expectations
        // stand before Enter, so clothes counted at the entrance would show as a surplus.
        Expect(1, new ItemWearTrigger { itemDescription = anything });
        Expect(1, new ItemWearTrigger { itemDescription = anything, mode = ItemWearTrigger.WearMode.Unwear });
        Dresser.Enter(level: 25);
        Dresser.Open(Wardrobe.WardrobeTabType.Neck);
        Dresser.Choose(Outfitter.Scarf);
        Dresser.Choose(Outfitter.Scarf);
        Play(1);
        AssertCounts();
    }

    [Fact]
    public void A_link_and_a_photo_count_when_they_are_sent()
    {
        Expect(1, "good_side.3");
        Expect(1, new ShareTrigger());
        HomeVisit.MoveIn();
        HomeVisit.Press("Share");
        Play(2);
        HomeVisit.Press("Photo");
        HomeVisit.Press("Send");
        Play(2);
        AssertCounts();
    }
}
