using System.Collections;

namespace Purlpaws;

/// <summary>
/// Plays the game's sounds by name, and owns the player's switches for sounds and music. The same sound starts at most
/// once in a few hundredths of a second, however often it is asked for.
/// </summary>
public sealed partial class AudioAssistant : SingleCoreController
{
    const int SFX_POOL_COUNT = 10;
    const float MIX_BUFFER_CLEAR_DELAY = 0.05f;

    /// <summary>All effects are played at this share of their volume; the engine brings the sum back up.</summary>
    const float EffectVolume = 0.1f;

    /// <summary>
    /// A sound that can be stopped by name. Each play has an entry of its own, also on a source that was used before.
    /// </summary>
    sealed class Tracked(string name, AudioSource source)
    {
        public string Name => name;
        public AudioSource Source => source;
    }

    static AudioAssistant() => Statics.OnReset(static () => Asked = null);

    readonly Dictionary<string, Sound> _soundsDictionary = new();
    readonly Stack<AudioSource> _sfxPool = new();
    readonly List<AudioSource> _sfxSourceBuffer = new();
    readonly List<Tracked> _sfxInPlay = new(), _sfxInLoop = new();

    /// <summary>When each sound last began, in real time.</summary>
    readonly Dictionary<string, double> _sfxMixBuffer = new();

    /// <summary>Raised with the name of every sound that <see cref="Shot"/> is asked for.</summary>
    public static event Action<string>? Asked;

    public IReadOnlyList<Sound> sounds { get; init; } = [];

    /// <summary>
    /// Plays nothing itself: its object holds the sources of the effects, and its mute says whether effects are off.
    /// </summary>
    public required AudioSource sfx { get; init; }

    public required AudioSource importantSfx { get; init; }

    /// <summary>Plays a sound once. Unknown names are silent.</summary>
    public static void Shot(string sound)
    {
        Asked?.Invoke(sound);
        if (sound != "") Core.GetOrDefault<AudioAssistant>()?.PlaySound(sound, oneShot: true);
    }

    /// <summary>Plays a sound that <see cref="StopClip"/> can stop, unless it is important.</summary>
    public static void Play(string sound) => Core.GetOrDefault<AudioAssistant>()?.PlaySound(sound, oneShot: false);

    /// <summary>Repeats a sound, for some seconds or until <see cref="StopLoop"/>.</summary>
    public static void PlayLoop(string sound, float time = 0)
    {
        if (Core.GetOrDefault<AudioAssistant>() is not { } assistant
            || assistant.PlaySound(sound, oneShot: false) is not { } source) return;
        source.Loop = true;
        var loop = new Tracked(sound, source);
        assistant._sfxInLoop.Add(loop);
        if (time > 0) assistant.WaitForSeconds(time, () => assistant.EndLoop(loop, force: true));
    }

    public static void StopClip(string sound)
    {
        if (Core.GetOrDefault<AudioAssistant>() is not { } assistant) return;
        int last = assistant._sfxInPlay.FindLastIndex(play => play.Name == sound);
        if (last < 0) return;
        assistant._sfxInPlay[last].Source.Stop();
        assistant._sfxInPlay.RemoveAt(last);
    }

    /// <param name="force">Now; else at the end of the current pass.</param>
    public static void StopLoop(string sound, bool force)
    {
        if (Core.GetOrDefault<AudioAssistant>() is not { } assistant) return;
        foreach (var loop in assistant._sfxInLoop.ToArray())
            if (loop.Name == sound) assistant.EndLoop(loop, force);
    }

    public static string GetCurrencySound(string itemGuid) => itemGuid switch
    {
        GuidHelper.CoinsGUID => GetCurrencySound(PriceType.Coins),
        GuidHelper.GemsGUID => GetCurrencySound(PriceType.Diamonds),
        GuidHelper.COUPON_GUID => GetCurrencySound(PriceType.Coupons),
        _ => "",
    };

    public static string GetCurrencySound(PriceType currency) => currency switch
    {
        PriceType.Coins => "AddCoins",
        PriceType.Diamonds => "AddGems",
        PriceType.Coupons => "AddCoupons",
        _ => "",
    };

    protected override void OnRegister()
    {
        Node.KeepAcrossScenes();
        foreach (var sound in sounds) _soundsDictionary[sound.name] = sound;
        for (int i = 0; i < SFX_POOL_COUNT; i++) _sfxPool.Push(sfx.Node.Add(new AudioSource()));
        WatchSwitches();
    }

    protected override void OnStart()
    {
        StartRoutine(ApplySwitches());
        StartRoutine(OpenClips());
    }

    protected override void OnFrame()
    {
        for (int i = _sfxSourceBuffer.Count - 1; i >= 0; i--)
            if (!_sfxSourceBuffer[i].IsPlaying) TakeBack(i);
    }

    AudioSource? PlaySound(string name, bool oneShot)
    {
        if (IsSoundsMutedByUser) return null;
        string ofPet = ABHelper.GetSplitSoundForRule(AbRule.DogPetSelected, name);
        if (!_soundsDictionary.TryGetValue(ofPet, out var sound))
        {
            MissingContent.Tell("sound", ofPet);
            return null;
        }
        if (!sound.enabled || sound.clips.Count == 0
            || Time.Real - _sfxMixBuffer.GetValueOrDefault(name, double.MinValue) < MIX_BUFFER_CLEAR_DELAY) return null;
        _sfxMixBuffer[name] = Time.Real;

        var source = sound.IsImportant ? importantSfx : Lend();
        if (source == null) return null;
        var clip = sound.clips[RandomSource.Shared.Range(0, sound.clips.Count)];
        if (sound.fadeMusic)
        {
            // It takes the place of the music and also of another fanfare, which still plays when a feast is hurried.
            source.Stop();
            FadeMusic(sound.fadeMusicVolume, (float)clip.Length + DipMargin);
        }

        source.Volume = sound.volume * EffectVolume;
        if (oneShot)
        {
            source.PlayOnce(clip);
            return source;
        }
        source.Clip = clip;
        source.Play();
        // Others share the source of important sounds: stopping one by its name could end them.
        if (!sound.IsImportant) _sfxInPlay.Add(new Tracked(name, source));
        return source;
    }

    AudioSource? Lend()
    {
        if (!_sfxPool.TryPop(out var source)) return null;
        _sfxSourceBuffer.Add(source);
        return source;
    }

    /// <summary>
    /// Stops a source and returns it to the pool, so that its next sound is neither repeated nor stopped by the old
    /// name.
    /// </summary>
    void TakeBack(int place)
    {
        var source = _sfxSourceBuffer[place];
        _sfxSourceBuffer.RemoveAt(place);
        source.Stop();
        source.Clip = null;
        source.Loop = source.Mute = false;
        Forget(_sfxInPlay, source);
        Forget(_sfxInLoop, source);
        _sfxPool.Push(source);
    }

    static void Forget(List<Tracked> tracked, AudioSource source)
    {
        for (int i = tracked.Count - 1; i >= 0; i--)
            if (tracked[i].Source == source) tracked.RemoveAt(i);
    }

    void EndLoop(Tracked loop, bool force)
    {
        if (!_sfxInLoop.Remove(loop)) return;
        loop.Source.Loop = false;
        if (force) loop.Source.Stop();
    }

    /// <summary>Opens the files little by little, so that no sound comes late and no frame is held up.</summary>
    IEnumerator OpenClips()
    {
        yield return Helpers.WaitForSubsystemCor<ProfileAssistant>(static profile => profile.isReady);
        foreach (var sound in sounds)
        {
            _ = sound.clips;
            yield return null;
        }
    }
}
