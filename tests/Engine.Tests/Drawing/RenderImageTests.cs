/*
 * Checks pictures that are drawn into instead of the window: by a camera, by rendering one object
 * alone, or by copying through a material. Results are read back as sprites and decoded into
 * bitmaps, where y counts from the top, while the rectangles given to Read count from the lower
 * left. The last test follows an image whose size depends on the window.
 */
using SkiaSharp;

namespace Purlpaws.Tests;

public class RenderImageTests : DrawingTest
{
    [Fact]
    public void A_camera_draws_into_it_and_rectangles_are_read_from_the_lower_left()
    {
        // Half the window's size, so a pixel is 2 units. The red square's visible part fills the
        // lowest 15 pixels at the left edge, and the strip from 150 up is empty.
        using var image = new RenderImage(90, 160);
        Camera.Target = image;
        Show(SKColors.Red, x: -80, y: -150);

        Camera.DrawNow();

        Assert.Equal("ff0000", Pixel(image.Read(new Area(0, 0, 10, 10)), 5, 5));
        Assert.Equal("000000", Pixel(image.Read(new Area(0, 150, 10, 10)), 5, 5));
        // The same empty pixel is read twice: it is transparent when alpha is asked for and opaque
        // otherwise.
        Assert.Equal(0, Bitmap(image.Read(withAlpha: true)).GetPixel(80, 5).Alpha);
        Assert.Equal(255, Bitmap(image.Read()).GetPixel(80, 5).Alpha);

        // The camera must let go of the image first, or Draw would not be the only use of it as a
        // mere picture.
        Camera.Target = null;
        image.Clear();
        Show(SKColors.Blue).Sprite = image.Sprite;
        Draw();
        Assert.Equal("000000", At(0, 0));
    }

    [Fact]
    public void One_object_is_drawn_alone_in_a_square_of_the_world()
    {
        var coat = new Node("Coat") { Position = new Vector2(1000, 0) };
        Show(SKColors.Red, coat, x: 20);
        Show(SKColors.Blue, x: 1000);
        using var image = new RenderImage(20, 20);

        // 80 units on 20 pixels make 4 units a pixel, from x = 960. Pixel 15 is near 1022, within
        // the red square, and pixel 2 near 970, left of it.
        image.RenderLimitedSizeObject(coat, Area.Around(new Vector2(1000, 0), new Vector2(80, 80)));

        var read = Bitmap(image.Read(withAlpha: true));
        Assert.Equal((0, "ff0000"), (read.GetPixel(2, 10).Alpha, Hex(read.GetPixel(15, 10))));
    }

    [Fact]
    public void Blur_passes_spread_a_shape_evenly()
    {
        using var sharp = new RenderImage(21, 21);
        var dot = Show(SKColors.White);
        // The square shrinks to 5 pixels around pixel 10 and ends before pixel 13, so alpha found
        // there has come from the blur.
        dot.Node.LocalScale = new Vector2(0.125f);
        sharp.RenderLimitedSizeObject(dot.Node, Area.Around(Vector2.Zero, new Vector2(21, 21)));

        var blur = new Material("blur");
        blur.Set("_Parameter", new Vector4(1.5f, -1.5f, 0, 0));
        var (down, one, two) =
            (RenderImage.Temporary(21, 21), RenderImage.Temporary(21, 21), RenderImage.Temporary(21, 21));
        // Each pass reads the image the one before has written, so the order matters and no image
        // is source and target at once.
        sharp.CopyTo(down, blur);
        down.CopyTo(one, blur, 1);
        one.CopyTo(two, blur, 2);

        var read = Bitmap(two.Read(withAlpha: true));
        byte middle = read.GetPixel(10, 10).Alpha, beside = read.GetPixel(13, 10).Alpha;
        Assert.InRange(beside, 1, middle - 1);
        // The other three sides may differ from the first by 2 at most; a pass that spreads in one
        // direction only would fail here.
        foreach (var (x, y) in new[] { (7, 10), (10, 7), (10, 13) })
            Assert.InRange(read.GetPixel(x, y).Alpha, beside - 2, beside + 2);

        two.Release();
        // An image taken after a release must be empty, whether or not it is the one given back.
        Assert.Equal(0, Bitmap(RenderImage.Temporary(21, 21).Read(withAlpha: true)).GetPixel(10, 10).Alpha);
    }

    [Fact]
    public void One_of_the_screens_size_follows_the_window()
    {
        using var image = RenderImage.OfScreen(0.25f);
        // The window is 180 x 320 here, and 384 * 320 / 180 is 682 without its fraction. At 300 x
        // 400 the width stays and the height becomes 512.
        Assert.Equal((384, 682), (image.Width, image.Height));

        Screen.SetWindow(300, 400);
        image.Clear();

        Assert.Equal((384, 512), (image.Width, image.Height));
        Assert.Equal(new Vector2(384, 512), image.Sprite.Size);
    }

    static SKBitmap Bitmap(Sprite sprite) => SKBitmap.Decode(sprite.ToPng());
    static string Pixel(Sprite sprite, int x, int y) => Hex(Bitmap(sprite).GetPixel(x, y));
}
