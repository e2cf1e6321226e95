/*
 * Plays the way from the wardrobe to the knitting table and back with taps, swipes and the back
 * key in a running game. The constructor takes the game to the map, adopts a pet and stocks 30
 * yarn. A test then sets up its garments and money, calls Enter, and usually opens a tab before it
 * acts. The shared helpers bring about the busy needles, collect a finished garment at the table,
 * and check that the wardrobe is whole again. Those steps build on each other, so their order
 * matters.
 */
using static Purlpaws.Tools.Dresser;
using Tab = Purlpaws.Wardrobe.WardrobeTabType;

namespace Purlpaws.Tests;

/// <summary>From the wardrobe to the needles and the yarn, and back.</summary>
public sealed class ClosetKnittingTests : GameTest
{
    const string Jumper = "jumper_digging", Cosy = "hat_teapot_cosy";
    const int Coins = 5000, Diamonds = 50;

    public ClosetKnittingTests()
    {
        StartGame().SkipToMap();
        Outfitter.Adopt("cat_red");
        Knitter.Stock(yarn: 30);
    }

    static Inventory Belongings => Core.Get<Inventory>()!;
    /// <summary>
    /// Looked up anew at each use, because tests leave for the table and return, and a kept
    /// reference could belong to the wardrobe that was left.
    /// </summary>
    static CollectionUI Room => Nodes.First<CollectionUI>()!;

    static string? Worn(CharacterSlotType slot) => CatView.current!.GetCloth(slot)?.Model?.name;

    static WardrobeItemView Cell(string name) => Room.GetWardrobeItemViewByBaseGuid(Kind(name).guid)!.WardrobeView;

    /// <summary>
    /// The place is measured once, before the first tap. The second tap therefore lands on the same
    /// point even when the first has already started to change the screen.
    /// </summary>
    static void TapTwice(string name)
    {
        var place = ScreenAreaOf(Nodes.Named(name)!).Center;
        TapAt(place);
        TapAt(place);
    }

    /// <summary>
    /// The jumper occupies the needles for 60 minutes, so asking to knit the cosy ends in the popup
    /// about busy needles, with the garment's own popup still open beneath it. Diamonds are set
    /// before entering, so that hurrying can be paid.
    /// </summary>
    static void AskForTheBusyNeedles()
    {
        Outfitter.PutOnNeedles(Jumper, minutes: 60);
        Belongings.CreateNewInventoryItem(Kind(Cosy));
        Knitter.Set(Belongings.DiamondsItem, Diamonds);
        Enter(level: 25);
        Open(Tab.Head);
        Choose(Cosy);
        Choose("Knit");
    }

    /// <summary>
    /// Expects that the knitting scene has been reached already; callers await it first.
    /// </summary>
    static void CollectAtTheTable()
    {
        Play(2);
        Tap(Knitter.View.collectButton);
        Knitter.TapThroughWearing();
    }

    /// <summary>
    /// Counting one CollectionUI and one CoinView shows that the return has doubled neither.
    /// Opening a tab and leaving through the play tab then shows that input is not still held back.
    /// It ends on the map, so it has to be a test's last step.
    /// </summary>
    static void AssertBackInTheWardrobeAndFreeToLeave()
    {
        AwaitScreen(SceneName.Wardrobe);
        Play(1);
        Assert.Equal((1, 1), (Nodes.All<CollectionUI>().Count, Nodes.All<CoinView>().Count));
        Assert.Empty(Nodes.All<ClothItemUI>());
        Open(Tab.Coils);
        Assert.True(Room._coilsTab.IsActive);
        Tap("Tab play");
        AwaitScreen(SceneName.Map);
    }

    [Fact]
    public void The_counts_of_much_yarn_hide_no_digit_of_each_other()
    {
        // Four digits make the counts wide enough to run into each other if the places were too
        // narrow.
        Knitter.Stock(yarn: 9990);
        Enter(level: 25);
        Open(Tab.Coils);
        var counts = Nodes.First<WardrobeCoilsShelf>()!.Node.GetAllBelow<UiBaseCoil>()
            .ConvertAll(static coil => ScreenAreaOf(coil.countValue.Node));
        Assert.Equal(WardrobeCoilsShelf.Places, counts.Count);
        // Zip pairs each count with its successor, and the comparison is strict, so counts that
        // merely touch fail too. This relies on the coils being listed from left to right.
        Assert.All(counts.Zip(counts.Skip(1)), static pair => Assert.True(pair.First.Max.X < pair.Second.Min.X));
    }

    [Fact]
    public void A_garment_shows_the_power_that_it_counts_for_also_when_a_print_has_doubled_it()
    {
        Belongings.AddFashionPower(Outfitter.Give(Outfitter.Hat).item, knittedWithPattern: true);
        Enter(level: 25);
        Open(Tab.Head);
        Choose("Needles");
        // The total can stand for the hat's own power because nothing else in this test adds any.
        Assert.Equal($"{Belongings.FashionPowerAmount}", Nodes.First<ClothItemUI>()!._fashionPowerDescription.text);
    }

    [Fact]
    public void A_double_tap_on_re_knit_opens_one_table_which_leads_back()
    {
        Outfitter.Give(Outfitter.Hat);
        Enter(level: 25);
        Open(Tab.Head);
        Choose("Needles");
        TapTwice("Knit Again");
        AwaitScreen(SceneName.Knitting);
        // Time is played on before counting, so that a table opened late by the second tap would
        // be seen.
        Play(3);
        Assert.Single(Nodes.All<KnittingUI>());
        PressBack();
        AssertBackInTheWardrobeAndFreeToLeave();
    }

    [Fact]
    public void What_is_on_the_needles_cannot_be_pulled_on_but_is_worn_once_collected()
    {
        Outfitter.PutOnNeedles(Jumper, minutes: 9);
        Enter(level: 25);
        var place = ScreenAreaOf(Cell(Jumper).Node).Center;
        // A pull of 600 to the left is enough to dress the pet from an ordinary cell, so the empty
        // chest afterwards is due to the needles and not to a short pull.
        Swipe(place, place - new Vector2(600, 0));
        Play(0.5);
        Assert.Null(Worn(CharacterSlotType.Chest));

        // Ten minutes go past the nine set above, which makes the jumper ready to collect.
        MoveClock(TimeSpan.FromMinutes(10));
        Play(1);
        Tap("Collect");
        AwaitScreen(SceneName.Knitting);
        CollectAtTheTable();
        Play(1);
        Assert.Equal((Jumper, false), (Worn(CharacterSlotType.Chest), TimeKnittingManager.IsKnittingNow()));
        AssertBackInTheWardrobeAndFreeToLeave();
    }

    [Fact]
    public void A_new_jumper_is_shown_without_the_scarf_that_the_pet_has_on_again_afterwards()
    {
        Core.Get<Character>()!.DressItem(Outfitter.Give(Outfitter.Scarf));
        Outfitter.PutOnNeedles(Jumper, minutes: 9);
        MoveClock(TimeSpan.FromMinutes(10));
        Enter(level: 25);
        Tap("Collect");
        AwaitScreen(SceneName.Knitting);
        Play(2);
        // CollectAtTheTable is not used here, since the scarf must be checked between collecting
        // and tapping through the wearing.
        Tap(Knitter.View.collectButton);
        Play(5);
        Assert.True(IsScarfHidden());

        Knitter.TapThroughWearing();
        AwaitScreen(SceneName.Wardrobe);
        Play(1);
        Assert.False(IsScarfHidden());
        Assert.Equal((Jumper, Outfitter.Scarf), (Worn(CharacterSlotType.Chest), Worn(CharacterSlotType.Neck)));

        static bool IsScarfHidden() => CatView.current!.catSpineView!.anim.Slot("scarf")!.IsHidden;
    }

    [Fact]
    public void The_back_key_closes_the_busy_needles_before_the_garment()
    {
        AskForTheBusyNeedles();
        Assert.Equal(CoinView.Setups.Gems | CoinView.Setups.FashionPower, CoinView.Current!.GetSetupFlags());
        PressBack();
        Play(1);
        Assert.Equal((0, 1), (Nodes.All<TimeKnittingPopup>().Count, Nodes.All<ClothItemUI>().Count));
        PressBack();
        AssertBackInTheWardrobeAndFreeToLeave();
    }

    [Fact]
    public void Hurrying_is_paid_once_and_leads_through_the_next_garment()
    {
        AskForTheBusyNeedles();
        // Read while the jumper is still on the needles, as the price is asked for by the first
        // item there.
        var price = TimeKnittingManager.GetPriceForItem(TimeKnittingManager.GetFirstTimeKnitItem()!.itemRefGuid).amount;
        TapTwice("Finish");
        AwaitScreen(SceneName.Knitting);
        // Had both taps been charged, twice the price would be missing.
        Assert.Equal(Diamonds - price, Belongings.DiamondsItem.quantity);
        CollectAtTheTable();
        Play(3);
        // With the jumper collected, the cosy that was asked for before is next on the table.
        Assert.Equal(Cosy, Knitter.Table.KnittingItem?.name);
        PressBack();
        AssertBackInTheWardrobeAndFreeToLeave();
    }

    [Fact]
    public void The_lists_thumb_lies_on_no_coils_sign()
    {
        Knitter.Stock(yarn: 9, coins: 0, Knitter.AllPatterns);
        Enter(level: 25);
        Open(Tab.Coils);
        float thumb = ScreenAreaOf(Room._coilsTab.Node.GetBelow<ScrollThumb>()!.Thumb.Node).Left;
        // A sign's right edge may lie anywhere from the screen's left edge up to the thumb's left
        // edge.
        Assert.All(Nodes.All<UiBaseCoil>(), coil => Assert.InRange(ScreenAreaOf(coil.PlusSign).Right, 0, thumb));
    }

    [Fact]
    public void Bought_yarn_is_counted_on_its_coil()
    {
        Enter(level: 25, Coins);
        Open(Tab.Coils);
        var place = Nodes.First<WardrobeCoilsShelf>()!.CoilPivots[0];
        TapAt(ScreenAreaOf(place.Node).Center);
        TapAt(ScreenAreaOf(place.Node).Center);
        Play(1);
        Tap(Assert.Single(Nodes.All<BuyYarnPopUp>()).applyButton);
        Play(2);
        // The 30 from the constructor and the one bought; a second tap on the coil has opened no
        // second popup.
        Assert.Equal("31", place.Node.GetBelow<UiBaseCoil>()!.countValue.text);
        AssertBackInTheWardrobeAndFreeToLeave();
    }
}
