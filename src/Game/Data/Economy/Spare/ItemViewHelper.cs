namespace Purlpaws;

/// <summary>Thins out the outline of a view's collider, for those who trace one from a picture.</summary>
public static class ItemViewHelper
{
    public static int IndexWithOffset(int index, int offset, int count) => (index + offset) % count;

    /// <summary>Drops the points that lie within the tolerance of the rest, and an outline of 5 or fewer.</summary>
    public static void DesaturatePolygonCollider(PolygonCollider collider, float tolerance)
    {
        var points = DouglasPeucker(collider.Points, tolerance);
        collider.Points = points.Length > 5 ? points : [];
    }

    /// <summary>Drops slight bends, close neighbours and small ledges, and an outline that is no longer one.</summary>
    /// <param name="angleThreshold">In degrees: a smaller turn counts as straight on.</param>
    public static void DesaturatePolygonCollider(PolygonCollider collider, float angleThreshold,
        float angleDistanceThreshold, float distanceThreshold, float ledgeDistanceThreshold, int passCount)
    {
        var path = collider.Points.ToList();
        for (int pass = 0; pass < passCount; pass++)
        {
            if (path.Count <= 4) path.Clear();
            for (int i = 0; i + 2 < path.Count; i++)
            {
                if (IsStraight(i, 1) && Distance(i, 0, 2) < angleDistanceThreshold) Remove(i, 1);
                if (Distance(i, 0, 1) < distanceThreshold) Remove(i, 1);

                if (path.Count > 4 && IsStraight(i, 2) && Distance(i, 1, 2) < ledgeDistanceThreshold) Remove(i, 2);
                else if (path.Count > 5 && IsStraight(i, 3) && Distance(i, 1, 3) < ledgeDistanceThreshold) Remove(i, 3);
            }
        }
        collider.Points = path.Count > 2 ? [.. path] : [];

        Vector2 At(int i, int offset) => path[IndexWithOffset(i, offset, path.Count)];

        float Distance(int i, int from, int to) => Vector2.Distance(At(i, from), At(i, to));

        // The edge from this point and the one that begins that many points later run nearly the same way.
        bool IsStraight(int i, int offset)
        {
            float cosine = Vector2.Dot(
                Vector2.Normalize(At(i, 1) - At(i, 0)), Vector2.Normalize(At(i, offset + 1) - At(i, offset)));
            return float.RadiansToDegrees(MathF.Acos(Math.Clamp(cosine, -1, 1))) < angleThreshold;
        }

        void Remove(int i, int following)
        {
            for (int offset = following; offset >= 1; offset--) path.RemoveAt(IndexWithOffset(i, offset, path.Count));
        }
    }

    static Vector2[] DouglasPeucker(Vector2[] points, float tolerance)
    {
        if (points is not [var first, _, .., var last]) return points;
        var (farthest, point) = points.Index().Skip(1).SkipLast(1).MaxBy(inner => OffLine(inner.Item));
        if (OffLine(point) <= tolerance) return [first, last];
        var before = DouglasPeucker(points[..(farthest + 1)], tolerance);
        return [.. before[..^1], .. DouglasPeucker(points[farthest..], tolerance)];

        float OffLine(Vector2 at) => first == last ? Vector2.Distance(at, first)
            : MathF.Abs(Vector2.Cross(last - first, at - first)) / Vector2.Distance(first, last);
    }
}
