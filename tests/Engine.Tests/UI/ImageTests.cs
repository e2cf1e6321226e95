/*
 * Reads back drawn pixels to check how a sprite's border, its shape and a partial fill show on an
 * image. Show puts the image under a canvas node of its own, the inherited Draw renders it, and At
 * gives the colour at a point counted from the middle, with y upwards. A change to the image needs
 * another Draw before At is asked again.
 */
using SkiaSharp;

namespace Purlpaws.Tests.UI;

public class ImageTests : DrawingTest
{
    const string Red = "ff0000", Blue = "0000ff", Nothing = "000000";

    /// <summary>A sprite of 40 x 40 units, blue with a red frame of 10.</summary>
    static Sprite Framed()
    {
        using var surface = SKSurface.Create(new SKImageInfo(40, 40));
        surface.Canvas.Clear(SKColors.Red);
        surface.Canvas.DrawRect(10, 10, 20, 20, new SKPaint { Color = SKColors.Blue });
        return new Sprite("framed", surface.Snapshot()) { Border = 10 };
    }

    static Image Show(Sprite sprite, float width, float height) =>
        new Node("Canvas").Add(new UIRect()).AddImage("image", sprite, new(width, height));

    [Fact]
    public void A_frame_keeps_its_width_when_the_image_is_stretched()
    {
        // The frame stays 10 wide: red from -60 to -50 at the left and from 90 to 100 at the top.
        var image = Show(Framed(), 120, 200);
        Draw();
        Assert.Equal([Red, Blue, Blue, Red], [At(-52, 0), At(-48, 0), At(0, 80), At(0, 92)]);

        // Without a border the 40 units stretch to 120, so the frame is 30 wide and ends at -30.
        image.Border = Edges.None;
        Draw();
        Assert.Equal([Red, Blue], [At(-32, 0), At(-28, 0)]);

        // The square sprite now takes 120 x 120 and leaves nothing above 60.
        image.KeepsShape = true;
        Draw();
        Assert.Equal([Red, Nothing], [At(-50, 0), At(0, 70)]);
    }

    /// <summary>
    /// Clockwise, 0.4 is 144 degrees from the top, past the corners at 45 and 135 but short of 225,
    /// which 0.7 (252 degrees) takes in. Shares beyond 0 and 1 act like the nearer of the two.
    /// </summary>
    [Theory]
    [InlineData(FillShape.FromLeft, 0.25f, "upper left, lower left")]
    [InlineData(FillShape.FromRight, 0.25f, "upper right, lower right")]
    [InlineData(FillShape.FromTop, 0.25f, "upper left, upper right")]
    [InlineData(FillShape.FromBottom, 0.25f, "lower right, lower left")]
    [InlineData(FillShape.Clockwise, 0.4f, "upper right, lower right")]
    [InlineData(FillShape.Clockwise, 0.7f, "upper right, lower right, lower left")]
    [InlineData(FillShape.CounterClockwise, 0.4f, "upper left, lower left")]
    [InlineData(FillShape.Clockwise, 7, "upper left, upper right, lower right, lower left")]
    [InlineData(FillShape.FromLeft, -1, "")]
    public void A_filled_image_shows_its_share(FillShape shape, float fill, string seen)
    {
        var image = Show(Plain(SKColors.Red), 100, 100);
        (image.FillShape, image.Fill) = (shape, fill);
        Draw();
        (string Name, string Color)[] corners =
        [
            ("upper left", At(-40, 40)), ("upper right", At(40, 40)),
            ("lower right", At(40, -40)), ("lower left", At(-40, -40)),
        ];
        Assert.Equal(seen,
            string.Join(", ", corners.Where(corner => corner.Color == Red).Select(corner => corner.Name)));
    }
}
