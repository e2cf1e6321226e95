namespace Purlpaws.Tools;

// All of it goes through the game's input, so it meets what a player would meet.
public static partial class Drive
{
    const int SwipeFrames = 4;

    /// <summary>0.15 s, as long as a person's click. What it meets can move or go meanwhile.</summary>
    public const int TapFrames = 9;

    /// <summary>Taps the element of that name, or at the end of a path such as "Panel/Close".</summary>
    /// <exception cref="InvalidOperationException">There is none, or a finger can't get at it.</exception>
    public static void Tap(string name)
    {
        var found = Nodes.All<UIRect>().Select(static rect => rect.Node)
            .Where(node => $"/{PathOf(node)}".EndsWith($"/{name}", StringComparison.Ordinal)).ToList();
        if (found.Count == 0) throw new InvalidOperationException($"Nothing on the screen is called '{name}'");
        // Of two popups with the same button, the player means the one in front.
        Tap(found.Find(CanTap) ?? found[0]);
    }

    /// <inheritdoc cref="Tap(string)" path="/exception"/>
    public static void Tap(IHasNode element)
    {
        var node = element.Node;
        if (!CanTap(node)) throw new InvalidOperationException($"'{PathOf(node)}' {WhyOutOfReach(node)}");
        TapAt(ScreenAreaOf(node).Center);
    }

    /// <summary>Whether a finger on the element's middle meets it, or the control that it is part of.</summary>
    public static bool CanTap(Node node) =>
        node.ActiveInHierarchy && UIEvents.ElementAt(ScreenAreaOf(node).Center) is { } met
        && (IsWithin(met, node) || met.Get<Control>() is { } control && node.GetAbove<Control>() == control);

    /// <param name="place">In units of the screen, from its lower left corner.</param>
    /// <param name="frames">How long it is pressed.</param>
    public static void TapAt(Vector2 place, int frames = TapFrames)
    {
        Input.FeedPress(true, place);
        for (int frame = 0; frame < frames; frame++) GameLoop.Step();
        Input.FeedPress(false, place);
        GameLoop.Step();
    }

    /// <summary>Swipes from one place of the screen to another.</summary>
    public static void Swipe(Vector2 from, Vector2 to, int frames = SwipeFrames)
    {
        Input.FeedPress(true, from);
        GameLoop.Step();
        for (int frame = 1; frame <= frames; frame++)
        {
            Input.FeedMove(Vector2.Lerp(from, to, (float)frame / frames));
            GameLoop.Step();
        }
        Input.FeedPress(false, to);
        GameLoop.Step();
    }

    /// <summary>Swipes from one cell of the board to another.</summary>
    public static void Swipe(int2 from, int2 to) => Swipe(PlaceOfCell(from), PlaceOfCell(to));

    public static void PressBack()
    {
        Input.FeedBack();
        GameLoop.Step();
    }

    /// <summary>The place of a board's cell on the screen.</summary>
    public static Vector2 PlaceOfCell(int2 cell) =>
        Core.Get<CameraManager>()!.board.WorldToScreen(Slot.GetSlot(cell)!.Node.Position);

    /// <summary>
    /// The place of an element's rectangle on the screen; <see cref="Area.None"/> if no camera shows it.
    /// </summary>
    public static Area ScreenAreaOf(Node node) => ToScreen(node, node.Rect?.Local ?? Area.None);

    /// <summary>The names from the root down, such as "ForceUpdatePopup/Window/Panel".</summary>
    public static string PathOf(Node node) => node.Parent is { } parent ? $"{PathOf(parent)}/{node.Name}" : node.Name;

    internal static Area ToScreen(Node node, Area local) => Camera.Showing(node) is { } camera
        ? Area.Between(camera.WorldToScreen(node.FromLocal(local.Min)), camera.WorldToScreen(node.FromLocal(local.Max)))
        : Area.None;

    static bool IsWithin(Node? node, Node outer) => node != null && (node == outer || IsWithin(node.Parent, outer));

    static string WhyOutOfReach(Node node)
    {
        if (!node.ActiveInHierarchy) return "is switched off";
        if (!UIEvents.Enabled) return "can't be tapped while input is off";
        if (Camera.Showing(node) == null) return "is shown by no camera";
        var middle = ScreenAreaOf(node).Center;
        if (!Area.Between(Vector2.Zero, Screen.Size).Contains(middle)) return $"lies outside the screen, at {middle}";
        return UIEvents.ElementAt(middle) is { } cover ? $"is covered by '{PathOf(cover)}'" : "catches no touches";
    }
}
