/*
 * Checks what lies over or beside the main screens: toasts, links in a text, the mailbox and the
 * chest popup. The constructor starts the game and skips to the map, so the tests find the
 * databases, the inventory and the UI manager through Core. Each test then steps the loop itself
 * and looks at the nodes that are alive at that moment.
 */
namespace Purlpaws.Tests.UI;

public class OverlayTests : GameTest
{
    public OverlayTests() => StartGame().SkipToMap();

    [Fact]
    public void Toasts_come_one_at_a_time_and_the_last_first()
    {
        var seen = new List<string>();
        foreach (string text in (string[])["one", "two", "three"]) MessagePool.ShowMessage(text, showTime: 1);
        // 480 frames leave time for three toasts with a showTime of 1.
        for (int frame = 0; frame < 8 * 60; frame++)
        {
            GameLoop.Step();
            // SingleOrDefault throws if two toasts are alive in the same frame, which is how "one
            // at a time" is checked. A toast is seen in many frames, hence the Distinct below.
            if (Nodes.All<InfoUI>().SingleOrDefault() is { } toast) seen.Add(toast.infoText.text);
        }
        Assert.Equal(["three", "two", "one"], seen.Distinct());
        Assert.Null(Nodes.First<InfoUI>());
    }

    [Fact]
    public void A_drag_opens_no_link_and_does_not_spoil_the_next_tap()
    {
        var opened = ((SteppedDevice)Device.Services).Opened;
        var view = Kit.NewScreen("Credits").AddScrollView("View", new(1200));
        var label = view.AddLabel("Link", "<link=\"https://example.org/\">A long link to tap</link>", Theme.Title);
        view.Node.Add(new OpenHyperlinksMultiple { _texts = [label] });
        Play(0.1);
        var middle = Screen.Size / 2;

        // The swipe ends on the link, so letting go there must not count as a tap.
        Swipe(middle - new Vector2(150, 0), middle);
        Assert.Empty(opened);
        // Far enough below the link to miss it, but still a tap after the drag.
        TapAt(middle + new Vector2(0, 400));
        Assert.Empty(opened);
        TapAt(middle);
        Assert.Equal([new Uri("https://example.org/")], opened);
    }

    [Fact]
    public void A_letter_is_collected_once_however_often_it_is_tapped()
    {
        var (mail, letter) = (Helpers.CreateInstance<MailBoxUI>(Footprint.MailBox)!, new Letter());
        mail.Show();
        mail.Fill([letter]);
        // The same letter is delivered twice, and Collect is tapped twice below; the count must
        // still be 1.
        mail.Fill([letter]);
        Play(0.5);
        Tap("Collect");
        Tap("Collect");
        Play(4.5);
        Assert.Equal((1, "Look for your hat in Wardrobe!"), (letter.Collected, mail.description.text));
        Assert.Empty(mail.itemRoot.Children);
    }

    /// <summary>
    /// The count takes in the stored view itself: 1 means that it stands alone on the shelf, 2 that
    /// another view stays beside it.
    /// </summary>
    [Theory]
    [InlineData("accessory_reading_glasses", 1)]
    [InlineData("hat_beret", 2)]
    public void Only_what_is_knitted_stays_on_the_shelf_beside_a_new_one_of_its_kind(string name, int shelved)
    {
        var item = Core.Get<ItemDB>()!.GetItemByName(name)!;
        var owned = Core.Get<Inventory>()!.CreateNewInventoryItem(item);
        owned.itemViewParams.partParams = [new ItemPartParams { itemPartName = "layer_0", color = ChipColor.Red }];
        var (stored, done) = (ViewOf(owned), 0);

        var chest = Helpers.CreateInstance<ChestPopupUI>(ChestPopupUI.Template)!;
        chest.Show();
        chest.Store(stored, item.charSlotType, () => done++).Forget();
        // The shelf has to be counted in between: when the four seconds below are over, chest and
        // view are both gone.
        StepUntil(() => stored.Node.IsWithin(chest.chestItemsRoot));
        Assert.Equal(shelved, chest.chestItemsRoot.GetAllBelow<ItemView>().Count);
        Play(4);
        Assert.Equal(1, done);
        Assert.False(chest.IsAlive() || stored.IsAlive());
    }

    /// <summary>
    /// Loading needs frames to go on, so the loop is stepped until it has completed; only then is
    /// the result taken.
    /// </summary>
    static ItemView ViewOf(InventoryItem owned)
    {
        var loading = Core.Get<UIManager>()!.GetChestView(owned, 0, false, CancellationToken.None);
        StepUntil(() => loading.IsCompleted);
        return loading.GetAwaiter().GetResult().itemView!;
    }

    sealed class Letter : IMailBoxItem
    {
        public int Collected { get; private set; }

        public string GetDescription() => "A hat";
        public string GetName() => "hat";
        public void CollectMailBoxItem() => Collected++;
    }
}
