/*
 * Checks how colliders answer a query for a point. Each test builds nodes with colliders and reads
 * the result through Hits, which joins the names of the hit nodes in the order that Colliders.At
 * gives them. Shape, transform and order are tested apart from each other.
 */
namespace Purlpaws.Tests;

public class ColliderTests : EngineTest
{
    static string Hits(Vector2 at, uint layers = Layers.All) =>
        string.Join(" ", Colliders.At(at, layers).Select(hit => hit.Node.Name));

    [Theory]
    [InlineData(0, 0, "circle box hook")]
    [InlineData(49, 0, "circle box hook")]
    [InlineData(40, 40, "box hook")]
    [InlineData(0, 60, "hook")]
    [InlineData(70, 70, "")]
    public void Each_shape_covers_its_own_points(float x, float y, string expected)
    {
        // The circle reaches 50 each way, while the shifted box spans x -50 to 50 and y -5 to 45.
        // So (40, 40), about 56.6 from the centre, is in the box but not in the circle.
        new Node("circle").Add(new CircleCollider { Radius = 50 });
        new Node("box").Add(new BoxCollider { Size = new(100, 50), Offset = new(0, 20) });
        // An L: the upper right corner is missing.
        new Node("hook").Add(new PolygonCollider
        {
            Points = [new(-90, -90), new(90, -90), new(90, 50), new(50, 50), new(50, 90), new(-90, 90)],
        });
        // Both sides are sorted, because only membership counts here.
        Assert.Equal(expected.Split(' ').Order(), Hits(new(x, y)).Split(' ').Order());
    }

    [Fact]
    public void Shapes_turn_and_grow_with_their_objects()
    {
        // Turned by 90 degrees and doubled, the bar of 100 by 10 covers x 90 to 110 and y -100 to
        // 100. Unturned it would contain (195, 0).
        var parent = new Node("parent") { Position = new(100, 0), LocalRotation = 90, LocalScale = new(2) };
        new Node("bar", parent).Add(new BoxCollider { Size = new(100, 10) });
        Assert.Equal("bar", Hits(new(100, 95)));
        Assert.Equal("", Hits(new(195, 0)));
        // A scale of zero leaves no area, so even the bar's own centre gives no hit.
        parent.LocalScale = new(0, 1);
        Assert.Equal("", Hits(new(100, 0)));
    }

    [Fact]
    public void A_query_gives_the_topmost_first_and_leaves_out_other_layers_and_what_is_off()
    {
        SortingLayers.Set("Default", "Chips", "UI");
        Node Make(string name, string? sorting, int order = 0)
        {
            var node = new Node(name);
            node.Add(new CircleCollider());
            // The sprite sits on a child, so the collider's node takes its place in the order from
            // what is drawn beneath it.
            if (sorting != null)
                new Node("art", node).Add(new SpriteRenderer { SortingLayer = sorting, SortingOrder = order });
            return node;
        }
        Make("popup", "UI").Layer = "UI";
        Make("nothing", null);
        Make("raised", "Chips", 5);
        Make("chip", "Chips");
        var off = Make("off", "UI");
        off.Get<Collider>()!.Enabled = false;

        Assert.Equal("popup raised chip nothing", Hits(default));
        Assert.Equal("popup", Hits(default, Layers.Mask("UI")));
        off.Get<Collider>()!.Enabled = true;
        // Both are on the UI sorting layer with order 0, so the one made later comes first.
        Assert.Equal("off popup raised chip nothing", Hits(default));
    }
}
