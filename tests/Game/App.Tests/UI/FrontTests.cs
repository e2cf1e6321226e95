/*
 * Checks which view lies in front when input comes fast: bursts of the back key, double clicks,
 * and clicks just after a popup has left. InFront looks at the middle of the screen, and Hammer
 * repeats the back key at a fixed pace. The gaps in the tests mark both sides of a rule: a press
 * soon after a popup has gone still belongs to it, a later one counts for what lies behind.
 */
using static Purlpaws.Tools.HomeVisit;

namespace Purlpaws.Tests.UI;

/// <summary>What lies on top, as somebody in a hurry meets it.</summary>
public sealed class FrontTests : GameTest
{
    /// <summary>
    /// Null means that no view lies over the screen's middle, which the tests read as everything
    /// being closed.
    /// </summary>
    static Node? InFront => Front.ViewAt(Engine.Screen.Size / 2);

    /// <summary>
    /// The bursts last 0.6, 0.6 and 0.9 s. The first press is enough to close the popup; the others
    /// must not leave the cat's screen.
    /// </summary>
    [Theory]
    [InlineData(0.1, 6)]
    [InlineData(0.15, 4)]
    [InlineData(0.3, 3)]
    public void A_burst_of_the_back_key_closes_a_popup_and_stays_on_its_screen(double gap, int presses)
    {
        StartGame().SkipToMap();
        MoveIn();
        Tap("Toys");
        Play(1.2);
        // Without this check the test would also pass if the popup had never opened.
        Assert.NotNull(InFront);
        Hammer(gap, presses);
        Play(2);
        Assert.Equal((null, SceneName.Cat), (InFront, Front.ScreenName));
    }

    [Fact]
    public void A_double_press_that_ends_the_typing_leaves_the_panel_open()
    {
        StartGame().SkipToMap();
        MoveIn();
        Press("Edit", "Field/Edit");
        Input.FeedText("Zorro");
        Play(0.1);
        // One press ends the typing. The other comes 0.15 s later and must not be taken as a wish
        // to close the panel.
        Hammer(gap: 0.15, presses: 2);
        Play(1);
        Assert.True(CanTap(Nodes.Named("Apply")!));
    }

    [Fact]
    public void Who_keeps_pressing_the_back_key_gets_out_of_all_views()
    {
        StartGame().SkipToMap();
        Stage.SkipAchievements();
        Play(1);
        foreach (string button in (string[])["Menu", "Support", "Credits"])
        {
            Tap(button);
            Play(1.5);
        }
        // Twenty presses take 4 s. The guard against bursts may swallow some of them, but it must
        // not hold for as long as the key is hammered.
        Hammer(gap: 0.2, presses: 20);
        Assert.Equal((null, ECurtainMenuStatus.Closed), (InFront, CurtainMenuUI.Current!.MenuStatus));
    }

    [Fact]
    public void The_back_key_closes_a_note_that_lies_over_a_lesson()
    {
        using var stage = new Stage(level: "1", seed: 1, lessons: true);
        AwaitTurn();
        Pupil.AwaitOverlay();
        Core.Get<UIManager>()!.ShowInfoPopup("Meow", "", showConfirm: false, null);
        Play(1);
        Assert.NotNull(Nodes.First<InfoDialogUI>());
        PressBack();
        Play(1);
        Assert.Null(Nodes.First<InfoDialogUI>());
        // The note took the press, so the lesson under it must be untouched.
        Assert.NotNull(Pupil.Overlay);
    }

    [Fact]
    public void The_menus_button_goes_back_under_a_lesson_when_the_menu_has_closed()
    {
        StartGame().SkipToMap();
        Play(1);
        var veil = Helpers.CreateInstance<TutorialUI>(Footprint.TutorialUI)!;
        veil.SetupGradient(true);
        veil.SetBgRaycast(true);
        Play(0.5);
        var menu = CurtainMenuUI.Current!;
        var button = ScreenAreaOf(menu.curtainMenuButton.Node).Center;
        Assert.Equal(veil.Node, Front.ViewAt(button));

        // Called directly, because a tap at the button would land on the veil.
        menu.OnCurtainMenuButtonClick();
        Play(2);
        Assert.Equal(menu.Node, InFront);
        menu.OnCurtainMenuButtonClick();
        Play(2);
        // Opening lifted the menu above the veil. If it kept that layer after closing, the button
        // could be tapped through the lesson.
        Assert.Equal(veil.Node, Front.ViewAt(button));
    }

    /// <summary>
    /// A click 0.2 s after the popup starts to hide is swallowed, with a dimmed cover or with a
    /// full panel; after 0.4 s it reaches the button behind.
    /// </summary>
    [Theory]
    [InlineData(0.2, 0, true)]
    [InlineData(0.2, 0, false)]
    [InlineData(0.4, 1, true)]
    public void Who_presses_right_after_a_popup_has_gone_still_means_the_popup(double gap, int clicks, bool isDimmed)
    {
        StartGame().SkipToMap();
        int clicked = 0;
        Kit.NewScreen("Behind").AddButton("Surprise", null, new(400)).Clicked += () => clicked++;
        var popup = Kit.NewScreen("In front").Node.Add(new AnimatedUI());
        // A panel that fills the screen, such as the list of quests, needs no cover while it is open.
        if (isDimmed) popup.AddCover();
        else popup.AddImage("Paper", null).Fill();
        Play(1);
        popup.HideAndDestroy();
        Play(gap);
        TapAt(Engine.Screen.Size / 2);
        Assert.Equal(clicks, clicked);
    }

    [Fact]
    public void A_note_that_goes_by_itself_keeps_no_click_off_what_lies_behind()
    {
        StartGame().SkipToMap();
        int clicked = 0;
        Kit.NewScreen("Behind").AddButton("Surprise", null, new(400)).Clicked += () => clicked++;
        // This view has neither cover nor content, so unlike a popup it holds no clicks back, even
        // 0.05 s after it starts to go.
        var note = Kit.NewScreen("Note").Node.Add(new AnimatedUI());
        Play(1);
        note.HideAndDestroy();
        Play(0.05);
        TapAt(Engine.Screen.Size / 2);
        Assert.Equal(1, clicked);
    }

    [Fact]
    public void The_second_press_of_a_double_click_on_a_note_reaches_nothing_behind_it()
    {
        StartGame().SkipToMap();
        int clicked = 0;
        Kit.NewScreen("Behind").AddButton("Surprise", null, new(400)).Clicked += () => clicked++;
        var note = Kit.NewScreen("Note").Node.Add(new AnimatedUI());
        // The first click hides the note from under the pointer. The second falls on the same spot
        // 0.1 s later, where the button behind now lies open.
        note.AddButton("Read", null, new(300)).Clicked += () => note.HideAndDestroy();
        Play(1);
        TapAt(Engine.Screen.Size / 2);
        Play(0.1);
        TapAt(Engine.Screen.Size / 2);
        Assert.Equal(0, clicked);
    }

    /// <summary>
    /// The gap is also played after the last press, so a call takes gap times presses.
    /// </summary>
    static void Hammer(double gap, int presses)
    {
        for (int press = 0; press < presses; press++)
        {
            PressBack();
            Play(gap);
        }
    }
}
