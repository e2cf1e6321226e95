/*
 * Checks that the camera fits boards of many shapes into the part of the screen set aside for
 * them. The test sets the window, builds the board, adds a FieldArea and asks the camera to show
 * the field, then measures two opposite corners in the viewport.
 */
namespace Purlpaws.Tests.Match3;

public class GameCameraTests : EmptyBoardTest
{
    [Theory]
    [InlineData(12, 10, 540, 960)]
    [InlineData(5, 12, 540, 960)]
    [InlineData(12, 5, 720, 960)]
    [InlineData(9, 9, 1920, 1080)]
    [InlineData(3, 3, 300, 2000)]
    public void The_whole_board_stands_in_the_middle_of_its_place(
        int width, int height, int windowWidth, int windowHeight)
    {
        Screen.SetWindow(windowWidth, windowHeight);
        Build(string.Join(" / ", Enumerable.Repeat(string.Join(' ', Enumerable.Repeat(".", width)), height)));
        var screen = new Node("Screen").Add(new UIRect());
        screen.Stretch();
        var place = new Node("Place", screen.Node);
        place.Add(new UIRect { AnchorMin = new Vector2(0, 0.1f), AnchorMax = new Vector2(1, 0.7f) });
        place.Add<FieldArea>();

        Core.Get<GameCamera>()!.ShowField();
        Play(1);

        var camera = Core.Get<CameraManager>()!.board;
        // A node stands in the middle of its cell, so half a cell more reaches the outer edge.
        float half = ProjectParameters.SlotOffset / 2;
        var corner = camera.WorldToViewport(SlotAt(0, 0).Node.Position - new Vector2(half));
        var opposite = camera.WorldToViewport(SlotAt(width - 1, height - 1).Node.Position + new Vector2(half));
        // The place spans 0.1 to 0.7 in height, so its middle is at 0.4. With the board centred
        // there, one corner inside the place means that the opposite one is inside too.
        Assert.Equal(0, Vector2.Distance(new Vector2(0.5f, 0.4f), (corner + opposite) / 2), 0.0001f);
        Assert.True(corner.X > 0 && corner.Y > 0.1f, $"{corner}");
    }
}
