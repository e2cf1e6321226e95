/*
 * Checks how UIAssistant switches between pages of panels and how CPanel counts the animations
 * that are under way. Panels are nodes below one scene node, so what a page shows can be read from
 * the active children of that node, in the order in which they were made.
 */
namespace Purlpaws.Tests.UI;

public class PageTests : GameTest
{
    readonly Node scene;

    public PageTests() => scene = new Node("Scene");

    [Fact]
    public void A_page_shows_its_panels_and_hides_the_others()
    {
        var (field, shop, frozen, kept) = (Panel("Field"), Panel("Shop"), Panel("Frozen"), Panel("Kept"));
        // Frozen is on neither page, yet it stays visible on both; Kept does so because both pages
        // ignore it.
        frozen.freez = true;
        shop.Node.Active = false;
        var pages = scene.Add(new UIAssistant
        {
            pages =
            [
                new() { name = "Play", panels = [field], ignoring_panels = [kept], default_page = true },
                new() { name = "Buy", panels = [shop], ignoring_panels = [kept] },
            ],
        });
        var shown = new List<string>();
        // Subscribed before the first step, in which the default page appears, so "Play" is on
        // record too. The second call for "Buy" adds nothing.
        UIAssistant.onShowPage += shown.Add;
        GameLoop.Step();
        Assert.Equal("Field Frozen Kept", Visible());

        pages.ShowPage("Buy");
        pages.ShowPage("Buy");
        Assert.Equal("Shop Frozen Kept", Visible());
        pages.ShowPreviousPage();
        Assert.Equal("Field Frozen Kept", Visible());
        Assert.Equal(["Play", "Buy", "Play"], shown);

        string Visible() =>
            string.Join(' ', scene.Children.Where(static panel => panel.Active).Select(static panel => panel.Name));
    }

    [Fact]
    public void A_panel_on_its_way_is_waited_for_even_if_it_is_switched_off()
    {
        var panel = new Node("Panel", scene).Add(new UIRect()).Fill().Node.Add(new UIAnimatorSlide())
            .Node.Add(new CPanel());
        panel.SetVisible(false);
        Assert.Equal(1, CPanel.uiAnimation);
        Play(1);
        Assert.Equal((0, false), (CPanel.uiAnimation, panel.Node.Active));

        panel.SetVisible(true);
        Assert.Equal(1, CPanel.uiAnimation);
        // Switched off in the middle of the slide; the count must drop at once, without another
        // frame.
        scene.Active = false;
        Assert.Equal(0, CPanel.uiAnimation);
    }

    CPanel Panel(string name) => new Node(name, scene).Add(new CPanel());
}
