namespace Purlpaws.Engine;

/// <summary>
/// Moves one property of one thing. While two tweens move the same one, the later one has the say. One that takes the
/// thing somewhere keeps it: the earlier one runs on to its end, for its calls, but moves nothing any more. One that only
/// borrows it (a shake, out and back) and one that runs below a loop without end leave it to the earlier one afterwards.
/// </summary>
abstract class PropertyTween(object thing, AnimatedProperty property) : Tween
{
    PropertyTween? earlier;
    bool holds, isOverruled;

    protected Vector4 Current
    {
        get => property.Read(Target!);
        set => property.Write(Target!, value);
    }

    protected abstract Vector4 ValueAt(float way);

    /// <summary>Does the thing stay where this brings it?</summary>
    protected virtual bool IsForGood => !ComesBack(this) && !ComesBack(Root);

    private protected override void Show(float way, bool tells)
    {
        if (!holds) TakeHold();
        if (!isOverruled) Current = ValueAt(way);
    }

    internal override void LetGo()
    {
        if (!holds) return;
        holds = isOverruled = false;
        ref var link = ref Owner.LatestTween;
        while (link != null && link != this) link = ref link.earlier;
        link = earlier;
        earlier = null;
    }

    Node Owner => thing as Node ?? ((Component)thing).Node;

    Tween Root
    {
        get
        {
            Tween root = this;
            while (root.Sequence != null) root = root.Sequence;
            return root;
        }
    }

    static bool ComesBack(Tween tween) => tween.Legs == Endless || (tween.TurnsBack && tween.Legs % 2 == 0);

    void TakeHold()
    {
        holds = true;
        ref var latest = ref Owner.LatestTween;
        if (IsForGood)
        {
            for (var other = latest; other != null; other = other.earlier)
                if (other.Moves(thing, property) && other.Root != Root && other.Root.Legs != Endless) other.isOverruled = true;
        }
        earlier = latest;
        latest = this;
    }

    bool Moves(object what, AnimatedProperty how) => ReferenceEquals(thing, what) && property == how;
}

public sealed partial class Node
{
    /// <summary>The latest of the tweens that move this object and its components; each knows the one before.</summary>
    internal PropertyTween? LatestTween;
}

/// <summary>Straight to a value.</summary>
sealed class MoveTween : PropertyTween
{
    Vector4 start, end;
    bool isRelative, startIsKnown;

    public MoveTween(object thing, AnimatedProperty property, Vector4 to, float seconds) : base(thing, property)
    {
        Target = thing;
        end = to;
        Length = seconds;
    }

    /// <summary>For angles: never more than half a turn.</summary>
    public bool TakesShortWay { get; init; }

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

    protected override Vector4 ValueAt(float way) => way == 1 ? end : start + (end - start) * way;
}

/// <summary>Trembles about the place where the thing is, and leaves it there.</summary>
sealed class ShakeTween : PropertyTween
{
    // Its own, so that what only looks random never changes what is drawn for the rules of the game.
    static readonly RandomSource random = new(1);

    readonly Vector2[] offsets;
    Vector4 start;

    public ShakeTween(Node node, AnimatedProperty property, float seconds, in Shake shake) : base(node, property)
    {
        Target = node;
        Length = seconds;
        Ease = Ease.Linear;
        offsets = new Vector2[Math.Max(2, (int)(shake.Vibrato * seconds)) + 1];
        bool inPlane = property != AnimatedProperty.LocalTurn;
        float angle = inPlane ? random.Range(0, 360f) : 0;
        for (int i = 1; i < offsets.Length - 1; i++)
        {
            // To the other side each time, more or less.
            angle += 180;
            float miss = random.Range(-shake.Randomness, shake.Randomness);
            float size = shake.FadesOut ? shake.Strength * (1 - (float)i / (offsets.Length - 1)) : shake.Strength;
            var (sin, cos) = MathF.SinCos((angle + miss) * (MathF.PI / 180));
            offsets[i] = new Vector2(cos, sin) * size;
            if (inPlane) angle += miss;
        }
    }

    protected override bool IsForGood => false;

    private protected override void Begin() => start = Current;

    protected override Vector4 ValueAt(float way)
    {
        float place = Math.Clamp(way, 0, 1) * (offsets.Length - 1);
        int index = Math.Min((int)place, offsets.Length - 2);
        return start + new Vector4(Vector2.Lerp(offsets[index], offsets[index + 1], place - index), 0, 0);
    }
}

/// <summary>How something trembles.</summary>
/// <param name="Strength">The greatest distance from its place, in units, degrees or parts of its size.</param>
/// <param name="Vibrato">How many swings a second.</param>
/// <param name="Randomness">How many degrees a swing may miss the opposite direction.</param>
public readonly record struct Shake(float Strength, int Vibrato = 10, float Randomness = 90, bool FadesOut = true);
