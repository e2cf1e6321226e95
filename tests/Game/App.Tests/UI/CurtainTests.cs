/*
 * Plays through the curtain menu and what lies over it: its events, the back key, its pages,
 * network popups and the dogs' gift. Hang starts a game, goes to the map, initialises the menu for
 * a location and writes its events into a list that tests compare in order. Tests move time with
 * Play, often stopping halfway through an animation, because much of what they check concerns
 * input that comes while something still moves.
 */
using System.Text.Json;

namespace Purlpaws.Tests.UI;

public sealed class CurtainTests : GameTest
{
    readonly List<string> told = [];

    static UIManager Popups => Core.Get<UIManager>()!;

    /// <summary>
    /// The handlers are attached after Init and before the first step of play, so the list holds
    /// everything told from then on.
    /// </summary>
    CurtainMenuUI Hang(ECurtainMenuLocation location)
    {
        StartGame().SkipToMap();
        var menu = CurtainMenuUI.Obtain();
        menu.Init(location);
        menu.OnOpenMenuButtonClickEvent += () => told.Add("opening");
        menu.OnOpenMenuAnimationEndEvent += () => told.Add("open");
        menu.OnCloseMenuAnimationStartEvent += () => told.Add("closing");
        menu.OnBackMenuButtonClickEvent += () => told.Add("back");
        menu.OnCloseMenuAnimationEndEvent += () => told.Add("closed");
        menu.OnQuitButtonClickEvent += () => told.Add("quit");
        Play(0.1);
        return menu;
    }

    [Fact]
    public void It_holds_popups_back_from_the_first_move_to_the_last_and_ignores_the_key_while_it_moves()
    {
        var menu = Hang(ECurtainMenuLocation.Map);
        Tap("Menu");
        // The curtain has only begun to move, so this press must be lost; otherwise the menu would
        // not be open a second later.
        PressBack();
        Play(1);
        Assert.Equal((ECurtainMenuStatus.Opened, false), (menu.MenuStatus, Popups.CanShowPopup));

        PressBack();
        // The press starts the closing, but popups stay held back until the curtain has come to
        // rest.
        Assert.False(Popups.CanShowPopup);
        Play(1);
        Assert.Equal(["opening", "open", "closing", "back", "closed"], told);
        Assert.True(Popups.CanShowPopup);
    }

    [Fact]
    public void A_quit_is_told_once_behind_the_closed_curtain_and_the_back_key_does_not_open_it_again()
    {
        var menu = Hang(ECurtainMenuLocation.Game);
        Tap("Menu");
        Play(1);
        // Both clicks come without any time between them, and "quit" must still be told once.
        menu.gsQuitButton.Click();
        menu.gsQuitButton.Click();
        Play(1);
        // If this press opened the menu again, a second "opening" would be in the list.
        PressBack();
        Assert.Equal(["opening", "open", "quit"], told);
    }

    /// <summary>
    /// After 0.1 s the curtain is still on its way; after 1 s it is open. Leaving must end both
    /// states the same way.
    /// </summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(1)]
    public void A_screen_that_leaves_with_the_curtain_drawn_hands_it_on_closed(double secondsOpen)
    {
        var menu = Hang(ECurtainMenuLocation.Map);
        Tap("Menu");
        Play(secondsOpen);
        // No time passes between the two calls, so no closing animation can do the work: the
        // status and the hold on popups must be reset by the switch itself.
        menu.Disable();
        menu.Enable();
        Play(1);
        Assert.Equal((ECurtainMenuStatus.Closed, true), (menu.MenuStatus, Popups.CanShowPopup));
    }

    [Fact]
    public void The_badge_of_an_update_becomes_its_popup()
    {
        var menu = Hang(ECurtainMenuLocation.Map);
        menu.StartShowBadge(true);
        Play(1.5);
        Tap("Menu");
        // The badge goes at the tap, while the popup is looked for a second later, when the menu
        // has opened.
        Assert.False(menu.badge.Active);
        Play(1);
        Assert.NotNull(Nodes.First<ForceUpdateUI>());
    }

    [Fact]
    public void It_comes_down_as_far_as_it_should_in_a_window_that_gets_lower_on_the_way()
    {
        var menu = Hang(ECurtainMenuLocation.Map);
        Screen.SetWindow(540, 960);
        Play(0.1);
        Tap("Menu");
        Play(0.1);
        // The window changes shape while the curtain moves, so an end position worked out at the
        // start would be out of date. The curtain must finish where endPosUI stands now.
        Screen.SetWindow(720, 960);
        Play(1);
        var way = menu.transitionAnimation;
        Assert.Equal(way.endPosUI!.Node.Position, way.targetsUI[0].Node.Position);
    }

    [Theory]
    [InlineData("English")]
    [InlineData("Arabic")]
    public void Its_button_leaves_and_comes_by_the_nearest_side_and_never_crosses_the_screen(string language)
    {
        var menu = Hang(ECurtainMenuLocation.MainMenu);
        Core.Get<LocalizationAssistant>()!.LearnLanguage(language);
        Play(0.1);
        // The distance has no sign, so one check serves a button on either side of the middle.
        float home = FromMiddle();
        menu.DisappearToLeft();
        Play(0.3);
        Assert.True(FromMiddle() > home + 100);
        menu.AppeareFromLeft();
        Play(0.1);
        // Shortly after the start of its return the button must still be far out, more than 100
        // beyond its home.
        Assert.True(FromMiddle() > home + 100);

        float FromMiddle() => Math.Abs(ScreenAreaOf(menu.curtainMenuButton.Node).Center.X - Screen.Width / 2);
    }

    [Fact]
    public void The_languages_lie_in_front_of_a_menu_that_a_lesson_has_lifted()
    {
        var menu = Hang(ECurtainMenuLocation.Map);
        DrawLayers.RaiseLessons();
        // The menu now sits on the tutorial's layer, and the language list has to open above that,
        // not above the menu's usual place.
        menu.SetSortingLayer(DrawLayers.TutorialUI);
        Tap("Menu");
        Play(1);
        Tap("Language");
        // The point is next to the corner of the screen, so Options must lie in front there too,
        // not just where the languages are written.
        Assert.Equal("Options", UIEvents.ElementAt(Vector2.One)?.Parent?.Name);
    }

    [Fact]
    public void A_language_that_this_machine_has_no_letters_for_is_not_on_offer()
    {
        Hang(ECurtainMenuLocation.Map);
        Tap("Menu");
        Play(1);
        // This code is for private use, so no font has a letter for it.
        Nodes.First<DropDown>()!.Options = ["English", "\ue000", "Deutsch"];
        Tap("Language");
        Assert.Equal(["English", "Deutsch"],
            Nodes.Named("Options")!.GetAllBelow<TextProxy>().Select(static language => language.text));
    }

    [Fact]
    public void The_back_key_closes_one_page_after_the_other()
    {
        var menu = Hang(ECurtainMenuLocation.Map);
        Tap("Menu");
        Play(1);
        Tap("Language");
        // This press is for the open list alone, so the menu behind it has to stay open.
        PressBack();
        Assert.Equal((false, ECurtainMenuStatus.Opened), (Nodes.First<DropDown>()!.IsOpen, menu.MenuStatus));
        foreach (string button in (string[])["Support", "Licences"])
        {
            Tap(button);
            Play(1);
        }
        // The pages stand in reverse order of opening. Each round expects its page still to be
        // there, so a press that closed two at once would fail in the next round.
        Func<bool>[] pages = [IsShown<ScrollableInfoUI>, IsShown<SupportUI>, () => menu.buttonPanel.Active];
        foreach (var isOpen in pages)
        {
            Assert.True(isOpen());
            PressBack();
            Play(1);
            Assert.False(isOpen());
        }

        static bool IsShown<T>() where T : Component => Nodes.First<T>() != null;
    }

    [Fact]
    public void The_licences_name_every_library_that_the_game_is_built_on()
    {
        // The build writes this file beside the test assembly; it names each library with the ones
        // it depends on.
        string list = Path.ChangeExtension(GetType().Assembly.Location, "deps.json");
        using var built = JsonDocument.Parse(File.ReadAllText(list));
        // Entries are named "Name/Version", which is why the filter looks for the slash. Just the
        // direct dependencies of the game and the engine are taken, so tools used by the tests
        // alone are not asked for.
        var libraries = built.RootElement.GetProperty("targets").EnumerateObject().Last().Value.EnumerateObject()
            .Where(static it => it.Name.StartsWith("Purlpaws.Game/") || it.Name.StartsWith("Purlpaws.Engine/"))
            .SelectMany(static ours => ours.Value.GetProperty("dependencies").EnumerateObject())
            .Select(static library => library.Name)
            // Players don't get the cipher: only a Spare file needs it.
            .Where(static name => !name.StartsWith("Purlpaws") && name != "BouncyCastle.Cryptography").ToList();

        // Assert.All passes on an empty list, so a filter that finds nothing must fail here.
        Assert.NotEmpty(libraries);
        Assert.All(libraries, static library => Assert.Contains(SharedWork.All, work => work.ComesFrom(library)));
    }

    [Fact]
    public void The_ball_rolls_until_the_last_request_is_answered()
    {
        StartGame().SkipToMap();
        // There is no request to end yet, and this must not count below zero. If it did, two new
        // requests would make 1, and the first Destroy would already take the ball away.
        NetworkActivityIndicator.Destroy();
        NetworkActivityIndicator.CreateAndShow();
        NetworkActivityIndicator.CreateAndShow();
        foreach (int left in (int[])[1, 0])
        {
            NetworkActivityIndicator.Destroy();
            Play(0.1);
            Assert.Equal(left, Nodes.All<NetworkActivityIndicator>().Count());
        }
    }

    /// <summary>
    /// The error and the mismatch go at the back key. The error with a further callback, the
    /// running request and the loading hint stay, and in no case may the press reach the menu.
    /// </summary>
    [Theory]
    [InlineData("error", true)]
    [InlineData("mismatch", true)]
    [InlineData("choice", false)]
    [InlineData("request", false)]
    [InlineData("saving", false)]
    public void The_back_key_never_reaches_behind_a_network_popup(string kind, bool closes)
    {
        var menu = Hang(ECurtainMenuLocation.Map);
        Tap("Menu");
        Play(1);
        if (kind == "request") NetworkActivityIndicator.CreateAndShow();
        BaseUI popup = kind switch
        {
            "error" => NetworkErrorPopup.CreateAndShow(NetworkErrorType.Server)!,
            "choice" => NetworkErrorPopup.CreateAndShow(NetworkErrorType.Server, null, static () => { })!,
            "mismatch" => Popups.ShowProtocolMismatchPopup()!,
            "request" => Nodes.First<NetworkActivityIndicator>()!,
            _ => Helpers.CreateInstance<HintUI>(Footprint.LoadingProgress)!,
        };
        // The hint is merely created above, so it has to be shown here; the other kinds come from
        // calls that show them.
        if (kind == "saving") popup.Show();
        Play(1);
        PressBack();
        Play(1);
        Assert.Equal((ECurtainMenuStatus.Opened, !closes), (menu.MenuStatus, popup.IsAlive()));
    }

    [Fact]
    public void The_dogs_give_their_coins_once_and_cannot_be_sent_away()
    {
        StartGame().SkipToMap();
        var coins = Core.Get<Inventory>()!.CoinsItem;
        var (before, popup) = (coins.quantity, Helpers.CreateInstance<DogsIntroPopup>(Footprint.DogsIntroPopup)!);
        popup.Show();
        Play(1);
        PressBack();
        Play(1);
        Assert.True(popup.IsAlive());
        // Two claims without time between them must pay one reward.
        popup.OnClaimBtnClick();
        popup.OnClaimBtnClick();
        Assert.Equal(before + ProjectParameters.DogsIntroPopupCoinReward, coins.quantity);
        // The popup leaves by itself after the claim, so the test waits for that up to a limit.
        StepUntil(() => !popup.IsAlive(), 10);
    }
}
