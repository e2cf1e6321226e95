/*
 * Checks the ways of cutting drawables: sprite masks, nested rectangles, soft masks and a clip on
 * a single drawable. Each test puts 40-unit squares and a mask at known places, draws, and
 * compares points on both sides of the expected edge.
 */
using SkiaSharp;

namespace Purlpaws.Tests;

public class MaskTests : DrawingTest
{
    [Theory]
    [InlineData(Masking.Inside, "ff0000", "000000")]
    [InlineData(Masking.Outside, "000000", "ff0000")]
    [InlineData(Masking.None, "ff0000", "ff0000")]
    public void Sprites_show_inside_or_outside_of_sprite_masks(Masking masking, string inside, string outside)
    {
        // The mask covers x from -40 to 0 and the red sprite -20 to 20, so of the two points read,
        // -10 lies under the mask and 10 beside it.
        var mask =
            new Node("Mask") { Position = new Vector2(-20, 0) }.Add(new SpriteMask { Sprite = Plain(SKColors.White) });
        Show(SKColors.Red).Masking = masking;

        Draw();
        Assert.Equal((inside, outside), (At(-10, 0), At(10, 0)));

        // With no mask left, each point counts as outside: a sprite that shows only inside
        // vanishes, the others stay.
        mask.Enabled = false;
        Draw();
        Assert.Equal(outside, At(-10, 0));
    }

    [Fact]
    public void A_rectangle_cuts_all_below_it_and_each_side_can_be_drawn_in()
    {
        // The padding moves the left edge from -20 to -10, which cuts the point at x = -15. The
        // inner mask is 20 high and cuts y = 15. Blue is below neither mask and stays whole.
        var mask = Rect("Mask", null, new Vector2(40, 40)).Add(new RectMask { Padding = new Edges(10, 0, 0, 0) });
        var inner = Rect("Inner", mask.Node, new Vector2(40, 20)).Add(new RectMask());
        Show(SKColors.Red, inner.Node);
        Show(SKColors.Blue, x: 60);

        Draw();
        Assert.Equal(("000000", "ff0000", "000000", "0000ff"), (At(-15, 0), At(0, 0), At(0, 15), At(60, 0)));

        inner.Enabled = false;
        mask.Padding = Edges.None;
        Draw();
        Assert.Equal(("ff0000", "ff0000"), (At(-15, 0), At(0, 15)));
    }

    [Theory]
    [InlineData(true, "800000", "ff0000")]
    [InlineData(false, "800000", "000000")]
    public void A_soft_mask_is_a_hole_or_a_window(bool isHole, string under, string beside)
    {
        // The spot covers -5 to 5, so the middle is under the texture and x = 12 is beside it.
        var spot = Rect("Spot", null, new Vector2(10, 10));
        var dimmed = Show(SKColors.Red);
        var half = Plain(SKColors.White.WithAlpha(128));
        dimmed.Node.Add(new SoftMask { Texture = half, Over = spot.Rect, IsHole = isHole });

        Draw();

        // Alpha 128 leaves 127 of 255 as a hole and 128 as a window. The range allows for
        // rounding, and only the red digits are compared this way.
        Assert.InRange(Convert.ToInt32(At(0, 0)[..2], 16), 126, 129);
        Assert.Equal((under[2..], beside), (At(0, 0)[2..], At(12, 0)));
    }

    [Fact]
    public void One_drawable_can_be_clipped_in_the_space_of_its_root_canvas()
    {
        var canvas = new Node("Canvas") { Position = new Vector2(10, 0) }.Add(new Canvas());
        var moved = new Node("Moved", canvas.Node) { LocalPosition = new Vector2(-10, 0) };
        // The clip spans x from -20 to 0 in the canvas's space, which is -10 to 10 in the world.
        // Measured from the moved node it would end at 0 and cut the point at x = 5.
        Show(SKColors.Red, moved).Clip = new Area(-20, -20, 20, 40);
        Show(SKColors.Blue, y: 60);

        Draw();

        Assert.Equal(("ff0000", "000000", "0000ff"), (At(5, 0), At(15, 0), At(15, 60)));
    }

    static Node Rect(string name, Node? parent, Vector2 size)
    {
        var node = new Node(name, parent);
        node.Add(new UIRect { SizeDelta = size });
        return node;
    }
}
