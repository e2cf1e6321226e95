/*
 * Drives the popups for updates, save conflicts, network errors and quitting through button
 * events, back presses and taps. Popups take time to open and close, so the tests run the game
 * with Play between inputs and read the results afterwards; some inputs come too early on purpose.
 * Rules and Alerts take the place of the global configuration and the device, and Save builds the
 * saves to compare.
 */
namespace Purlpaws.Tests.Profile;

public class UpdateAndSavePopupTests : GameTest
{
    public UpdateAndSavePopupTests()
    {
        // The flag is static and outlives a test; left set, it could keep the popup of the next
        // test from opening.
        ForceUpdateHelper._showedRecommendedUpdate = false;
        Subsystems.RegisterTemplates();
        new Node("Camera").Add(new Camera { FitsScreen = true });
        new Node("UI").Add(new UIManager()).Node.Add(new LocalizationAssistant());
    }

    [Fact]
    public void An_update_can_be_declined_once_and_for_all_unless_it_is_a_must()
    {
        // With 0.9 as the second value the popup can be declined; with 1.0.7, further down, it
        // cannot.
        var rules = new Rules { ForceUpdate = new("1.0", "0.9", "") };
        Core.Register<IGlobalConfig>(rules);
        var awaiter = ForceUpdateHelper.TryShowForceUpdate();
        // A second call while the popup is open hands back the same awaiter instead of opening
        // another popup.
        Assert.Same(awaiter, ForceUpdateHelper.TryShowForceUpdate());

        // Too early: the popup is still on its way in.
        Input.FeedBack();
        Play(1);
        Assert.False(awaiter.isDone);
        Input.FeedBack();
        Play(1);
        Assert.True(awaiter.isDone);
        Assert.False(ForceUpdateHelper.IsShowingForceUpdate);
        // Once the update is declined, the next call is done at once, so whoever awaits it is not
        // held up.
        Assert.True(ForceUpdateHelper.TryShowForceUpdate().isDone);

        // This is the registered object itself, so the new value takes effect without registering
        // again.
        rules.ForceUpdate = new("1.0", "1.0.7", "");
        var forced = ForceUpdateHelper.TryShowForceUpdate();
        Play(1);
        Input.FeedBack();
        Play(1);
        Assert.False(forced.isDone);
        Assert.True(ForceUpdateHelper.IsShowingForceUpdate);
        Assert.False(Nodes.First<ForceUpdateUI>()!.crossButton.Node.Active);
    }

    /// <summary>The question opens by itself, and its button is in place before the panel stands.</summary>
    [Fact]
    public void A_click_that_was_meant_for_the_map_does_not_start_the_game_afresh()
    {
        var answers = new List<ForceUpdateHelper.PopupResult>();
        // The first popup serves to learn where the confirmation button stands once the panel has
        // settled. Going back answers it with Canceled.
        ForceUpdateHelper.ShowIncommingUpdate(answers.Add);
        Play(1);
        var place = ScreenAreaOf(Nodes.First<ForceUpdateUI>()!.confirmationButton.Node).Center;
        Input.FeedBack();
        Play(1);

        ForceUpdateHelper.ShowIncommingUpdate(answers.Add);
        // A quarter of a second in, the panel is still moving and the tap hits the place found
        // above. It must add no answer, so the list holds just the Canceled of the first popup.
        Play(0.25);
        TapAt(place);
        Play(1);
        Assert.Equal([ForceUpdateHelper.PopupResult.Canceled], answers);
    }

    [Theory]
    [InlineData("https://example.org/purlpaws", "example.org")]
    [InlineData("", "fetch the new version from where you got this one")]
    public void The_download_button_opens_the_page_or_says_where_to_look(string page, string shown)
    {
        var device = new Alerts();
        Device.Services = device;
        Core.Register<IGlobalConfig>(new Rules { ForceUpdate = new("1.0", "1.0", page) });
        // With a page, this reaches Alerts.Open, which records the host; with an empty page it
        // shows an alert, whose message is recorded. Assert.Single also rules out that both
        // happen.
        ForceUpdateHelper.OnDownload();
        Assert.Contains(shown, Assert.Single(device.Shown));
    }

    [Fact]
    public void An_alert_lets_the_player_quit()
    {
        Device.Services = new Alerts();
        bool isConfirmed = false;
        // The two-button ShowAlert of Alerts returns true, which must request quitting and leave
        // onConfirm uncalled.
        new Native.DesktopBridge().Class("PurlpawsAlertDialog").Call("showAlert", "Full", "Make room", "OK",
            new Native.NativeObject().Offer("onConfirm", () => isConfirmed = true));
        Play(5);
        Assert.Equal((true, false), (Device.QuitRequested, isConfirmed));
    }

    [Fact]
    public void The_player_picks_a_save_thinks_again_and_picks_the_other()
    {
        // Level 0 is shown as 1, so the cards read 1 and 40, in the order local, remote.
        var (local, remote) = (Save(level: 0), Save(level: 40));
        var popup = Helpers.CreateInstance<ResolveSaveDataUI>(Footprint.PopupResolveSave)!;
        PersistedData? chosen = null;
        popup.ShowComparison(local, remote, isNewGame: false);
        popup.StartRoutine(popup.WaitForSelectData(local, data => chosen = data));
        Play(1);

        var cards = popup.Node.GetAllBelow<BindView>();
        Assert.Equal(["1", "40"], cards
            .Select(static card => card.Node.FindBelow("txt-currentLevel")!.Get<TextProxy>()!.text));
        Assert.All(cards,
            static card => Assert.Equal("-", card.Node.FindBelow("txt-coinCount")!.Get<TextProxy>()!.text));

        // The mark belongs to the card with the higher level, here the remote one.
        Assert.Equal([false, true], cards.Select(static card => card.Node.FindBelow("Further")!.Active));

        // Rejecting the confirmation must leave chosen null and the comparison open, or the second
        // pick below could not be made.
        cards[0].GetField<ButtonBindField>("btn-select")!.Raise();
        Play(1);
        Nodes.First<ResolveSaveConfirmationUI>()!.rejectButton.Click();
        Play(1);
        Assert.Null(chosen);

        cards[1].GetField<ButtonBindField>("btn-select")!.Raise();
        Play(1);
        Nodes.First<ResolveSaveConfirmationUI>()!.confirmButton.Click();
        Play(1);
        Assert.Same(remote, chosen);
        Assert.False(popup.IsAlive());
    }

    [Fact]
    public void The_question_which_save_goes_on_comes_when_the_level_is_left_and_lessons_wait_for_it()
    {
        StartGame(lessons: true).SkipToMap();
        MapVisit.ArriveAt(12);
        SaveGameAssistant.SaveAll(forceUpload: true);
        LevelWay.Enter(8);
        var (backend, player) = (LocalBackend.Open(), PlayerSave.Important.playerOrvantaId!);
        // This save is uploaded under another device name on top of the current heads, so the
        // backend accepts it. The running game then holds a save that differs from the newest one.
        var elsewhere = new Dictionary<string, string>
        {
            ["importantData"] = new ImportantData { currentLevel = 30 }.GetSaveData(),
        };
        Assert.NotNull(backend.Upload(player, "laptop", backend.Heads(player), elsewhere));

        LevelWay.ReachGoal();
        LevelWay.Await<GameWinUI>(seconds: 5);
        // The conflict exists already, but the question must not cover the win screen.
        Assert.Null(Nodes.First<ResolveSaveDataUI>());

        // The shop's lesson comes after these two.
        string[] knittings = ["a68c0f5b-07ec-4d1f-bfd1-40b9a06bb4df", "d1b61f33-54e5-4722-838f-fc55e4b6fc13"];
        foreach (string guid in knittings) TutorialHelper.CompleteQuest(Core.Get<QuestManager>()!.GetQuest(guid));
        PressBack();
        AwaitScreen(SceneName.Map);
        var question = LevelWay.Await<ResolveSaveDataUI>(seconds: 5);
        // Looking up the view at the centre of the screen shows that the question lies in front,
        // not merely that it exists.
        Assert.Equal(question.Node, Front.ViewAt(Engine.Screen.Size / 2));
        Assert.False(TutorialController.IsAnyTutorialShowing);
    }

    [Fact]
    public void Of_two_answers_to_a_network_error_the_first_counts()
    {
        var answers = new List<string>();
        var popup = NetworkErrorPopup.CreateAndShow(NetworkErrorType.Server, () => answers.Add("no"),
            () => answers.Add("again"))!;
        Play(1);
        Tap(popup.retryButton);
        // These taps fall on the buttons' places right after the first answer. No callback has run
        // by then; the next Play may bring the one for retry and no other.
        TapAt(ScreenAreaOf(popup.cancelButton.Node).Center, frames: 1);
        TapAt(ScreenAreaOf(popup.retryButton.Node).Center, frames: 1);
        Assert.Empty(answers);
        Play(1);
        Assert.Equal(["again"], answers);
    }

    static PersistedData Save(int level)
    {
        var save = new PersistedData();
        save.importantData.currentLevel = level;
        return save;
    }

    /// <summary>
    /// ForceUpdate is the one value a test can change. FashionWeek throws, so a test that strays
    /// into the contest fails at once.
    /// </summary>
    sealed class Rules : IGlobalConfig
    {
        public ForceUpdateConfig ForceUpdate { get; set; }
        public LockedUpdateClientVersions LockedVersions => new();
        public IFashionWeekDataProvider FashionWeek => throw new NotSupportedException();
        public bool IsReady => true;
        public bool IsRemoteReady => true;
        public bool IsTTSEnabled => false;
    }

    sealed class Alerts : IDeviceServices
    {
        /// <summary>
        /// Hosts of opened pages and messages of one-button alerts land in the same list, so a test
        /// can count them together.
        /// </summary>
        public readonly List<string> Shown = new();

        public long MillisecondsSinceStart => 0;
        public bool IsOnline => false;
        public IReadOnlyList<System.Net.IPAddress> Addresses => [];
        public long FreeMegabytes => 1000;

        public bool Open(Uri address)
        {
            Shown.Add(address.Host);
            return true;
        }

        public void ShowAlert(string title, string message, string button) => Shown.Add(message);
        public bool? ShowAlert(string title, string message, string button, string other) => true;
        public bool ShareText(string text) => false;
        public bool SharePhoto(string path) => false;
        public PhotoAnswer SavePhoto(string path) => PhotoAnswer.Failed;
    }
}
