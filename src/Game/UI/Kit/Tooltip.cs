namespace Purlpaws;

/// <summary>
/// A few words in a bubble that points at an element and stays on the screen. It goes at the next press or turn of the
/// wheel, or with its element.
/// </summary>
public sealed class Tooltip : Component
{
    const float MostWidth = 860, Distance = 44, ScreenMargin = 24;

    /// <summary>The tail keeps clear of the bubble's round corners.</summary>
    const float Corner = 90;

    internal static readonly Vector2 tailSize = new(64, 48);

    bool isLeaving;

    public required Node Target { get; init; }
    public required UIRect Bubble { get; init; }
    public required UIRect Tail { get; init; }
    public required AnyPress Press { get; init; }

    /// <param name="values">For the phrase's {0}, {1} …</param>
    public static Tooltip Show(IHasNode target, string key, params object?[] values)
    {
        var screen = Kit.NewScreen(nameof(Tooltip), DrawLayers.PopupTop);
        // Stands at the tail's tip, so that the bubble grows out of there.
        var tip = screen.AddRect("Tip");
        var bubble = tip.AddOrnament("Bubble", "ui/bubble");
        // Who clicks it away can't see what it covers.
        bubble.CatchesTouches = true;
        var column = bubble.MakeStack(Axis.Down, 0, new Edges(52, 52, 36, 44));
        var text = column.AddPhrase("Text", key, Theme.Tip);
        text.Say(key, values);
        text.Node.Add(new LayoutElement { PreferredWidth = Math.Min(text.Label!.PreferredWidth, MostWidth) });
        var tooltip = tip.Node.Add(new Tooltip
        {
            Target = target.Node,
            Bubble = bubble.Node.Rect!,
            Tail = tip.AddOrnament("Tail", "ui/bubble_tail", tailSize).Node.Rect!,
            Press = tip.Node.Add(new AnyPress()),
        });
        UILayout.RunNow(tooltip.Bubble);
        tooltip.Follow();
        tooltip.PopIn();
        return tooltip;
    }

    protected override void OnFrame()
    {
        if (Press.IsDone || Input.Wheel != Vector2.Zero || !Target.IsAlive() || !Target.ActiveInHierarchy) Hide();
        else Follow();
    }

    void Hide()
    {
        if (isLeaving || !this.IsAlive()) return;
        isLeaving = true;
        Bubble.Node.Get<Image>()!.CatchesTouches = false;
        this.PopOut().Completed(Node.Parent!.Destroy);
    }

    /// <summary>Where a bubble's tail ends, and where the bubble's middle stands from there.</summary>
    /// <param name="Side">1 above the element, -1 below it.</param>
    internal readonly record struct Place(Vector2 Tip, Vector2 Bubble, float Side);

    /// <summary>Places a bubble above the element, or below it where there is no room.</summary>
    internal static Place PlaceBeside(Node target, UIRect bubble)
    {
        var middle = target.MiddleOnScreen();
        float reach = (target.Rect?.Height ?? 0) * target.WorldScale.Y / 2;
        var room = Screen.Size / 2 - new Vector2(ScreenMargin);
        float side = middle.Y + reach + Distance + bubble.Height <= room.Y ? 1 : -1;
        float x = Math.Clamp(middle.X, Corner - room.X, room.X - Corner), half = bubble.Width / 2;
        return new Place(new Vector2(x, middle.Y + side * reach), new Vector2(
            Math.Clamp(x, half - room.X, room.X - half) - x, side * (Distance + bubble.Height / 2)), side);
    }

    /// <summary>The bubble's picture has its shadow below, so the tail reaches further in there.</summary>
    internal static float TailHeight(float side) => side * (Distance - tailSize.Y / 2 + (side > 0 ? 18 : 10));

    void Follow()
    {
        var place = PlaceBeside(Target, Bubble);
        Node.LocalPosition = place.Tip;
        Bubble.AnchoredPosition = place.Bubble;
        Tail.AnchoredPosition = new Vector2(0, TailHeight(place.Side));
        Tail.Node.LocalScale = new Vector2(1, place.Side);
    }
}
