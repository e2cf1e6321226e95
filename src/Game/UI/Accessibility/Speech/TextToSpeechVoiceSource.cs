namespace Purlpaws;

/// <summary>The one mouth of the game: whatever is said next cuts off what was being said.</summary>
public sealed class TextToSpeechVoiceSource : SingleCoreController
{
    const string AUDIO_SOURCE_GO_NAME = "AudioSource_TextToSpeechVoiceSource";

    /// <summary>Less than 1, because the engine makes the whole mix louder in the end.</summary>
    static readonly float fullVolume = MathF.Pow(10, -Audio.MakeUpDecibels / 20);

    AudioSource _audioSource = null!;   // Made when it becomes the service.
    ISpecAbilitiesSettings? _settingsService;
    CancellationTokenSource newest = new();

    public bool IsSpeaking => _audioSource.IsAlive() && _audioSource.IsPlaying;

    /// <summary>The clip that is being spoken, or was last.</summary>
    public SoundClip? Clip => _audioSource.Clip;

    /// <summary>
    /// Begins a request to speak. It ends the one before, though what is being said goes on until the new words come.
    /// </summary>
    public CancellationTokenSource TakeTurn()
    {
        newest.Cancel();
        return newest = new();
    }

    /// <summary>Ends when all is quiet again.</summary>
    public async Task PlayClip(SoundClip? clip)
    {
        Stop();
        if (clip == null)
        {
            GameLogger.Error("Clip is null!");
            return;
        }
        _audioSource.Clip = clip;
        _audioSource.Play();
        await Tasks.Until(() => !IsSpeaking);
    }

    public void Stop() => _audioSource.Stop();

    public void UpdateVolumeSetting(float volume) => _audioSource.Volume = volume * fullVolume;

    protected override void OnRegister() => _audioSource = new Node(AUDIO_SOURCE_GO_NAME, Node).Add(new AudioSource());

    protected override void OnStart() => this.WithAccessibility(settings =>
    {
        _settingsService = settings;
        settings.OnTtsVolumeChanged += UpdateVolumeSetting;
        settings.OnTtsSettingChanged += StopUnless;
        UpdateVolumeSetting(settings.TtsVolume);
    });

    protected override void OnUnregister()
    {
        _audioSource.Alive()?.Node.Destroy();
        _settingsService?.OnTtsVolumeChanged -= UpdateVolumeSetting;
        _settingsService?.OnTtsSettingChanged -= StopUnless;
    }

    void StopUnless(bool isSpeechOn)
    {
        if (!isSpeechOn) Stop();
    }
}
