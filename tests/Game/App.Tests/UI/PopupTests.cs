/*
 * Checks the popup queue of UIManager and the life of a single popup: shown, hidden, destroyed,
 * failed or closed by the back key. ShowPopup puts a popup into the queue, while Activate and Show
 * are called on the popup itself. Showing and hiding take time, so Play(1) stands between a call
 * and the check of its outcome. The list told gathers the callbacks in the order in which they
 * come.
 */
namespace Purlpaws.Tests.UI;

public class PopupTests : GameTest
{
    readonly UIManager manager;
    readonly List<string> told = new();

    public PopupTests()
    {
        new Node("Texts").Add(new LocalizationAssistant());
        manager = new Node("UI").Add(new UIManager());
    }

    [Fact]
    public void Popups_come_one_after_the_other_each_with_what_it_was_given()
    {
        var (first, second, third) = (NewPopup("first"), NewPopup("second"), NewPopup("third"));
        // The last argument travels through the queue to OnShow, where TestPopup keeps it in Args.
        foreach (var popup in new[] { first, second, third })
            manager.ShowPopup(popup, () => told.Add(popup.Node.Name), popup.Node.Name);
        Play(1);
        Assert.Equal(["first"], told);
        // Queued popups stay switched off until their turn.
        Assert.False(second.Node.Active);

        first.HideAndDestroy();
        Play(1);
        Assert.Equal(["first", "second"], told);
        Assert.Equal(["second"], ((TestPopup)second).Args);

        // One that is swept away doesn't keep the next one waiting.
        second.Node.Destroy();
        Play(1);
        Assert.Equal("third", told[^1]);
        Assert.Same(third, manager.ActivePopup);
        Assert.False(manager.HasQueuedPopup);
    }

    [Fact]
    public void A_popup_that_fails_makes_way_for_the_next()
    {
        // The node is called "broken", so "TestPopup" in the message is the name of the class;
        // renaming the class changes the text expected here.
        ExpectError("TestPopup cannot be shown");
        var broken = NewPopup("broken");
        // Thrown inside OnShow, before the base class has done its part.
        broken.Showing = static () => throw new InvalidOperationException("no art");
        manager.ShowPopup(broken);
        var next = NewPopup("next");
        manager.ShowPopup(next);
        Play(1);
        Assert.Same(next, manager.ActivePopup);
        Assert.False(broken.IsAlive());
        Assert.Contains(Log, static entry => entry.Text.Contains("cannot be shown") && entry.Text.Contains("no art"));
    }

    [Fact]
    public void Who_is_swept_away_keeps_no_popups_away_and_counts_once()
    {
        var (party, hold) = (NewPopup("party"), new PopupHold());
        hold.Take(party);
        // Taking the same popup twice counts as one hold, and its destruction ends that hold
        // within a step. LetGo comes after that and must not upset the count.
        hold.Take(party);
        Assert.False(manager.CanShowPopup);
        party.Node.Destroy();
        GameLoop.Step();
        Assert.True(manager.CanShowPopup);
        hold.LetGo();
        Assert.True(manager.CanShowPopup);
    }

    [Fact]
    public void A_double_tap_closes_a_popup_once()
    {
        var popup = NewPopup("popup");
        int hidden = 0;
        popup.OnAfterHide += () => hidden++;
        manager.ShowPopup(popup);
        Play(1);

        // Both callers are told, but only after the popup has left, and OnAfterHide comes once for
        // the two calls.
        popup.HideAndDestroy(() => told.Add("a"));
        popup.HideAndDestroy(() => told.Add("b"));
        Assert.Empty(told);
        Play(1);
        Assert.Equal(["a", "b"], told);
        Assert.Equal(1, hidden);
        Assert.False(popup.IsAlive());
    }

    [Fact]
    public void A_popup_that_is_shown_again_while_it_leaves_stays()
    {
        var popup = NewPopup("popup");
        popup.Activate();
        Play(1);
        popup.HideAndDestroy(() => told.Add("left"));
        Play(0.1);
        // Comes 0.1 seconds into the hiding. The popup stays, but whoever waited for it to leave
        // is still told, once.
        popup.Show();
        Play(1);
        Assert.True(popup.Node.Active);
        Assert.Equal(["left"], told);

        // Activated from the callback of its own leaving: what remains of the hiding must not
        // switch it off again.
        popup.Deactivate(() => popup.Activate());
        Play(1);
        Assert.True(popup.Node.Active);
    }

    [Fact]
    public void A_system_popup_that_leaves_speaks_only_for_itself()
    {
        // The system popups below are built from templates, so these are registered first.
        Subsystems.RegisterTemplates();
        var first = manager.ShowProtocolMismatchPopup()!;
        manager.ShowNoConnectionPopup()!.Show();
        Play(1);
        // The second system popup is still open, so the end of the first must not clear the flag
        // for both.
        first.HideAndDestroy();
        Play(1);
        Assert.True(manager.IsShowingSystemPopup);
    }

    [Fact]
    public void Whatever_comes_by_itself_waits_until_the_player_has_read_that_the_game_is_too_old()
    {
        Subsystems.RegisterTemplates();
        var (notice, news) = (manager.ShowProtocolMismatchPopup()!, NewPopup("news"));
        // Goes into the queue while the notice is open; Back on the notice sets it free.
        manager.ShowPopup(news);
        Play(1);
        Assert.False(news.Node.Active);
        notice.Back();
        Play(1);
        Assert.True(news.Node.Active);
    }

    [Fact]
    public void The_back_key_closes_what_came_last()
    {
        var (below, above) = (NewPopup("below"), NewPopup("above"));
        below.Activate();
        above.Activate();
        Play(1);

        // Shown twice or switched off, a view never keeps the key from the others.
        above.Show();
        Play(1);
        var hidden = NewPopup("hidden");
        // Activated last, it would be first in line for the back key, were it not switched off in
        // the next line.
        hidden.Activate();
        hidden.Node.Active = false;

        Input.FeedBack();
        Play(1);
        Assert.True(below.IsAlive());
        Assert.False(above.IsAlive());

        Input.FeedBack();
        Play(1);
        Assert.False(below.IsAlive());
    }

    /// <summary>
    /// The popup exists before its window, as For ties the window to it. The name becomes the name
    /// of the node, which the tests read back.
    /// </summary>
    static TestPopup NewPopup(string name)
    {
        var popup = new TestPopup();
        Templates.Build(() => new PopupWindow(name, "title").For(popup));
        return popup;
    }

    sealed class TestPopup : AnimatedUIBackable
    {
        public object?[] Args = [];
        public Action? Showing;

        /// <summary>
        /// Runs Showing ahead of the base class, so that a test can make the showing fail.
        /// </summary>
        protected override void OnShow(Action? cb, object?[] args)
        {
            Args = args;
            Showing?.Invoke();
            base.OnShow(cb, args);
        }
    }
}
