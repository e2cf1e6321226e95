namespace Purlpaws.Tools;

sealed class TutorialSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(Footprint.TutorialUI, "", ShowAllElements) { Level = "1" },
        new(Footprint.TutorialHint, "", static () =>
            Create<TutorialHint>(Footprint.TutorialHint).Setup(TutorialHint.TutorialHintType.FirstMatch)),
    ];

    static void ShowAllElements()
    {
        var overlay = Create<TutorialUI>(Footprint.TutorialUI);
        overlay.SetupMaskRect(TutorialUIParams.Sized(640, 440));
        overlay.SetupStroke(TutorialUIParams.Sized(600, 400));
        overlay.SetupWhiteCircle(TutorialUIParams.Pointer);
        overlay.SetupGradient(true, Art.Get(TutorialUI.BoxSpot));
        overlay.SetupNewText(TutorialUIParams.TextAt(Anchor.Center, 460),
            new LocalizedString { localizationKey = "ui/tutorial_hint/first_match" }.value);
    }
}
