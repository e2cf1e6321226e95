namespace Purlpaws.Engine;

/// <summary>A named moment of a clip, with what the artist wrote beside it.</summary>
public readonly record struct SkeletonEvent(float Time, string Name, int Int = 0, float Float = 0, string Text = "");

/// <summary>
/// One clip on one track of a skeleton. At its natural end it tells <see cref="Completed"/>, then <see cref="Ended"/>,
/// then it leaves its track. A wait for it is over with the first of the two.
/// </summary>
public sealed class TrackEntry : IWaitable
{
    /// <summary>Makes up for rounding, so that sixty steps of 1/60 s always count as a second.</summary>
    internal const double Slack = 0.00001;

    readonly Skeleton skeleton;
    double time;
    float timeScale = 1;
    int nextEvent;
    bool hasCompleted;

    internal TrackEntry(Skeleton skeleton, SkeletonClip clip, string name, int track)
    {
        this.skeleton = skeleton;
        Motion = clip;
        Clip = name;
        Track = track;
        EndTime = clip.Length;
    }

    /// <summary>The name by which the clip was asked for.</summary>
    public string Clip { get; }

    public int Track { get; }
    public bool Loop { get; set; }

    /// <summary>The speed of the clip. At 0 it stands still, and never ends by itself.</summary>
    public float TimeScale
    {
        get => timeScale;
        set => timeScale = Math.Max(0, value);
    }

    /// <summary>The length of a pass in clip time; the clip's own length unless set.</summary>
    public float EndTime { get; set; }

    /// <summary>The time in the current pass. Setting it ahead raises the skipped events with the next step.</summary>
    public float Time
    {
        get => (float)time;
        set
        {
            time = Math.Max(0, value);
            while (nextEvent > 0 && !IsPast(Motion.Events[nextEvent - 1])) nextEvent--;
            skeleton.PoseChanged();
        }
    }

    /// <summary>
    /// True once a wait for this clip is over: it has completed or ended, was dropped from the queue, or its skeleton
    /// is gone.
    /// </summary>
    public bool IsDone => IsOver || hasCompleted || !skeleton.IsAlive();

    /// <summary>Raised at the end of each pass.</summary>
    public event Action<TrackEntry>? Completed;

    /// <summary>
    /// Raised once, while this still is the track's current entry: at its natural end, or when it is replaced or
    /// cleared.
    /// </summary>
    public event Action<TrackEntry>? Ended;

    public event Action<TrackEntry>? Started;
    public event Action<TrackEntry, SkeletonEvent>? EventReached;

    /// <summary>Goes to a moment without raising the events on the way.</summary>
    public void JumpTo(float moment)
    {
        Time = moment;
        while (nextEvent < Motion.Events.Length && IsPast(Motion.Events[nextEvent])) nextEvent++;
    }

    internal SkeletonClip Motion { get; }

    /// <summary>Seconds to pass between the end of the entry before and the start of this one.</summary>
    internal float Delay { get; set; }

    /// <summary>The clip has ended and told so, or will never start.</summary>
    internal bool IsOver { get; set; }

    internal void Move(float seconds)
    {
        time += seconds * timeScale;
        if (timeScale > 0) skeleton.PoseChanged();
    }

    /// <summary>
    /// Ends a pass when its time is over. The clip then stands exactly at its end, and <paramref name="rest"/> has the
    /// game seconds that are left of the step.
    /// </summary>
    internal bool ReachesEnd(out float rest)
    {
        rest = 0;
        if (timeScale == 0 || time < EndTime - Slack) return false;
        rest = (float)Math.Max(0, time - EndTime) / timeScale;
        time = EndTime;
        return true;
    }

    internal void BeginPass(float rest)
    {
        time = rest * timeScale;
        nextEvent = 0;
    }

    /// <summary>The next event that the time has passed.</summary>
    internal bool TakeEvent(out SkeletonEvent moment)
    {
        moment = nextEvent < Motion.Events.Length ? Motion.Events[nextEvent] : default;
        if (moment.Name == null || !IsPast(moment) || moment.Time > EndTime) return false;
        nextEvent++;
        return true;
    }

    bool IsPast(SkeletonEvent moment) => moment.Time <= time + Slack;

    internal void TellStarted() => Tell(Started, this);
    internal void TellEnded() => Tell(Ended, this);
    internal void TellEvent(SkeletonEvent moment) => Tell(EventReached, this, moment);

    internal void TellCompleted()
    {
        hasCompleted = true;
        Tell(Completed, this);
    }

    internal static void Tell(Action<TrackEntry>? listeners, TrackEntry entry)
    {
        if (listeners != null) Guard.Run(entry, listeners);
    }

    internal static void Tell(Action<TrackEntry, SkeletonEvent>? listeners, TrackEntry entry, SkeletonEvent moment)
    {
        if (listeners != null) Guard.Run((listeners, entry, moment), static it => it.listeners(it.entry, it.moment));
    }

    public override string ToString() => $"'{Clip}' of {skeleton}";
}
