/*
 * Links controls on the screen to the AudioAssistant. The simple components only ask Shot for a
 * sound by name, while the switch buttons hold the assistant itself, hand it their clicks and
 * redraw their icon when it raises its event. A click therefore never changes the icon directly.
 */
namespace Purlpaws;

/// <summary>Lets animations and controls play a sound by name.</summary>
public sealed class AudioEvent : Component
{
    public void SoundShot(string sound) => AudioAssistant.Shot(sound);
}

/// <summary>The usual click of the button beside it.</summary>
public sealed class ButtonSound : Component
{
    protected override void OnStart()
    {
        Node.Get<Button>()?.Clicked += static () => AudioAssistant.Shot("UIButton");
    }
}

/// <summary>The click of the toggle beside it, each time it changes.</summary>
public sealed class ToggleClickSound : Component
{
    Toggle? _toggle;

    public bool overrideSFX { get; init; }
    public string sfx { get; init; } = "";

    protected override void OnStart()
    {
        // Kept so that OnDestroy takes the listener off the same toggle; without a toggle both
        // steps do nothing.
        _toggle = Node.Get<Toggle>();
        _toggle?.Changed += Click;
    }

    protected override void OnDestroy()
    {
        _toggle?.Changed -= Click;
    }

    /// <summary>
    /// With overrideSFX set and sfx left empty, Shot still raises Asked but plays nothing, so the
    /// toggle is silent.
    /// </summary>
    void Click(bool isOn) => AudioAssistant.Shot(overrideSFX ? sfx : "UIButton");
}

/// <summary>A button that turns something about the sound on and off; its icon shows what is heard.</summary>
public abstract class AudioSwitchButton : Component
{
    /// <summary>
    /// Null until the assistant is available; clicks before that do nothing.
    /// </summary>
    AudioAssistant? _audioAssistant;

    public required IconSwitcher _iconSwitcher { get; init; }

    protected abstract bool IsOn(AudioAssistant audio);
    protected abstract void Switch(AudioAssistant audio);
    protected abstract void Watch(AudioAssistant audio, Action changed);
    protected abstract void Leave(AudioAssistant audio, Action changed);

    protected override void OnCreate()
    {
        Node.Get<Button>()?.Clicked += Click;
    }

    protected override void OnStart() => this.WaitForSubsystem<AudioAssistant>(audio =>
    {
        // Stored first, because ShowState reads it. The event reports only later changes, so the
        // first icon is drawn here.
        _audioAssistant = audio;
        Watch(audio, ShowState);
        ShowState();
    });

    protected override void OnDestroy()
    {
        // Nothing was watched if the view goes before the assistant came.
        if (_audioAssistant != null) Leave(_audioAssistant, ShowState);
    }

    void Click()
    {
        if (_audioAssistant.IsAlive()) Switch(_audioAssistant);
    }

    void ShowState() => _iconSwitcher.Switch(IsOn(_audioAssistant!));
}

public sealed class MusicButtonChecker : AudioSwitchButton
{
    /// <summary>
    /// The icon follows the game's mute, while a click goes to the user's switch.
    /// </summary>
    protected override bool IsOn(AudioAssistant audio) => !audio.IsMusicMutedByGame;
    protected override void Switch(AudioAssistant audio) => audio.UserSwitchMusicMute();
    protected override void Watch(AudioAssistant audio, Action changed) => audio.OnMusicGameStateChanged += changed;
    protected override void Leave(AudioAssistant audio, Action changed) => audio.OnMusicGameStateChanged -= changed;
}

public sealed class SoundButtonChecker : AudioSwitchButton
{
    protected override bool IsOn(AudioAssistant audio) => !audio.IsSoundsMutedByGame;
    protected override void Switch(AudioAssistant audio) => audio.UserSwitchSoundsMute();
    protected override void Watch(AudioAssistant audio, Action changed) => audio.OnSoundGameStateChanged += changed;
    protected override void Leave(AudioAssistant audio, Action changed) => audio.OnSoundGameStateChanged -= changed;
}
