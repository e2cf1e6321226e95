namespace Purlpaws;

/// <summary>The settings window, and what its choices do to popups and boards.</summary>
public sealed class AccessibilitySamples : SampleSet
{
    const string Window = Footprint.SpecAbillitiesSettingsWindowUri;

    protected override Sample[] Samples =>
    [
        new(Window, "", Open),
        new(Window, "all-on", () =>
        {
            Settings.ViewModel.SetShapesEnabled(true);
            Settings.ViewModel.SetTtsEnabled(true);
            Settings.ViewModel.SetColorCorrectionMode(ColorMode.Deuteranopia);
            Settings.ViewModel.SetCatsVisible(false);
            // By then there are contests, and the window has a choice for them.
            Core.Get<ProfileAssistant>()!.AddLevel(40);
            Open();
        }),
        new(SceneName.Game, "shapes", () => Settings.ViewModel.SetShapesEnabled(true)) { Level = "all-obstacles" },
    ];

    /// <summary>The settings. Steps the game until they exist.</summary>
    public static SpecialAbilitiesSettingsService Settings
    {
        get
        {
            StepUntil(static () => SpecialAbilitiesSettingsService.Current != null);
            return (SpecialAbilitiesSettingsService)SpecialAbilitiesSettingsService.Current!;
        }
    }

    static void Open() => Settings.ShowSettingsWindow().Forget();
}
