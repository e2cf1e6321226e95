namespace Purlpaws.Engine;

/// <summary>
/// A clip player that decides by itself what comes next, from triggers, flags and numbers that others set:
/// <code>
/// new Animator { Clips = { hidden, show, idle } }
///     .On("play_show", play: "show")
///     .AfterEnd("show", play: "idle")
///     .When(it => it.Flag("closed"), play: "hidden");
/// </code>
/// </summary>
public sealed class Animator : ClipPlayer
{
    readonly List<Change> changes = new();
    readonly HashSet<string> triggers = new();
    readonly Dictionary<string, float> numbers = new();
    readonly List<(string Number, Clip Clip)> followers = new();

    /// <summary>How long one clip slides into the next.</summary>
    public float FadeSeconds { get; init; }

    /// <summary>Plays a clip when a trigger is set, from its beginning even if it plays.
    /// The trigger is used up by this.</summary>
    /// <param name="from">Only while this clip is the current one; else the trigger waits.</param>
    public Animator On(string trigger, string play, string? from = null) =>
        Add(new Change(play, from, Trigger: trigger));

    /// <summary>Plays a clip as soon as the flags and numbers say so.</summary>
    public Animator When(Func<Animator, bool> condition, string play, string? from = null) =>
        Add(new Change(play, from, Condition: condition));

    /// <summary>Plays a clip when another one has ended.</summary>
    public Animator AfterEnd(string from, string play) => Add(new Change(play, from));

    /// <summary>Uses a number of the animator as the time of a clip, which never plays by itself.</summary>
    public Animator Follow(string number, Clip clip)
    {
        followers.Add((number, clip));
        return this;
    }

    /// <summary>Sets a trigger, which stays set until it causes a change or this is switched off.</summary>
    public void Trigger(string name)
    {
        triggers.Add(name);
        Wake();
    }

    public void Set(string name, bool flag) => Set(name, flag ? 1 : 0);

    public void Set(string name, float number)
    {
        numbers[name] = number;
        foreach (var follower in followers)
            if (follower.Number == name) follower.Clip.ShowAt(number);
        Wake();
    }

    public bool Flag(string name) => Number(name) != 0;
    public float Number(string name) => numbers.GetValueOrDefault(name);

    protected override void OnDisable()
    {
        base.OnDisable();
        triggers.Clear();
    }

    private protected override void Advance()
    {
        Decide();
        base.Advance();
        if (!IsPlaying) Decide();
    }

    void Decide()
    {
        foreach (var change in changes)
        {
            if (!IsDue(change) || this[change.Play] is not { } clip) continue;
            if (change.Trigger != null) triggers.Remove(change.Trigger);
            clip.Time = 0;
            Start(clip, FadeSeconds);
            return;
        }
    }

    bool IsDue(Change change)
    {
        if (change.From != null && change.From != Current?.Name) return false;
        if (change.Trigger != null) return triggers.Contains(change.Trigger);
        if (change.Condition != null) return change.Play != Current?.Name && change.Condition(this);
        return !IsPlaying;
    }

    Animator Add(Change change)
    {
        changes.Add(change);
        return this;
    }

    sealed record Change(string Play, string? From, string? Trigger = null, Func<Animator, bool>? Condition = null);
}
