/*
 * Builds the popup in two forms, one with the news of a collection and one that explains how it
 * works. Each static builder opens a window with its own key and title, then hands the shared
 * private constructor a text key and a callback that draws the picture. The constructor lays out
 * the common parts and keeps the countdown and the two buttons, which SetData and OnCreate later
 * fill and connect.
 */
namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionViewInfo
{
    static readonly LocalizedString _timeOverText = CollectionKit.Phrase("ui/fw_timer/finished_label");

    readonly BaseTimer _timer;
    readonly Button _closeButton, _goButton;

    /// <summary>
    /// The callback runs at once, before the text and the countdown are added, so it can only work
    /// with the field that it is given.
    /// </summary>
    MonthlyCollectionViewInfo(
        PopupWindow window, string textKey, Action<Image> fillPicture, string goKey = "ui/quest_goto")
    {
        _closeButton = window.AddCloseButton();
        window.AddPet(PetMood.Happy);
        fillPicture(window.AddYarnField(430));
        window.AddPhrase("Text", textKey, Theme.Text);
        var facts = window.AddRow("Facts", Theme.Space.Large);
        facts.AddTotalPoints("Total", Theme.Heading);
        _timer = facts.AddCountdown("Time");
        _goButton = window.Buttons.AddMainButton("Go", goKey);
    }

    internal static Node BuildNews()
    {
        var window = new PopupWindow(Footprint.NewCollectionPopupUri, "collection/title");
        window.TitleSetByCode().AddCollectionTitle();
        window.Panel.Frame.AddRect("Name").Pinned(Anchor.Top, 0, 102)
            .AddEventSign("map/ribbon_collection", "collection/icon");
        return window.For(new MonthlyCollectionViewInfo(
            window, "collection/news", static field => field.AddMonthPicture("Month"), "collection/go"));
    }

    /// <summary>A task pays coupons, and coupons buy presents.</summary>
    internal static Node BuildTutorial()
    {
        const float step = 350, size = 250;
        var window = new PopupWindow(Footprint.MonthlyCollectionTutorialUri, "collection/how");
        return window.For(new MonthlyCollectionViewInfo(window, "collection/explanation", static field =>
        {
            field.AddOrnament("Tasks", "collection/icon_tasks", new(size)).At(-step, 0);
            field.AddCoupon("Coupon", size);
            field.AddOrnament("Shop", "collection/icon_shop", new(size)).At(step, 0);
            // The pictures are 250 wide and stand at -350, 0 and 350, which leaves gaps of 100,
            // such as the one from -225 to -125. The arrows go in the middle of the gaps, at -175
            // and 175.
            foreach (float x in (float[])[-step / 2, step / 2])
                field.AddIcon("Then", "play", 90).At(x, 0).Turned();
            field.WithMirroredParts();
        }));
    }
}
