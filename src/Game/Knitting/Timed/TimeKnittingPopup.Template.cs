/*
 * Builds the popup's tree of parts under the footprint that Create asks for, and hands each part
 * to the component that drives it. Refresh, in the other part of the class, then fills in the
 * price and the time.
 */
namespace Purlpaws;

public sealed partial class TimeKnittingPopup
{
    internal static void Register() => Templates.Register(Footprint.TimeKnittingPopup, static () =>
    {
        var window = new PopupWindow(Footprint.TimeKnittingPopup, "knitting/timed/title");
        var field = window.AddYarnField(680);
        field.AddNeedles().At(0, 130);
        var garment = field.AddRect("Garment").At(0, 10);
        garment.Node.LocalScale = new Vector2(1.15f);
        var timer = field.AddCountdown("Time Left").At(Anchor.Bottom, 0, 70);
        // Lies on the timer's own spot and starts switched off, because ShowReady hides the timer
        // as it switches this on.
        var ready = field.AddTag("Ready", "done", "wardrobe/ready").Off().At(Anchor.Bottom, 0, 70);
        var words = window.AddPhrase("Text", "knitting/timed/text", Theme.Text);

        var look = window.Buttons.AddPlainButton("Show", "knitting/timed/show");
        look.Node.Get<LayoutElement>()!.PreferredWidth = Theme.Sizes.ButtonWidth / 2;
        // ShowReady looks up this button's part named "Text" to change its words.
        var finish = window.Buttons.AddPriceButton("Finish", key: "knitting/timed/finish");
        return window.For(new TimeKnittingPopup
        {
            _showButton = look,
            _finishButton = finish,
            _showPrice = finish.Price,
            _smallCross = window.AddCloseButton(),
            _backButton = window.Backdrop,
            _timer = timer,
            Words = words,
            ReadyMark = ready.Node,
            _itemAnchor = garment.Node,
            CoinsParent = window.AddCurrencyPlace(),
        });
    });
}
