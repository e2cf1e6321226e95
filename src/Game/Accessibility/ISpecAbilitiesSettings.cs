namespace Purlpaws;

/// <summary>Tells when the player opens or changes the settings of accessibility.</summary>
// TODO(accessibility): the settings themselves; their installer makes a SpecialAbilitiesAnalyticsController
public partial interface ISpecAbilitiesSettings
{
    event Action? OnSettingsOpen;
    event Action<bool>? OnTtsSettingChanged;
    event Action<ColorMode>? OnColorCorrectionSettingChanged;
    event Action<bool>? OnExtraShapesSettingChanged;
    event Action<bool>? OnHintsSettingChanged;
}
