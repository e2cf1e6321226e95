/*
 * Show copies the belt pieces into a path in this node's own coordinates, and Draw places the
 * arrows along it from the clock alone, so no position is carried from frame to frame.
 */
namespace Purlpaws.Match3;

/// <summary>Arrows that glide along a belt now and then, to show where it runs.</summary>
public sealed class BeltArrows : Drawable
{
    const float Cycle = 5, Gap = 0.3f, FadeTime = 0.225f;

    readonly Sprite arrow = Art.Get("board/belt_arrow");
    readonly List<(Vector2 Position, Side Way)> path = new();
    Area bounds;
    double start;

    public override Area LocalBounds => bounds;

    /// <summary>One for each seven pieces, at most three.</summary>
    int Count => Math.Clamp((path.Count + 7) / 7, 1, 3);

    /// <summary>
    /// Longer belts glide faster: with 10 pieces a step takes 0.35 s, and from 35 pieces on the
    /// floor of 0.1 s holds.
    /// </summary>
    float SecondsPerCell => MathF.Max(0.45f - path.Count / 100f, 0.1f);

    public void Show(List<Belt> belts)
    {
        path.Clear();
        foreach (var belt in belts) path.Add((Node.ToLocal(belt.Node.Position), belt.To));
        var (least, most) = (path[0].Position, path[0].Position);
        foreach (var (position, _) in path) (least, most) = (Vector2.Min(least, position), Vector2.Max(most, position));
        bounds = Area.Between(least, most).Grown(ProjectParameters.SlotOffset / 2);
        start = Time.Now;
        Enabled = true;
    }

    public void Hide() => Enabled = false;

    protected override void Draw(Painter painter)
    {
        // Starts below zero so that arrows are under way at once: with three of them it begins at
        // -4.1, and DrawArrow gets 0.9, 0.6 and 0.3 s.
        float sinceLaunch = (float)((Time.Now - start) % Cycle) - (Cycle - Gap * Count);
        for (int i = 0; i < Count; i++)
        {
            float time = sinceLaunch - i * Gap;
            DrawArrow(painter, time >= 0 ? time : time + Cycle);
        }
    }

    void DrawArrow(Painter painter, float time)
    {
        float length = SecondsPerCell * (path.Count - 1);
        if (time > length) return;
        // At the very end of the glide the division yields the last piece, which has no next one
        // to move towards, so the index stops one earlier.
        int cell = Math.Min((int)(time / SecondsPerCell), path.Count - 2);
        var (from, way) = path[cell];
        var place = Matrix3x2.CreateRotation((way.SideToAngle() - Side.Top.SideToAngle()) * MathF.PI / 180);
        place.Translation = Vector2.Lerp(from, path[cell + 1].Position, time / SecondsPerCell - cell);
        float alpha = Math.Clamp(MathF.Min(time, length - time) / FadeTime, 0, 1);
        painter.DrawPart(arrow, arrow.Size, place, Color.WithAlpha(alpha));
    }
}
