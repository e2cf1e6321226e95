/*
 * Opens the window on a made-up cat with a hat, a scarf and a jumper, and checks what it lists,
 * how it marks things and when it appears and closes. A test brings the game to the map, may set
 * level, coins and belongings, and only then calls Show; Open does this for a player of level 25
 * with 900 coins. Marked and Things read the result from the window's nodes, so some time has to
 * be played after Show.
 */
namespace Purlpaws.Tests.Voting;

/// <summary>The window about another pet's look.</summary>
public class CatInfoTests : GameTest
{
    const string Hat = "hat_cabbage_inspector";

    static CatInfoWindow? Window => Nodes.First<CatInfoWindow>();
    static Inventory Belongings => Core.Get<Inventory>()!;

    [Fact]
    public void What_is_sold_has_a_price_and_buying_it_leaves_it_in_its_place()
    {
        Open();
        Assert.Equal([Hat, Outfitter.Scarf, Outfitter.Jumper], Things());
        var plate = Assert.Single(Nodes.All<ShopCurrencyTemplateItem>());
        int price = (int)plate.Pack.Price.amount, coins = Belongings.CoinsItem.quantity;

        Tap(plate);
        Play(1);
        Tap("Buy");
        // This follows the number on display, while the check of CoinsItem below reads the real
        // amount.
        StepUntil(() => CoinView.Current?._coinCount.Label!.Text == Kit.Grouped(coins - price), 0.7);
        // It can't be left just before the celebration.
        PressBack();
        Play(0.5);
        Assert.Equal(coins - price, Belongings.CoinsItem.quantity);
        Dresser.TapThroughCelebration();
        Play(1);
        Assert.True(Inventory.AlreadyContains(Dresser.Kind(Hat).guid));
        Assert.Equal([Hat, Outfitter.Scarf, Outfitter.Jumper], Things());
        Assert.Empty(Nodes.All<ShopCurrencyTemplateItem>());
        Assert.True(Window!.Node.FindBelow("Owned")!.ActiveInHierarchy);
    }

    [Fact]
    public void What_is_still_on_the_needles_is_not_marked_as_owned()
    {
        StartGame().SkipToMap();
        Shopper.Become(level: 25, coins: 0);
        Outfitter.Give(Outfitter.Scarf);
        // The jumper is begun but not finished, so Owned must show on the scarf alone.
        Outfitter.PutOnNeedles(Outfitter.Jumper, minutes: 9);
        Show();
        Play(2);
        Assert.Equal([Outfitter.Scarf], Marked("Owned"));
    }

    [Fact]
    public void A_deal_that_was_bought_before_its_level_is_owned_not_locked()
    {
        StartGame().SkipToMap();
        // Level 2 is too low for the scarf and the jumper. The hat escapes the lock because owning
        // it comes before the level.
        Shopper.Become(level: 2, coins: 0);
        Outfitter.Give(Hat);
        Show();
        Play(2);
        Assert.Equal([Hat], Marked("Owned"));
        Assert.Equal([Outfitter.Scarf, Outfitter.Jumper], Marked("Locked"));
    }

    [Theory]
    [InlineData(true, "It is in your wardrobe.")]
    [InlineData(false, "You can knit your own in the wardrobe.")]
    public void A_garment_that_can_be_knitted_says_whether_the_player_has_one(bool isKnitted, string said)
    {
        StartGame().SkipToMap();
        Shopper.Become(level: 25, coins: 0);
        // Having one and knitting another still counts as having it. An entry made by
        // CreateNewInventoryItem alone does not: the text then still offers to knit the scarf.
        if (isKnitted)
        {
            Outfitter.Give(Outfitter.Scarf);
            Outfitter.PutOnNeedles(Outfitter.Scarf, minutes: 9);
        }
        else Belongings.CreateNewInventoryItem(Dresser.Kind(Outfitter.Scarf));
        Show();
        Play(2);
        Tap(Nodes.All<CatInfoTemplateItem>().First(static row => row._item!.name == Outfitter.Scarf));
        Play(1);
        Assert.Equal(said, Nodes.First<ClothItemUI>()!._origin.text);
    }

    [Fact]
    public void Seven_things_stand_in_rows_of_three()
    {
        string[] accessories =
            ["accessory_daisy", "accessory_ribbon", "accessory_reading_glasses", "accessory_monocle"];
        Open(accessories);
        // Three garments and four accessories make seven cells: two full rows and one left over.
        // Other children of Items are passed over by their name.
        Assert.Equal([3, 3, 1], Window!.Node.FindBelow("Items")!.Children.Where(static row => row.Name == "Row")
            .Select(static row => row.Children.Count));
        Assert.Equal([Hat, Outfitter.Scarf, Outfitter.Jumper, .. accessories], Things());
    }

    [Fact]
    public void A_picture_that_never_comes_does_not_keep_the_window_away()
    {
        StartGame().SkipToMap();
        Shopper.Become(level: 25, coins: 0);
        Dresser.Kind(Outfitter.Jumper).viewGuid = "";
        Show();
        Play(1);
        // After one second the window exists but is fully transparent. After three in all it shows
        // itself without the picture.
        Assert.Equal(0, Window!.Node.Get<CanvasGroup>()!.Alpha);
        // Nobody opens what can't be seen yet.
        TapAt(ScreenAreaOf(Window.Node.FindBelow("Worn Item")!).Center);
        Assert.Null(Nodes.First<ClothItemUI>());
        Play(2);
        Assert.Equal(1, Window!.Node.Get<CanvasGroup>()!.Alpha);
        PressBack();
        Play(1);
        Assert.Null(Window);
    }

    [Fact]
    public void The_back_key_closes_the_window_also_while_it_loads()
    {
        StartGame().SkipToMap();
        Dresser.Kind(Outfitter.Jumper).viewGuid = "";
        Show();
        // Half a second falls in the time when the window is still transparent. The three seconds
        // after it would reveal a window that came up late in spite of the key.
        Play(0.5);
        PressBack();
        Play(3);
        Assert.Null(Window);
    }

    void Open(params string[] accessories)
    {
        StartGame().SkipToMap();
        Shopper.Become(level: 25, coins: 900);
        Show(accessories);
        Play(2);
    }

    /// <summary>
    /// The look is given hat, jumper and scarf in this order, yet the window lists the scarf before
    /// the jumper, as the checks on Things show.
    /// </summary>
    static void Show(params string[] accessories) => CatInfoWindow.Show(
        new CatLook("", GuidHelper.BLACK_CAT_GUID, "Tora", [.. accessories.Select(name => Dresser.Kind(name).guid)],
            Outfitter.Make(Hat), Outfitter.Make(Outfitter.Jumper), Outfitter.Make(Outfitter.Scarf)),
        CatInfoWindow.ScreenMode.LeaderBoards);

    /// <summary>The names of the things with that tag.</summary>
    static IEnumerable<string> Marked(string tag) => Nodes.All<CatInfoTemplateItem>()
        .Where(row => row.Node.FindBelow(tag) is { Active: true }).Select(static row => row._item!.name);

    /// <summary>The names of the things in the list, in order.</summary>
    static string[] Things() => [.. Window!.Node.FindBelow("Items")!.GetAllBelow<ShopCurrencyTemplateBase>()
        .Select(static cell => cell switch
        {
            CatInfoTemplateItem row => row._item!.name,
            _ => Core.Get<ItemDB>()!.GetItem(cell.GetItemGUID()!)!.name,
        })];
}
