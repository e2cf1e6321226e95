/*
 * Builds the node tree of the hint screen in code and hands its pieces to the view through the
 * required properties. Register stores Build under the template's name, so the tree is made when a
 * view is asked for, not at registration. The numbers here are tied to the animations in the
 * view's other methods: places, drawing orders and text widths assume their movements and their
 * swelling.
 */
namespace Purlpaws;

public sealed partial class AbilityHintView
{
    internal const string Template = nameof(AbilityHintView);

    /// <summary>The heights above the screen's middle of the ribbon's top, and of the ability's play.</summary>
    const float BarTop = 400, Stage = 60;

    /// <summary>
    /// A heading is laid out narrower by the factor of its swelling: 1380 / 1.2 = 1150, which is
    /// 1380 again at its largest.
    /// </summary>
    const float TextWidth = 1380, SwellingTextWidth = TextWidth / Swelling;

    internal static void Register() => Templates.Register(Template, Build);

    static Node Build()
    {
        var screen = Kit.NewScreen(Template, joinsTop: true);
        var dim = screen.AddImage("Backdrop", null).Fill();
        dim.Color = PrizeBackdrop.Plum;
        // Keeps taps from the screen below, also without the backdrop.
        screen.AddCover();

        // Main holds the rays alone, so SetupViewParams can give them a drawing order apart from
        // the title's. They start at alpha 0 because Open fades them in.
        var main = screen.AddRect("Main");
        var rays = main.AddPrizeLight().At(0, 200);
        rays.Alpha = 0;
        var fxBack = AddTwinkles(screen);
        var effects = screen.AddRect("Effects").At(0, BarTop);
        // Order 20 puts the blow over the twinkles, which have 16 in the same layer. Although
        // active itself, it stays unseen until StartEffects switches its parent on.
        var blow = AddSparks(effects, "Blow", reach: 2.2f, order: 20);
        blow.Active = true;

        // The title and the doubling text share one place: ShowGain fades the second in while the
        // caption shrinks to nothing.
        var title = screen.AddElement("Title", default, new CanvasGroup()).At(0, 700);
        var doubled = screen.AddElement("Double", default, new CanvasGroup()).At(0, 700);
        doubled.AddPhrase("Text", "ability/hint/double", Theme.Title with { Color = Theme.Colors.Reward },
            new(TextWidth, 130));
        var heading = screen.AddPhrase("Heading", "ability/hint/new",
            Theme.Title with { Size = 104, Color = Theme.Colors.Reward }, new(SwellingTextWidth, 150)).At(0, 880);
        heading.Node.Active = false;

        var panel = screen.AddRect("Ability Panel");
        // This order is a base to which SetupViewParams adds the canvas order: with the default of
        // 15 it becomes 110.
        var panelCanvas = panel.Node.Add(new Canvas { SortingLayer = DrawLayers.Popup, SortingOrder = 95 });
        var words = panel.AddElement("Words", default, new CanvasGroup());
        words.Node.Active = false;
        var plate = panel.AddElement("Plate", default, new Skeleton { Data = SkeletonData.Get("abilities/plate") })
            .At(0, Stage - 530);
        plate.Node.Active = false;
        var card = panel.AddRect("Card").At(0, 610);
        card.Node.LocalScale = new Vector2(1.2f);

        // TapToContinue makes the first child of this node pulse, so the hint's words have to stay
        // first.
        var tap = screen.AddElement("Tap", default, new CanvasGroup()).At(Anchor.Bottom, 0, 84);
        tap.AddTapHint();

        return screen.Node.Add(new AbilityHintView
        {
            background = dim.Node.Add(new CanvasGroup()),
            _mainPanel = main.Node,
            _godrays = rays,
            _fxBack = fxBack,
            _objFx = effects.Node,
            _fxBlow = blow,
            _tittleCanvasGroup = title,
            _caption = title.AddText("Caption", "", Theme.Title with { Size = 104 },
                new(SwellingTextWidth, 150)),
            _doubleFp = doubled,
            _topCoinAnchor = AddBarPlace(screen, CoinView.Height),
            _coinAnchor = AddBarPlace(screen, 0),
            _abilityFashionPowerBar = AbilityFashionPowerBar.AddTo(screen).At(0, BarTop),
            _tapToContinue = tap,
            _fashionPowerTitleWithAbility = heading,
            abilityPanelCanvas = panelCanvas,
            _abilityCanvasGroup = words,
            _abilityName = words.AddText("Name", "", Theme.Title, new(TextWidth, 120)).At(0, -670),
            _abilityDescription = words.AddText("Description", "", Theme.Text with { Color = Theme.Colors.Paper },
                new(TextWidth, 150)).At(0, -795),
            _powerupAbilityPivot = card.Node,
            animationParent = screen.AddRect("Play").At(0, Stage).Node,
            _abilityBowl = plate,
            _abilitRewardFx = PowerupUI.AddSparks(panel, "Reward", reach: 2),
            _fxIconTransform = PowerupUI.AddSparks(card, "Sparks"),
        }).Node;
    }

    /// <summary>
    /// An empty place that only marks a position for the currency bar. Its pivot is its upper edge:
    /// raised by CoinView.Height, the bar lies just above the screen, and at 0 it touches the edge
    /// from inside.
    /// </summary>
    static UIRect AddBarPlace(IHasNode screen, float aboveTop) => screen
        .AddRect("Currency Bar", new(Screen.Width, CoinView.Height)).WithPivot(Anchor.Top).At(Anchor.Top, 0, aboveTop);

    /// <summary>
    /// Adds sparks with a drawing order of their own, so that a screen can put them before or behind its things.
    /// </summary>
    static Node AddSparks(IHasNode parent, string name, float reach, int order)
    {
        // The particles have to be found on what PowerupUI returns, since the order is set on them
        // directly.
        var sparks = PowerupUI.AddSparks(parent, name, reach);
        var particles = sparks.Get<Particles>()!;
        (particles.SortingLayer, particles.SortingOrder) = (DrawLayers.Popup, order);
        return sparks;
    }

    /// <summary>
    /// The size runs 0, 1, 0 over a life, so a twinkle grows from nothing and shrinks away instead
    /// of popping in and out.
    /// </summary>
    static Node AddTwinkles(IHasNode view) => view.AddElement("Twinkles", default, new Particles(new ParticleSettings
    {
        Loops = true, Rate = 7, Lifetime = (1, 1.8f), Shape = EmitterShape.Box(1400, 1500),
        Size = (40, 80), SizeOverLife = [0, 1, 0], Spin = (-60, 60),
        Color = StartColor.AnyOf(Theme.Colors.Reward, Theme.Colors.Mint, Color.White),
    })
    { SortingLayer = DrawLayers.Popup, SortingOrder = 16 }).Node;
}
