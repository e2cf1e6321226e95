/*
 * Checks helpers that work on nodes in a scene: sorting orders, angles, changes of coordinates,
 * destroying children, moving between cameras, blurring, particles and dimmed buttons. The tests
 * build small trees of nodes, call one helper and compare the properties it changed. Where the
 * outcome is a picture, AlphaBeside reads single pixels, for which the constructor switches
 * drawing on.
 */
using SkiaSharp;

namespace Purlpaws.Tests;

public class SceneHelperTests : GameTest
{
    public SceneHelperTests() => RenderImage.AreDrawn = true;

    [Fact]
    public void Orders_are_set_or_added_for_all_that_hangs_below()
    {
        var top = new Node("Top");
        var low = top.Add(new SpriteRenderer { SortingOrder = 3 });
        // An inactive node has to be reached too, or it would appear in the wrong order once it is
        // switched on.
        var high = new Node("Hidden", top) { Active = false }.Add(new SpriteRenderer { SortingOrder = 5 });

        // As a delta, 10 is added, and 3 and 5 become 13 and 15. Without it both are set to 10 and
        // lose their distance.
        Helpers.SetRendererLayerAndOrder(top, "Default", 10, delta: true);
        Assert.Equal((13, 15), (low.SortingOrder, high.SortingOrder));

        Helpers.SetRendererLayerAndOrder(top, "Default", 10);
        Assert.Equal((10, 10), (low.SortingOrder, high.SortingOrder));

        // No node at all is accepted and does nothing.
        Helpers.SetRendererLayerAndOrder(null, "Default", 1);
    }

    /// <summary>
    /// The result is at least 0 and below 360: 725 loses two full turns, and 360 itself becomes 0.
    /// </summary>
    [Theory]
    [InlineData(-30, 330)]
    [InlineData(725, 5)]
    [InlineData(359.5, 359.5)]
    [InlineData(360, 0)]
    public void An_angle_has_one_normal_form(float angle, float normal) =>
        Assert.Equal(normal, Helpers.NormalizeAngle(angle));

    [Fact]
    public void A_place_is_the_same_seen_from_another_object()
    {
        var shelf = new Node("Shelf") { Position = new Vector2(100, 0), LocalScale = new Vector2(2) };
        var box = new Node("Box") { Position = new Vector2(100, 50), Rotation = 90 };
        // On the shelf, (10, 0) is doubled and moved to (120, 0) in the world. Seen from the box
        // that is (20, -50), and undoing its quarter turn gives (-50, -20).
        var place = Vector2.Transform(new Vector2(10, 0), shelf.TransformTo(box));
        Assert.Equal(0, Vector2.Distance(new Vector2(-50, -20), place), 0.001);
    }

    [Fact]
    public void Children_are_gone_from_their_parent_at_once()
    {
        var holder = new Node("Holder");
        var kept = new Node("Kept", holder);
        var gone = new Node("Gone", holder);

        // Children for which the condition is true are destroyed. No frame runs before the
        // asserts, so they must leave the parent within this call.
        Helpers.DestroyTransformChilds(holder, child => child != kept);

        Assert.Equal([kept], holder.Children);
        Assert.False(gone.IsAlive());
    }

    [Fact]
    public void A_piece_of_the_board_keeps_its_place_and_size_in_the_picture_when_it_flies_over_the_screen()
    {
        Match3Scene.Build();
        var cameras = Core.Get<CameraManager>()!;
        // The board's camera sees twice as much, so things look half as large there. To keep its
        // size on the screen, the prize has to shrink to 0.5.
        cameras.board.Size = 2 * cameras.main.Size;
        cameras.board.Node.Position = new Vector2(100, -50);
        var prize = new Node("Prize") { Layer = Match3Scene.Layer, Position = new Vector2(300, 250) };
        // Has to be read before the switch, which changes the prize's position.
        var seen = cameras.board.WorldToViewport(prize.Position);

        CameraHelper.SwitchFromBoardScreenToUIScreen(prize);

        Assert.Equal(0, Vector2.Distance(seen, cameras.main.WorldToViewport(prize.Position)), 0.0001);
        Assert.Equal(0.5f, prize.LocalScale.X, 0.0001f);
        Assert.Equal("UI", prize.Layer);
    }

    [Fact]
    public void The_screen_and_its_blurred_picture_can_be_taken()
    {
        Match3Scene.Build();
        var cameras = Core.Get<CameraManager>()!;
        using var surface = SKSurface.Create(new SKImageInfo(200, 200));
        surface.Canvas.Clear(SKColors.White);
        // 200 pixels at 2 units each make a square of 400 units. In an image of a quarter of the
        // screen it reaches about 50 pixels from the middle, so 60 is outside and 50 lies on the
        // edge that the blur softens.
        var square = new Sprite("white", surface.Snapshot(), unitsPerPixel: 2);
        new Node("On the board") { Layer = Match3Scene.Layer }.Add(new SpriteRenderer { Sprite = square });
        using var image = RenderImage.OfScreen(0.25f);

        HelpersUI.ScreenToRenderTexture(image);
        Assert.Equal([255, 0], [AlphaBeside(image, 0), AlphaBeside(image, 60)]);

        CameraHelper.BlurTexture(image, downsample: 1, blurSize: 8, iterations: 3);
        Assert.InRange(AlphaBeside(image, 50), 10, 245);
        // The camera must not go on drawing into the image after the picture is taken.
        Assert.Null(cameras.main.Target);
    }

    [Fact]
    public void Used_again_an_effect_sparkles_as_much_as_before()
    {
        using var surface = SKSurface.Create(new SKImageInfo(1000, 100));
        var cloth = new Node("Scarf")
            .Add(new SpriteRenderer { Sprite = new Sprite("scarf", surface.Snapshot()), SortingOrder = 4 });
        var sparkles = new Node("Sparkles").Add(new Particles(new ParticleSettings { Rate = 80 }));

        HelpersUI.MakeClothParticles([cloth], sparkles);
        // The second call must start from the rate of 80 in the settings. Halving the current rate
        // again would give 20.
        HelpersUI.MakeClothParticles([cloth], sparkles);

        Assert.Equal(40, sparkles.Rate);
        Assert.Equal(5, sparkles.SortingOrder);
    }

    [Fact]
    public void What_cant_be_bought_is_dimmed_and_keeps_its_colours()
    {
        var button = new Node("Buy").Add(new Button());
        // Hidden and black, to show that inactive children are dimmed too and that their own
        // colour comes back, not white.
        var price = new Node("Price", button.Node) { Active = false }.Add(new SpriteRenderer { Color = Color.Black });

        HelpersUI.SetPurchasable(button, false);
        Assert.Equal(Color.Black.WithAlpha(0.55f), price.Color);
        HelpersUI.SetPurchasable(button, true);
        Assert.Equal(Color.Black, price.Color);
        HelpersUI.SetPurchasable(null, true);

        // Grey is for what doesn't answer; this leads to more coins.
        var felt = new Node("Popup").Add(new UIRect()).AddIconButton("Buy", ButtonKind.Main, "play");
        // The button's look lies in its sprite. That has to stay the same while only the alpha
        // goes down.
        var color = felt.Node.Get<Image>()!.Sprite;
        HelpersUI.SetPurchasable(felt, false);
        Assert.Equal((color, 0.55f), (felt.Node.Get<Image>()!.Sprite, felt.Node.Get<Image>()!.Alpha));
    }

    /// <summary>
    /// Looks along the middle row, to the right of the centre. The image is read with its alpha, so
    /// empty places give 0.
    /// </summary>
    static int AlphaBeside(RenderImage image, int pixels)
    {
        using var bitmap = SKBitmap.Decode(image.Read(withAlpha: true).ToPng());
        return bitmap.GetPixel(image.Width / 2 + pixels, image.Height / 2).Alpha;
    }
}
