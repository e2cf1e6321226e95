namespace Purlpaws;

/// <summary>With speech on, a tap beside the pet's name is meant for a speaker, and must not end the typing.</summary>
public sealed class TutorialNameButtonBlocker : Component
{
    ISpecAbilitiesSettings? _settings;

    public required Action<bool> UpdateTutorialBlock { get; init; }

    protected override void OnEnable() => this.WithAccessibility(settings =>
    {
        _settings = settings;
        settings.OnTtsSettingChanged += UpdateTutorialBlock;
        UpdateTutorialBlock(settings.IsTtsActivated);
    });

    protected override void OnDisable() => _settings?.OnTtsSettingChanged -= UpdateTutorialBlock;
}
