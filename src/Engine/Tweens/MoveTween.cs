namespace Purlpaws.Engine;

/// <summary>Straight to a value.</summary>
sealed class MoveTween : PropertyTween
{
    Vector4 start, end;
    bool isRelative, startIsKnown;

    public MoveTween(object thing, AnimatedProperty property, Vector4 to, float seconds)
        : base(thing, property, seconds) => end = to;

    /// <summary>For angles: turn the shorter way, never more than half a turn.</summary>
    public bool TakesShortWay { get; init; }

    /// <summary>If set, the tween ends where this object is by then.</summary>
    public Node? Goal { get; init; }

    public void MakeRelative()
    {
        isRelative = true;
        if (!startIsKnown) return;
        start += end;
        Current = start;
    }

    public void MakeFrom()
    {
        var now = Current;
        start = isRelative ? now + end : end;
        end = now;
        startIsKnown = true;
        Current = start;
    }

    private protected override void Begin()
    {
        if (!startIsKnown)
        {
            start = Current;
            if (isRelative) end += start;
        }
        if (TakesShortWay && !isRelative) end.X = start.X + MathF.IEEERemainder(end.X - start.X, 360);
    }

    private protected override float Distance => (end - start).Length();

    protected override Vector4 ValueAt(float way)
    {
        if (Goal.IsAlive()) end = new Vector4(Goal.Position, 0, 0);
        return way == 1 ? end : start + (end - start) * way;
    }
}
