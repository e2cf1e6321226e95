namespace Purlpaws;

// Plays clips, and decides which may cut into which. Track 0 has the breath and the emotions, 1 the blinking, 2 and 3
// the big and the small pastimes.
public sealed partial class CatView
{
    /// <summary>A clip in a list to choose from by weight.</summary>
    public sealed class CatAnimation(string name, float weight = 1) : IWeightable
    {
        public string AnimName => name;
        public float DefaultWeight { get; } = weight;
        public float Weight { get; set; } = weight;
        public bool Enabled { get; private set; } = true;

        public void Enable() => (Enabled, Weight) = (true, DefaultWeight);
        public void Disable() => (Enabled, Weight) = (false, 0);
    }

    public const string StaticAnimation = "STATIC";
    public const int CAT_VIEW_MATERIAL_RENDER_QUEUE = 3000;

    internal const string MeowSound = "CatMeow", PurrSound = "Murr";

    const string BarkSound = "DogBark", PantSound = "DogPant";
    const float BoneSwitchDelay = 0.01f;

    static readonly CatAnimation[] _breathAnimations =
        Clips("IDLE_MIX_BREATH", "IDLE_MIX_BREATH_TAIL", "FW_IDLE_LOOP_MIX", WorriedLoop, DelightedLoop);

    /// <summary>Pastimes in a level. Any other clip may interrupt them, as it may the breath.</summary>
    static readonly CatAnimation[] IdleAnimsGameScreen =
    [
        new("IDLE_MIX_BLUM_LONG", 2), new("EMOTION_2_GRUMPY", 2), new("EMOTION_7_SILLY", 2),
        new("EMOTION_3_LEFT_RIGHT_EYE", 2),
    ];

    /// <summary>Whether a new clip may cut into the current one. In a level only the idle ones give way.</summary>
    bool _interruptAnimByNew;

    bool IsBreathing => IsAnimationPlaying(_breathAnimations);

    /// <summary>Plays a clip once; null if the pet does something that it wants to finish.</summary>
    /// <param name="sound">Empty for none.</param>
    /// <param name="disableOverrides">The eyes follow the clip, not the pointer.</param>
    public TrackEntry? PlayAnimationWithSound(
        string clip, string sound, bool disableOverrides = false, int track = 0) =>
        PlayOnce(clip, sound, disableOverrides, track, isEmoji: false);

    public TrackEntry? PlayAnimationWithSound(string clip, int track = 0) =>
        PlayAnimationWithSound(clip, "", false, track);

    public TrackEntry? PlayAnimationWithSoundEmoji(string clip, string sound, bool disableOverrides, int track) =>
        PlayOnce(clip, sound, disableOverrides, track, isEmoji: true);

    public void PlayLoopedAnimation(IReadOnlyList<CatAnimation> clips, bool noRepeat)
    {
        if (Figure != null && clips.GetRandomElementWithPropotion(noRepeat) is { } clip)
            PlayLoopedAnimation(clip.AnimName);
    }

    public void PlayLoopedAnimation(string clip)
    {
        StopCatAnimation();
        Play(clip, loop: true);
    }

    public void SetStaticAnimation() => Play(StaticAnimation, loop: true);

    public void Meow() => PlayAnimationWithSound("MiAU");

    public void StopCatAnimation()
    {
        Figure?.ClearAll();
        // A clip that is cut would leave its pose behind: shut eyes, for one.
        Figure?.ToSetupPose();
    }

    public void StopCatAnimation(int track) => Figure?.Clear(track);

    public bool IsAnimationPlaying() => Figure is { IsPlaying: true };

    public bool IsAnimationPlaying(IReadOnlyList<CatAnimation> clips)
    {
        for (int i = 0; i < clips.Count; i++)
            if (IsAnimationPlaying(clips[i].AnimName)) return true;
        return false;
    }

    public bool IsAnimationPlaying(string clip)
    {
        if (Figure is not { } figure) return false;
        for (int track = 0; track < Skeleton.MostTracks; track++)
            if (figure.Current(track)?.Clip == clip) return true;
        return false;
    }

    /// <summary>The length of a clip in seconds; 0 without a pet, and for a clip that it doesn't have.</summary>
    public float GetAnimDuration(string clip) => Figure?.DurationOf(clip) ?? 0;

    TrackEntry? PlayOnce(string clip, string sound, bool disableOverrides, int track, bool isEmoji)
    {
        if (Figure == null) return null;
        if (IsAnimationPlaying())
        {
            if (_interruptAnimByNew) AudioAssistant.StopClip(InOwnVoice(PurrSound));
            else if (!IsBreathing && !IsAnimationPlaying(IdleAnimsGameScreen)) return null;
            StopCatAnimation();
        }
        SwitchBonesSoon(disableOverrides ? BoneMode.Follow : BoneMode.Override);
        if (!string.IsNullOrEmpty(sound)) AudioAssistant.Shot(InOwnVoice(sound));
        return Play(clip, loop: false, track, isEmoji);
    }

    TrackEntry? Play(string clip, bool loop, int track = 0, bool isEmoji = false)
    {
        if (Figure is not { } figure) return null;
        Trace(clip, track, isEmoji);
        return figure.Play(clip, loop, track);
    }

    void SwitchBonesSoon(BoneMode mode) =>
        Tweens.After(BoneSwitchDelay, () => catSpineView?.SetMode(mode), Clock.Unscaled).LivingWith(this);

    /// <summary>The sound for this kind of pet: where a cat mews and purrs, a dog barks and pants.</summary>
    internal string InOwnVoice(string sound) => sound switch
    {
        MeowSound when IsDog => BarkSound,
        PurrSound when IsDog => PantSound,
        _ => sound,
    };

    void OnAnimationEvent(TrackEntry entry, SkeletonEvent moment)
    {
        if (moment.Name == "sound_cat_meow") AudioAssistant.Shot(InOwnVoice(MeowSound));
    }

    static CatAnimation[] Clips(params string[] names) =>
        Array.ConvertAll(names, static name => new CatAnimation(name));
}
