namespace Purlpaws;

/// <summary>What the settings window shows and changes. Each <c>Set…</c> raises its event, also for the same value.
/// </summary>
public sealed class SpecAbilitiesViewModel
{
    const int VolumeDelayMilliseconds = 500;

    public event Action<bool>? OnShapesEnableStateChange, OnTtsEnableStateChange, OnHintsEnableStateChange;
    public event Action<float>? OnTtsVolumeChange;
    public event Action<ColorMode>? OnColorModeChange;

    /// <summary>Raised with whether cats are shown, and whether dogs are.</summary>
    public event Action<bool, bool>? OnPetVisibilityChange;

    public bool IsShapesEnabled { get; set; }
    public bool IsTtsActivated { get; set; }
    public bool IsHintsActivated { get; set; }
    public float TtsVolume { get; set; }
    public ColorMode ColorCorrectionMode { get; set; }
    public bool ShowCatsInSocialEvents { get; set; }
    public bool ShowDogsInSocialEvents { get; set; }

    /// <summary>Takes over the saved settings, without raising events.</summary>
    public void Read(SpecialAbilitiesSettingsState state)
    {
        (IsShapesEnabled, IsHintsActivated) = (state.IsShapesEnabled, state.IsHintsActivated);
        (IsTtsActivated, TtsVolume, ColorCorrectionMode) = (state.IsTtsActivated, state.TtsVolume, state.ColorMode);
        (ShowCatsInSocialEvents, ShowDogsInSocialEvents) = (state.ShowCatsInSocialEvents, state.ShowDogsInSocialEvents);
    }

    public void SetShapesEnabled(bool enabled)
    {
        IsShapesEnabled = enabled;
        OnShapesEnableStateChange?.Invoke(enabled);
    }

    public void SetTtsEnabled(bool enabled)
    {
        IsTtsActivated = enabled;
        OnTtsEnableStateChange?.Invoke(enabled);
    }

    public void SetHintsEnabled(bool enabled)
    {
        IsHintsActivated = enabled;
        OnHintsEnableStateChange?.Invoke(enabled);
    }

    public void SetColorCorrectionMode(ColorMode mode)
    {
        ColorCorrectionMode = mode;
        OnColorModeChange?.Invoke(mode);
    }

    /// <summary>The event follows half a second later.</summary>
    public async Task SetTtsVolume(float volume)
    {
        TtsVolume = volume;
        await Tasks.Delay(VolumeDelayMilliseconds);
        OnTtsVolumeChange?.Invoke(volume);
    }

    /// <summary>Switches cats on or off. If both kinds of pets would be off, dogs are switched on.</summary>
    public void SetCatsVisible(bool visible) => SetPets(visible, ShowDogsInSocialEvents || !visible);

    /// <summary>Switches dogs on or off. If both kinds of pets would be off, cats are switched on.</summary>
    public void SetDogsVisible(bool visible) => SetPets(ShowCatsInSocialEvents || !visible, visible);

    void SetPets(bool cats, bool dogs)
    {
        (ShowCatsInSocialEvents, ShowDogsInSocialEvents) = (cats, dogs);
        OnPetVisibilityChange?.Invoke(cats, dogs);
    }
}

/// <summary>The window that shows the settings, and changes them through their model.</summary>
public abstract class SpecAbilitiesWindow : AnimatedUIBackable
{
    public abstract void SetModel(SpecAbilitiesViewModel viewModel);
}
