namespace Purlpaws.Engine;

/// <summary>Where particles are born, round the object's own place.</summary>
public abstract record EmitterShape
{
    public static readonly EmitterShape Point = new Disc(0);

    /// <summary>Particles start anywhere in a circle, or only on its edge.</summary>
    public static EmitterShape Circle(float radius, bool edgeOnly = false) => new Disc(radius, edgeOnly);

    public static EmitterShape Box(float width, float height) => new Rectangle(new Vector2(width, height));

    public static EmitterShape Line(Vector2 from, Vector2 to) => new Stretch(from, to);

    /// <summary>
    /// Particles start anywhere on triangles, more often on large ones. Three places in the list make a triangle.
    /// </summary>
    public static EmitterShape Mesh(Vector2[] vertices, ushort[] triangles) => new Triangles(vertices, triangles);

    /// <summary>Particles start anywhere on a picture, as it stands on its object.</summary>
    public static EmitterShape Mesh(Sprite sprite) => new Triangles(sprite.Vertices, Sprite.Triangles);

    internal abstract Vector2 Pick(RandomSource random);

    sealed record Disc(float Radius, bool EdgeOnly = false) : EmitterShape
    {
        internal override Vector2 Pick(RandomSource random)
        {
            if (Radius == 0) return Vector2.Zero;
            var (sin, cos) = MathF.SinCos(random.Range(0, MathF.Tau));
            return new Vector2(cos, sin) * (EdgeOnly ? Radius : Radius * MathF.Sqrt(random.Next()));
        }
    }

    sealed record Rectangle(Vector2 Size) : EmitterShape
    {
        internal override Vector2 Pick(RandomSource random) =>
            Size * new Vector2(random.Next() - 0.5f, random.Next() - 0.5f);
    }

    sealed record Stretch(Vector2 From, Vector2 To) : EmitterShape
    {
        internal override Vector2 Pick(RandomSource random) => Vector2.Lerp(From, To, random.Next());
    }

    sealed record Triangles : EmitterShape
    {
        readonly Vector2[] vertices;
        readonly ushort[] corners;

        /// <summary>The areas of all triangles up to each one.</summary>
        readonly float[] areas;

        public Triangles(Vector2[] vertices, ushort[] corners)
        {
            this.vertices = vertices;
            this.corners = corners;
            areas = new float[corners.Length / 3];
            float sum = 0;
            for (int i = 0; i < areas.Length; i++)
            {
                var (a, b, c) = Corners(i);
                areas[i] = sum += MathF.Abs((b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y));
            }
        }

        internal override Vector2 Pick(RandomSource random)
        {
            if (areas.Length == 0) return Vector2.Zero;
            int place = Array.BinarySearch(areas, random.Next() * areas[^1]);
            var (a, b, c) = Corners(Math.Min(place < 0 ? ~place : place, areas.Length - 1));
            float u = random.Next(), v = random.Next();
            if (u + v > 1) (u, v) = (1 - u, 1 - v);
            return a + (b - a) * u + (c - a) * v;
        }

        (Vector2, Vector2, Vector2) Corners(int triangle) =>
            (vertices[corners[triangle * 3]], vertices[corners[triangle * 3 + 1]], vertices[corners[triangle * 3 + 2]]);
    }
}
