namespace Purlpaws;

/// <summary>
/// Plays a playlist without gaps: two sources take turns, each piece is put on the sound clock before the last one
/// ends. Another playlist fades in on the beat of what is heard.
/// </summary>
public sealed class MusicPlayer : SingleCoreController
{
    const int MIN_SOURCES = 2;

    /// <summary>
    /// Seconds from the scheduling of a piece to its start, as a rule and at least. A new playlist waits for the beat.
    /// </summary>
    const double Ahead = 0.5, Shortest = 0.02;

    /// <summary>The silence in place of a piece whose file is missing.</summary>
    const double Missing = 1;

    readonly List<MusicFile> _queueClips = new(), _loopClips = new();
    double _nextStartTime = 0.2, currentStart;
    int _musicPrevIndex, _musicCurrentIndex;
    int _loopIndex = -1;
    bool _reshuffle;
    MusicFile? previousFile;

    /// <summary>The name of the playlist that plays.</summary>
    string? _currentSession;

    /// <summary>The source that fades out, and when it is silent.</summary>
    (AudioSource Source, double End)? leaving;

    public required AudioSource[] _musicSources { get; init; }
    public float crossFadeTime { get; init; } = 1.2f;

    /// <summary>The piece that was scheduled last.</summary>
    public MusicFile? CurrentFile { get; private set; }

    /// <summary>Begins a list. The one that plays goes on, unless it is forced to begin anew.</summary>
    public void Play(Playlist? playlist, bool reshuffle, bool forceReload)
    {
        if (playlist == null || (playlist.listName == _currentSession && !forceReload)) return;
        if (_musicSources.Length < MIN_SOURCES)
        {
            EngineLog.Error($"Music sources must be {MIN_SOURCES} or more");
            return;
        }
        bool isHeard = !CancelWhatWaits();
        _currentSession = playlist.listName;
        TakeClips(playlist, reshuffle);
        CrossFade(crossFadeTime, isHeard);
    }

    protected override void OnRegister() => Node.KeepAcrossScenes();

    protected override void OnFrame()
    {
        if (leaving is var (source, end) && Audio.Clock >= end) Silence(source);
        bool isDue = Audio.Clock > _nextStartTime - Ahead;
        if (isDue && _queueClips.Count + _loopClips.Count > 0) ScheduleNextClip(onBeat: false);
    }

    void TakeClips(Playlist playlist, bool reshuffle)
    {
        _queueClips.Clear();
        _queueClips.AddRange(playlist.sequence);
        _loopClips.Clear();
        _loopClips.AddRange(playlist.loop);
        _loopIndex = -1;
        _reshuffle = reshuffle;
        OnClipsListEnd();
    }

    /// <summary>The loop begins, perhaps in another order.</summary>
    public void OnClipsListEnd()
    {
        if (_reshuffle) _loopClips.Shuffle();
    }

    void CrossFade(float seconds, bool isHeard)
    {
        var from = _musicSources[_musicCurrentIndex];
        // The same piece goes on; the new list takes over after it.
        if (isHeard && from.IsPlaying && from.Clip == PeekFile()?.clip) return;

        // Only two pieces are heard at a time.
        if (leaving is var (source, _) && source != from) Silence(source);
        double start = ScheduleNextClip(onBeat: true);
        var to = _musicSources[_musicCurrentIndex];
        float volume = to.Volume;
        to.Volume = 0;
        to.FadeVolume(volume, start, seconds);
        from.FadeVolume(0, start, seconds);
        leaving = (from, start + seconds);
    }

    /// <summary>Drops a piece that is scheduled, but not heard yet. The current clip goes on.</summary>
    bool CancelWhatWaits()
    {
        if (currentStart <= Audio.Clock || !_musicSources[_musicPrevIndex].IsPlaying) return false;
        _musicSources[_musicCurrentIndex].Stop();
        CurrentFile = previousFile;
        (_musicCurrentIndex, _musicPrevIndex) = (_musicPrevIndex, _musicCurrentIndex);
        return true;
    }

    void Silence(AudioSource source)
    {
        source.Stop();
        source.Volume = 1;
        leaving = null;
    }

    /// <returns>When it starts, on the sound clock.</returns>
    double ScheduleNextClip(bool onBeat)
    {
        _musicPrevIndex = _musicCurrentIndex;
        _musicCurrentIndex = (_musicCurrentIndex + 1) % _musicSources.Length;
        (previousFile, CurrentFile) = (CurrentFile, TakeFile());
        DebugPanel.Log("Current music track", "Music", CurrentFile?.clip?.Name ?? "none");

        double start = Math.Max(_nextStartTime, Audio.Clock + Shortest);
        var heard = _musicSources[_musicPrevIndex];
        if (onBeat && heard.Clip != null && previousFile is { BeatLength: var beat })
            start = Audio.Clock + beat - PositionOf(heard) % beat;

        var source = _musicSources[_musicCurrentIndex];
        if (leaving?.Source == source) leaving = null;
        source.Clip = CurrentFile?.clip;
        source.Volume = CurrentFile?.volume ?? 1;
        source.PlayAt(start);
        currentStart = start;
        _nextStartTime = start + (source.Clip?.Length ?? Missing) + (CurrentFile?.offset ?? 0);
        return start;
    }

    static double PositionOf(AudioSource source) => source.Position / (double)Audio.Rate;

    MusicFile? PeekFile()
    {
        if (_queueClips.Count > 0) return _queueClips[0];
        return _loopClips.Count > 0 ? _loopClips[(_loopIndex + 1) % _loopClips.Count] : null;
    }

    MusicFile? TakeFile()
    {
        if (_queueClips.Count > 0)
        {
            var file = _queueClips[0];
            _queueClips.RemoveAt(0);
            return file;
        }
        if (_loopClips.Count == 0) return null;
        if (++_loopIndex < _loopClips.Count) return _loopClips[_loopIndex];
        OnClipsListEnd();
        _loopIndex = 0;
        return _loopClips[0];
    }
}
