using System.Collections;

namespace Purlpaws;

// The player's switches are in the saved profile; what is applied can differ from them for a while.
public sealed partial class AudioAssistant
{
    const string MUSIC_MASTER_VOLUME_PARAM_NAME = "MasterVolume";
    const string MUSIC_A_VOLUME_PARAM_NAME = "MusicA_Volume", MUSIC_B_VOLUME_PARAM_NAME = "MusicB_Volume";
    const string MusicVolumeKey = "Music Volume", EffectVolumeKey = "SFX Volume";

    const float FADE_MUSIC_RESTORE_TIME = 1;

    /// <summary>The music waits a little before it comes back.</summary>
    const float DipMargin = 0.3f;

    Routine? _musicFadingRoutine;

    public required Mixer _musicMixer { get; init; }
    public required AudioSource musicSourceA { get; init; }
    public required AudioSource musicSourceB { get; init; }

    /// <summary>The player has switched music or sounds on or off.</summary>
    public event Action? OnMusicUserStateChanged, OnSoundUserStateChanged;

    /// <summary>Music or sounds are on or off from now on.</summary>
    public event Action? OnMusicGameStateChanged, OnSoundGameStateChanged;

    static ImportantData? Saved => PlayerSave.Find()?.importantData;

    /// <summary>The game's own mix is fixed: another volume is only noted.</summary>
    public float MusicVolume
    {
        get => MusicPlayerSettings.MusicVolume;
        set => Preferences.SetFloat(MusicVolumeKey, value);
    }

    /// <inheritdoc cref="MusicVolume"/>
    public float SfxVolume
    {
        get => EffectVolume;
        set => Preferences.SetFloat(EffectVolumeKey, value);
    }

    public bool IsSoundsMutedByUser
    {
        get => Saved?.soundMute ?? false;
        set
        {
            if (Saved is not { } saved) return;
            saved.soundMute = value;
            SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
            OnSoundUserStateChanged.SafeInvoke();
        }
    }

    public bool IsMusicMutedByUser
    {
        get => Saved?.musicMute ?? false;
        set
        {
            if (Saved is not { } saved) return;
            saved.musicMute = value;
            SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
            OnMusicUserStateChanged.SafeInvoke();
        }
    }

    public bool IsSoundsMutedByGame
    {
        get => sfx.Mute;
        set
        {
            sfx.Mute = value;
            // Short sounds may end; what repeats would be heard for ever.
            foreach (var loop in _sfxInLoop) loop.Source.Mute = value;
            OnSoundGameStateChanged.SafeInvoke();
        }
    }

    public bool IsMusicMutedByGame
    {
        get => musicSourceA.Mute && musicSourceB.Mute;
        set
        {
            musicSourceA.Mute = musicSourceB.Mute = value;
            // While a sound dips the music, FadeMusic sets this volume, and gives it back.
            if (_musicFadingRoutine == null)
                _musicMixer.Set(MUSIC_MASTER_VOLUME_PARAM_NAME, GetFixedVolume(value ? 0 : 1));
            OnMusicGameStateChanged.SafeInvoke();
        }
    }

    /// <summary>Always false: no desktop silences a game's music for that of another program.</summary>
    public bool IsMusicMutedByIos => false;

    /// <summary>A share of the full volume in decibels.</summary>
    public static float GetFixedVolume(float volume) => 20 * MathF.Log10(volume);

    public void UserSwitchSoundsMute()
    {
        IsSoundsMutedByUser = !IsSoundsMutedByGame;
        InitSoundsState();
    }

    public void UserSwitchMusicMute()
    {
        IsMusicMutedByUser = !IsMusicMutedByGame;
        InitMusicState();
    }

    public void InitSoundsState()
    {
        IsSoundsMutedByGame = IsSoundsMutedByUser;
        GameLogger.Info("Sounds mute state init to: {0}", IsSoundsMutedByGame);
    }

    public void InitMusicState()
    {
        ChangeMusicVolume(MusicVolume);
        IsMusicMutedByGame = IsMusicMutedByUser;
        GameLogger.Info("Music mute state init to: {0}", IsMusicMutedByUser);
    }

    /// <summary>Notes that volume, and plays the music at its own.</summary>
    public void ChangeMusicVolume(float volume)
    {
        MusicVolume = volume;
        _musicMixer.Set(MUSIC_A_VOLUME_PARAM_NAME, GetFixedVolume(MusicVolume));
        _musicMixer.Set(MUSIC_B_VOLUME_PARAM_NAME, GetFixedVolume(MusicVolume));
    }

    public void ChangeSFXVolume(float volume) => SfxVolume = volume;

    /// <summary>Turns the music down for some time, then slowly up again.</summary>
    public void FadeMusic(float volume, float time)
    {
        _musicFadingRoutine?.Stop();
        _musicFadingRoutine = StartRoutine(Dip(volume, time));
    }

    protected override void OnDestroy()
    {
        Device.Focused -= OnFocus;
        base.OnDestroy();
    }

    void WatchSwitches()
    {
        Device.Focused += OnFocus;
        SfxVolume = EffectVolume;
        ChangeMusicVolume(MusicVolume);
    }

    void OnFocus(bool focused)
    {
        if (!focused) InitMusicState();
    }

    IEnumerator ApplySwitches()
    {
        yield return Helpers.WaitForSubsystemCor<SaveGameAssistant>(static saves => saves.IsPersistedDataSynchronized);
        InitMusicState();
        InitSoundsState();
        GameLogger.Info("AudioAssistant: Start");
    }

    IEnumerator Dip(float volume, float time)
    {
        float low = GetFixedVolume(volume);
        if (!_musicMixer.Set(MUSIC_MASTER_VOLUME_PARAM_NAME, low))
        {
            EngineLog.Error($"Can't find mixer param {MUSIC_MASTER_VOLUME_PARAM_NAME}");
            yield break;
        }
        yield return Wait.Seconds(time);
        double start = Time.Real;
        for (float way = 0; way < 1; way = (float)(Time.Real - start) / FADE_MUSIC_RESTORE_TIME)
        {
            _musicMixer.Set(MUSIC_MASTER_VOLUME_PARAM_NAME, low * (1 - way));
            yield return null;
        }
        _musicMixer.Release(MUSIC_MASTER_VOLUME_PARAM_NAME);
        _musicFadingRoutine = null;
    }
}
