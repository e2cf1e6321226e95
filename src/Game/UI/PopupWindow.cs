namespace Purlpaws;

/// <summary>
/// Builds the usual popup: a dimmed screen, and a panel that slides in with its title on a ribbon.
/// <code>
/// var window = new PopupWindow(Footprint.QuitLevel, "quit/title", height: 900);
/// window.AddPhrase("Question", "quit/question", Theme.Text, new(1000, 300)).At(0, 80);
/// return window.For(new QuitLevelPopup { Stay = window.AddMainButton("Stay", "quit/stay").At(Anchor.Bottom, 0, 180)
/// });
/// </code>
/// </summary>
public sealed class PopupWindow : IHasNode
{
    const float CatSize = 1.25f, CatRoom = 320;

    readonly UIRect screen, slider;
    readonly BgTransparencyAnimator backdrop;
    readonly Image panel;

    public PopupWindow(string name, string titleKey, float height, float width = Theme.Sizes.PanelWidth)
    {
        screen = Kit.NewScreen(name);
        backdrop = screen.AddBackdrop();
        // The whole screen slides, so that the panel starts and ends out of sight.
        slider = screen.AddRect("Window").Fill();
        panel = slider.AddPanel("Panel", new(width, height), titleKey);
    }

    /// <summary>The panel: what is added to the window lies on it.</summary>
    public Node Node => panel.Node;

    public Image Backdrop => backdrop.Target;

    /// <summary>A cat that looks over the panel's edge.</summary>
    /// <param name="mood">One of the pets' clips.</param>
    public Skeleton AddCat(string pet, string mood, float x = 0)
    {
        var place = Node.Parent!.AddRect("Cat").At(Anchor.Top, x, 0);
        place.Node.LocalScale = new Vector2(CatSize);
        place.Node.MoveFirst();
        // The cat and the panel stand in the middle together.
        Node.Parent!.Rect!.AnchoredPosition -= new Vector2(0, CatRoom / 2);
        return place.Node.Add(new Skeleton { Data = SkeletonData.Get($"pets/{pet}"), StartClip = mood });
    }

    /// <summary>Puts the view on the finished popup.</summary>
    public Node For(AnimatedUI view)
    {
        view.mainPanel = slider.Node;
        view.Backdrop = backdrop;
        screen.Node.Add(new UIAnimatorSlide());
        screen.Node.Add(view);
        return screen.Node;
    }
}
