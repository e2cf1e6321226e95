/*
 * Checks how yarn gets onto a garment at the knitting table: which colours the table suggests on
 * opening, and how clicks, drags and the turning wheel of spools change them. A test stocks the
 * basket with Start and Set, opens a garment with SitDown, acts through the simulated pointer, and
 * then reads Layer, Spool or the inventory. Stock has to be set before SitDown, because the
 * suggestion is made as the table opens. Effects take game time, so a test plays on before it
 * looks, or looks early on purpose to catch a preview.
 */
using static Purlpaws.ChipColor;
using static Purlpaws.Tools.Knitter;

namespace Purlpaws.Tests.Knitting;

public class ColoringTests : KnittingTest
{
    [Fact]
    public void The_most_plentiful_yarn_is_suggested_for_the_dearest_layer()
    {
        // A scarf takes 5 yarn for layer 0 and 4 for layer 1. The 9 green go to layer 0 and the 5
        // red still cover layer 1, while the other colours have only 2.
        Start(yarn: 2);
        Set(Owned.GetCoil(Red)!, 5);
        Set(Owned.GetCoil(Green)!, 9);
        SitDown(Scarf);
        Assert.Equal((Green, Red), (Layer(0).currentColorType, Layer(1).currentColorType));
    }

    [Fact]
    public void A_garment_is_suggested_in_new_colours_while_there_is_yarn()
    {
        Start(yarn: 0);
        // Stocks of three, two and one hats' worth put the colours in a clear order. No round
        // presses Ready, so the order stays the same and only the hats already owned can change
        // the suggestion.
        int cost = CostOf(Outfitter.Hat);
        Set(Owned.GetCoil(Red)!, 3 * cost);
        Set(Owned.GetCoil(Yellow)!, 2 * cost);
        Set(Owned.GetCoil(Blue)!, cost);
        // Index pairs each expected colour with its round, and the round number serves as the
        // shade of the hat given. By the fourth round the three stocked colours have had their
        // turn, so the most plentiful, red, comes again.
        foreach (var (hats, suggested) in ((ChipColor[])[Red, Yellow, Blue, Red]).Index())
        {
            SitDown(Outfitter.Hat);
            Assert.Equal(suggested, Layer(0).currentColorType);
            Outfitter.Give(Outfitter.Hat, shade: hats);
        }
    }

    [Fact]
    public void A_garment_with_a_pattern_is_suggested_in_new_colours_though_a_second_pattern_is_plentiful()
    {
        const string sunset = "pattern_sunset";
        Start(yarn: 20, coins: 0, Hearts, sunset);
        // Even if all 9 yarn of the first scarf came from Hearts, 41 would be left, still more
        // than the 40 of the other pattern. The second suggestion therefore can't follow from
        // stock alone.
        Set(Owned.GetInventoryItemByBaseGUID(Dresser.Kind(Hearts).guid)!, 50);
        Set(Owned.GetInventoryItemByBaseGUID(Dresser.Kind(sunset).guid)!, 40);
        Set(Owned.GetCoil(Red)!, 30);
        SitDown(Scarf);
        Assert.Equal((Dresser.Kind(Hearts).guid, Red), (Layer(0).currentPatternGUID, Layer(1).currentColorType));
        Tap("Ready");
        TapThroughWearing();
        SitDown(Scarf);
        Assert.Equal((Dresser.Kind(sunset).guid, Red), (Layer(0).currentPatternGUID, Layer(1).currentColorType));
    }

    [Fact]
    public void With_an_empty_basket_the_cheaper_yarns_are_suggested()
    {
        Start(yarn: 0, coins: 0, Hearts);
        SitDown(Scarf);
        // The wheel knows Hearts, but there is none in stock, as with the plain colours. Neither
        // layer may then start with the pattern.
        Assert.All([0, 1], static layer => Assert.Equal("", Layer(layer).currentPatternGUID));
    }

    [Fact]
    public void The_suggested_yarn_is_heard_once_and_when_it_is_seen()
    {
        Start(yarn: 9);
        // One entry for each time the sound is asked for, so comparing with a single false checks
        // both that it came once and that the art was visible by then. The handler is added before
        // SitDown to hear what the opening plays.
        var hidden = new List<bool>();
        AudioAssistant.Asked += sound =>
        {
            if (sound == "UseColor") hidden.Add(Art.IsHidden);
        };
        SitDown(Scarf);
        Assert.Equal([false], hidden);
    }

    [Fact]
    public void One_colour_and_patterns_fill_three_layers_with_one_pattern_only()
    {
        Start(yarn: 0, coins: 0, Hearts);
        // The level has to be set before the table opens, as the suggestion depends on it. Two of
        // the three layers must then be purple, which leaves one for the pattern, and the garment
        // must be ready to finish.
        Saved.importantData.currentLevel = 2;
        SitDown("hat_teapot_cosy");
        Assert.Equal(2, Enumerable.Range(0, 3).Count(static layer => Layer(layer).currentColorType == Purple));
        Assert.True(Table.IsAllowFinishKnitting());
    }

    [Fact]
    public void Plain_yarn_has_the_shape_of_its_chips_for_players_who_want_shapes()
    {
        Start(yarn: 9, coins: 0, Hearts);
        SitDown(Scarf);
        Assert.Null(ShapeOn(Spool(Red)));
        AccessibilitySamples.Settings.ViewModel.SetShapesEnabled(true);
        GameLoop.Step();
        Assert.Equal("board/shapes/red", ShapeOn(Spool(Red)));
        TurnTo(Hearts);
        Assert.Null(ShapeOn(Spool(Hearts)));

        // Null stands for a missing shape as well as for one that is inactive or disabled.
        static string? ShapeOn(Node spool) =>
            spool.Get<UiBaseCoil>()!.Shape is { IsActive: true, Enabled: true } shape ? $"{shape.Sprite}" : null;
    }

    [Fact]
    public void The_hint_about_colouring_is_there_until_the_player_has_done_it()
    {
        Start(yarn: 9);
        SitDown(Scarf);
        Assert.True(View.colorizeText.Active);
        Drag(Red, 0);
        Assert.False(View.colorizeText.Active);
        PressBack();
        AwaitScreen(SceneName.Wardrobe);
        // A second garment shows that the hint stays away on later visits, not just until the
        // table closes.
        SitDown(Jumper);
        Assert.False(View.colorizeText.Active);
    }

    [Fact]
    public void A_click_on_a_spool_colours_a_garment_of_one_layer_and_only_chooses_the_yarn_for_others()
    {
        Start(yarn: 9);
        int yarn = AllYarn;
        SitDown(Scarf);
        var suggested = Layer(0).currentColorType;
        // Differs from the suggestion whichever that is, so a layer coloured by mistake would
        // show.
        var other = suggested == Blue ? Red : Blue;
        TapAt(TurnTo(other));
        Play(0.2);
        Assert.Equal(2, Nodes.All<SpriteRenderer>().Count(static part => part.Node.Name == "Outline"));
        Play(0.8);
        Assert.Equal(suggested, Layer(0).currentColorType);
        PressBack();
        AwaitScreen(SceneName.Wardrobe);

        SitDown(Outfitter.Hat);
        // The hat has its own suggestion, so the contrasting colour is chosen anew.
        other = Layer(0).currentColorType == Blue ? Red : Blue;
        TapAt(TurnTo(other));
        Play(1);
        Tap("Ready");
        TapThroughWearing();
        // The yarn was counted before the scarf was opened, so the price of one hat as the whole
        // difference also shows that the visit to the scarf cost nothing.
        Assert.Equal((other, yarn - CostOf(Outfitter.Hat)), (ColorOf(Copies(Outfitter.Hat)[^1], 0), AllYarn));
    }

    [Fact]
    public void A_dragged_spool_previews_at_once_and_leaves_no_trace_beside_the_garment()
    {
        Start(yarn: 9);
        SitDown(Scarf);
        Drag(Red, 0);
        Drag(Green, 1);
        // Read before Blue is lifted, since a held spool may hang under another parent. After the
        // release it must be back in this very slot.
        int place = Spool(Blue).SiblingIndex;

        // The press is held from here on. Moving from layer 0 to layer 1 must give layer 0 its red
        // back, and letting go beside the garment must do the same for the green of layer 1.
        Hold(Blue, PlaceOf(0));
        Assert.Equal(Blue, Layer(0).currentColorType);
        Input.FeedMove(PlaceOf(1));
        GameLoop.Step();
        Assert.Equal((Red, Blue), (Layer(0).currentColorType, Layer(1).currentColorType));

        Input.FeedPress(false, new Vector2(30, Screen.Height / 2));
        Play(1);
        Assert.Equal((Red, Green), (Layer(0).currentColorType, Layer(1).currentColorType));
        Assert.Equal((View.knittingTopButtonsRoot, place), (Spool(Blue).Parent, Spool(Blue).SiblingIndex));
    }

    [Fact]
    public void A_spool_that_another_window_takes_from_the_hand_colours_nothing()
    {
        Start(yarn: 9);
        SitDown(Scarf);
        Drag(Red, 0);
        Hold(Blue, PlaceOf(0));
        // The press ends without a release, so the preview has to be undone and the spool
        // returned. The drag that follows shows that input still works afterwards.
        Input.FeedLoss();
        Play(1);
        Assert.Equal((Red, View.knittingTopButtonsRoot), (Layer(0).currentColorType, Spool(Blue).Parent));

        Drag(Green, 0);
        Assert.Equal(Green, Layer(0).currentColorType);
    }

    [Fact]
    public void Yarn_on_the_inner_side_of_a_scarf_colours_the_layer_that_it_belongs_to()
    {
        Start(yarn: 9);
        SitDown(Scarf);
        Drag(Red, 0);
        var inside = Layer(0).backLayer!;
        var bounds = inside.partRenderer!.Sprite!.Bounds;
        // A point 80% of the way up the inner part, in its own coordinates: between 0 and 10 it
        // would be 8. It goes through world to screen coordinates, as the pointer needs them.
        var nearUpperEdge = new Vector2(bounds.Center.X, float.Lerp(bounds.Min.Y, bounds.Max.Y, 0.8f));
        var place = Core.Get<CameraManager>()!.main.WorldToScreen(inside.Node.FromLocal(nearUpperEdge));

        Swipe(TurnTo(Blue), place);
        Play(1);
        Assert.Equal((Blue, Blue), (Layer(0).currentColorType, inside.currentColorType));
    }

    [Fact]
    public void A_pattern_previews_within_two_frames_and_a_clicked_colour_replaces_it()
    {
        Start(yarn: 9, coins: 0, Hearts);
        SitDown(Scarf);
        Drag(Red, 0);
        Drag(Red, 1);
        Hold(Hearts, PlaceOf(0));
        GameLoop.Step();
        Assert.Equal(Dresser.Kind(Hearts).guid, Layer(0).currentPatternGUID);
        Input.FeedPress(false, PlaceOf(0));
        Play(1);
        Assert.True(View._doubleFp.Node.Active);

        // On a garment of several layers the click on the spool only picks the yarn; the tap on
        // the layer applies it. The sign for doubled fashion power has to go with the pattern.
        TapAt(TurnTo(Yellow));
        TapAt(PlaceOf(0));
        Play(1);
        Assert.Equal((Yellow, ""), (Layer(0).currentColorType, Layer(0).currentPatternGUID));
        Assert.False(View._doubleFp.Node.Active);
    }

    [Theory]
    [InlineData(79.5f, false)]
    [InlineData(80.5f, true)]
    public void A_spool_leaves_the_wheel_beyond_the_threshold(float lift, bool leaves)
    {
        Start(yarn: 9);
        SitDown(Scarf);
        Hold(Pink, TurnTo(Pink) + new Vector2(0, lift));
        Assert.Equal(leaves, Spool(Pink).Parent == View.movingButtonRoot);
    }

    [Fact]
    public void A_spool_can_be_chosen_while_the_wheel_still_turns()
    {
        Start(yarn: 9);
        SitDown(Scarf);
        Table.ResetKnitting();
        Swipe(new Vector2(1000, 80), new Vector2(500, 80), frames: 8);
        // Looked up after the swipe and tapped without playing on, while the wheel still has
        // momentum. The highest spool is the one on top.
        var spool = Nodes.All<KnittingButton>().MaxBy(static spool => spool.Node.Position.Y)!;
        TapAt(ScreenAreaOf(spool.Node).Center);
        Assert.Equal(Table.Coils.Find(spool.Shows)!.knittingCommand, KnittingCommandHolder.CurrentCommand);
    }

    [Fact]
    public void A_full_wheel_opens_with_the_yarn_in_hand_on_top_and_keeps_count_of_it()
    {
        Start(yarn: 0);
        Stock(yarn: 0, coins: 5000, AllPatterns);
        var patterns = Inventory.GetAvailablePatternCoils();
        Set(Owned.GetCoil(Red)!, 5);
        Set(patterns[patterns.Count / 2], 3);
        SitDown(Scarf);
        // This button is kept through the purchase, and the count is read from it again at the
        // end, so the wheel has to update the button it already shows.
        var spool = Nodes.All<KnittingButton>().MaxBy(static spool => spool.Node.Position.Y)!;
        Assert.Equal(Table.Coils.Find(spool.Shows)!.knittingCommand, KnittingCommandHolder.CurrentCommand);

        Tap("Ready");
        Play(1);
        Tap("Buy");
        StepUntil(() => spool.View.countValue.text == "0");
    }

    [Fact]
    public void A_full_wheel_brings_every_yarn_round()
    {
        Start(yarn: 3);
        Stock(yarn: 3, coins: 0, AllPatterns);
        SitDown(Scarf);
        var seen = new HashSet<string>();
        for (int swipes = 0; swipes < 40; swipes++)
        {
            Swipe(new Vector2(1000, 80), new Vector2(700, 80));
            for (int frame = 0; frame < 30; frame++)
            {
                // Checked on each frame, because a spool may pass the top between two swipes. The
                // set ignores repeats.
                GameLoop.Step();
                seen.UnionWith(View.knittingTopButtonsRoot.Children
                    .Where(static spool => spool.LocalPosition.Y > 800).Select(static spool => spool.Name));
            }
        }
        // Makes sure that the wheel really is full; with few spools the next check would prove
        // little.
        Assert.True(Table.Coils.Count > 26);
        Assert.Equal(Table.Coils.Count, seen.Count);
    }

    [Fact]
    public void A_layer_without_yarn_cannot_be_finished()
    {
        Start(yarn: 9);
        SitDown(Scarf);
        Table.ResetKnitting();
        // At best this colours layer 1. Layer 0 stays without yarn after the reset, so Ready must
        // neither start the knitting nor make a scarf.
        TapAt(PlaceOf(1));
        Tap("Ready");
        Play(3);
        Assert.True(Table.AllowKnitting);
        Assert.Empty(Copies(Scarf));
    }

    [Fact]
    public void A_pattern_that_is_bought_at_the_table_joins_the_wheel()
    {
        Start(yarn: 9, coins: 5000);
        // Takes a pattern that the table doesn't have yet, so the number on its new spool must
        // come wholly from the package.
        SitDown(Scarf);
        var package = Core.Get<StoreDB>()!.FindPackageByItemTag(ItemTag.PatternItem)
            .First(static sold => Table.GetPattern(sold.GetFirstEntry()!.itemGUID) == null);
        View.OpenPatternShop();
        View.OfferPattern(package);
        Play(1);
        Nodes.First<BuyPatternUI>()!.bindView.GetField("btn-purchase")!.Node.Get<Button>()!.Click();
        Play(2);
        PressBack();
        Play(1);
        Assert.True(Table.AllowKnitting);
        var bought = package.GetFirstEntry()!;
        Assert.Equal($"{bought.quantity}", View.GetKnittingButton(bought.itemGUID)!.View.countValue.text);
    }

    [Fact]
    public void The_first_lesson_leaves_only_the_ready_button()
    {
        Start(yarn: 9);
        SitDown(Scarf);
        var suggested = Layer(0).currentColorType;
        Table.PrepareForTutorial(first: true);
        // Tries to colour with something other than the suggestion, so a drag that got through
        // would change layer 0.
        Drag(suggested == Pink ? Purple : Pink, 0);
        TapAt(PlaceOf(0));
        Assert.Equal(suggested, Layer(0).currentColorType);
        Assert.False(CanTap(View.backButton.Node));
        Tap("Ready");
        TapThroughWearing();
        Assert.Single(Copies(Scarf));
    }
}
