namespace Purlpaws.Engine;

/// <summary>
/// Moves one property of one thing. While two tweens move the same one, the later one has the say. The earlier one only
/// runs on to its end for its calls, and moves nothing any more. But it goes on afterwards if it loops without end, or
/// if the later one only borrows the thing: a shake, out and back, or a loop without end that is killed.
/// </summary>
abstract class PropertyTween : Tween
{
    readonly object thing;
    readonly AnimatedProperty property;
    PropertyTween? earlier;
    bool holds, isOverruled;

    protected PropertyTween(object thing, AnimatedProperty property, float seconds)
    {
        Target = this.thing = thing;
        this.property = property;
        Length = seconds;
    }

    protected Vector4 Current
    {
        get => property.Read(thing);
        set => property.Write(thing, value);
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
                if (other.Moves(thing, property) && other.Root != Root && other.Root.Legs != Endless)
                    other.isOverruled = true;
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
