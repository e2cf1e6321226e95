namespace Purlpaws.Engine;

/// <summary>What a tween can move: how to read it from a thing and write it back. Up to four numbers.</summary>
sealed class TweenProperty(Func<object, Vector4> read, Action<object, Vector4> write)
{
    public Vector4 Read(object thing) => read(thing);
    public void Write(object thing, Vector4 value) => write(thing, value);

    /// <summary>An angle, which takes the short way round.</summary>
    public bool IsAngle { get; init; }

    public static TweenProperty Of<T>(Func<T, float> read, Action<T, float> write, bool isAngle = false) where T : class =>
        new(thing => new Vector4(read((T)thing), 0, 0, 0), (thing, v) => write((T)thing, v.X)) { IsAngle = isAngle };

    public static TweenProperty Of<T>(Func<T, Vector2> read, Action<T, Vector2> write) where T : class =>
        new(thing => new Vector4(read((T)thing), 0, 0), (thing, v) => write((T)thing, new Vector2(v.X, v.Y)));

    public static TweenProperty Of<T>(Func<T, Color> read, Action<T, Color> write) where T : class =>
        new(thing => ToVector(read((T)thing)), (thing, v) => write((T)thing, new Color(v.X, v.Y, v.Z, v.W)));

    public static Vector4 ToVector(Color color) => new(color.R, color.G, color.B, color.A);
}

/// <summary>Moves one property of one thing to a value.</summary>
sealed class PropertyTween : Tween
{
    readonly TweenProperty property;
    Vector4 start, end;
    bool isRelative, startIsKnown;

    public PropertyTween(object thing, TweenProperty property, Vector4 to, float seconds)
    {
        Target = thing;
        this.property = property;
        end = to;
        Length = seconds;
    }

    /// <summary>Whether an angle turns by the full difference, even if the other way round is shorter.</summary>
    public bool TurnsFully { get; init; }

    public void MakeRelative()
    {
        isRelative = true;
        if (!startIsKnown) return;
        start += end;
        property.Write(Target!, start);
    }

    /// <summary>Exchanges the ends. The thing jumps to its start at once, so that it isn't seen at the end during a delay.</summary>
    public void MakeFrom()
    {
        var now = property.Read(Target!);
        start = isRelative ? now + end : end;
        end = now;
        startIsKnown = true;
        property.Write(Target!, start);
    }

    private protected override void Begin()
    {
        if (!startIsKnown)
        {
            start = property.Read(Target!);
            if (isRelative) end += start;
        }
        if (property.IsAngle && !isRelative && !TurnsFully) end.X = start.X + MathF.IEEERemainder(end.X - start.X, 360);
    }

    private protected override float Distance => (end - start).Length();

    private protected override void Show(float way, bool tells) =>
        property.Write(Target!, way == 1 ? end : start + (end - start) * way);
}
