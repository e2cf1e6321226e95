namespace Purlpaws.Engine;

/// <summary>Brings the pointer to the element under it, and knows which element is selected.</summary>
public static partial class UIEvents
{
    static readonly PointerEvent pointer = new();
    static bool enabled = true;

    /// <summary>Off, no element gets events and nothing counts as under the pointer.</summary>
    public static bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            if (!value) LetGo();
            enabled = value;
        }
    }

    /// <summary>
    /// Was the pointer over an element that catches touches when this frame began? Also true during a press that was
    /// meant for one that has just gone.
    /// </summary>
    public static bool IsPointerOver => pointer.Target != null || isStray;

    /// <summary>
    /// When the pointer was last pressed. What a click means was decided then, not when it is let go.
    /// </summary>
    public static double LastPress => lastPress;

    /// <summary>Since when the hand has been pressing again and again, anywhere, without a rest of a second.</summary>
    public static double BusySince { get; private set; }

    /// <summary>The same of the spot that was pressed last. A press counts even if no element heard it.</summary>
    public static double SpotBusySince { get; private set; }

    /// <summary>The press is the second of a double click, and was meant for what has just gone.</summary>
    public static bool IsPressStray => isStray;

    /// <summary>
    /// The last press has ended an <see cref="AnyPress"/>. On the board, it can only begin a drag or use a booster.
    /// </summary>
    public static bool IsPressUsed { get; private set; }

    /// <summary>The pointer is over a control that can be seen and used. The program shows a hand there.</summary>
    public static bool IsPointerOverControl =>
        Nearest<Control>(pointer.Target)?.Get<Control>() is { IsUsable: true } control
        && control.Look != ControlLook.None;

    /// <summary>How far the pressed pointer has to move before it drags, in units of the screen.</summary>
    public static float DragThreshold { get; set; } = DefaultThreshold;

    const float DefaultThreshold = 10;

    /// <summary>The element that has the keyboard; null for none.</summary>
    public static Node? Selected => selected.Alive();

    static Node? selected;
    static readonly List<AnyPress> awaiting = new();

    public static void Select(Node? element)
    {
        if (element == selected) return;
        var before = selected;
        selected = element;
        Send<ISelectable>(before, static it => it.OnDeselect());
        if (element == selected) Send<ISelectable>(element, static it => it.OnSelect());
    }

    internal static void Await(AnyPress press) => awaiting.Add(press);
    internal static void Forget(AnyPress press) => awaiting.Remove(press);

    internal static void Clear()
    {
        Forget();
        pointer.Target = null;
        pointer.Camera = null;
        pointer.Position = default;
        hovered = selected = reachable = met = null;
        lastPress = lastHeld = double.NegativeInfinity;
        isStray = IsPressUsed = false;
        awaiting.Clear();
        enabled = true;
        DragThreshold = DefaultThreshold;
    }
}
