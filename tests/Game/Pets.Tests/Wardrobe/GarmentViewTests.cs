/*
 * Checks how garments are drawn, coloured, patterned, clicked and worn, using the items and views
 * that the base class provides. Where the look matters, Share renders a view into a small image
 * and tells which part of its pixels has a given colour, so tests compare shares before and after
 * a change. Where loading matters, they compare the number of held assets, or start several tasks
 * and look at the outcome when these have ended. A view must be set up before it is coloured or
 * rendered.
 */
using SkiaSharp;
using Mode = Purlpaws.EItemPartViewMode;

namespace Purlpaws.Tests.Meta;

public sealed class GarmentViewTests : GarmentTest
{
    const string Jumper = "jumper_sunday_stripes";

    /// <summary>
    /// Share counts real pixels, so images have to be drawn in these tests.
    /// </summary>
    public GarmentViewTests() => RenderImage.AreDrawn = true;

    [Theory]
    [InlineData(Mode.CatView, "UI", "Cat", 0)]
    [InlineData(Mode.KnittingView, "UI", "Default", 0)]
    [InlineData(Mode.MapView, "Map", "Default", 0)]
    [InlineData(Mode.VictoryScreen, "UI", "Popup", 37)]
    [InlineData(Mode.QuestBox, "UI", "BottomPanel", 2)]
    [InlineData(Mode.UIView, "Default", null, 0)]
    public void A_view_is_drawn_where_its_screen_is(Mode mode, string objectLayer, string? sortingLayer, int order)
    {
        var view = NewView(Jumper, mode);
        // Inactive parts are included, so that one switched on later does not appear on the wrong
        // layer.
        Assert.All(view.Node.GetAllBelow<Drawable>(inactive: true), drawn =>
            Assert.Equal((objectLayer, sortingLayer, order),
                (drawn.Node.Layer, drawn.SortingLayer, drawn.SortingOrder)));
        // The contour belongs to the knitting view alone.
        Assert.Equal(mode == Mode.KnittingView, view.GetItemPart("contour")!.Node.Active);
    }

    [Fact]
    public void A_garment_of_one_picture_can_be_worn_in_the_frame_that_brings_it()
    {
        // Forgets what earlier tests have drawn.
        Art.Folder = Art.Folder;
        var hat = NewView("hat_herring", Mode.CatView);
        // Lets the art be made in the background, as otherwise there would be no waiting to
        // observe. The short sleep gives those threads real time while the loop keeps the game
        // stepping.
        Art.UsesThreads = true;
        var preparing = CatView.PrepareToWear(hat, hat.Model!, "", colours: null);
        while (Art.IsBeingMade)
        {
            Thread.Sleep(1);
            GameLoop.Step();
        }
        // Switched back before the assertion, which would otherwise leave the setting on for later
        // tests if it failed.
        Art.UsesThreads = false;
        // Checked without another step: the garment must be ready in the very frame in which the
        // last art is done.
        Assert.True(preparing.IsCompletedSuccessfully);
    }

    [Fact]
    public void On_the_needles_a_layer_is_pale_until_its_yarn_is_knitted_in_from_below()
    {
        var view = NewView("hat_beret", Mode.KnittingView);
        var layer = view.GetItemPart("layer_0")!;
        Assert.Equal(0, Share(view.Node, IsBlue));

        layer.SetColor(ChipColor.Blue, forceBackLayer: true, animate: false, isPreviewMode: false);
        // The share of the fully blue layer is the measure for what follows, since a garment
        // covers just part of the picture.
        float whole = Share(view.Node, IsBlue);
        layer.KnitIn(1);
        Play(0.5);
        // Midway the blue must be visible but incomplete. The bounds are wide because a layer's
        // area need not grow evenly from below.
        Assert.InRange(Share(view.Node, IsBlue) / whole, 0.2, 0.8);
        Play(0.6);
        Assert.Equal(whole, Share(view.Node, IsBlue));
        Assert.Equal(ChipColor.Blue, layer.backLayer!.currentColorType);
    }

    [Fact]
    public void A_click_finds_the_topmost_layer_also_on_a_spread_sleeve()
    {
        var view = NewView(Jumper, Mode.KnittingView);
        // Takes x and y as shares of the view's bounds, so 0.5 is the middle whatever the
        // garment's size. Hits on other objects are dropped, and the names come topmost first.
        string[] LayersAt(float x, float y) =>
            [.. Colliders.At(view.Bounds.Min + view.Bounds.Size * new Vector2(x, y))
                .Where(hit => hit.Node.IsWithin(view.Node)).Select(static hit => hit.Node.Name)];

        // The hem lies over the trunk; beside it, under the sleeve, there is only the table.
        Assert.Contains(Enumerable.Range(0, 50), y => LayersAt(0.5f, y / 100f) is ["layer_1", "layer_0"]);
        Assert.NotEmpty(LayersAt(0.2f, 0.65f));
        Assert.NotEmpty(LayersAt(0.8f, 0.65f));
        Assert.Empty(LayersAt(0.1f, 0.2f));
    }

    [Theory]
    [InlineData(Jumper)]
    [InlineData("top_sailor")]
    public void A_raised_sleeve_ends_in_an_elbow_and_a_hanging_one_fades_into_the_chest(string name)
    {
        var view = NewView(name, Mode.CatView);
        // A sleeve that fades has many half transparent pixels, one that ends in an elbow few. The
        // raised sleeve may have at most half as many as the hanging one.
        Assert.InRange(Veil(GarmentPiece.RaisedSleeve) / Veil(GarmentPiece.Sleeve), 0, 0.5f);

        float Veil(GarmentPiece piece)
        {
            view.Node.Get<Garment>()!.Show(piece);
            // Both pieces are rendered in the same fixed area, as shares taken from areas of
            // different size could not be compared.
            return Share(view.Node, static pixel => pixel.Alpha is > 70 and < 230, Area.Around(Vector2.Zero, new(120)));
        }
    }

    [Fact]
    public void No_pin_hides_another_one_or_the_bell()
    {
        string[] pins = [.. Items.allItems.Where(WardrobeTab.IsItemPin).Select(static pin => pin.name)];
        // Without any pin the loop below would have nothing but the bell and would pass without
        // testing.
        Assert.NotEmpty(pins);
        Vector2[] places = [.. pins.Append("accessory_bell")
            .Select(static name => NewView(name, Mode.CatView).AccessoryWardrobeOffset)];
        for (int i = 0; i < places.Length; i++)
            Assert.All(places[..i], other => Assert.True(Vector2.Distance(places[i], other) > 30));
    }

    [Fact]
    public void A_pattern_comes_and_goes_and_its_view_is_given_back()
    {
        var view = NewView(Jumper, Mode.ChestView);
        // Counted once the view exists but before any pattern is loaded, so later differences come
        // from patterns.
        int held = Assets.Held.Count();
        var (layer, hearts) = (view.GetItemPart("layer_0")!, Named("pattern_hearts").guid);
        Done(view.SetupViewParams(Knitted(Jumper, "pattern_aqua", ChipColor.Yellow, ChipColor.Red).itemViewParams));
        Assert.True(Share(view.Node, IsBlue) > 0.02);

        // A colour that is still fading in must not dye the print.
        layer.SetColor(ChipColor.Blue, forceBackLayer: false, animate: true, isPreviewMode: true);
        Done(layer.SetPattern(hearts, forceBackLayer: true, isPreviewMode: false));
        Play(0.3);
        // One more than at the start, not two: the hearts have replaced the first pattern, whose
        // asset has been given back.
        Assert.Equal((0, held + 1), (Share(view.Node, IsBlue), Assets.Held.Count()));
        Assert.Equal(hearts, view.GetViewParams().partParams.Find(part => part.itemPartName == "layer_0")!.patternGUID);

        Done(layer.SetPattern("", forceBackLayer: true, isPreviewMode: false));
        Assert.Same(ItemViewSettings.DefaultSpriteMaterial, layer.partRenderer!.Material);
        view.Node.DestroyNow();
        Assert.Equal(held, Assets.Held.Count());
    }

    [Fact]
    public void A_print_is_small_enough_for_a_scarf_and_runs_on_from_its_inner_side()
    {
        float onJumper = TileWidth(Jumper, "layer_0"), onScarf = TileWidth("scarf_opinions", "layer_0");
        Assert.InRange(onScarf / onJumper, 0.5f, 0.8f);
        // The scarf's back must repeat the print at the same width as its front, or the pattern
        // would break where the inner side shows.
        Assert.Equal(onScarf, TileWidth("scarf_opinions", "layer_0_back"), 0.01f);

        static float TileWidth(string garment, string part)
        {
            var layer = NewView(garment, Mode.ChestView).GetItemPart(part)!;
            Done(layer.SetPattern(Named("pattern_hearts").guid, forceBackLayer: false, isPreviewMode: false));
            var cloth = layer.partRenderer!;
            // The width of one tile is the sprite's width divided by how often the pattern repeats
            // across it: 200 wide with a scale of 4 gives 50.
            return cloth.Sprite!.Size.X / cloth.Material!.GetTiling(ItemPartView.PatternTexture).Scale.X;
        }
    }

    [Fact]
    public void A_pattern_that_fails_or_whose_part_is_gone_holds_up_no_other()
    {
        ExpectError("Can't find item", "cannot be put on 'layer_0'");
        var parts = Helpers.RandomList(3, static () => NewView(Jumper, Mode.ChestView).GetItemPart("layer_0")!);
        int held = Assets.Held.Count();
        // The three are started without waiting, so they are under way together when the first
        // loses its part below.
        Task[] turns =
        [
            parts[0].SetPattern(Named("pattern_aqua").guid, false, false),
            parts[1].SetPattern("unknown", false, false),
            parts[2].SetPattern(Named("pattern_hearts").guid, false, false),
        ];
        parts[0].Node.Parent!.DestroyNow();
        // Waits for the last alone. It must finish although the one before it fails and the first
        // has no part any more.
        Done(turns[2]);

        Assert.Equal((true, false, true), (turns[1].IsFaulted, parts[1].IsColored, parts[2].IsColored));
        // Only the hearts are held; neither the failed pattern nor the one for the destroyed part
        // may keep an asset.
        Assert.Equal(held + 1, Assets.Held.Count());
    }

    /// <summary>
    /// Each drawing has one fault inside an otherwise valid frame, and the message must contain the
    /// given words, so that whoever draws can find it.
    /// </summary>
    [Theory]
    [InlineData("""<g id="layer_1"><path data-knit="rib" d="M0 0H9V9Z"/></g>""", "without a gap")]
    [InlineData("""<g id="layer_0"><circle r="4"/></g>""", "no shape with data-knit")]
    [InlineData("""<g id="layer_0_back"><path data-knit="rib" d="M0 0H9V9Z"/></g>""", "the back of no layer")]
    [InlineData("""<path data-knit="lace" d="M0 0H9V9Z"/>""", "none of Plain")]
    [InlineData("""<g transform="scale(2)"><path data-knit="felt" d="M0 0H9V9Z"/></g>""", "has a transform")]
    public void A_faulty_drawing_says_what_is_wrong(string content, string fault) => Assert.Contains(fault,
        Assert.Throws<FormatException>(() =>
            new GarmentDrawing("hat", $"""<svg xmlns="{Svg.Space}" viewBox="0 0 9 9">{content}</svg>""")).Message);

    [Fact]
    public void A_garment_without_a_drawing_has_no_view_however_often_it_is_asked_for()
    {
        ExpectError("art/garments/hat_beret.svg: there is no such file");
        using var withoutArt = new TemporaryContent();
        // Asked twice, because the second request could meet something that the failed first one
        // has left behind and must give null as well.
        for (int i = 0; i < 2; i++)
            Assert.Null(Done(ItemViewSettings.GetItemViewAsync(Named("hat_beret"), default, forceInstantiate: false)));
    }

    [Fact]
    public void The_viewer_shows_the_look_of_a_text_and_the_collar_goes_under_the_jumper()
    {
        var look = new CatLook("", Named("dog_corgi").guid, "Rex", [], null,
            Knitted(Jumper, ChipColor.Blue, ChipColor.Blue), null);
        // The look is passed as text, so this also covers writing it out and reading it back.
        var viewer = new Node("Viewer").Add(new CatLookViewer { _catLookString = look.ToString()! });
        StepUntil(() => viewer.IsInitialized);
        viewer.SkipFadeAnimation();
        var figure = viewer.Node.GetBelow<Skeleton>()!;
        Assert.True(figure.Slot("collar")!.IsHidden);
        Assert.True(Share(figure.Node, IsBlue, figure.Bounds) > 0.02);

        Done(viewer.ReclothCat(new CatLook("", look.CatGuid, "Rex", [], null, null, null)));
        // Without the jumper the collar has to reappear, and the blue must be gone from the same
        // figure.
        Assert.False(figure.Slot("collar")!.IsHidden);
        Assert.True(Share(figure.Node, IsBlue, figure.Bounds) < 0.02);
    }

    [Fact]
    public void A_garment_that_is_slow_to_come_does_not_replace_one_that_was_chosen_later()
    {
        using var never = new CancellationTokenSource();
        var pet = Done(CatView.GetAndSetupNew(Named("cat_red").guid, never))!;
        // Started first and not awaited; its two patterns give it more to load than the plain hat
        // that follows.
        var slow = pet.WearCloth(new CatCloth(Knitted("hat_teapot_cosy", "pattern_hearts", "pattern_aqua")), never);
        // Both are awaited before looking, so the slow hat has had its chance to push out the
        // later one. The token is never cancelled, so the pet itself has to settle the order.
        Done(Task.WhenAll(slow, pet.WearCloth(new CatCloth(Knitted("hat_thimble")), never)));
        Assert.Equal("hat_thimble", pet.GetCloth(CharacterSlotType.Head)!.Model!.name);
    }

    [Fact]
    public void A_pet_that_gives_way_to_another_one_keeps_no_sleeves_on_and_has_its_ears_back()
    {
        using var never = new CancellationTokenSource();
        var pet = Done(CatView.GetAndSetupNew(Named("cat_red").guid, never))!;
        pet.SkipFade();
        var figure = pet.catSpineView!.anim;
        float bare = Share(figure.Node, IsBlue, figure.Bounds);
        Done(pet.WearCloth(new CatCloth(Knitted(Jumper, ChipColor.Blue, ChipColor.Blue)), never));
        Done(pet.WearCloth(new CatCloth(Knitted("hat_diver")), never));
        // The diver's hat folds the ears away by scaling their bone to zero, which must be undone
        // below.
        Assert.Equal(Vector2.Zero, figure.Bone("ear_left_fold")!.Scale);

        // The body is exchanged while the clothes are still on. The checks then look at the
        // earlier figure, kept in a local, and not at the new one.
        pet.SetCat(PetBody.CreateStandIn());
        pet.UnWearAllClothes();
        // The tolerance of 0.002 is about 29 of the 14,400 pixels, enough for slight differences
        // at edges but not for a sleeve.
        Assert.Equal(bare, Share(figure.Node, IsBlue, figure.Bounds), 0.002f);
        Assert.Equal(Vector2.One, figure.Bone("ear_left_fold")!.Scale);
    }

    /// <summary>
    /// Nearly opaque and with blue more than 60 above red: 170 against 100 counts, 150 against 100
    /// does not. Green is not looked at.
    /// </summary>
    static bool IsBlue(SKColor pixel) => pixel.Alpha > 200 && pixel.Blue > pixel.Red + 60;

    /// <summary>How much of a picture of it has such a colour.</summary>
    static float Share(Node thing, Func<SKColor, bool> counts, Area? area = null)
    {
        using var image = new RenderImage(120, 120);
        // Without an area the thing itself must carry an ItemView, whose bounds are used; a
        // skeleton has to pass its own.
        image.RenderLimitedSizeObject(thing, area ?? thing.Get<ItemView>()!.Bounds);
        using var picture = SKBitmap.Decode(image.Read(withAlpha: true).ToPng());
        // Divided by all pixels, the empty ones too, so a share depends on the area as well as on
        // the colour.
        return picture.Pixels.Count(counts) / (float)picture.Pixels.Length;
    }
}
