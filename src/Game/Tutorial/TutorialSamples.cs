/*
 * Brings the game into the states in which lesson screens are to be seen: the overlay, the hint,
 * the choice and naming of a pet, and lessons over other screens. Each sample joins a template or
 * scene and a state name with an action that leads there. The steps of an action depend on their
 * order, as later ones act on what earlier ones have opened.
 */
namespace Purlpaws.Tools;

sealed class TutorialSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(Footprint.TutorialUI, "", ShowAllElements) { Level = "1" },
        new(Footprint.TutorialUI, "play-tab", static () => Give("play_button")),
        new(Footprint.QuestPopup, "lesson", static () =>
        {
            Quester.Reach(10);
            Outfitter.AdoptBramble();
            // Given before the popup is made, so the lesson is already running when the popup
            // comes.
            Give("start_knitting");
            Quester.Screens.InstantiateQuestPopup(QuestStage.Named("opinions").guid, Quest.State.Active, null);
        }) { Seconds = 3 },
        new(SceneName.Knitting, "lesson", static () =>
        {
            // Its speaker has little room between the screen's edge and the cross.
            AccessibilitySamples.Settings.ViewModel.SetTtsEnabled(true);
            Outfitter.Adopt("cat_red");
            Knitter.Stock(yarn: 12);
            Knitter.SitDown(Outfitter.Scarf);
            // As after a level.
            Knitter.View.HideBackButton();
            Knitter.View.ShowSkipButton();
            // Comes last, so that the lesson starts on the screen with its final set of buttons.
            Give("second_knitting");
        }) { Seconds = 3 },
        new(Footprint.TutorialHint, "", static () =>
            Create<TutorialHint>(Footprint.TutorialHint).Setup(TutorialHint.TutorialHintType.FirstMatch)),
        Choice(Footprint.TutorialChooseCatUI),
        Choice(Footprint.TutorialChooseCatUI, "picked", "cat_red"),
        Choice(TutorialChoosePetFullUI.Template),
        Choice(TutorialChooseCatUIQuad.Cats),
        Choice(TutorialChooseCatUIQuad.Dogs, "picked", "dog_corgi"),
        Choice(TutorialChooseCatUIQuad.Mixed),
        new(Footprint.TutorialChooseCatNameUI, "", OpenNaming),
        new(Footprint.TutorialChooseCatNameUI, "gift", static () =>
        {
            OpenNaming();
            Play(1.5);
            Tap("Confirm");
            StepUntil(static () => Nodes.Named("Envelope") != null);
        }) { Seconds = 1.1 },
    ];

    /// <summary>
    /// Without a pick the choice is left open. With one, such as "cat_red", that name is tapped
    /// after the window has had time to play.
    /// </summary>
    static Sample Choice(string template, string state = "", string? pick = null) => new(template, state, () =>
    {
        Create<TutorialChooseCatUIBase>(template).Show();
        Play(1.5);
        if (pick != null) Tap(pick);
    });

    /// <summary>
    /// Give("play_button") creates Tutorial/play_button and runs it directly, past
    /// TutorialController, so no quest is needed and none of its analytics handlers are attached.
    /// </summary>
    static void Give(string lesson) => Create<BaseTutorialEntry>($"Tutorial/{lesson}").Execute();

    static void OpenNaming()
    {
        var inventory = Core.Get<Inventory>()!;
        inventory.IncCount(inventory.GetOrCreateInventoryItemByGUID(GuidHelper.CAT_RED_GUID), 1);
        Core.Get<Character>()!.SetCat(GuidHelper.CAT_RED_GUID, default, needUpdateView: false);
        // Doesn't wait for the naming to finish, so the caller has to play the game on and tap by
        // itself.
        Create<TutorialChooseCatNameUI>(Footprint.TutorialChooseCatNameUI).Setup(ChooseCatNameParams.Default).Forget();
    }

    static void ShowAllElements()
    {
        Core.Get<SessionAssistant>()!.BlockHint = true;
        var overlay = Create<TutorialUI>(Footprint.TutorialUI);
        // The mask is 40 larger than the stroke in both directions: 640 against 600, and 440
        // against 400.
        overlay.SetupMaskRect(TutorialUIParams.Sized(640, 440));
        overlay.SetupStroke(TutorialUIParams.Sized(600, 400));
        overlay.SetupWhiteCircle(TutorialUIParams.Pointer);
        overlay.SetupGradient(true, Art.Get(TutorialUI.BoxSpot));
        overlay.SetupNewText(TutorialUIParams.TextAt(Anchor.Center, 460),
            LocalizedString.Of("ui/tutorial_hint/first_match"));
    }
}
