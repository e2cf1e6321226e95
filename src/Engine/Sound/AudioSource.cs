namespace Purlpaws.Engine;

/// <summary>
/// Plays sounds: one clip that can be paused, looped and moved about in, and any number of one-shots over it.
/// It falls silent when it is switched off.
/// </summary>
public sealed class AudioSource : Component
{
    /// <summary>A volume that follows the sound clock.</summary>
    sealed record Fade(float From, float To, double Start, double Seconds)
    {
        public float Now => float.Lerp(From, To, (float)Math.Clamp((Audio.Clock - Start) / Seconds, 0, 1));
    }

    readonly List<Voice> voices = new();
    Voice? main;
    float volume = 1;
    volatile Fade? fade;

    /// <summary>The clip for <see cref="Play"/>. Setting another one ends the clip that is playing.</summary>
    public SoundClip? Clip
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            main?.Stop();
            main = null;
        }
    }

    /// <summary>
    /// The volume from 0 to 1, where 1 is as loud as the clip. A change also holds for what is playing.
    /// </summary>
    public float Volume
    {
        get => fade?.Now ?? volume;
        set
        {
            // Not a clamp: a fade of no length sets it to 0 / 0.
            volume = value > 0 ? Math.Min(value, 1) : 0;
            fade = null;
        }
    }

    /// <summary>Silent, but time goes on.</summary>
    public bool Mute { get; set; }

    /// <summary>Switched off while it plays, the clip ends after this pass.</summary>
    public bool Loop { get; set; }

    /// <summary>Turns this source up and down with others.</summary>
    public MixerGroup? Group { get; set; }

    /// <summary>The source plays something, or will when its time comes.</summary>
    public bool IsPlaying
    {
        get
        {
            foreach (var voice in voices)
                if (voice.IsPlaying) return true;
            return false;
        }
    }

    /// <summary>The position in the clip, in samples.</summary>
    public int Position
    {
        get => main?.Position ?? 0;
        set
        {
            if (main != null) main.Position = value;
        }
    }

    internal float Gain => Mute ? 0 : Volume * (Group?.Gain ?? 1);

    /// <summary>Plays the clip from its start.</summary>
    public void Play() => PlayAt(Audio.Clock);

    /// <summary>Plays the clip from a time of <see cref="Audio.Clock"/> on, exact to the sample.</summary>
    public void PlayAt(double time)
    {
        main?.Stop();
        main = Clip == null ? null : Start(Clip, time, volume: 1, canLoop: true);
    }

    /// <summary>Changes the volume from a time of <see cref="Audio.Clock"/> on. Late frames don't hold it up.</summary>
    public void FadeVolume(float to, double start, double seconds) =>
        fade = new Fade(Volume, to, start, Math.Max(seconds, 0.001));

    /// <summary>Plays a clip over whatever else sounds here.</summary>
    public void PlayOnce(SoundClip clip, float volume = 1) => Start(clip, Audio.Clock, volume, canLoop: false);

    /// <summary>Ends everything, also what is not due yet.</summary>
    public void Stop()
    {
        foreach (var voice in voices) voice.Stop();
        main = null;
    }

    /// <summary>Halts everything until <see cref="Resume"/>.</summary>
    public void Pause()
    {
        foreach (var voice in voices) voice.Pause();
    }

    public void Resume()
    {
        foreach (var voice in voices) voice.Resume();
    }

    protected override void OnDisable() => Stop();

    Voice? Start(SoundClip clip, double time, float volume, bool canLoop)
    {
        if (!Enabled || !Node.ActiveInHierarchy) return null;
        voices.RemoveAll(static voice => voice.IsOver);
        var started = new Voice(this, clip, Audio.SampleAt(time), volume, canLoop);
        voices.Add(started);
        Audio.Add(started);
        return started;
    }
}
