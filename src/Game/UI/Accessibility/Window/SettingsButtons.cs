namespace Purlpaws;

/// <summary>Makes the button on its object open the settings window.</summary>
public sealed class SpecialAbilitiesSettingsOpenButton : Component
{
    protected override void OnCreate() => Node.Get<Button>()?.Clicked +=
        static () => SpecialAbilitiesSettingsService.Current?.ShowSettingsWindow().Forget();
}

/// <summary>Makes the button on its object switch the hints on and off, and show which they are.</summary>
public sealed class HintButtonChecker : Component
{
    ISpecAbilitiesSettings? _settings;

    public required IconSwitcher _iconSwitcher { get; init; }

    protected override void OnCreate() => Node.Get<Button>()?.Clicked += OnClick;

    protected override void OnEnable() => this.WithAccessibility(settings =>
    {
        _settings = settings;
        settings.OnHintsSettingChanged += _iconSwitcher.Switch;
        _iconSwitcher.Switch(settings.IsHintsActivated);
    });

    protected override void OnDisable() => _settings?.OnHintsSettingChanged -= _iconSwitcher.Switch;

    void OnClick()
    {
        if (_settings != null) _settings.ToggleHintEnabled();
        else GameLogger.Error("Settings are null. Doing nothing");
    }
}
