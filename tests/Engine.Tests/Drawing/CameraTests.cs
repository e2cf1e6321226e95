/*
 * Checks what cameras show and where: points carried between views, layers and viewports, seen and
 * unseen drawables, colour effects, and the area around the play area. Most tests place nodes,
 * draw, and compare single pixels. Those about the surroundings give Camera.DrawAll a canvas
 * larger than the play area together with the play area's rectangle, and look at pixels on both
 * sides of its edge. In such bitmaps y runs downwards, while in the world it runs upwards.
 */
using SkiaSharp;

namespace Purlpaws.Tests;

public class CameraTests : DrawingTest
{
    [Fact]
    public void A_point_carried_to_another_camera_keeps_its_place_in_the_view()
    {
        // Turned by 90 degrees, this camera has the world's up as its right. The point (100, -20)
        // lies 20 above it and so 20 to the right in its view.
        var board = new Node("Board camera") { Position = new Vector2(100, -40), LocalRotation = 90 }
            .Add(new Camera { Size = 80 });

        var carried = board.CameraToCameraPoint(Camera, new Vector2(100, -20));

        // 20 of 80 units to the board camera's right, seen through one that shows twice as much.
        Assert.Equal(40, carried.X, 3);
        Assert.Equal(0, carried.Y, 3);
        Assert.Equal(2, board.ScaleTo(Camera));
        // The carried point is another place in the world but must fall on the same pixel.
        Assert.Equal(Camera.WorldToScreen(carried), board.WorldToScreen(new Vector2(100, -20)));
    }

    [Fact]
    public void Cameras_show_their_layers_in_their_part_of_the_screen()
    {
        Camera.Shows = Layers.Mask("Default");
        // The viewport is given in parts of the screen from the lower left, so this is the upper
        // left quarter. The order of 1 draws it over the main camera, and its green background
        // covers what that one showed there.
        var window = new Node("Cat camera").Add(new Camera
        {
            Size = 80, Shows = Layers.Mask("Cat"), Order = 1, Viewport = new Area(0, 0.5f, 0.5f, 0.5f),
            Clears = CameraClear.Color, Background = Color.Parse("00ff00"),
        });
        Show(SKColors.Red);
        Show(SKColors.Blue).Node.Layer = "Cat";

        Draw();

        // Its view's middle is the middle of the upper left quarter.
        Assert.Equal(("0000ff", "00ff00", "ff0000"), (At(-45, 80), At(-80, 150), At(5, -5)));
        Assert.Equal(Vector2.Zero, window.ScreenToWorld(new Vector2(0.25f, 0.75f) * Screen.Size));
    }

    [Fact]
    public void A_point_meets_no_plane_that_is_squeezed_flat()
    {
        var plane = new Node("Panel") { LocalScale = new Vector2(2, 2) };
        Assert.True(Camera.TryScreenToLocal(Screen.Size / 2 + new Vector2(0, Screen.Height / 4), plane, out var local));
        // A quarter of the screen's height is 80 units here, and the panel's scale of 2 halves
        // that to 40 in its own measure.
        Assert.Equal(40, local.Y, 3);

        // With a height of 0, all local heights fall on one line, so no single local point can be
        // given back.
        plane.LocalScale = new Vector2(1, 0);
        Assert.False(Camera.TryScreenToLocal(Screen.Size / 2, plane, out _));
    }

    [Fact]
    public void Drawables_tell_when_they_come_into_view_and_leave_it()
    {
        var sprite = Show(SKColors.Red, x: 500);
        var told = new List<bool>();
        sprite.SeenChanged += told.Add;
        Draw();
        // A drawable counts as unseen from the start, so being out of view in the first frame is
        // no change and isn't told.
        Assert.Empty(told);

        sprite.Node.Position = Vector2.Zero;
        Draw();
        // A second frame in view must not tell the same again. Switching the node off then counts
        // as leaving.
        Draw();
        sprite.Node.Active = false;
        Draw();

        Assert.Equal([true, false], told);
    }

    [Fact]
    public void The_finished_picture_is_corrected_or_shown_as_others_see_it()
    {
        Show(SKColors.Red);
        Show(SKColors.Gray, x: 60);

        ScreenEffect.Correction = 2;
        Draw();
        Assert.Equal("cc0000", At(0, 0));
        // Grey has to pass the correction unchanged, while the red is altered.
        Assert.Equal("808080", At(60, 0));

        ScreenEffect.Correction = null;
        ScreenEffect.Simulation = 1;
        Draw();
        Assert.Equal("271d00", At(0, 0));

        // An effect that is set but has a strength of 0 must leave the colours exactly as they
        // were.
        ScreenEffect.Simulation = 0;
        Draw();
        Assert.Equal("ff0000", At(0, 0));
    }

    [Theory]
    [InlineData(110, 0, 30, 300)]
    [InlineData(0, 110, 160, 520)]
    public void The_scenery_goes_on_beyond_the_play_area_but_not_what_stands_before_it(int left, int top, int x, int y)
    {
        Camera.FitsScreen = true;
        var screen = new Node("Screen").Add(new UIRect()).Fill();
        screen.AddImage("Room", null).Fill().Color = new Color(0, 1, 0);
        // Edges are left, right, top, bottom, so the floor keeps clear of the upper half and fills
        // the lower one. The board stays 20 away from all sides and so has no edge to go on from.
        screen.AddImage("Floor", null).Fill(new Edges(0, 0, Screen.Height / 2, 0)).Color = new Color(0, 0, 1);
        screen.AddImage("Board", null).Fill(20).Color = new Color(1, 0, 0);
        using var picture = new SKBitmap(180 + 2 * left, 320 + 2 * top);
        using var canvas = new SKCanvas(picture);

        Camera.DrawAll(canvas, SKRect.Create(left, top, 180, 320));

        Assert.Equal("ff0000", Hex(picture.GetPixel(picture.Width / 2, picture.Height / 2)));
        // In the first case the play area covers 110 to 290 across, and (30, 300) lies left of it
        // at the height of the floor. The opposite point (370, 20) lies right of it at the height
        // of the bare room.
        Assert.Equal("0000ff", Hex(picture.GetPixel(x, y)));
        Assert.Equal("00ff00", Hex(picture.GetPixel(picture.Width - x, picture.Height - y)));
    }

    /// <summary>
    /// The area's shape may lie between 3:4 and 9:16. A window of 1600 by 900 is too wide: 900 * 3
    /// / 4 = 675, and of the 925 pixels left over, 462 go to the left and 463 to the right. At 1080
    /// by 2341 the height ends at 1920. The last window lies between both shapes and is filled.
    /// </summary>
    [Theory]
    [InlineData(1600, 900, 462, 0, 675, 900)]
    [InlineData(1920, 1017, 578, 0, 763, 1017)]
    [InlineData(1080, 2341, 0, 210, 1080, 1920)]
    [InlineData(1001, 1500, 0, 0, 1001, 1500)]
    public void The_play_area_ends_between_two_pixels(int width, int height, int x, int y, int across, int down)
    {
        Screen.SetWindow(width, height);
        Assert.Equal(new Area(x, y, across, down), Screen.PlayArea);
    }

    [Fact]
    public void Scenery_goes_on_beside_the_play_area_but_not_what_ends_with_it()
    {
        new Node("Room").Add(new SpriteRenderer { Sprite = Plain(SKColors.Lime, Width, Height) });
        new Node("Shadow").Add(new SpriteRenderer { Sprite = Plain(SKColors.Red, Width), EndsWithPlayArea = true });
        // One pixel more on the right than on the left: the room's picture is as wide as the play
        // area, so pixel 3 * Width lies further out than one more copy beside it would reach.
        using var window = new SKBitmap(new SKImageInfo(3 * Width + 1, Height));
        using var canvas = new SKCanvas(window);

        Camera.DrawAll(canvas, SKRect.Create(Width, 0, Width, Height));

        Assert.Equal(SKColors.Red, window.GetPixel(Width + 5, Height / 2));
        Assert.Equal(SKColors.Lime, window.GetPixel(Width - 30, Height / 2));
        Assert.Equal(SKColors.Lime, window.GetPixel(5, Height / 2));
        Assert.Equal(SKColors.Lime, window.GetPixel(3 * Width, Height / 2));
    }

    [Fact]
    public void A_curtain_that_moves_as_a_figure_goes_on_beside_the_play_area()
    {
        string before = Art.Folder;
        Art.Folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            // The cloth is 200 wide and so ends 10 beyond each side of the play area of 180, but
            // the strips beside it are 30 wide. The outermost pixels are lime only if the figure
            // is continued.
            File.WriteAllText(Path.Combine(Art.Folder, "cloth.svg"), """
                <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 400">
                <path d="M0 0h200v400H0z" fill="lime"/>
                </svg>
                """);
            new Node("Curtain").Add(new Skeleton { Data = SkeletonReader.Read("curtain", """{ "art": "cloth" }""") });
            using var window = new SKBitmap(new SKImageInfo(Width + 60, Height));
            using var canvas = new SKCanvas(window);

            Camera.DrawAll(canvas, SKRect.Create(30, 0, Width, Height));

            Assert.Equal(SKColors.Lime, window.GetPixel(0, Height / 2));
            Assert.Equal(SKColors.Lime, window.GetPixel(Width + 59, Height / 2));
        }
        finally
        {
            // Has to come before the next line: Art.Folder still names the temporary folder here,
            // and afterwards this would delete the folder that was set before the test.
            Directory.Delete(Art.Folder, recursive: true);
            Art.Folder = before;
        }
    }

    [Fact]
    public void A_hole_in_the_scenery_shows_nothing_beside_the_play_area()
    {
        Camera.FitsScreen = true;
        var screen = new Node("Screen").Add(new UIRect()).Fill();
        screen.AddImage("Room", null).Fill().Color = new Color(0, 1, 0);
        var veil = screen.AddImage("Veil", null).Fill();
        veil.Color = new Color(1, 0, 0);
        veil.Node.Add(new SoftMask { Texture = Plain(SKColors.White, 10), IsHole = true });
        using var picture = new SKBitmap(400, 320);
        using var canvas = new SKCanvas(picture);

        Camera.DrawAll(canvas, SKRect.Create(110, 0, 180, 320));

        // In the middle the mask opens the red veil and the green room shows. Beside the play area
        // the veil goes on without the hole, so the room stays covered there.
        Assert.Equal("00ff00", Hex(picture.GetPixel(200, 160)));
        Assert.Equal("ff0000", Hex(picture.GetPixel(30, 160)));
    }
}
