namespace Purlpaws;

/// <summary>The colours of buttons, by what they are for.</summary>
public enum ButtonKind
{
    /// <summary>The one thing to do on a screen; nothing else has its coral.</summary>
    Main,

    /// <summary>Tools, and choices of equal rank.</summary>
    Second,

    /// <summary>The way out: later, back, no.</summary>
    Plain,

    /// <summary>Belongs to the frame and has the title's colour: the cross, an arrow back.</summary>
    Frame,

    /// <summary>For buttons that delete something for good.</summary>
    Harm,
}

/// <summary>A button of stitched felt. It clicks, and turns grey when it can't be used.</summary>
public class KitButton : Button
{
    /// <summary>
    /// The height of the lower edge in a button's picture. What lies on the button stands that much higher.
    /// </summary>
    internal const float Thickness = 10;

    const float SideMargin = 52;

    static readonly string[] words = ["Text", "Amount"];

    public KitButton() => Look = Kit.FeltLook;

    public ButtonKind Kind
    {
        get;
        set
        {
            field = value;
            if (IsActive) ShowKind();
        }
    }

    /// <summary>The button looks as if it couldn't be used, but still answers, for example with the reason.</summary>
    public bool LooksDisabled
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsActive) ShowKind();
        }
    }

    /// <summary>
    /// The button is dimmed because the player can't pay its price. It keeps its colour: a click leads on to the
    /// currency guide.
    /// </summary>
    public bool IsTooDear
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsActive) ShowKind();
        }
    }

    /// <summary>The row that lies on it, centred as a whole; more can be added to it.</summary>
    public required Stack Content { get; init; }

    internal bool IsSquare { get; init; }

    /// <summary>How large its words can be, as a share of their style's size.</summary>
    internal float LettersThatFit
    {
        get
        {
            float fixedWidth = -Content.Spacing, words = 0;
            // Asked in each frame: a loop over the list itself would need memory.
            for (int i = 0; i < Content.Node.Children.Count; i++)
            {
                var part = Content.Node.Children[i];
                if (!part.Active || part.Get<LayoutElement>() is { Ignored: true }) continue;
                fixedWidth += Content.Spacing;
                if (part.Get<Label>() is { } label) words += label.PreferredWidth / label.Size * label.Style.Size;
                else fixedWidth += part.Rect?.Width ?? 0;
            }
            // Not laid out yet, it has no width.
            return words > 0 && Content.Rect.Width > 0
                ? Math.Clamp((Content.Rect.Width - fixedWidth) / words, 0, 1) : 1;
        }
    }

    public TextProxy Caption => this.Part<TextProxy>("Text");

    public Image Icon => this.Part<Image>("Icon");

    /// <summary>The felt of a button with words on it, and the row for them.</summary>
    internal static (Node Felt, Stack Content) AddWideFelt(IHasNode parent, string name)
    {
        if (parent.Node.Get<Stack>() is { Along: Axis.Across } row) row.WithEqualLetters();
        var felt = parent.AddImage(name, null, new(Theme.Sizes.ButtonWidth, Theme.Sizes.ButtonHeight));
        felt.Node.Add(new LayoutElement { PreferredWidth = Theme.Sizes.ButtonWidth });
        felt.Node.Add(new ButtonClickSound());
        return (felt.Node, felt.AddCenteredRow(new Edges(SideMargin, SideMargin, 0, 2 * Thickness)));
    }

    internal static TextStyle StyleOn(ButtonKind kind) => kind switch
    {
        ButtonKind.Plain => Theme.PlainButtonText,
        ButtonKind.Harm => Theme.HarmButtonText,
        _ => Theme.ButtonText,
    };

    internal void SetLetters(float share)
    {
        for (int i = 0; i < Content.Node.Children.Count; i++)
            if (Content.Node.Children[i].Get<Label>() is { } label) label.Size = label.Style.Size * share;
    }

    protected override void OnCreate() => ShowKind();

    protected override void ShowState(ControlState state, bool instantly)
    {
        base.ShowState(state, instantly);
        ShowKind();
    }

    void ShowKind()
    {
        bool isGrey = LooksDisabled || State == ControlState.Disabled;
        string look = (isGrey ? "grey" : Kind.ToString().ToLowerInvariant()) + (IsSquare ? "_square" : "");
        if (Node.Get<Image>() is { } felt)
            (felt.Sprite, felt.Alpha) = (Art.Get($"ui/button_{look}"), IsTooDear && !isGrey ? HelpersUI.Dimmed : 1);
        Content.Node.GetOrAdd<CanvasGroup>().Alpha = isGrey && IsSquare ? 0.6f : 1;
        // The words stay legible: a price matters most to whoever can't pay it yet.
        var style = isGrey ? Theme.DisabledButtonText : IsTooDear ? Theme.PlainButtonText : StyleOn(Kind);
        foreach (string name in words)
        {
            if (Content.Node.Find(name)?.Get<Label>() is { } label)
                label.Style = style with { Size = label.Style.Size };
        }
    }
}

public static partial class Kit
{
    const float ButtonIcon = 100;

    public static KitButton AddMainButton(
        this IHasNode parent, string name, string key, Action? clicked = null, string? icon = null) =>
        parent.AddTextButton(name, ButtonKind.Main, key, clicked, icon);

    public static KitButton AddPlainButton(
        this IHasNode parent, string name, string key, Action? clicked = null, string? icon = null) =>
        parent.AddTextButton(name, ButtonKind.Plain, key, clicked, icon);

    /// <summary>A button with a caption, and perhaps an icon before it.</summary>
    public static KitButton AddTextButton(
        this IHasNode parent, string name, ButtonKind kind, string key, Action? clicked = null, string? icon = null)
    {
        var (felt, content) = KitButton.AddWideFelt(parent, name);
        if (icon != null) content.AddIcon("Icon", icon, ButtonIcon);
        content.AddPhrase("Text", key, KitButton.StyleOn(kind));
        return felt.Add(new KitButton { Kind = kind, Content = content, Wired = clicked });
    }

    /// <summary>A square button with an icon.</summary>
    public static KitButton AddIconButton(this IHasNode parent, string name, ButtonKind kind, string icon,
        Action? clicked = null, float size = Theme.Sizes.IconButton)
    {
        var felt = parent.AddImage(name, null, new(size));
        felt.Node.Add(new ButtonClickSound());
        var content = felt.AddCenteredRow(new Edges(0, 0, 0, 2 * KitButton.Thickness));
        var picture = content.AddIcon("Icon", icon, size * 0.7f);
        // The arrow points to where one has read from.
        if (icon == "back") picture.Turned();
        return felt.Node.Add(new KitButton { Kind = kind, Content = content, Wired = clicked, IsSquare = true });
    }

    /// <summary>The cross on the upper right corner of a paper or a panel's frame.</summary>
    public static KitButton AddCloseButton(this UIRect frame, Action? clicked = null)
    {
        var cross = frame.AddIconButton("Close", ButtonKind.Frame, "close", clicked, Theme.Sizes.Touch)
            .Pinned(Anchor.TopRight, -34, -30);
        cross.Node.Add(new WayOut());
        return cross;
    }
}
