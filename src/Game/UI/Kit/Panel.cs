namespace Purlpaws;

/// <summary>
/// A sheet of paper under a ribbon, as high as what it holds. What is added to it goes into its <see cref="Body"/>.
/// </summary>
public sealed class Panel : IHasNode
{
    internal const float BelowRibbon = 140;

    const float BesideRibbon = 112, BelowButtons = 76;

    Stack? buttons;

    internal Panel(IHasNode parent, string name, string titleKey)
    {
        const float margin = Theme.Sizes.PanelMargin;
        Frame = parent.AddRect(name, new(Theme.Sizes.PanelWidth, 0));
        Frame.MakeStack(Axis.Down, Theme.Space.Large, new Edges(margin, margin, BelowRibbon, BelowButtons));
        Frame.Node.GetOrAdd<SizeFitter>().Width = false;
        Frame.AddPaper("Sheet", default).Pinned(Anchor.Center).Fill();

        // Its width counts from the panel's, and follows that.
        var ribbon = Frame.AddRibbon("Title", titleKey, -2 * BesideRibbon).Pinned(Anchor.Top, 0, -10).Node.Rect!;
        (ribbon.AnchorMin, ribbon.AnchorMax) = (Anchor.TopLeft, Anchor.TopRight);
        Title = ribbon.Part<TextProxy>("Words");
        Body = Frame.AddColumn("Body", Theme.Space.Normal).FullWidth();
    }

    /// <summary>The whole panel: place it by this, and pin things to this.</summary>
    public UIRect Frame { get; }

    public TextProxy Title { get; }
    public Stack Body { get; }

    /// <summary>The row at the foot. The main button comes last.</summary>
    public Stack Buttons => buttons ??= Frame.AddRow("Buttons", Theme.Space.Normal);

    Node IHasNode.Node => Body.Node;

    /// <summary>Draws the panel together when its buttons have had their turn.</summary>
    public void CloseButtonsGap() => SetButtonsRoom(-Theme.Space.Large, Theme.Motion.Slow);

    /// <summary>Leaves out the room for buttons until they come: see <see cref="OpenButtonsGap"/>.</summary>
    public void StartWithoutButtons() => SetButtonsRoom(-Theme.Space.Large, 0);

    public void OpenButtonsGap() => SetButtonsRoom(Theme.Sizes.ButtonHeight, Theme.Motion.Slow);

    void SetButtonsRoom(float height, float seconds) => SetRoom(Buttons.Node, height, seconds);

    /// <summary>Makes a row of a panel that high, whatever it holds.</summary>
    internal static void SetRoom(Node row, float height, float seconds)
    {
        row.Get<SizeFitter>()!.Height = false;
        if (seconds == 0) row.Rect!.Height = height;
        else Tweens.Value(row.Rect!.Height, height, seconds, now => row.Rect.Height = now).LivingWith(row);
    }
}

public static partial class Kit
{
    const float RibbonHeight = 200, RibbonTail = 130;
    const float ShadowReach = 48, ShadowDrop = 20;

    public static Panel AddPanel(this IHasNode parent, string name, string titleKey) => new(parent, name, titleKey);

    /// <summary>Paper of a fixed size with a stitched edge, for what is placed by hand.</summary>
    public static UIRect AddPaper(this IHasNode parent, string name, Vector2 size)
    {
        var sheet = parent.AddRect(name, size);
        sheet.AddOrnament("Shadow", "ui/shadow")
            .Fill(new Edges(-ShadowReach, -ShadowReach, ShadowDrop - ShadowReach, -ShadowDrop - ShadowReach));
        // Its stitches would be squashed to dots down the sides of a low one.
        sheet.AddImage("Paper", Art.Get(size.Y is > 0 and < 600 ? "ui/panel_low" : "ui/panel")).Fill();
        return sheet;
    }

    /// <summary>A slip of paper with an icon beside a few words, the part "Text"; more can be added below.</summary>
    public static Stack AddNote(this IHasNode parent, string name, string icon)
    {
        var note = parent.AddRect(name, new(Theme.Sizes.PanelWidth, 0))
            .MakeStack(Axis.Down, Theme.Space.Normal, Theme.Sizes.PanelMargin);
        note.Node.GetOrAdd<SizeFitter>().Width = false;
        note.AddPaper("Sheet", default).Pinned(Anchor.Center).Fill();
        note.AddMessage(icon);
        return note;
    }

    /// <summary>An icon beside a few words, the part "Text".</summary>
    public static void AddMessage(this IHasNode parent, string icon)
    {
        var row = parent.AddRow("Message", Theme.Space.Normal).FullWidth();
        var picture = row.AddRect("Place", new(Theme.Sizes.Touch)).AddIcon("Icon", icon, Theme.Sizes.Touch);
        picture.KeepTo(row.AddColumn("Lines").FullWidth().AddText("Text", "", Theme.Text));
    }

    /// <summary>A title; its text is the part "Words".</summary>
    public static Image AddRibbon(this IHasNode parent, string name, string key, float width)
    {
        var ribbon = parent.AddImage(name, Art.Get("ui/ribbon"), new(width, RibbonHeight));
        ribbon.AddPhrase("Words", key, Theme.Title, Vector2.Zero).Fill(new Edges(RibbonTail, RibbonTail, 31, 61));
        return ribbon;
    }

    /// <summary>A field of a fixed size let into the paper.</summary>
    public static Image AddInset(this IHasNode parent, string name, Vector2 size) =>
        parent.AddImage(name, Art.Get("ui/panel_inset"), size);

    /// <summary>A column on a field let into the paper. Cards in one row are equally wide.</summary>
    public static Stack AddCard(this IHasNode parent, string name) =>
        parent.AddInset(name, default).MakeStack(Axis.Down, Theme.Space.Small, Theme.Space.Normal).FullWidth();
}
