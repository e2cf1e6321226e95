/*
 * Builds the node tree of the compensation popup and keeps the parts that the rest of the class
 * changes while it runs. Build makes the window first, because the constructor hangs its content
 * on it. The tree starts in the coupon state, with the coin icon off and the farewell invisible;
 * OnOk later turns it to coins.
 */
namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionCompensationPopup
{
    /// <summary>
    /// Formats the coupons at first and the coins after the swap, so it must suit both.
    /// </summary>
    static readonly LocalizedString _currencyFormat = CollectionKit.Phrase("collection/amount");

    readonly Panel _panel;
    readonly Button _closeButton, _okButton;
    readonly CanvasGroup _okButtonCanvas;
    readonly Skeleton _envelope;
    readonly TextProxy _description, _farewell, _currency;
    readonly Image _couponIcon, _coinIcon;
    readonly Node _coinsParent;

    MonthlyCollectionCompensationPopup(PopupWindow window)
    {
        _panel = window.Panel;
        window.AddPrizeLight();
        _closeButton = window.Backdrop;
        window.AddPet(PetMood.Happy);
        var field = window.AddInset("Field", new(0, 560)).FullWidth();
        field.AddOrnament("Glow", "board/fx/glow", new(900, 540)).Color = Theme.Colors.Reward;
        _envelope = field.AddFigure("Envelope", "envelope", "envelope_coupons_open").At(0, 50).Scaled(1);
        var sum = field.AddRow("Sum", Theme.Space.Tiny).At(Anchor.Bottom, 0, 60);
        _couponIcon = sum.AddCoupon("Coupons", 112);
        // Shares the row with the coupon icon, and takes its place once the amount has faded out.
        _coinIcon = sum.AddIcon("Coins", "coin", 112).Off();
        _currency = sum.AddText("Amount", "", Theme.Count).AsTimes();
        _description = window.AddText("Text", "", Theme.Text);
        _okButton = window.Buttons.AddMainButton("Ok", "collection/compensation/ok");
        // Lies on the description but fades by its own label, so one can go before the other
        // comes.
        _farewell = _description.AddText("Farewell", "", Theme.Heading, new(Theme.Sizes.BodyWidth, 200));
        _farewell.Label!.Alpha = 0;
        _okButtonCanvas = _okButton.Node.Add(new CanvasGroup());
        // Only a place: the popup's own coin bar is put here when it shows.
        _coinsParent = window.AddCurrencyPlace();
    }

    internal static Node Build()
    {
        var window = new PopupWindow(Footprint.MonthlyCollectionCompensationUri, "collection/compensation/title");
        return window.For(new MonthlyCollectionCompensationPopup(window));
    }
}
