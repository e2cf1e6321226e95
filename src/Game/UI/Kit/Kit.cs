namespace Purlpaws;

/// <summary>
/// What screens are made of; see the README beside this file. Every <c>Add…</c> hangs a new part below its parent and
/// returns it. Texts are given by their keys.
/// </summary>
public static partial class Kit
{
    /// <summary>Felt turns grey by itself; a tint would let the ground shine through.</summary>
    internal static readonly ControlLook FeltLook = NewLook(disabledTint: Color.White);

    /// <summary>Wires the theme into the engine's controls.</summary>
    public static void Use() => ControlLook.Theme = NewLook(disabledTint: new Color(0.8f, 0.78f, 0.8f, 0.75f));

    static ControlLook NewLook(Color disabledTint) => new()
    {
        HoveredSize = 1.04f,
        PressedSize = 0.93f,
        PressedTint = new Color(0.94f, 0.94f, 0.94f),
        DisabledTint = disabledTint,
    };

    /// <summary>A canvas that covers the screen, for the view that is added to it.</summary>
    /// <param name="joinsTop">It is a part of the popup on top, and has its order in that.</param>
    public static UIRect NewScreen(
        string name, string sortingLayer = DrawLayers.Popup, int sortingOrder = 0, bool joinsTop = false)
    {
        var screen = new Node(name).Add(new UIRect()).Fill();
        screen.Node.Layer = "UI";
        var canvas = screen.Node.Add(new Canvas { SortingLayer = sortingLayer, SortingOrder = sortingOrder });
        if (joinsTop) DrawLayers.Join(canvas);
        else if (sortingLayer == DrawLayers.Popup && sortingOrder >= 0) DrawLayers.Raise(canvas);
        return screen;
    }

    /// <summary>Dims what lies behind, and keeps touches and the back key from it.</summary>
    public static BgTransparencyAnimator AddBackdrop(this IHasNode parent, bool autoPlay = true, Color? colour = null)
    {
        var dim = parent.AddCover("Backdrop");
        dim.Color = colour ?? UIConfig.PopupBgDefault;
        return dim.Node.Add(new BgTransparencyAnimator { Target = dim, AutoPlay = autoPlay });
    }

    /// <summary>Keeps touches and the back key from what lies behind. It isn't seen until it gets a colour.</summary>
    public static Image AddCover(this IHasNode parent, string name = "Cover")
    {
        var cover = parent.AddImage(name, null).Fill();
        cover.Color = Color.White.WithAlpha(0);
        cover.Node.Add(new Cover());
        return cover;
    }

    /// <summary>Adds one of the pictures "ui/icon_…".</summary>
    public static Image AddIcon(this IHasNode parent, string name, string icon, float size) =>
        parent.AddOrnament(name, $"ui/icon_{icon}", new(size));

    /// <summary>The component of that type on the first object of that name below an element.</summary>
    /// <exception cref="InvalidOperationException">There is none: the template is at fault.</exception>
    public static T Part<T>(this IHasNode element, string name) where T : class =>
        element.Node.FindBelow(name)?.Get<T>()
        ?? throw new InvalidOperationException($"'{element.Node.Name}' has no {typeof(T).Name} called '{name}'");

    /// <summary>Switches an element off, until its view has a use for it.</summary>
    public static T Off<T>(this T element) where T : IHasNode
    {
        element.Node.Active = false;
        return element;
    }

    /// <summary>A picture that the pointer doesn't meet.</summary>
    internal static Image AddOrnament(this IHasNode parent, string name, string? art, Vector2 size = default)
    {
        var image = parent.AddImage(name, art == null ? null : Art.Get(art), size);
        image.CatchesTouches = false;
        return image;
    }

    /// <summary>The middle of an element, as a place on a canvas that covers the screen.</summary>
    internal static Vector2 MiddleOnScreen(this IHasNode element)
    {
        var node = element.Node;
        var middle = node.FromLocal(node.Rect?.Local.Center ?? default);
        return Camera.Showing(node) is { } camera ? camera.WorldToScreen(middle) - Screen.Size / 2 : middle;
    }
}
