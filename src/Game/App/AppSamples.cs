/*
 * Lists sample views of the splash, the loading cover and the start popups, each as a place or
 * template, a variant name and an action that brings it up. The list only describes them: nothing
 * is shown until an action is invoked.
 */
namespace Purlpaws;

/// <summary>The splash, the way between screens, and the popups of a start.</summary>
sealed class AppSamples : SampleSet
{
    /// <summary>
    /// The two splash samples have empty actions and differ only in name and Seconds, 0.8 against
    /// 2.4. The popups get callbacks that do nothing and sample paths, so pressing their buttons
    /// changes no save.
    /// </summary>
    protected override Sample[] Samples =>
    [
        new(SceneName.SplashScreen, "asleep", () => { }) { Seconds = 0.8 },
        new(SceneName.SplashScreen, "awake", () => { }) { Seconds = 2.4 },
        new(Footprint.LoadingUI, "", () => Cover(FadeController.LoadScreenType.Wardrobe)),
        new(Footprint.ForceUpdatePopup, "", () => Create<ForceUpdateUI>(Footprint.ForceUpdatePopup).Show(null, true)),
        new(Footprint.IncomingUpdatePopup, "", () => Create<ForceUpdateUI>(Footprint.IncomingUpdatePopup).Show()),
        new(StartTroublePopup.Template, "damaged", () => StartTroublePopup.ShowDamagedSave(() => { }, () => { })),
        new(StartTroublePopup.Template, "away",
            () => StartTroublePopup.ShowAwayFolder("/media/stick/Purlpaws", () => { }, () => { })),
        new(StartTroublePopup.Template, "lost", () => StartTroublePopup.ShowLostSave("/games/Purlpaws/saves")),
        new(StartTroublePopup.Template, "not-saved", () => StartTroublePopup.ShowNotSaved("/games/Purlpaws")),
        new(StartTroublePopup.Template, "not-shared", () => StartTroublePopup.ShowNotShared("/games/Purlpaws")),
        new(StartTroublePopup.Template, "failed", () => StartTroublePopup.ShowStuck(hasFailed: true)),
    ];

    /// <summary>
    /// Needs a registered FadeController; without one this throws.
    /// </summary>
    static void Cover(FadeController.LoadScreenType type) => Core.Get<FadeController>()!.FadeIn(type);
}
