/*
 * Fills the button from an offer: the package's picture loads in the background, while the offer's
 * kind decides at once between a label, a countdown and hiding the node. A click hands the stored
 * offer to the listeners of Click. When the timer expires, End hides the node first and then
 * raises TimerEnd, so listeners find the button already out of sight.
 */
namespace Purlpaws;

/// <summary>
/// A button for one offer, with its time left or its kind. It goes when the time is up. No screen has it today.
/// </summary>
public sealed class ShopOfferButton : Component
{
    public const string Path = "Shop/OfferButton";

    const string starterPackLabel = "shop/offer/starter_pack", yarnOfferLabel = "shop/offer/yarn";
    const string welcomeBackLabel = "shop/offer/welcome_back";

    OfferVisualInfo? _info;

    /// <summary>
    /// Carries null if only the package overload of Init has run, since that one stores no offer.
    /// </summary>
    public event Action<OfferVisualInfo?>? Click;
    public event Action? TimerEnd;

    public required Button _button { get; init; }
    public required Image _itemImage { get; init; }
    public required BaseTimer _timer { get; init; }
    public required TextProxy _oneTimeText { get; init; }

    public Package? Package { get; private set; }

    public async Task Init(Package package)
    {
        Package = package;
        // Hidden while the picture loads, so a button that is filled again doesn't show the last
        // package's picture.
        _itemImage.Enabled = false;
        var picture = await ShopViews.SpriteOf(package.CoverItem(), this);
        // The button may have been destroyed during the await; its image must not be touched then.
        if (this.IsAlive()) _itemImage.ShowOrHide(picture);
    }

    public void Init(OfferVisualInfo info)
    {
        _info = info;
        Init(info.MainPackage).Forget();

        var behaviour = info.CommonData.offerBehaviour;
        string? label = behaviour switch
        {
            OfferBehaviourType.StarterPack => starterPackLabel,
            OfferBehaviourType.YarnOffer => yarnOfferLabel,
            OfferBehaviourType.WelcomeBack => welcomeBackLabel,
            _ => null,
        };
        // A DailyDeal has no label, so it shows the timer alone; a StarterPack shows its label
        // alone.
        bool countsDown = behaviour is OfferBehaviourType.DailyDeal or OfferBehaviourType.SpecialOffer
            or OfferBehaviourType.FashionWeekDailyDeal;
        (_timer.Node.Active, _oneTimeText.Node.Active) = (countsDown, label != null);
        // A kind with neither label nor countdown has nothing to tell, so the whole button is
        // hidden.
        if (label != null) _oneTimeText.Say(label);
        else if (!countsDown) Node.Active = false;

        // End switches the timer off, so a button that is filled again must switch it on.
        _timer.Enabled = true;
        _timer.Setup(UnbiasedTime.Now + info.Instance.TimeToEnd);
    }

    internal static void Register() => Templates.Register(Path, static () =>
    {
        var button = new Node("Offer") { Layer = "UI" }.Add(new UIRect { Size = new(330) });
        button.AddImage("Tile", Art.Get("ui/tile")).Fill();
        button.Node.Add(new ButtonClickSound());
        var picture = button.AddOrnament("Picture", null, new(200)).At(0, 50);
        picture.KeepsShape = true;
        return button.Node.Add(new ShopOfferButton
        {
            _button = button.Node.Add(new Button()),
            _itemImage = picture,
            _timer = button.AddCountdown("Time Left", Theme.Tab with { Size = 42 }).At(0, -100),
            _oneTimeText = button.AddText("Kind", "", Theme.Tab with { Size = 44 }, new(300, 104)).At(0, -100),
        }).Node;
    });

    protected override void OnCreate()
    {
        _button.Clicked += () => Click.SafeInvoke(_info);
        _timer.OnTimeExpired += End;
    }

    void End()
    {
        _timer.Enabled = false;
        Node.Active = false;
        TimerEnd.SafeInvoke();
    }
}
