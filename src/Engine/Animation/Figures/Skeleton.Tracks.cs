namespace Purlpaws.Engine;

public sealed partial class Skeleton
{
    public const int MostTracks = 25;

    /// <summary>The most clips that may start each other while a track is emptied; more are taken for an endless loop.
    /// </summary>
    const int LongestChain = 50;

    static readonly StepList<Skeleton> moving = new();

    readonly List<Track> tracks = new(1);

    /// <summary>Entries that have left their tracks, in the order in which they did: their last pose stays until
    /// something else plays on the track.</summary>
    readonly List<TrackEntry> lastPoses = new(1);

    /// <summary>Told for every track, before the entry's own listeners.</summary>
    public event Action<TrackEntry>? Started, Completed, Ended;
    public event Action<TrackEntry, SkeletonEvent>? EventReached;

    /// <summary>Does any track have a clip?</summary>
    public bool IsPlaying
    {
        get
        {
            foreach (var track in tracks)
                if (track.Current != null) return true;
            return false;
        }
    }

    /// <summary>The clip on a track; null when it is empty.</summary>
    public TrackEntry? Current(int track = 0) => (uint)track < tracks.Count ? tracks[track].Current : null;

    /// <summary>Starts a clip, cutting what plays on the track and dropping what is queued there. An unknown clip
    /// changes nothing but the log, and there is no entry.</summary>
    public TrackEntry? Play(string clip, bool loop = false, int track = 0)
    {
        if (NewEntry(clip, loop, track) is not { } entry) return null;
        var place = TrackAt(track);
        Empty(place);
        Begin(place, entry);
        return entry;
    }

    /// <summary>Starts a clip when the one before it ends; behind a loop, at the end of the current pass.</summary>
    /// <param name="delay">Seconds between the two.</param>
    public TrackEntry? Queue(string clip, bool loop = false, int track = 0, float delay = 0)
    {
        if (NewEntry(clip, loop, track) is not { } entry) return null;
        var place = TrackAt(track);
        entry.Delay = delay;
        if (place.Current == null && place.Next.Count == 0 && delay <= 0) Begin(place, entry);
        else place.Next.Enqueue(entry);
        Wake();
        return entry;
    }

    /// <summary>Ends what plays or waits on a track. The pose stays.</summary>
    public void Clear(int track = 0)
    {
        if ((uint)track < tracks.Count) Empty(tracks[track]);
    }

    public void ClearAll()
    {
        // The end of one track may start something on another.
        for (int round = 0; round < MostTracks && (round == 0 || IsPlaying); round++)
            for (int i = 0; i < tracks.Count; i++) Empty(tracks[i]);
    }

    internal static void StepAll() => moving.Step();
    internal static void ForgetAll() => moving.Clear();

    bool IStepped.Step()
    {
        if (!IsActive) return false;
        float seconds = Time.DeltaOf(Clock) * TimeScale;
        bool isBusy = false;
        for (int i = 0; i < tracks.Count; i++)
        {
            if (seconds > 0) Advance(tracks[i], seconds);
            isBusy |= tracks[i].Current != null || tracks[i].Next.Count > 0;
        }
        return MoveLateBones(seconds) | isBusy;
    }

    void Wake()
    {
        if (IsActive && tracks.Count > 0) moving.Add(this);
    }

    TrackEntry? NewEntry(string clip, bool loop, int track)
    {
        if ((uint)track >= MostTracks)
        {
            EngineLog.Warning($"The skeleton '{data.Name}' has no track {track} for '{clip}'");
            return null;
        }
        if (data.FindClip(clip) is { } found) return new TrackEntry(this, found, clip, track) { Loop = loop };
        EngineLog.Warning($"The skeleton '{data.Name}' has no clip '{clip}'");
        MissingContent.Tell($"clip of {data.Name}", clip);
        return null;
    }

    Track TrackAt(int index)
    {
        while (tracks.Count <= index) tracks.Add(new Track());
        return tracks[index];
    }

    void Advance(Track track, float seconds)
    {
        if (track.Current == null)
        {
            BeginNext(track, seconds);
            return;
        }

        var entry = track.Current;
        entry.Move(seconds);
        while (TellEvents(track, entry) && entry.ReachesEnd(out float rest))
        {
            TrackEntry.Tell(Completed, entry);
            entry.TellCompleted();
            if (track.Current != entry) return;
            // A listener may have set the time back, or stopped it here.
            if (entry.Time < entry.EndTime) continue;
            if (entry.TimeScale == 0) return;
            if (!entry.Loop || track.Next.Count > 0)
            {
                End(track, entry, rest);
                return;
            }
            entry.BeginPass(rest);
            if (entry.EndTime <= TrackEntry.Slack) return;
        }
    }

    /// <summary>
    /// Raises the events that are due; false as soon as a listener has put something else on the track.
    /// </summary>
    bool TellEvents(Track track, TrackEntry entry)
    {
        while (track.Current == entry && entry.TakeEvent(out var moment))
        {
            TrackEntry.Tell(EventReached, entry, moment);
            entry.TellEvent(moment);
        }
        return track.Current == entry;
    }

    /// <summary>The natural end: told first, then the track is empty or goes on with the queue.</summary>
    void End(Track track, TrackEntry entry, float rest)
    {
        TellEnded(entry);
        if (track.Current != entry) return;
        Leave(track, entry);
        BeginNext(track, rest);
    }

    void BeginNext(Track track, float seconds)
    {
        if (!track.Next.TryPeek(out var next)) return;
        next.Delay -= seconds;
        if (next.Delay > 0) return;
        track.Next.Dequeue();
        Begin(track, next);
        if (track.Current == next && next.Delay < 0) Advance(track, -next.Delay);
    }

    void Begin(Track track, TrackEntry entry)
    {
        track.Current = entry;
        lastPoses.RemoveAll(past => past.Track == entry.Track);
        isPassing = wasSeen;
        PoseChanged();
        Wake();
        TrackEntry.Tell(Started, entry);
        entry.TellStarted();
    }

    /// <summary>Ends what is on the track, and also whatever the listeners of an end start there: a chain of clips
    /// that is cut runs through to its last link.</summary>
    void Empty(Track track)
    {
        for (int links = 0; track.Current is { } entry; links++)
        {
            if (links == LongestChain)
            {
                EngineLog.Warning(
                    $"The skeleton '{data.Name}' starts another clip at every end; '{entry.Clip}' is dropped");
                entry.IsOver = true;
            }
            if (!entry.IsOver) TellEnded(entry);
            if (track.Current == entry) Leave(track, entry);
        }
        while (track.Next.TryDequeue(out var dropped)) dropped.IsOver = true;
    }

    void TellEnded(TrackEntry entry)
    {
        entry.IsOver = true;
        TrackEntry.Tell(Ended, entry);
        entry.TellEnded();
    }

    /// <summary>Empties the track and keeps the entry's last pose.</summary>
    void Leave(Track track, TrackEntry entry)
    {
        track.Current = null;
        lastPoses.Add(entry);
        PoseChanged();
    }

    sealed class Track
    {
        public readonly Queue<TrackEntry> Next = new(0);
        public TrackEntry? Current;
    }
}
