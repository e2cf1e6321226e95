/*
 * Checks the item tables and the small rules built on items: the colours of a look, what comes off
 * when too much is worn, lookups, offer arguments and outlines. Some tests read the real tables or
 * settings, so they fail when data and code drift apart; others build a few objects by hand and
 * call a single helper. They hand no data to each other, so a test can be read and changed alone.
 */
using Purlpaws.Tags;

namespace Purlpaws.Tests.Economy;

public sealed class ItemTests : GameTest
{
    [Fact]
    public void Each_guid_that_the_code_knows_is_a_thing_of_the_tables()
    {
        var tables = new Tables();
        var items = ItemTables.Read(tables);
        string[] declared =
        [
            .. items.Select(static entry => entry.Item.guid), tables.GuidOf("misc/duck"),
            tables.GuidOf("misc/hidden_object"),
            .. StoreTables.Read(tables, items).SelectMany(static all => all.Packages).Select(static one => one.guid),
        ];
        var own = new Inventory.InventoryInitialData();
        // Collects the constants of GuidHelper and the starting kinds by reflection, so a guid
        // added there later is checked without a change here. OfType drops nulls and values that
        // are not text.
        var known = typeof(GuidHelper).GetFields().Where(static field => field.IsLiteral)
            .Select(static field => field.GetValue(null))
            .Concat(own.GetType().GetProperties().Select(slot => slot.GetValue(own)))
            .OfType<string>().Append(StoreManager.ONE_MINUTE_GUID);
        Assert.Empty(known.Except(declared));
    }

    [Theory]
    [InlineData(ClothColor.Green, GuidHelper.ShamrockPatternGuid)]
    [InlineData(ClothColor.Everything, GuidHelper.BlackPatternGuid)]
    [InlineData(ClothColor.None, "")]
    public void A_colour_leads_to_the_first_pattern_that_has_it(ClothColor color, string pattern)
    {
        Assert.Equal(pattern, GuidHelper.GetGuidFromClothColor(color));
        Assert.Equal(pattern != "", GuidHelper.IsColorPattern(pattern));
    }

    [Theory]
    [InlineData(ItemTag.KnittingItem, "layer_2 layer_3 layer_2_back layer_4 body", "Red Blue Red None None")]
    [InlineData(ItemTag.KnittingItem, "layer_1 layer_0_back", "Red None")]
    [InlineData(ItemTag.ShopItem, "layer_0", "None")]
    public void A_look_colours_the_layers_from_the_lowest_one_up(ItemTag tag, string parts, string colors)
    {
        var view = new ItemViewParams();
        foreach (string name in parts.Split()) view.partParams.Add(new ItemPartParams { itemPartName = name });
        CatClothPattern red = new() { Colors = [ChipColor.Red] }, blue = new() { Colors = [ChipColor.Blue] };
        // The lowest front layer takes the first pattern: with layers 2, 3 and 4, layer 2 and its
        // back turn red, 3 blue, and 4 finds no pattern left. A back without its front gets no
        // colour and does not use one up.
        view.ApplyClothParams(new CatCloth { Patterns = [red, blue] }, tag);
        Assert.Equal(colors, string.Join(' ', view.partParams.Select(static part => part.color)));
    }

    /// <param name="worn">In the order of dressing; capitals have the tag.</param>
    [Theory]
    [InlineData("abcde", 2, false, "cba")]
    [InlineData("abc", 3, false, "")]
    [InlineData("Abc", 2, true, "")]
    [InlineData("AbCdE", 2, true, "A")]
    public void What_was_put_on_first_comes_off_first(string worn, int limit, bool byTag, string tooMany)
    {
        var guids = worn.Select(static letter => $"{letter}").ToList();
        var filter = new ItemFilter(new ItemFilterConfigSO(), Piece, _ => guids);
        var slot = new SlotFilterData { itemsLimit = limit, filterByClothTag = byTag, longClothTag = ClothTags.Pin };
        // The filter reads the same list that Remove shortens while the results are walked, so it
        // has to bear that. Of five with a limit of 2, three come off; by tag, A, C and E exceed 2
        // by one, so A goes.
        Assert.Equal(tooMany,
            string.Concat(filter.GetFilteredItems(slot).Select(static piece => piece.baseGUID).Where(guids.Remove)));

        static InventoryItem Piece(string guid) =>
            new(new Item { guid = guid, longClothTag = char.IsUpper(guid[0]) ? ClothTags.Pin : 0 });
    }

    [Fact]
    public void An_item_that_comes_later_is_found_in_every_way()
    {
        var items = new Node("Items").Add(new ItemDB());
        items.Load([new ItemAsset { item = new Item { guid = "1", name = "old", viewGuid = "a" } }]);
        Assert.NotNull(items.GetItemByName("old"));
        // The same guid again replaces the item: its old name must no longer lead to it, though
        // that name was looked up before.
        items.Add(new ItemAsset { item = new Item { guid = "1", name = "new", viewGuid = "b" } });
        Assert.Equal((null, "new"), (items.GetItemByName("old"), items.GetItemByViewGUID("b")?.name));
        items.RemoveGuidsFromDataAndDataList(["1"]);
        Assert.Null(items.GetViewAssetReference("1"));
    }

    [Fact]
    public void An_offer_reads_a_broken_argument_as_none()
    {
        var condition = new ShopOfferConditionData { args = ["3", "x", "Red"] };
        Assert.Equal([3, null, null], new[] { 0, 1, 7 }.Select(condition.ParseIntAt));
        // A colour may be given by name or by number, so 3 reads as Blue, while x is neither and
        // gives null.
        Assert.Equal([ChipColor.Blue, null, ChipColor.Red], new[] { 0, 1, 2 }.Select(condition.ParseChipColorAt));
        Assert.Null(new ShopOfferConditionData { args = ["02/30/2026"] }.ParseDateTime("MM/dd/yyyy"));
        Assert.Equal(28, new ShopOfferConditionData { args = ["02/28/2026"] }.ParseDateTime("MM/dd/yyyy")?.Day);
    }

    [Fact]
    public void Thinning_an_outline_keeps_its_corners()
    {
        Vector2[] corners = [new(0, 0), new(40, 0), new(60, 30), new(40, 60), new(0, 60), new(-20, 30)];
        // Adds two points that are no corners: one half a unit off an edge, less than the
        // tolerance of 1, and one exactly midway between (60, 30) and (40, 60).
        Vector2[] traced = [corners[0], new(20, 0.5f), corners[1], corners[2], new(50, 45), .. corners[3..]];
        PolygonCollider byTolerance = new() { Points = traced }, byAngle = new() { Points = traced };
        ItemViewHelper.DesaturatePolygonCollider(byTolerance, tolerance: 1);
        ItemViewHelper.DesaturatePolygonCollider(byAngle, 10, 50, 1, 1, passCount: 2);
        Assert.Equal(corners, byTolerance.Points);
        Assert.Equal(corners, byAngle.Points);
    }
}
