/*
 * Builds the window that announces the end of a collection: title, pet, envelope, countdown, text
 * and info button. Build creates the window and passes it to the constructor, which fills the
 * readonly fields that the rest of the class uses for its handlers and texts.
 */
namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionFinishedPopup
{
    static readonly LocalizedString _timerFinishText = CollectionKit.Phrase("ui/fw_timer/finished_label");
    static readonly LocalizedString _descTextLocale = CollectionKit.Phrase("collection/finished/text");

    readonly BaseTimer _timerInfo;
    readonly Button _closeButton, _infoButton;
    readonly TextProxy _descText;
    readonly TapArea _tapArea;
    readonly Skeleton _skeletonGraphic;

    MonthlyCollectionFinishedPopup(PopupWindow window)
    {
        // Covers the backdrop, so that a tap there closes the popup just as the close button does.
        _tapArea = window.Backdrop.Node.Add(new TapArea());
        _closeButton = window.AddCloseButton();
        // Takes the completed collection's title, as the popup speaks of the one that is over.
        window.TitleSetByCode().AddCollectionTitle(completed: true);
        window.AddPet(PetMood.Calm);
        var field = window.AddInset("Field", new(0, 480)).FullWidth();
        _skeletonGraphic = field.AddFigure("Envelope", "envelope", "envelope_coupons_close").Scaled(0.9f);
        _timerInfo = field.AddCountdown("Time").At(Anchor.Bottom, 0, 20);
        _descText = window.AddText("Text", "", Theme.Text);
        _infoButton = window.Buttons.AddPlainButton("Info", "collection/how");
    }

    internal static Node Build()
    {
        var window = new PopupWindow(Footprint.CollectionFinishedPopupUri, "collection/finished/title");
        return window.For(new MonthlyCollectionFinishedPopup(window));
    }
}
