namespace Purlpaws.Engine;

/// <summary>Plays the clips of an object, one at a time. Names that it doesn't know change nothing.</summary>
public class ClipPlayer : Component, IStepped
{
    static readonly StepList<ClipPlayer> moving = new();

    readonly Queue<Clip> queue = new();
    Clip? fading;
    float fadeSeconds, fadedFor;
    int starts;

    public List<Clip> Clips { get; } = new();

    /// <summary>Plays the first clip whenever it is switched on.</summary>
    public bool PlaysByItself { get; init; } = true;

    /// <summary>The clip that plays, or the last one that did.</summary>
    public Clip? Current { get; private set; }

    /// <summary>A clip is playing. False from the frame in which it ends, after its last call.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The clip of that name, with its time, speed and length.</summary>
    public Clip? this[string name]
    {
        get
        {
            foreach (var clip in Clips)
                if (clip.Name == name) return clip;
            return null;
        }
    }

    public bool Plays(string name) => IsPlaying && Current!.Name == name;

    /// <summary>Plays a clip instead of what plays now. One that plays already goes on.</summary>
    /// <returns>Whether it plays: not if it is unknown, or this is switched off.</returns>
    public bool Play(string name) => CrossFade(name, 0);

    /// <summary>Plays the first clip.</summary>
    public bool Play() => Clips.Count > 0 && Play(Clips[0].Name);

    /// <summary>Like <see cref="Play(string)"/>, but slides from the clip that plays into the new one.</summary>
    public bool CrossFade(string name, float seconds = 0.2f)
    {
        if (Wanted(name) is not { } clip || !CanPlay) return false;
        queue.Clear();
        if (!Plays(name)) Start(clip, seconds);
        return true;
    }

    /// <summary>Plays a clip after those that play or wait now.</summary>
    public void Queue(string name)
    {
        if (Wanted(name) is not { } clip || !CanPlay) return;
        if (IsPlaying) queue.Enqueue(clip);
        else Start(clip);
    }

    /// <summary>Stops the clip where it is. The next time it plays from its beginning.</summary>
    public void Stop()
    {
        queue.Clear();
        fading = null;
        if (!IsPlaying) return;
        IsPlaying = false;
        Current!.Time = 0;
    }

    /// <summary>Stops a clip, if it plays.</summary>
    public void Stop(string name)
    {
        if (Plays(name)) Stop();
    }

    /// <summary>Puts the playing clip back to its beginning, from where it goes on.</summary>
    public void Rewind()
    {
        if (Current != null) Current.Time = 0;
    }

    /// <summary>Shows a moment of a clip without playing it.</summary>
    public void Show(string name, float time = 0) => this[name]?.ShowAt(time);

    Clip? Wanted(string name)
    {
        var clip = this[name];
        if (clip == null) MissingContent.Tell("clip", name);
        return clip;
    }

    protected override void OnEnable()
    {
        if (PlaysByItself && !IsPlaying) Play();
    }

    protected override void OnDisable() => Stop();

    /// <summary>Plays a clip from its beginning, or from the time that somebody has set.</summary>
    private protected void Start(Clip clip, float fade = 0)
    {
        starts++;
        fading = fade > 0 && IsPlaying && Current != clip ? Current : null;
        if (IsPlaying && fading == null) Current!.Time = 0;
        fadeSeconds = fade;
        fadedFor = 0;
        Current = clip;
        IsPlaying = true;
        moving.Add(this);
    }

    private protected void Wake() => moving.Add(this);

    private protected virtual void Advance()
    {
        if (!IsPlaying) return;
        int start = starts;
        if (fading != null && !fading.Advance(Node, Time.Delta, 1)) fading = null;
        if (start != starts || !IsPlaying) return;

        fadedFor += Time.Delta;
        float weight = fadedFor < fadeSeconds ? fadedFor / fadeSeconds : 1;
        if (weight == 1 && fading != null)
        {
            fading.Time = 0;
            fading = null;
        }
        bool goesOn = Current!.Advance(Node, Time.Delta, weight);
        if (goesOn || start != starts || !IsPlaying) return;

        if (queue.TryDequeue(out var next))
        {
            Start(next);
        }
        else
        {
            IsPlaying = false;
            Current.Time = 0;
        }
    }

    bool CanPlay => Enabled && IsAttached && Node.ActiveInHierarchy && !IsDoomed;

    bool IStepped.Step()
    {
        if (CanPlay) Guard.Run(this, static player => player.Advance());
        return IsPlaying;
    }

    internal static void StepAll() => moving.Step();
    internal static void ForgetAll() => moving.Clear();
}
