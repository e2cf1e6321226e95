namespace Purlpaws;

/// <summary>The colours of buttons, by what they are for.</summary>
public enum ButtonKind { Main, Second, Plain, Grey }

/// <summary>
/// What screens are made of, in the words of <see cref="Building"/>. Texts are given by their keys. The usual popup is
/// built with a <see cref="PopupWindow"/>.
/// </summary>
public static class Kit
{
    // The lower edge of a button's picture is its thickness: what lies on it stands a little higher.
    const float ButtonThickness = 12;
    const float RibbonHeight = 200;
    const float ShadowReach = 56, ShadowDrop = 22;

    /// <summary>Wires the theme into the engine's controls.</summary>
    public static void Use() => ControlLook.Theme = new ControlLook
    {
        HoveredSize = 1.04f,
        PressedSize = 0.93f,
        PressedTint = new Color(0.94f, 0.94f, 0.94f),
        DisabledTint = new Color(0.8f, 0.78f, 0.8f, 0.75f),
    };

    /// <summary>A canvas that covers the screen, for the view that is added to it.</summary>
    public static UIRect NewScreen(string name, string sortingLayer = "Popup", int sortingOrder = 0)
    {
        var screen = new Node(name).Add(new UIRect()).Fill();
        screen.Node.Layer = "UI";
        screen.Node.Add(new Canvas { SortingLayer = sortingLayer, SortingOrder = sortingOrder });
        return screen;
    }

    /// <summary>Dims what lies behind, and keeps touches from it.</summary>
    public static BgTransparencyAnimator AddBackdrop(this IHasNode parent)
    {
        var dim = parent.AddImage("Backdrop", null).Fill();
        dim.Color = UIConfig.PopupBgDefault;
        return dim.Node.Add(new BgTransparencyAnimator { Target = dim, AutoPlay = true });
    }

    /// <summary>A sheet of paper with a stitched edge; a title hangs over it on a ribbon.</summary>
    public static Image AddPanel(this IHasNode parent, string name, Vector2 size, string? titleKey = null)
    {
        var place = parent.AddRect(name, size);
        var shadow = place.AddImage("Shadow", Art.Get("ui/shadow")).Fill(-ShadowReach);
        shadow.CatchesTouches = false;
        shadow.Node.Rect!.AnchoredPosition = new(0, -ShadowDrop);
        var panel = place.AddImage("Paper", Art.Get("ui/panel")).Fill();
        if (titleKey != null) panel.AddRibbon("Title", titleKey, size.X * 0.8f).At(Anchor.Top, 0, -10);
        return panel;
    }

    public static Image AddRibbon(this IHasNode parent, string name, string key, float width)
    {
        var ribbon = parent.AddImage(name, Art.Get("ui/ribbon"), new(width, RibbonHeight));
        ribbon.AddPhrase("Text", key, Theme.Title, new(width - 260, RibbonHeight - 60)).At(0, 12);
        return ribbon;
    }

    /// <summary>A field let into the paper, for lists and pictures.</summary>
    public static Image AddInset(this IHasNode parent, string name, Vector2 size) =>
        parent.AddImage(name, Art.Get("ui/panel_inset"), size);

    public static Button AddMainButton(this IHasNode parent, string name, string key, Action? clicked = null,
        float width = Theme.Sizes.ButtonWidth, string? icon = null) =>
        parent.AddTextButton(name, ButtonKind.Main, key, clicked, width, icon);

    public static Button AddPlainButton(this IHasNode parent, string name, string key, Action? clicked = null,
        float width = Theme.Sizes.ButtonWidth, string? icon = null) =>
        parent.AddTextButton(name, ButtonKind.Plain, key, clicked, width, icon);

    /// <summary>A button with a caption, and perhaps a picture before it.</summary>
    public static Button AddTextButton(this IHasNode parent, string name, ButtonKind kind, string key, Action? clicked,
        float width, string? icon = null)
    {
        const float margin = 44, iconSize = 112;
        var button = parent.AddBareButton(name, kind, new(width, Theme.Sizes.ButtonHeight), clicked);
        float taken = icon == null ? 0 : iconSize + 12;
        if (icon != null)
            button.AddIcon("Icon", icon, iconSize).At(Anchor.Left, margin - 8 + iconSize / 2, ButtonThickness);

        var style = kind == ButtonKind.Plain ? Theme.PlainButtonText : Theme.ButtonText;
        button.AddPhrase("Text", key, style, new(width - 2 * margin - taken, Theme.Sizes.ButtonHeight - 50))
            .At(taken / 2, ButtonThickness);
        return button;
    }

    /// <summary>A square button with a picture.</summary>
    public static Button AddIconButton(this IHasNode parent, string name, ButtonKind kind, string icon,
        Action? clicked = null, float size = 156)
    {
        var button = parent.AddBareButton(name, kind, new(size), clicked);
        button.AddIcon("Icon", icon, size * 0.7f).At(0, ButtonThickness * size / Theme.Sizes.ButtonHeight);
        return button;
    }

    /// <summary>The cross at a panel's upper right corner.</summary>
    public static Button AddCloseButton(this IHasNode panel, Action? clicked = null) =>
        panel.AddIconButton("Close", ButtonKind.Main, "close", clicked).At(Anchor.TopRight, -36, -36);

    /// <summary>One of the pictures ui/icon_….</summary>
    public static Image AddIcon(this IHasNode parent, string name, string icon, float size)
    {
        var image = parent.AddImage(name, Art.Get($"ui/icon_{icon}"), new(size));
        image.CatchesTouches = false;
        return image;
    }

    /// <summary>A text of the language tables. Given a size, it wraps and shrinks to fit.</summary>
    public static TextProxy AddPhrase(
        this IHasNode parent, string name, string key, TextStyle style, Vector2? size = null)
    {
        var text = parent.AddText(name, "", style, size);
        text.Node.Add(new LocalizedText { localizationKey = key });
        return text;
    }

    /// <summary>A text that code sets.</summary>
    public static TextProxy AddText(
        this IHasNode parent, string name, string text, TextStyle style, Vector2? size = null) =>
        parent.AddLabel(name, text, style, size).Node.Add(new TextProxy());

    /// <summary>A button without anything on it yet; small ones take the square form.</summary>
    static Button AddBareButton(this IHasNode parent, string name, ButtonKind kind, Vector2 size, Action? clicked)
    {
        string look = kind.ToString().ToLowerInvariant() + (size.X < Theme.Sizes.SquareBelow ? "_square" : "");
        var button = parent.AddButton(name, Art.Get($"ui/button_{look}"), size, clicked);
        button.Node.Add(new ButtonClickSound());
        return button;
    }

    /// <summary>Lets a <see cref="BindView"/> above fill the text.</summary>
    public static TextProxy BindTo(this TextProxy text, string key, string format = "")
    {
        text.Node.Add(new TextProxyBindField { key = key, stringFormat = format });
        return text;
    }

    public static Image BindTo(this Image image, string key)
    {
        image.Node.Add(new ImageBindField { key = key });
        return image;
    }

    public static Button BindTo(this Button button, string key)
    {
        button.Node.Add(new ButtonBindField { key = key });
        return button;
    }
}
