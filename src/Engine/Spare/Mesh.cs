using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>Triangles with places on a texture; each of its parts can show a texture of its own.</summary>
public sealed class Mesh
{
    public Vector2[] Vertices { get; set; } = [];

    /// <summary>Where each vertex lies on the texture, from 0 to 1 from the lower left corner.</summary>
    public Vector2[] OnTexture { get; set; } = [];

    /// <summary>
    /// Where each vertex lies on a second texture, which is multiplied with the first; empty without one.
    /// </summary>
    public Vector2[] OnSecondTexture { get; set; } = [];

    /// <summary>The triangles of each part, three vertices each.</summary>
    public List<ushort[]> Parts { get; } = new();

    public Area Bounds
    {
        get
        {
            if (Vertices.Length == 0) return Area.None;
            Vector2 min = Vertices[0], max = min;
            foreach (var vertex in Vertices) (min, max) = (Vector2.Min(min, vertex), Vector2.Max(max, vertex));
            return Area.Between(min, max);
        }
    }
}

public sealed class MeshRenderer : Drawable
{
    Mesh? mesh;
    Area bounds;
    SKPoint[] corners = [], from = [], fromSecond = [];

    /// <summary>The mesh that is shown. Set it again after a change in it.</summary>
    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            mesh = value;
            bounds = mesh?.Bounds ?? Area.None;
            corners = Array.ConvertAll(mesh?.Vertices ?? [], static at => new SKPoint(at.X, -at.Y));
            from = Array.ConvertAll(mesh?.OnTexture ?? [], ToPaper);
            fromSecond = Array.ConvertAll(mesh?.OnSecondTexture ?? [], ToPaper);
        }
    }

    /// <summary>A texture for each part of the mesh; the last one serves all further parts.</summary>
    public List<Sprite> Textures { get; } = new();

    public Sprite? SecondTexture { get; set; }

    public override Area LocalBounds => bounds;

    protected internal override void Draw(Painter painter)
    {
        if (mesh == null || Textures.Count == 0) return;
        for (int i = 0; i < mesh.Parts.Count; i++)
        {
            var texture = Textures[Math.Min(i, Textures.Count - 1)];
            if (SecondTexture == null || fromSecond.Length == 0)
                painter.DrawMesh(texture, corners, from, null, mesh.Parts[i], Color);
            else painter.DrawMesh(texture, from, SecondTexture, fromSecond, corners, mesh.Parts[i], Color);
        }
    }

    static SKPoint ToPaper(Vector2 onTexture) => new(onTexture.X, 1 - onTexture.Y);
}
