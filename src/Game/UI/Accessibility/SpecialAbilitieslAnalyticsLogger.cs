/*
 * Turns changes of the accessibility settings into analytics events. The controller ties events of
 * the settings service directly to the logger's methods, and the logger builds a payload and sends
 * it through its base class. Opening the window goes out as a funnel step, and changes go out
 * under one event name, told apart by their action. Volume and pet visibility are not reported.
 */
namespace Purlpaws.Analytic;

/// <summary>Reports the accessibility settings, fed by the <see cref="SpecialAbilitiesAnalyticsController"/>.</summary>
public interface ISpecialAbilitieslAnalyticsLogger
{
    void LogSettingsOpened();
    void LogTtsActivityChanged(bool isEnabled);
    void LogColorCorrectionChanged(ColorMode mode);
    void LogExtraShapesActivityChanged(bool isEnabled);
    void LogHintsEnabledChanged(bool isEnabled);
}

public sealed class SpecialAbilitieslAnalyticsLogger(IAnalyticController controller)
    : TopicLogger(controller), ISpecialAbilitieslAnalyticsLogger
{
    const string EVENT_NAME = "specAbilities";
    const string SPEC_ABIL_TYPE_NAME = "special_abilities";

    public void LogSettingsOpened() => Send(Funnel, Describe(Start), GroupSets.Progress);
    public void LogTtsActivityChanged(bool isEnabled) => LogChange("tts_enabled", isEnabled);
    public void LogColorCorrectionChanged(ColorMode mode) => LogChange("color_correction_changed", mode);
    public void LogExtraShapesActivityChanged(bool isEnabled) => LogChange("extra_shape_enabled", isEnabled);
    public void LogHintsEnabledChanged(bool isEnabled) => LogChange("hint_enabled", isEnabled);

    /// <summary>
    /// The fields that both kinds of event share. LogChange adds the value to them.
    /// </summary>
    static Payload Describe(string action) => new() { ["typeName"] = SPEC_ABIL_TYPE_NAME, ["action"] = action };

    /// <summary>
    /// The value is sent as text, and the action is the same for on and off: switching hints off
    /// sends "hint_enabled" with "False".
    /// </summary>
    void LogChange(string action, object value) =>
        Send(EVENT_NAME, Describe(action).Add("specAbilitiesValue", value.ToString()), GroupSets.Progress);
}

/// <summary>Listens to the settings and tells the logger. Their service makes it and disposes of it.</summary>
public sealed class SpecialAbilitiesAnalyticsController : IDisposable
{
    readonly ISpecialAbilitieslAnalyticsLogger _logger;
    readonly ISpecAbilitiesSettings _specAbilitiesSettings;

    /// <summary>
    /// Subscribing is all it does, so settings changed before it was made are not reported.
    /// </summary>
    public SpecialAbilitiesAnalyticsController(
        ISpecialAbilitieslAnalyticsLogger logger, ISpecAbilitiesSettings specAbilitiesSettings)
    {
        (_logger, _specAbilitiesSettings) = (logger, specAbilitiesSettings);
        _specAbilitiesSettings.OnSettingsOpen += _logger.LogSettingsOpened;
        _specAbilitiesSettings.OnTtsSettingChanged += _logger.LogTtsActivityChanged;
        _specAbilitiesSettings.OnColorCorrectionSettingChanged += _logger.LogColorCorrectionChanged;
        _specAbilitiesSettings.OnExtraShapesSettingChanged += _logger.LogExtraShapesActivityChanged;
        _specAbilitiesSettings.OnHintsSettingChanged += _logger.LogHintsEnabledChanged;
    }

    /// <summary>
    /// A delegate made anew from the same logger and method equals the one subscribed, so these
    /// removals work without stored delegates. Each subscription in the constructor needs its
    /// counterpart here.
    /// </summary>
    public void Dispose()
    {
        _specAbilitiesSettings.OnSettingsOpen -= _logger.LogSettingsOpened;
        _specAbilitiesSettings.OnTtsSettingChanged -= _logger.LogTtsActivityChanged;
        _specAbilitiesSettings.OnColorCorrectionSettingChanged -= _logger.LogColorCorrectionChanged;
        _specAbilitiesSettings.OnExtraShapesSettingChanged -= _logger.LogExtraShapesActivityChanged;
        _specAbilitiesSettings.OnHintsSettingChanged -= _logger.LogHintsEnabledChanged;
    }
}
