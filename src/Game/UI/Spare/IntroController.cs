using System.Collections;

namespace Purlpaws;

/// <summary>Tells a small story: figures play part after part, and their events bring texts and sounds.</summary>
public sealed class IntroController : Component
{
    /// <param name="Name">The clip; figures that lack it stay as they are.</param>
    /// <param name="Skip">The part lasts until the player taps.</param>
    public sealed record Part(string Name, bool Loop = false, bool Skip = false);

    /// <param name="Activate">The text appears; else it goes.</param>
    public sealed record EventHandler(string Name, TextProxy Target, bool Activate);

    /// <param name="LoopTime">Seconds for which the sound repeats; 0 plays it once.</param>
    public sealed record SoundShot(string EventName, string Clip, float LoopTime = 0);

    readonly List<TrackEntry> playing = new();
    Routine? playback;

    /// <summary>How long the last picture stays.</summary>
    public float _endDelay { get; init; } = 4;

    public UIRect? _textRoot { get; init; }
    public Vector2 _wideRootScale { get; init; } = Vector2.One;
    public Vector2 _ipadRootScale { get; init; } = new(0.75f);
    public required Part[] _parts { get; init; }
    public EventHandler[] _events { get; init; } = [];
    public SoundShot[] _sounds { get; init; } = [];
    public required Skeleton[] _animations { get; init; }

    /// <summary>The intro is running. False also if it had to break off.</summary>
    public bool Playing => playback is { IsDone: false };

    public void Play()
    {
        if (Playing) Stop(clear: true);
        playback = StartRoutine(PlayParts());
    }

    /// <param name="clear">Nothing of it stays to be seen.</param>
    public void Stop(bool clear)
    {
        playback?.Stop();
        LetGo();
        if (clear) HideAll();
    }

    protected override void OnCreate() => HideAll();

    IEnumerator PlayParts()
    {
        bool isTall = AspectHelper.IsWideIntro;
        _textRoot?.Node.LocalScale = isTall ? _wideRootScale : _ipadRootScale;
        foreach (var part in _parts)
        {
            float length = Start(part.Name + (isTall ? "" : "_ipad"), part.Loop);
            if (part.Skip) yield return Wait.For(static () => Input.WentUp);
            else if (!part.Loop) yield return Wait.Seconds(length);
            if (part == _parts[^1]) yield return Wait.Seconds(_endDelay);
            LetGo();
        }
    }

    /// <returns>How long the longest of the figures' clips is.</returns>
    float Start(string clip, bool loop)
    {
        float longest = 0;
        foreach (var figure in _animations)
        {
            if (!figure.HasClip(clip)) continue;
            figure.Node.Active = true;
            if (figure.Play(clip, loop) is not { } entry) continue;
            entry.EventReached += OnEvent;
            playing.Add(entry);
            longest = Math.Max(longest, figure.DurationOf(clip));
        }
        return longest;
    }

    void LetGo()
    {
        foreach (var entry in playing) entry.EventReached -= OnEvent;
        playing.Clear();
    }

    void OnEvent(TrackEntry entry, SkeletonEvent told)
    {
        foreach (var text in _events)
            if (text.Name == told.Name && text.Target.IsAlive()) Fade(text.Target, text.Activate);

        foreach (var sound in _sounds)
        {
            if (sound.EventName != told.Name || sound.Clip == "") continue;
            if (sound.LoopTime > 0) AudioAssistant.PlayLoop(sound.Clip, sound.LoopTime);
            else AudioAssistant.Shot(sound.Clip);
        }
    }

    static void Fade(TextProxy text, bool appears)
    {
        if (appears)
        {
            text.Node.Active = true;
            Tweens.Value(0, 1, 0.3f, alpha => text.Alpha = alpha).LivingWith(text);
        }
        else if (text.Node.Active)
        {
            Tweens.Value(text.Alpha, 0, 0.1f, alpha => text.Alpha = alpha).LivingWith(text)
                .Completed(() => text.Node.Active = false);
        }
    }

    void HideAll()
    {
        foreach (var figure in _animations) figure.Node.Active = false;
        foreach (var text in _events) text.Target.Node.Active = false;
    }
}
