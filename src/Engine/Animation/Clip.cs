namespace Purlpaws.Engine;

/// <summary>
/// A named timeline: what things look like at each moment, and what is called on the way.
/// <code>
/// new Clip("open", 0.6f)
///     .Turn(lid, (0, 0), (0.3f, 110), (0.6f, 100))
///     .Move(prize, (0.2f, 0, -80), (0.5f, 0, 0)).WithEase(Ease.OutBack)
///     .Fade(glow, (0, 0), (0.1f, 1), (0.6f, 0))
///     .Call(0.3f, chest.Spill)
/// </code>
/// Between its keys a value moves smoothly, and rests at its extremes; before the first and after the last it stays.
/// </summary>
public sealed class Clip(string name, float length)
{
    readonly List<ClipTrack> tracks = new();
    readonly List<(float Time, Action<Node> Call)> moments = new();
    int nextMoment;

    public string Name => name;
    public float Length => length;

    public bool Loops { get; init; }

    public float Speed { get; set; } = 1;

    /// <summary>The moment that the clip shows. Calls at moments that are jumped over are not made.</summary>
    public float Time
    {
        get => time;
        set
        {
            time = value;
            nextMoment = 0;
            while (nextMoment < moments.Count && moments[nextMoment].Time < value) nextMoment++;
        }
    }

    float time;

    /// <summary>Moves an object; (0.2, 0, 80) is 80 above the place that it has while
    /// this is written, at 0.2 seconds.</summary>
    public Clip Move(Node node, params ReadOnlySpan<(float Time, float X, float Y)> keys)
    {
        var property = node.Rect == null ? AnimatedProperty.LocalPlace : AnimatedProperty.Anchored;
        var home = property.Read(node);
        return Add(node, property, keys, key => (key.Time, home + new Vector4(key.X, key.Y, 0, 0)));
    }

    public Clip Scale(Node node, params ReadOnlySpan<(float Time, float Scale)> keys) =>
        Add(node, AnimatedProperty.Scale, keys, static key => (key.Time, new Vector4(key.Scale, key.Scale, 0, 0)));

    public Clip Scale(Node node, params ReadOnlySpan<(float Time, float X, float Y)> keys) =>
        Add(node, AnimatedProperty.Scale, keys, static key => (key.Time, new Vector4(key.X, key.Y, 0, 0)));

    /// <summary>Turns an object, seen from its parent; more than 360 degrees are more than one turn.</summary>
    public Clip Turn(Node node, params ReadOnlySpan<(float Time, float Degrees)> keys) =>
        Add(node, AnimatedProperty.LocalTurn, keys, static key => (key.Time, new Vector4(key.Degrees, 0, 0, 0)));

    public Clip Fade(Drawable drawable, params ReadOnlySpan<(float Time, float Alpha)> keys) =>
        Add(drawable, AnimatedProperty.Alpha, keys, static key => (key.Time, new Vector4(key.Alpha, 0, 0, 0)));

    public Clip Fade(CanvasGroup group, params ReadOnlySpan<(float Time, float Alpha)> keys) =>
        Add(group, AnimatedProperty.GroupAlpha, keys, static key => (key.Time, new Vector4(key.Alpha, 0, 0, 0)));

    public Clip Tint(Drawable drawable, params ReadOnlySpan<(float Time, Color Color)> keys) =>
        Add(drawable, AnimatedProperty.Tint, keys, static key => (key.Time, AnimatedProperty.ToVector(key.Color)));

    /// <summary>Switches an object on for a part of the clip, and off for the rest.</summary>
    public Clip Show(Node node, float from = 0, float until = float.PositiveInfinity) =>
        Do(time => node.Active = time >= from && time < until);

    /// <summary>Adds any other function of the time.</summary>
    public Clip Do(Action<float> show)
    {
        tracks.Add(new FunctionTrack(show));
        return this;
    }

    /// <summary>Sets the ease between the keys of the movement that was added last.</summary>
    public Clip WithEase(Ease ease)
    {
        ((KeyTrack)tracks[^1]).Ease = ease;
        return this;
    }

    /// <summary>Makes a call when the clip comes past a moment.</summary>
    public Clip Call(float at, Action call) => Call(at, _ => call());

    /// <summary>Calls an operation by name on the object that plays the clip.</summary>
    public Clip Call(float at, string operation, object? with = null) => Call(at, node => node.Call(operation, with));

    Clip Call(float at, Action<Node> call)
    {
        int place = moments.Count;
        while (place > 0 && moments[place - 1].Time > at) place--;
        moments.Insert(place, (Math.Min(at, length), call));
        return this;
    }

    /// <summary>Shows a moment without playing. With a weight below 1 it only comes nearer to it.</summary>
    public void ShowAt(float moment, float weight = 1)
    {
        foreach (var track in tracks) track.Show(moment, weight);
    }

    /// <summary>Plays on, shows where it has come, and makes the calls that it has passed, in order.</summary>
    /// <returns>False when it has come to its end.</returns>
    internal bool Advance(Node node, float seconds, float weight)
    {
        time += seconds * Speed;
        bool loops = Loops && length > 0;
        bool ends = !loops && time >= length - Slack;
        if (ends) time = length;
        ShowAt(loops ? time % length : time, weight);

        while (loops && time >= length - Slack)
        {
            time = Math.Max(0, time - length);
            CallUntil(length, node);
            nextMoment = 0;
        }
        CallUntil(time, node);
        return !ends;
    }

    const float Slack = 0.00001f;

    void CallUntil(float end, Node node)
    {
        // A call may start this clip anew; those that were passed together with it still come.
        int first = nextMoment;
        while (nextMoment < moments.Count && moments[nextMoment].Time <= end + Slack) nextMoment++;
        for (int i = first, last = nextMoment; i < last; i++)
            Guard.Run((moments[i].Call, Node: node), static it => it.Call(it.Node));
    }

    Clip Add<TKey>(object thing, AnimatedProperty property, ReadOnlySpan<TKey> keys, Func<TKey, (float, Vector4)> read)
    {
        var track = new (float, Vector4)[keys.Length];
        for (int i = 0; i < track.Length; i++) track[i] = read(keys[i]);
        tracks.Add(new KeyTrack(thing, property, track));
        return this;
    }
}
