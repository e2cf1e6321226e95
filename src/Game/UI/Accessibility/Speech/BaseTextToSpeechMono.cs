namespace Purlpaws;

/// <summary>Something on a screen that reads texts aloud, as long as the player has speech switched on.</summary>
public abstract class BaseTextToSpeechMono : Component
{
    ISpecAbilitiesSettings? followed;
    CancellationTokenSource? turn;
    SoundClip? said;

    static ISpecAbilitiesSettings? Settings => SpecialAbilitiesSettingsService.Current;
    static ITTSService? TTSService => Core.GetOrDefault<ISpecAbilitiesServiceInstaller>()?.TTSServiceInstance;
    static bool HasNoVoice => TTSService is { HasVoice: false };
    static TextToSpeechVoiceSource? VoiceSource => Core.GetOrDefault<TextToSpeechVoiceSource>();

    /// <summary>
    /// Ends when all is quiet again. Cancelled if somebody else is to speak, or the speaker goes, before it has begun.
    /// </summary>
    public Task Play(string? text) => Play(text, TakeTurn());

    protected CancellationToken TakeTurn() => (turn = VoiceSource?.TakeTurn())?.Token ?? default;

    protected async Task Play(string? text, CancellationToken cancellation)
    {
        cancellation.ThrowIfCancellationRequested();
        if (Settings == null) GameLogger.Error("Settings is null!");
        if (Settings is not { IsTtsActivated: true } || HasNoVoice) return;
        if (string.IsNullOrEmpty(text))
        {
            GameLogger.Error("Text is null or empty!");
            return;
        }
        var clip = await GetAudioClip(text, cancellation);
        cancellation.ThrowIfCancellationRequested();
        if (Settings is not { IsTtsActivated: true }) return;
        if (VoiceSource is { } voice) await voice.PlayClip(said = clip);
        else GameLogger.Error("TextToSpeechVoiceSource is null");
    }

    public static void Stop() => VoiceSource?.Stop();

    /// <summary>
    /// Called when this component is enabled, and whenever the setting or the language changes. Without a voice, speech
    /// counts as off.
    /// </summary>
    protected virtual void OnTtsStateChangedHandler(bool isOn) { }

    protected override void OnEnable()
    {
        OnTtsStateChangedHandler(false);
        this.WithAccessibility(settings =>
        {
            followed = settings;
            settings.OnTtsSettingChanged += Follow;
            Follow(settings.IsTtsActivated);
        });
        Core.GetOrDefault<LocalizationAssistant>()?.OnPhrasesChange += FollowLanguage;
    }

    /// <summary>Speech ends with its screen, but doesn't cut off what somebody else has asked for.</summary>
    protected override void OnDisable()
    {
        followed?.OnTtsSettingChanged -= Follow;
        Core.GetOrDefault<LocalizationAssistant>()?.OnPhrasesChange -= FollowLanguage;
        turn?.Cancel();
        if (said != null && VoiceSource?.Clip == said) Stop();
        said = null;
    }

    void Follow(bool isOn) => OnTtsStateChangedHandler(isOn && !HasNoVoice);
    void FollowLanguage() => Follow(followed is { IsTtsActivated: true });

    static async Task<SoundClip?> GetAudioClip(string text, CancellationToken cancellation)
    {
        if (TTSService is { } service) return await service.RequestAudioClip(text, cancellation: cancellation);
        GameLogger.Error("ITTSService is null");
        return null;
    }
}

/// <summary>Reads one text, as it stands at that moment.</summary>
public abstract class TextProxyTextToSpeech : BaseTextToSpeechMono
{
    /// <summary>The text to read; by default the one on the same object.</summary>
    public TextProxy? TextProxy { get => field ??= Node.Get<TextProxy>(); init; }

    public async Task Play()
    {
        if (TextProxy != null) await Play(TextProxy.text);
        else GameLogger.Error("TextProxy is null!");
    }
}

/// <summary>A speaker button for one text.</summary>
public sealed class ButtonTextToSpeech : TextProxyTextToSpeech
{
    /// <summary>The button to press. It is another object, because it is hidden while speech is off.</summary>
    public required Button _button { get; init; }

    public void SetButtonVisibility(bool visible) => _button.Node.Active = visible;

    protected override void OnCreate() => _button.Clicked += () => Play().Forget();

    protected override void OnTtsStateChangedHandler(bool isOn) => SetButtonVisibility(isOn);
}

/// <summary>A text that speaks when it is tapped.</summary>
public sealed class TapTextToSpeech : TextProxyTextToSpeech, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer) => Play().Forget();

    protected override void OnCreate() => TextProxy?.SetRaycastTarget(true);
}
