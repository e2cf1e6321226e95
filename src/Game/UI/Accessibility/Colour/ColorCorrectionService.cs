namespace Purlpaws;

public interface IColorCorrectionService
{
    void SetColorCorrectionMode(ColorMode mode);

    /// <summary>Shows developers how people with such eyes see the picture, over the correction if one is on.</summary>
    void SetColorDebugMode(ColorMode mode);
}

/// <summary>Has the finished frame corrected for the eyes that the settings name.</summary>
public sealed class ColorCorrectionService : IColorCorrectionService, IDisposable
{
    readonly ISpecAbilitiesSettings _settings;
    readonly bool _isDebugIncluded;

    public ColorCorrectionService(ISpecAbilitiesSettings settings, bool isDebugIncluded)
    {
        (_settings, _isDebugIncluded) = (settings, isDebugIncluded);
        SetColorCorrectionMode(settings.ColorCorrectionMode);
        settings.OnColorCorrectionSettingChanged += SetColorCorrectionMode;
    }

    // The effect takes every number that it doesn't know for "none".
    public void SetColorCorrectionMode(ColorMode mode) => ScreenEffect.Correction = (int)mode - 1;

    public void SetColorDebugMode(ColorMode mode)
    {
        if (_isDebugIncluded) ScreenEffect.Simulation = (int)mode;
        else GameLogger.Warn("Debug is not included!");
    }

    public void Dispose()
    {
        _settings.OnColorCorrectionSettingChanged -= SetColorCorrectionMode;
        SetColorCorrectionMode(ColorMode.Normal);
    }
}
