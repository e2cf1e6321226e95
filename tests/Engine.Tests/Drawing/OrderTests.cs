/*
 * Checks what lies on top of what, and what becomes of a drawable on its way into the picture:
 * layers, order numbers, canvases, floors, group alpha, seams, turning and failures. Most tests
 * stack a red and a blue square on the origin and read the middle pixel, so the colour names the
 * winner. Many change one property and draw again, which also shows that the order is worked out
 * anew for the next picture.
 */
using SkiaSharp;

namespace Purlpaws.Tests;

public class OrderTests : DrawingTest
{
    const string Red = "ff0000", Blue = "0000ff";

    /// <summary>
    /// Where no layer is named, the sprite ranks as if in Default: in the last row 0 beats -1
    /// there.
    /// </summary>
    [Theory]
    [InlineData(null, 0, null, 0, Blue)] // the later sibling
    [InlineData(null, 1, null, 0, Red)]
    [InlineData("chips", -5, "Default", 9, Red)] // the layer comes first, whatever the spelling of its name
    [InlineData(null, 0, "Default", -1, Red)]
    public void Layer_then_number_then_hierarchy(string? redLayer, int redOrder, string? blueLayer, int blueOrder,
        string onTop)
    {
        // Blue is created second, so it wins whenever layer and number are equal.
        var red = Show(SKColors.Red);
        var blue = Show(SKColors.Blue);
        (red.SortingLayer, red.SortingOrder) = (redLayer, redOrder);
        (blue.SortingLayer, blue.SortingOrder) = (blueLayer, blueOrder);

        Draw();

        Assert.Equal(onTop, At(0, 0));
    }

    [Fact]
    public void On_shared_floors_the_higher_one_wins_whatever_it_holds()
    {
        SortingLayers.SetFloored("Popup", "Popup");
        var lower = new Node("Lower").Add(new Canvas { SortingLayer = "Popup", Floor = 1 });
        // Its number 99 is far above blue's, so blue can win only by the floor of its canvas.
        var item = Show(SKColors.Red, lower.Node);
        (item.SortingLayer, item.SortingOrder) = ("Popup", 99);
        var upper = new Node("Upper").Add(new Canvas { SortingLayer = "Popup", Floor = 2 });
        // Moving the upper canvas first takes away the advantage of being the later sibling, which
        // leaves the floor alone to decide.
        upper.Node.MoveFirst();
        Show(SKColors.Blue, upper.Node);
        Draw();
        Assert.Equal(Blue, At(0, 0));

        lower.Floor = 3;
        Draw();
        Assert.Equal(Red, At(0, 0));
    }

    [Fact]
    public void A_canvas_lifts_what_is_below_it_and_world_sprites_can_pass_it()
    {
        var canvas = new Node("Canvas").Add(new Canvas { SortingLayer = "Popup", SortingOrder = 5 });
        Show(SKColors.Red, canvas.Node);
        // A world sprite without a layer stays below the canvas in Popup. Given Popup and 6 it
        // passes the canvas's 5, until the canvas is raised to 7.
        var world = Show(SKColors.Blue);
        Draw();
        Assert.Equal(Red, At(0, 0));

        (world.SortingLayer, world.SortingOrder) = ("Popup", 6);
        Draw();
        Assert.Equal(Blue, At(0, 0));

        canvas.SortingOrder = 7;
        Draw();
        Assert.Equal(Red, At(0, 0));
    }

    [Fact]
    public void What_is_added_to_or_taken_from_a_standing_object_shows_at_once()
    {
        var node = new Node("Chip");
        // The node is drawn once while it has nothing to show, so the sprite added next must be
        // found on a node already known.
        Draw();
        var sprite = node.Add(new SpriteRenderer { Sprite = Plain(SKColors.Red) });
        Draw();
        Assert.Equal(Red, At(0, 0));

        sprite.Destroy();
        // One frame passes before the check, so the test leaves open whether a destroyed sprite
        // may still be seen until then.
        GameLoop.Step();
        Draw();
        Assert.Equal("000000", At(0, 0));
    }

    [Fact]
    public void Numbers_of_a_subtree_are_shifted_inactive_children_included()
    {
        var top = new Node("Item");
        var front = Show(SKColors.Red, top);
        var hidden = Show(SKColors.Blue, top);
        (front.SortingOrder, hidden.SortingOrder) = (3, 5);
        // Both calls below must reach this child although it is not shown, or it would return with
        // its old layer and number: 5 + 10 = 15.
        hidden.Node.Active = false;

        SortingLayers.ShiftOrderOfAll(top, 10);
        SortingLayers.MoveAll(top, "Popup");

        Assert.Equal((13, 15), (front.SortingOrder, hidden.SortingOrder));
        Assert.Equal("Popup", hidden.SortingLayer);
    }

    [Fact]
    public void Groups_multiply_their_alpha_down_to_every_kind_of_drawable()
    {
        var outer = new Node("Outer").Add(new CanvasGroup { Alpha = 0.5f });
        // Half of a half leaves a quarter, 255 / 4 = 64 or 40 in hex. With the inner group off,
        // only the outer half remains, 80 in hex.
        var inner = new Node("Inner", outer.Node).Add(new CanvasGroup { Alpha = 0.5f });
        Show(SKColors.White, inner.Node);
        Draw();
        Assert.Equal("404040", At(0, 0));

        inner.Enabled = false;
        Draw();
        Assert.Equal("808080", At(0, 0));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(90)]
    public void Neighbours_join_without_a_seam(float angle)
    {
        // The ground is 160 units wide and black, so any gap or half-covered edge between the
        // white tiles would show as grey.
        var ground = Show(SKColors.Black);
        ground.Node.LocalScale = new Vector2(4);
        var board = new Node("Board")
        {
            LocalScale = new Vector2(0.37f), LocalPosition = new Vector2(0.3f, 0.6f), LocalRotation = angle,
        };
        // Three columns by three rows, 40 apart. Scaled by 0.37 a tile is 14.8 pixels wide, so the
        // joints fall between whole pixels, where a seam would appear.
        for (int i = 0; i < 9; i++) Show(SKColors.White, board, (i % 3 - 1) * 40, (i / 3 - 1) * 40);

        Draw();

        // The board reaches about 22 pixels from its middle, so 18 stays inside. One line crosses
        // the upright joints, the other the level ones.
        for (int at = -18; at < 18; at++) Assert.Equal(("ffffff", "ffffff"), (At(at, 0), At(0, at)));
    }

    /// <summary>
    /// 210 degrees is half a turn more than 30, so the same points show the two colours exchanged.
    /// </summary>
    [Theory]
    [InlineData(30, "ff0000", "0000ff")]
    [InlineData(210, "0000ff", "ff0000")]
    public void A_turned_picture_may_be_larger_than_the_window(float angle, string above, string below)
    {
        using var surface = SKSurface.Create(new SKImageInfo(200, 200));
        surface.Canvas.Clear(SKColors.Red);
        // The clip confines the second Clear to the lower half, as y runs downwards on the canvas.
        surface.Canvas.ClipRect(new SKRect(0, 100, 200, 200));
        surface.Canvas.Clear(SKColors.Blue);
        var halves = new Node("Halves") { LocalRotation = angle, LocalScale = new Vector2(1.25f) }
            .Add(new SpriteRenderer { Sprite = new Sprite("halves", surface.Snapshot()) });

        Draw();

        // Its middle line rises by 46 pixels over 80, and the window's corners stay empty.
        Assert.Equal((above, below, above, below), (At(80, 60), At(80, 30), At(-80, -30), At(-80, -60)));
        Assert.Equal(("000000", "000000"), (At(85, 155), At(-85, -155)));

        // Half transparent over black, a colour of 255 becomes 128. The point (0, 40) is above the
        // middle line at either angle.
        halves.Color = new Color(1, 1, 1, 0.5f);
        Draw();
        Assert.Equal(above == Red ? "800000" : "000080", At(0, 40));
    }

    [Fact]
    public void One_that_fails_is_logged_and_the_others_are_drawn()
    {
        Show(SKColors.Red);
        // It stands between two good sprites, so one is drawn before the failure and one after it.
        new Node("Bad").Add(new Failing());
        Show(SKColors.Blue, x: 60);

        Draw();

        Assert.Equal((Red, Blue), (At(0, 0), At(60, 0)));
        Assert.Contains("Failing on 'Bad'", Assert.Single(Log).Text);
    }

    sealed class Failing : Drawable
    {
        public override Area LocalBounds => new(-10, -10, 20, 20);

        protected internal override void Draw(Painter painter)
        {
            // Leaves the canvas saved and clipped to a single pixel when it throws. Unless the
            // caller restores the canvas, blue, which comes next, would be cut away.
            painter.Canvas.Save();
            painter.Canvas.ClipRect(new SKRect(0, 0, 1, 1));
            throw new InvalidOperationException("no luck");
        }
    }
}
