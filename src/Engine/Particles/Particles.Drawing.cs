/*
 * Draws the living particles as textured quads, one mesh for each sprite in the settings. Draw
 * goes through the sprites, Place turns each matching particle into a middle, two half axes and a
 * tint, and Quads gathers these for the painter. One Quads serves the sprites in turn, so each
 * batch must be drawn before Clear starts the next.
 */
using SkiaSharp;

namespace Purlpaws.Engine;

public sealed partial class Particles
{
    static readonly Material light = new("add");

    Sprite[]? sprites;
    Quads? quads;

    /// <summary>All particles with the same sprite go out in one batch.</summary>
    protected internal override void Draw(Painter painter)
    {
        if (count == 0) return;
        sprites ??= Array.ConvertAll(settings.Sprites, Art.Get);
        // Sized like the particle array, so even a batch holding every particle fits; Add itself
        // does not check.
        quads ??= new Quads(particles.Length);
        var toLocal = Matrix3x2.Identity;
        // Particles that stay behind are stored in world space and must be brought back into the
        // object's. Without an inverse, as at scale zero, nothing is drawn.
        if (settings.StaysBehind && !Matrix3x2.Invert(Node.ToWorld, out toLocal)) return;

        for (int i = 0; i < sprites.Length; i++)
        {
            float height = sprites[i].Size.Y / sprites[i].Size.X;
            quads.Clear();
            for (int j = 0; j < count; j++)
                if (particles[j].Sprite == i) Place(particles[j], height, toLocal);
            if (quads.Count > 0) quads.Draw(painter, sprites[i], Color);
        }
    }

    void Place(in Particle particle, float height, in Matrix3x2 toLocal)
    {
        // Stays below 1, because Age removes a particle once its age reaches its life.
        float t = particle.Age / particle.Life;
        float half = particle.Size * Ramp.At(settings.SizeOverLife, t) / 2;
        float angle = particle.Turn * Radians;
        if (settings.FacesFlight) angle += MathF.Atan2(particle.Velocity.Y, particle.Velocity.X);
        var (sin, cos) = MathF.SinCos(angle);
        // Directions turn and scale with the matrix but must not be shifted by its translation.
        var across = Vector2.TransformNormal(new Vector2(cos, sin) * half, toLocal);
        var up = Vector2.TransformNormal(new Vector2(-sin, cos) * (half * height), toLocal);

        var color = particle.Color * Ramp.At(settings.ColorOverLife, t);
        color = color.WithAlpha(color.A * Ramp.At(settings.AlphaOverLife, t));
        quads!.Add(Vector2.Transform(particle.At, toLocal), across, up, color.ToBytes());
    }
}

/// <summary>Tinted copies of one sprite, drawn at once. The arrays are reused from frame to frame.</summary>
sealed class Quads
{
    readonly SKPoint[] corners, from;
    readonly SKColor[] tints;
    readonly ushort[] triangles;
    int used;

    public Quads(int most)
    {
        corners = new SKPoint[most * 4];
        from = new SKPoint[most * 4];
        tints = new SKColor[most * 4];
        triangles = new ushort[most * 6];
        for (int i = 0; i < most; i++)
        {
            from[i * 4 + 1] = new SKPoint(1, 0);
            from[i * 4 + 2] = new SKPoint(1, 1);
            from[i * 4 + 3] = new SKPoint(0, 1);
            // Corners run upper left, upper right, lower right, lower left; the two triangles
            // share the diagonal 0 to 2. Quad 1 thus gets 4, 5, 6, 6, 7, 4.
            ReadOnlySpan<int> pair = [0, 1, 2, 2, 3, 0];
            for (int j = 0; j < 6; j++) triangles[i * 6 + j] = (ushort)(i * 4 + pair[j]);
        }
    }

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    /// <param name="across">From the middle to the right side.</param>
    /// <param name="up">From the middle to the upper side.</param>
    public void Add(Vector2 middle, Vector2 across, Vector2 up, SKColor tint)
    {
        int i = Count++ * 4;
        corners[i] = ToPaper(middle - across + up);
        corners[i + 1] = ToPaper(middle + across + up);
        corners[i + 2] = ToPaper(middle + across - up);
        corners[i + 3] = ToPaper(middle - across - up);
        tints.AsSpan(i, 4).Fill(tint);
    }

    public void Draw(Painter painter, Sprite sprite, Color color)
    {
        // Left-overs of a fuller frame shrink to nothing.
        if (used > Count) corners.AsSpan(Count * 4, (used - Count) * 4).Clear();
        // Remembers how many quads hold real corners, so that a smaller next batch knows which to
        // collapse.
        used = Count;
        painter.DrawMesh(sprite, corners, from, tints, triangles, color);
    }

    static SKPoint ToPaper(Vector2 at) => new(at.X, -at.Y);
}
