/*
 * Turns a share of the path's length into a position, so that unevenly spaced points don't change
 * the speed. Begin samples the curve into a table of running lengths; after that, PlaceAt looks up
 * a place in this table and PointAt computes the position there. Begin must come first, as the
 * table is empty until then.
 */
namespace Purlpaws.Engine;

/// <summary>Moves an object along a Catmull-Rom curve from its place through all given points. Only the ease
/// changes its pace.</summary>
sealed class PathTween : PropertyTween
{
    const int Resolution = 10;

    readonly Vector2[] given;
    readonly Action<int>? reached;
    Vector2[] points;
    float[] lengths = [];
    int next;

    public PathTween(Node node, AnimatedProperty property, Vector2[] points, float seconds, Action<int>? reached)
        : base(node, property, seconds)
    {
        given = this.points = points;
        this.reached = reached;
    }

    private protected override float Distance => lengths[^1];

    private protected override void Begin()
    {
        var start = new Vector2(Current.X, Current.Y);
        if (given.Length == 0 || !Floats.AboutEqual(start, given[0])) points = [start, .. given];
        // Three points give 21 entries, and lengths[10] is the way to the second point.
        lengths = new float[(points.Length - 1) * Resolution + 1];
        var last = start;
        for (int i = 1; i < lengths.Length; i++)
        {
            var point = PointAt((float)i / Resolution);
            lengths[i] = lengths[i - 1] + Vector2.Distance(last, point);
            last = point;
        }
    }

    protected override Vector4 ValueAt(float way) => new(PointAt(PlaceAt(way)), 0, 0);

    private protected override void Show(float way, bool tells)
    {
        base.Show(way, tells);
        if (!tells || reached == null) return;
        // One if Begin put the start before the given points, otherwise zero; it turns an index in
        // given into a place on the curve.
        int added = points.Length - given.Length;
        float place = PlaceAt(way) + 0.0001f;
        while (next < given.Length && next + added <= place && !IsDone)
            Guard.Run((Call: reached, Index: next++), static it => it.Call(it.Index));
    }

    private protected override void PassLeg(int leg, bool forward, bool tells)
    {
        // Showing the end first reports points that the last step skipped, before the count starts
        // again.
        if (!IsWayBack(leg)) Show(1, tells);
        next = 0;
    }

    internal override void ForgetCalls()
    {
        base.ForgetCalls();
        next = 0;
    }

    /// <summary>
    /// The place on the curve after a share of its length: 1.5 is halfway between the second and the third point.
    /// </summary>
    float PlaceAt(float way)
    {
        float length = Math.Clamp(way, 0, 1) * lengths[^1];
        int index = Array.BinarySearch(lengths, length);
        if (index >= 0) return (float)index / Resolution;
        index = Math.Min(~index, lengths.Length - 1);
        // Goes back from the first longer entry: with lengths 0, 4, 10, a length of 7 gives 2 -
        // 3/6 = 1.5 samples, so place 0.15.
        return (index - (lengths[index] - length) / (lengths[index] - lengths[index - 1])) / Resolution;
    }

    Vector2 PointAt(float place)
    {
        int segment = Math.Clamp((int)place, 0, Math.Max(0, points.Length - 2));
        if (points.Length < 2) return points[0];
        float t = place - segment;
        var b = points[segment];
        var c = points[segment + 1];
        // The ends lack an outer neighbour, so the inner one is mirrored.
        var a = segment > 0 ? points[segment - 1] : 2 * b - c;
        var d = segment + 2 < points.Length ? points[segment + 2] : 2 * c - b;
        return 0.5f
            * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
    }
}
