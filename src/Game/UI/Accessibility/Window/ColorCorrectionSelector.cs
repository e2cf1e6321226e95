/*
 * Keeps a row of toggles in step with the colour mode of the view model. A change of a toggle goes
 * through SetColorCorrection to the model and back to the whole row, while SetModel only reads the
 * model's mode.
 */
namespace Purlpaws;

/// <summary>A toggle for each colour mode, of which exactly one is on.</summary>
public sealed class ColorCorrectionSelector : Component
{
    SpecAbilitiesViewModel? _viewModel;

    public static ColorMode[] Modes => Enum.GetValues<ColorMode>();

    /// <summary>The buttons, in the order of <see cref="Modes"/>.</summary>
    public required IReadOnlyList<Toggle> Toggles { get; init; }

    /// <summary>
    /// The mode's number is the index, so the toggles must follow the enum's values. Beyond the
    /// list this gives null, which gets logged.
    /// </summary>
    public Toggle? GetToggle(ColorMode mode) => Toggles.ElementAtOrDefault((int)mode);

    public void SetModel(SpecAbilitiesViewModel viewModel)
    {
        _viewModel = viewModel;
        UpdateButtonsState(viewModel.ColorCorrectionMode);
    }

    public void SetColorCorrection(ColorMode mode)
    {
        _viewModel?.SetColorCorrectionMode(mode);
        UpdateButtonsState(mode);
    }

    public void UpdateButtonsState(ColorMode chosen) =>
        IterateButtonModes((toggle, mode) => toggle.SetSilently(mode == chosen));

    /// <summary>
    /// The toggle's new value is ignored, so a tap on the chosen one turns it on again.
    /// </summary>
    protected override void OnCreate() =>
        IterateButtonModes((toggle, mode) => toggle.Changed += _ => SetColorCorrection(mode));

    void IterateButtonModes(Action<Toggle, ColorMode> action)
    {
        foreach (var mode in Modes)
        {
            if (GetToggle(mode) is { } toggle) action(toggle, mode);
            else GameLogger.Error("Toggle for mode '{0}' not found!", mode);
        }
    }
}
