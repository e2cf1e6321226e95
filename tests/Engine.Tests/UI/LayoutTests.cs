/*
 * Checks where layout groups put their items and how rectangles follow their anchors, pivots and
 * the window. Group builds a 500 x 300 group with items, a layout pass runs, and PlacesIn turns
 * the result into one text that is compared with the expected places. The pass comes from
 * GameLoop.Step, which plays a frame, or from UILayout.RunNow, which lays out at once. Places read
 * before it would be those from before the change.
 */
namespace Purlpaws.Tests.UI;

public class LayoutTests : UITest
{
    /// <summary>The places of the items: left, top, width and height, from the group's upper left corner.</summary>
    static string PlacesIn(UIRect group) =>
        string.Join(" | ", group.Node.Children.Where(child => child.Active).Select(child =>
    {
        // Local is measured from the item's pivot, so its edge is scaled before the item's
        // position is added. With pivots in the middle, a 100 wide item at -200 in a 500 wide
        // group gives -200 - 50 + 250 = 0. The size is told unscaled, and top is turned round
        // because y runs upwards.
        var item = child.Rect!;
        float left = child.LocalPosition.X + item.Local.Left * child.LocalScale.X - group.Local.Left;
        float top = group.Local.Top - child.LocalPosition.Y - item.Local.Top * child.LocalScale.Y;
        return FormattableString.Invariant($"{left:0.##},{top:0.##} {item.Width:0.##}x{item.Height:0.##}");
    }));

    /// <summary>
    /// Items are added in the order given, which is the order they are laid out in. Zero sizes will
    /// do where the group sets the size or only the positions are compared.
    /// </summary>
    UIRect Group(LayoutGroup group, params Vector2[] items)
    {
        var rect = Canvas.AddElement("group", new(500, 300), group).Rect;
        foreach (var size in items) rect.AddRect("item", size);
        return rect;
    }

    /// <summary>
    /// In the middle, the items and their gap take 100 + 10 + 200 = 310 of 500, so the row starts
    /// at 95. With expanded room the 200 left over are halved: the first slot is 200 wide, though
    /// its item stays 100. Padding is given as left, right, top, bottom.
    /// </summary>
    public static TheoryData<string, LayoutGroup, string> Lines => new()
    {
        { "from the upper left", new RowLayout { Spacing = 10 }, "0,0 100x50 | 110,0 200x100" },
        { "padding", new RowLayout { Padding = new(30, 0, 20, 0) }, "30,20 100x50 | 130,20 200x100" },
        { "in the middle", new RowLayout { Alignment = Anchor.Center, Spacing = 10 },
            "95,125 100x50 | 205,100 200x100" },
        { "lower right", new RowLayout { Alignment = Anchor.BottomRight }, "200,250 100x50 | 300,200 200x100" },
        { "backwards", new RowLayout { Reversed = true }, "200,0 100x50 | 0,0 200x100" },
        { "column", new ColumnLayout { Spacing = 10, Alignment = Anchor.Top }, "200,0 100x50 | 150,60 200x100" },
        { "expanded room, own sizes", new RowLayout { ExpandsWidths = true }, "0,0 100x50 | 200,0 200x100" },
    };

    [Theory]
    [MemberData(nameof(Lines))]
    public void Lines_place_their_items(string name, LayoutGroup group, string expected)
    {
        var rect = Group(group, new(100, 50), new(200, 100));
        GameLoop.Step();
        // The name goes into the message because the group itself says little about which case
        // failed.
        Assert.True(expected == PlacesIn(rect), $"{name}: {PlacesIn(rect)}");
    }

    /// <summary>
    /// The least widths add up to 150 and the preferred ones to 300. A width of 240 lies 90/150 =
    /// 0.6 of the way between, so the items get 50 + 0.6 * 50 = 80 and 100 + 0.6 * 100 = 160. At
    /// 500, the 200 left over go to the second, the only flexible one.
    /// </summary>
    [Theory]
    [InlineData(500, "0,0 100x300 | 100,0 400x300")] // The first takes what it likes, the second all the rest.
    [InlineData(240, "0,0 80x300 | 80,0 160x300")] // Both shrink from what they like towards their least.
    [InlineData(60, "0,0 50x300 | 50,0 100x300")] // Never below the least.
    public void Items_share_the_width_by_least_preferred_and_flexible(float width, string expected)
    {
        var rect = Group(new RowLayout { SetsWidths = true, SetsHeights = true, ExpandsHeights = true });
        rect.Width = width;
        rect.AddRect("a").Node.Add(new LayoutElement { MinWidth = 50, PreferredWidth = 100 });
        rect.AddRect("b").Node.Add(new LayoutElement { MinWidth = 100, PreferredWidth = 200, FlexibleWidth = 1 });
        GameLoop.Step();
        Assert.Equal(expected, PlacesIn(rect));
    }

    [Fact]
    public void A_scaled_item_counts_as_large_as_it_looks()
    {
        var rect = Group(new RowLayout { UsesScale = true }, new(100, 50), new(100, 50));
        // Scaled by 2, the first item takes 200 of the row, which is where the second begins.
        // PlacesIn still tells its own width of 100.
        rect.Node.Children[0].LocalScale = new(2);
        GameLoop.Step();
        Assert.Equal("0,0 100x50 | 200,0 100x50", PlacesIn(rect));
    }

    /// <summary>
    /// With 0 columns the width decides: four cells need 4 * 100 + 3 * 10 = 430 of 500, a fifth
    /// would need 540. Rows lie 80 + 10 = 90 apart.
    /// </summary>
    [Theory]
    [InlineData(0, "0,0 100x80 | 110,0 100x80 | 220,0 100x80 | 330,0 100x80 | 0,90 100x80")]
    [InlineData(2, "0,0 100x80 | 110,0 100x80 | 0,90 100x80 | 110,90 100x80 | 0,180 100x80")]
    public void A_grid_fills_its_rows(int columns, string expected)
    {
        var rect = Group(new GridLayout { Cell = new(100, 80), Spacing = new(10), Columns = columns }, new Vector2[5]);
        GameLoop.Step();
        Assert.Equal(expected, PlacesIn(rect));
    }

    /// <summary>
    /// A full row is 320 wide and the last one, with two cells, 210, so it moves in by (320 - 210)
    /// / 2 = 55. From the right, the cells are mirrored within those 320, not within the group's
    /// 500.
    /// </summary>
    [Theory]
    [InlineData(false, "0,0 100x80 | 110,0 100x80 | 220,0 100x80 | 55,90 100x80 | 165,90 100x80")]
    [InlineData(true, "220,0 100x80 | 110,0 100x80 | 0,0 100x80 | 165,90 100x80 | 55,90 100x80")]
    public void A_grids_last_row_can_stand_in_the_middle_and_rows_can_run_from_the_right(bool right, string expected)
    {
        var grid = new GridLayout
        {
            Cell = new(100, 80), Spacing = new(10), Columns = 3, CentersLastRow = true, FromRight = right,
        };
        var rect = Group(grid, new Vector2[5]);
        GameLoop.Step();
        Assert.Equal(expected, PlacesIn(rect));
    }

    [Fact]
    public void A_radial_group_spreads_its_items_over_the_arc()
    {
        // The arc is divided by the gaps, not the items: 180 / 2 = 90 degrees each,
        // counterclockwise from 90, which is straight up.
        var rect = Group(new RadialLayout { Radius = 100, StartAngle = 90, MaxAngle = 180 }, new Vector2[3]);
        UILayout.RunNow();
        Vector2[] expected = [new(0, 100), new(-100, 0), new(0, -100)];
        for (int i = 0; i < 3; i++)
            Assert.True(Vector2.Distance(expected[i], rect.Node.Children[i].LocalPosition) < 0.001f);
    }

    [Fact]
    public void Groups_grow_with_what_is_in_them_and_close_gaps_in_the_same_frame()
    {
        var outer = Group(new ColumnLayout { Spacing = 10 });
        outer.Node.Add(new SizeFitter());
        var row = outer.AddRow("row", default, 20);
        row.Node.Add(new SizeFitter());
        row.AddRect("a", new(100, 60));
        var second = row.AddRect("b", new(100, 90));
        outer.AddRect("c", new(50, 50));
        // One pass must settle both levels, as the outer size rests on the row's: 100 + 20 + 100 =
        // 220 wide, and 90 + 10 + 50 = 150 high.
        UILayout.RunNow();
        Assert.Equal(new Vector2(220, 150), outer.Size);

        // Without the second item the row is 100 x 60, so the column is 60 + 10 + 50 = 120 high.
        // An ignored item counts as little as an inactive one.
        second.Node.Active = false;
        UILayout.RunNow();
        Assert.Equal(new Vector2(100, 120), outer.Size);

        second.Node.Active = true;
        second.Node.Add(new LayoutElement { Ignored = true });
        UILayout.RunNow();
        Assert.Equal(new Vector2(100, 120), outer.Size);

        row.Node.Destroy();
        UILayout.RunNow();
        Assert.Equal(new Vector2(50, 50), outer.Size);
    }

    [Fact]
    public void A_wrapped_text_is_as_high_as_its_lines_need_in_the_width_it_gets()
    {
        var column = Group(new ColumnLayout { SetsWidths = true, SetsHeights = true });
        column.Width = 300;
        // The label starts with no size, so its width and height can only come from the column.
        var text =
            column.AddLabel("text", "one two three four five six seven", new TextStyle { Size = 50 }, Vector2.Zero);
        var below = column.AddRect("below", new(10, 10));
        UILayout.RunNow();
        Assert.True(text.Node.Rect!.Width <= 300);
        Assert.Equal(text.HeightFor(300), text.Node.Rect.Height, 0.01f);
        Assert.True(text.Node.Rect.Height > 100);
        // Its middle plus half its height is the upper edge of what follows, which must touch the
        // text's lower edge.
        Assert.Equal(-text.Node.Rect.Height, below.AnchoredPosition.Y + below.Height / 2, 0.01f);
    }

    [Fact]
    public void Nothing_is_laid_out_or_allocated_while_nothing_changes()
    {
        Group(new RowLayout(), new(100, 50), new(200, 100));
        // These steps let the first layout and other one-time work finish before counting. The
        // counter covers only this thread, so tests running on others don't disturb it.
        GameLoop.Step(10);
        long before = GC.GetAllocatedBytesForCurrentThread();
        GameLoop.Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Elements_keep_their_place_at_the_edges_when_the_window_changes()
    {
        var top = Canvas.AddRect("top", new(100, 100)).At(Anchor.TopRight, -50, -50);
        // The edges are left 10, right 20, top 30 and bottom 40, so 30 are lost in width and 70 in
        // height, and the lower left corner moves in by (10, 40).
        var filling = Canvas.AddRect("filling").Fill(new Edges(10, 20, 30, 40));
        int calls = 0;
        Canvas.Resized += () => calls++;
        foreach (var (width, height) in new[] { (900, 1200), (900, 1600), (1000, 500) })
        {
            Screen.SetWindow(width, height);
            GameLoop.Step();
            Assert.Equal(Screen.Size, Canvas.Size);
            Assert.Equal(Screen.Size / 2 - new Vector2(50), top.Node.Position);
            Assert.Equal(Screen.Size - new Vector2(30, 70), filling.Size);
            Assert.Equal(-Screen.Size / 2 + new Vector2(10, 40), filling.Node.FromLocal(filling.Local.Min));
        }
        Assert.Equal(3, calls);
    }

    [Fact]
    public void What_hangs_on_a_rectangle_stays_on_its_edge_when_size_or_pivot_change()
    {
        var panel = Canvas.AddRect("panel", new(200, 100));
        var close = panel.AddRect("close").At(Anchor.TopRight);
        // The node stays where it is and the rectangle shifts around it, so the upper right corner
        // is now half the width to the right at height 0. No layout pass runs before these
        // positions are read.
        panel.Pivot = Anchor.Top;
        Assert.Equal(new Vector2(100, 0), close.Node.Position);
        panel.Size = new(300, 300);
        Assert.Equal(new Vector2(150, 0), close.Node.Position);
        panel.Pivot = Anchor.BottomLeft;
        Assert.Equal(new Vector2(300, 300), close.Node.Position);
    }

    [Fact]
    public void A_screen_has_its_places_before_it_wakes_and_keeps_them_on_a_canvas()
    {
        Templates.Register("screen", () =>
        {
            var screen = new Node("screen").Add(new UIRect()).Fill();
            var row = screen.AddRow("row", new(400, 100), 20).At(Anchor.Bottom, 0, 50);
            row.AddButton("left", null, new(100, 100));
            row.AddButton("right", null, new(100, 100));
            return screen.Node;
        });
        // The buttons and their gap take 220 in the middle of the row, from -110 to 110, so the
        // right one has its middle at 60. The row's middle lies 50 above the lower edge.
        var expected = new Vector2(60, 50 - Screen.Height / 2);

        var inert = Templates.CreateInert("screen")!;
        UILayout.RunNow();
        Assert.Equal(expected, inert.FindBelow("right")!.Position);

        // Moving the canvas shows that the places are relative to it: the same screen must come
        // out 500 higher.
        Canvas.Node.LocalPosition = new(0, 500);
        var shown = Templates.Create("screen", Canvas.Node)!;
        GameLoop.Step();
        Assert.Equal(expected + new Vector2(0, 500), shown.FindBelow("right")!.Position);
    }
}
