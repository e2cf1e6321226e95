namespace Purlpaws;

/// <summary>
/// Builds the usual popup: a dimmed screen, and a <see cref="Purlpaws.Panel"/> that slides in. What is added to the
/// window stands in the panel's body, from top to bottom.
/// <code>
/// var window = new PopupWindow(Footprint.QuitLevel, "quit/title") { Closable = true };
/// window.AddPet(PetMood.Worried);
/// window.AddPhrase("Question", "quit/question", Theme.Text);
/// return window.For(new QuitLevelPopup { Stay = window.Buttons.AddMainButton("Stay", "quit/stay") });
/// </code>
/// </summary>
public sealed class PopupWindow : IHasNode
{
    /// <summary>How far the ribbon and the shadow stand out, with some air.</summary>
    const float Overhang = 110;

    readonly UIRect screen, slider;
    readonly Stack stage;
    readonly BgTransparencyAnimator dim;

    public PopupWindow(string name, string titleKey)
    {
        screen = Kit.NewScreen(name);
        dim = screen.AddBackdrop();
        // The whole screen slides, so that the panel starts and ends out of sight.
        slider = screen.AddRect("Window").Fill();
        stage = slider.AddRect("Stage").MakeStack(Axis.Down, 0, Edges.Of(0, Overhang));
        stage.Node.Add(new ShrinksToScreen());
        Panel = stage.AddPanel("Panel", titleKey);
        Panel.Frame.AddSpeaker(Panel.Frame).Pinned(Anchor.TopLeft, 34, -30);
        Backdrop = dim.Node.Add(new BackdropButton { Window = slider.Node, Look = ControlLook.None });
    }

    /// <summary>The popup has a cross. That, or a tap on the backdrop, does what the back key does.</summary>
    public bool Closable { get; init; }

    /// <summary>The space above the pet that is left free for counters.</summary>
    public float Headroom { get; init; }

    /// <summary>The space below the panel, for a popup that mustn't put its button where its opener's is.</summary>
    public float Footroom { init => stage.Padding = stage.Padding with { Bottom = value }; }

    /// <summary>The width of the panel, for the few popups that need more than the usual one.</summary>
    public float Width { init => Panel.Frame.Width = value; }

    public Panel Panel { get; }

    /// <inheritdoc cref="Panel.Buttons"/>
    public Stack Buttons => Panel.Buttons;

    /// <summary>The area around the panel, for a view that listens to taps there by itself.</summary>
    public Button Backdrop { get; }

    public Node Node => Panel.Body.Node;

    /// <summary>Adds a cross, for a view that listens to it by itself.</summary>
    public KitButton AddCloseButton(Action? clicked = null) => Panel.Frame.AddCloseButton(clicked);

    public PanelPet AddPet(PetMood mood) => AddPetPlace().SeatPet(mood);

    /// <summary>Adds the light behind a prize. While it is on, the backdrop is the one that all prizes have.</summary>
    public Skeleton AddPrizeLight()
    {
        var light = dim.AddPrizeLight();
        light.Node.Add(new PrizeBackdrop.Lit(dim));
        return light;
    }

    /// <summary>Adds the place of the pet, for a view that puts a figure of its own there.</summary>
    public UIRect AddPetPlace()
    {
        // The pet and the panel stand in the middle together.
        stage.Padding = stage.Padding with { Top = PanelPet.Height + Headroom };
        return Panel.AddPetPlace();
    }

    /// <summary>Puts the view on the finished popup.</summary>
    public Node For(AnimatedUI view)
    {
        if (Closable) Backdrop.Wired = AddCloseButton(() => Close(view)).Click;
        view.mainPanel = slider.Node;
        view.Backdrop = dim;
        screen.Node.Add(new UIAnimatorSlide());
        screen.Node.Add(view);
        return screen.Node;
    }

    static void Close(AnimatedUI view)
    {
        if (view is not IBackable backable) view.HideAndDestroy();
        else if (backable.CanBack) backable.Back();
    }

    /// <summary>
    /// The area around the panel. It ignores presses while the panel is still coming, as they were meant for something
    /// else.
    /// </summary>
    sealed class BackdropButton : Button
    {
        bool isMeant;

        public required Node Window { get; init; }

        public override void OnPointerDown(PointerEvent pointer)
        {
            isMeant = !Tweens.IsRunning(Window);
            base.OnPointerDown(pointer);
        }

        public override void OnPointerClick(PointerEvent pointer)
        {
            if (isMeant) base.OnPointerClick(pointer);
        }
    }

    /// <summary>
    /// Makes the panel smaller in a low window, so that a long text doesn't push the buttons off the screen.
    /// </summary>
    sealed class ShrinksToScreen : Component
    {
        protected override void OnFrame() =>
            Node.LocalScale = new Vector2(Screen.Height / Math.Max(Screen.Height, Node.Rect!.Height));
    }
}
