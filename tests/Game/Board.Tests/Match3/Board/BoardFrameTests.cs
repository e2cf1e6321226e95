using SkiaSharp;

namespace Purlpaws.Tests.Match3;

public class BoardFrameTests : GameTest
{
    /// <summary>Level 10 has such a hole. The ground is dark while the pet plays.</summary>
    [Fact]
    public void The_hem_of_a_single_hole_darkens_with_the_ground()
    {
        var stage = StartGame("10");
        AwaitTurn();
        var hole = new int2(6, 4);
        Assert.Null(Slot.GetSlot(hole));
        int bright = HemOf(hole, stage);

        foreach (var slot in Slot.GetAll()) slot.look!.LightUp(Color.Black, seconds: 0.1f, hold: 5);
        Play(0.5);
        Assert.InRange(HemOf(hole, stage), 0, bright / 2);
    }

    /// <summary>How bright the hem is in its upper left corner.</summary>
    static int HemOf(int2 hole, Stage stage)
    {
        using var picture = stage.Take();
        using var pixels = SKBitmap.FromImage(picture);
        float scale = pixels.Width / Screen.Size.X;
        var (left, right) = (scale * PlaceOfCell(hole + Side.Left), scale * PlaceOfCell(hole + Side.Right));
        float cell = (right.X - left.X) / 2;
        return pixels.GetPixel((int)(left.X + 0.53f * cell), (int)(pixels.Height - left.Y - 0.47f * cell)).Red;
    }
}
