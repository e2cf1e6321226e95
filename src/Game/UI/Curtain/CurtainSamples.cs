/*
 * Pairs template paths with actions that bring the curtain's pages on screen. Draw opens the
 * curtain menu for a location and then taps its way down by button name, so renaming a button on
 * such a way breaks the samples that use it.
 */
namespace Purlpaws;

/// <summary>The menu behind the curtain, and its pages.</summary>
sealed class CurtainSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(Footprint.CurtainMenuUI, "map", () => Draw(ECurtainMenuLocation.Map)),
        new(Footprint.CurtainMenuUI, "level", () => Draw(ECurtainMenuLocation.Game)) { Level = "8" },
        new(Footprint.CurtainMenuUI, "languages", () => Draw(ECurtainMenuLocation.Map, "Language")),
        new(Footprint.GameSupportUI, "", () => Draw(ECurtainMenuLocation.Map, "Support")),
        new(Footprint.CreditsPopup, "", () => Draw(ECurtainMenuLocation.Map, "Support", "Credits")),
        new(Footprint.LicensesPopup, "", () => Draw(ECurtainMenuLocation.Map, "Support", "Licences")),
        new(Footprint.UserDeletePopup, "", () => Draw(ECurtainMenuLocation.Map, "Support", "Delete")),
        new(Footprint.UserDeletePopup, "shared", static () =>
        {
            // Has to be set before the popup is built: its template picks the question by whether
            // this folder is empty.
            LocalBackend.Folder = Path.Combine(Folders.Data, "backend");
            Draw(ECurtainMenuLocation.Map, "Support", "Delete");
        }),
        new(MenuUI.TemplatePath, "", () => Create<MenuUI>(MenuUI.TemplatePath).Show()),
    ];

    static void Draw(ECurtainMenuLocation location, params string[] taps)
    {
        var menu = CurtainMenuUI.Obtain();
        menu.Init(location);
        menu.OnCurtainMenuButtonClick();
        foreach (string button in taps)
        {
            // A button such as "Credits" exists only once the tap before it has opened its page.
            Play(1);
            Tap(button);
        }
    }
}
