/*
 * Checks meshes made of several parts, each with its own list of triangles. TwoSquares builds the
 * shape for both tests, two squares side by side, and the tests read a point in either to see
 * which texture, tint and transparency arrived there.
 */
using SkiaSharp;

namespace Purlpaws.Tests;

public class MeshTests : DrawingTest
{
    [Fact]
    public void Parts_show_their_own_textures_under_tint_and_group()
    {
        var group = new Node("Group").Add(new CanvasGroup { Alpha = 0.5f });
        var mesh = group.Node.Add(new MeshRenderer { Mesh = TwoSquares() });
        // Textures belong to parts by index. White tinted with ff80ff and halved by the group
        // gives 804080, and blue gives 000080.
        mesh.Textures.AddRange([Plain(SKColors.White), Plain(SKColors.Blue)]);
        mesh.Color = Color.Parse("ff80ff");

        Draw();

        Assert.Equal(("804080", "000080"), (At(-20, 0), At(20, 0)));
    }

    [Fact]
    public void A_second_texture_with_places_of_its_own_is_multiplied_with_the_first()
    {
        using var surface = SKSurface.Create(new SKImageInfo(40, 40));
        surface.Canvas.Clear(SKColors.Red);
        surface.Canvas.DrawRect(0, 0, 40, 20, new SKPaint { Color = SKColors.Lime });
        var squares = TwoSquares();
        // Only the texture's upper half, on either square.
        squares.OnSecondTexture = Array.ConvertAll(squares.OnTexture, at => new Vector2(at.X, 0.6f + at.Y * 0.4f));
        var mesh = new Node("Mesh")
            .Add(new MeshRenderer { Mesh = squares, SecondTexture = new Sprite("halves", surface.Snapshot()) });
        // One texture is given for two parts, and both squares are expected to show it. Yellow
        // times lime is lime, while a point from the red half would come out red.
        mesh.Textures.Add(Plain(SKColors.Yellow));

        Draw();

        Assert.Equal(("00ff00", "00ff00", "000000"), (At(-20, -10), At(20, 10), At(50, 0)));
    }

    static Mesh TwoSquares()
    {
        Vector2[] square = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
        var mesh = new Mesh { OnTexture = [.. square, .. square] };
        // Texture places from 0 to 1 become a square from -40 to 0 across and -20 to 20 up. Both
        // squares begin there.
        mesh.Vertices = Array.ConvertAll(mesh.OnTexture, at => at * 40 - new Vector2(40, 20));
        // Vertices 4 to 7 are the second square, which moves to 0 to 40 and touches the first at x
        // = 0.
        for (int i = 4; i < 8; i++) mesh.Vertices[i].X += 40;
        mesh.Parts.Add([0, 1, 2, 2, 3, 0]);
        mesh.Parts.Add([4, 5, 6, 6, 7, 4]);
        return mesh;
    }
}
