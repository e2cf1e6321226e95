namespace Purlpaws.Engine;

/// <summary>One clip sounding from a source.
/// The mixing thread moves it on; the game's thread tells it to stop or pause.</summary>
sealed class Voice(AudioSource source, SoundClip clip, long start, float volume, bool canLoop)
{
    /// <summary>How fast a changed volume is reached: most of the way in three milliseconds.</summary>
    const float Glide = 1f / 128;

    /// <summary>How fast a jump in the wave is smoothed away: within about five milliseconds.</summary>
    const float Mend = 0.98f;

    const float Inaudible = 0.00001f;

    int position, sought = -1;
    float level = -1;
    Vector2 last, jump;
    bool heard = true, jumps;
    volatile bool stopping, paused, over;

    public SoundClip Clip => clip;
    public bool IsOver => over;

    /// <summary>The voice plays, or will when its time comes.</summary>
    public bool IsPlaying => !over && !stopping && !paused;

    public void Stop() => stopping = true;
    public void Pause() => paused = true;
    public void Resume() => paused = false;

    /// <summary>The position in samples from the start of the clip.</summary>
    public int Position
    {
        get => Volatile.Read(ref sought) is var at and >= 0 ? at : Volatile.Read(ref position);
        set => Volatile.Write(ref sought, Math.Clamp(value, 0, clip.SampleCount));
    }

    /// <summary>Plays on by so many samples and adds them to the mix, if anybody listens.</summary>
    public void Advance(long now, int samples, Span<float> mix)
    {
        int wait = (int)Math.Clamp(start - now, 0, samples);
        if (stopping && (wait > 0 || mix.IsEmpty || level < Inaudible)) over = true;
        if (over || wait == samples || (paused && (mix.IsEmpty || level < Inaudible))) return;

        int goTo = Interlocked.Exchange(ref sought, -1);
        if (goTo >= 0) JumpTo(goTo);
        if (mix.IsEmpty) Skip(samples - wait);
        else Add(mix[(wait * 2)..]);
    }

    void Skip(int samples)
    {
        position += samples;
        if (position < clip.SampleCount) return;
        if (CanGoRound) position %= clip.SampleCount;
        else over = true;
    }

    void Add(Span<float> mix)
    {
        float target = stopping || paused ? 0 : volume * source.Gain;
        if (level < 0) level = target;

        var samples = clip.Samples;
        int ready = samples?.Ready ?? 0;
        for (int i = 0; i < mix.Length; i += 2)
        {
            if (position >= clip.SampleCount && !GoRound()) return;

            // Samples that are still being decoded are silent, so that the rest stays on time.
            bool hears = position < ready;
            var wave = hears ? new Vector2(samples!.Left(position), samples.Right(position)) : Vector2.Zero;
            if (jumps || hears != heard)
            {
                jump = last - wave;
                jumps = false;
                heard = hears;
            }
            last = wave + jump;
            jump *= Mend;
            position++;

            level = Math.Abs(target - level) < Inaudible ? target : level + (target - level) * Glide;
            mix[i] += last.X * level;
            mix[i + 1] += last.Y * level;
        }
    }

    void JumpTo(int at)
    {
        position = at;
        jumps = true;
    }

    bool CanGoRound => canLoop && source.Loop && clip.SampleCount > 0;

    bool GoRound()
    {
        if (CanGoRound)
        {
            JumpTo(0);
            return true;
        }
        over = true;
        return false;
    }
}
