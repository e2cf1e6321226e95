namespace Purlpaws.Engine;

public static partial class UIEvents
{
    // From press to release: who heard the press, who will hear the click, who would be dragged.
    static Node? pressed, clicked, dragged;
    static Node? hovered;

    // What a press would reach now, and since when; and what the last press met, where and when.
    static Node? reachable, met;
    static bool isStray;
    static double reachableSince, lastPress = double.NegativeInfinity;
    static Vector2 lastPlace, reachablePlace;

    /// <summary>Seconds without a press after which a hand has rested.</summary>
    const double Rest = 1;

    // The hand goes on pressing also while no element hears it.
    static double lastHeld;
    static Vector2 downPlace;

    internal static void Step()
    {
        if (Input.Held) NoteHand();
        if (!enabled) return;
        pointer.Delta = Input.Position - pointer.Position;
        pointer.Position = Input.Position;
        pointer.Target = Search(pointer.Position, null, out var camera) ?? SceneryBeside(pointer.Position, out camera);
        pointer.Camera = camera;
        isStray &= Input.Held || Input.WentUp;
        NoteReachable();

        Hover(pointer.Target);
        if (Input.WentDown) Press();
        if (dragged != null && pointer.Delta != Vector2.Zero) Drag();
        if (Input.IsPressLost) clicked = null;
        if (Input.WentUp) Release();
        if (Input.Wheel != Vector2.Zero && !Input.Held)
            Send<IWheel>(Nearest<IWheel>(pointer.Target), static it => it.OnWheel(Input.Wheel));
    }

    static void NoteHand()
    {
        bool hasRested = Time.Unscaled - lastHeld >= Rest;
        lastHeld = Time.Unscaled;
        if (hasRested) BusySince = Time.Unscaled;
        if (!Input.WentDown) return;
        bool isElsewhere = Vector2.Distance(Input.Position, downPlace) >= DoublePress.Spot;
        if (hasRested || isElsewhere) SpotBusySince = Time.Unscaled;
        downPlace = Input.Position;
    }

    /// <summary>A button that still moves has not come to its place yet, nor has one that can't be seen.</summary>
    static void NoteReachable()
    {
        var now = ReachedBy(pointer.Target);
        var place = now?.Position ?? default;
        if (now == reachable && place == reachablePlace && (now == null || !CanvasGroup.Hides(now))) return;
        (reachable, reachablePlace, reachableSince) = (now, place, Time.Unscaled);
    }

    static void Press()
    {
        Forget();
        pointer.PressPosition = pointer.Position;
        pointer.Delta = Vector2.Zero;
        pointer.UsesThreshold = true;
        IsPressUsed = awaiting.RemoveAll(static press => press.Hear(reachable)) > 0;

        var target = pointer.Target;
        dragged = Nearest<IDrag>(target);
        isStray = !IsMeant();
        if (!isStray)
        {
            if (selected != null && (target == null || !target.IsWithin(selected))) Select(null);
            pressed = Nearest<IPointerDown>(target) ?? Nearest<IPointerUp>(target);
            clicked = met = reachable;
        }
        Send<IPointerDown>(pressed, static it => it.OnPointerDown(pointer));
        Send<IPossibleDrag>(dragged, static it => it.OnPossibleDrag(pointer));
    }

    /// <summary>
    /// The second press of a double click was meant for what the first one met, not for what has just come to its
    /// place. If what the first one met is still there, the pointer has moved on to a neighbour.
    /// </summary>
    static bool IsMeant()
    {
        bool isSecond =
            DoublePress.IsSecond(lastPress) && Vector2.Distance(pointer.Position, lastPlace) < DoublePress.Spot;
        bool isMeant = !isSecond || reachable == met || !DoublePress.IsSecond(reachableSince)
            || ReachedBy(Search(lastPlace, null, out _)) == met;
        (lastPlace, lastPress) = (pointer.Position, Time.Unscaled);
        return isMeant;
    }

    static Node? ReachedBy(Node? target) => Nearest<IPointerClick>(target) ?? target;

    static void Drag()
    {
        if (!pointer.Dragging)
        {
            float moved = Vector2.Distance(pointer.Position, pointer.PressPosition);
            if (pointer.UsesThreshold && moved < DragThreshold) return;
            pointer.Dragging = true;
            Send<IBeginDrag>(dragged, static it => it.OnBeginDrag(pointer));
            GiveUpPress();
        }
        Send<IDrag>(dragged, static it => it.OnDrag(pointer));
    }

    /// <summary>A button in a list that begins to scroll is let go and never clicked.</summary>
    static void GiveUpPress()
    {
        if (clicked != dragged) clicked = null;
        if (pressed == dragged) return;
        var released = pressed;
        pressed = null;
        Send<IPointerUp>(released, static it => it.OnPointerUp(pointer));
    }

    static void Release()
    {
        var (up, click, drag) = (pressed, clicked, pointer.Dragging ? dragged : null);
        pressed = clicked = dragged = null;

        Send<IPointerUp>(up, static it => it.OnPointerUp(pointer));
        if (click != null && IsStillOn(click))
            Send<IPointerClick>(click, static it => it.OnPointerClick(pointer));
        Send<IEndDrag>(drag, static it => it.OnEndDrag(pointer));
        pointer.Dragging = false;
    }

    /// <summary>
    /// A pressed card shrinks, which can bring a button of its own under a finger that hasn't moved. The card is meant.
    /// </summary>
    static bool IsStillOn(Node click)
    {
        var now = Nearest<IPointerClick>(pointer.Target);
        return now == click || click.Squeeze != 1 && now?.IsWithin(click) == true
            && Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold;
    }

    /// <summary>Ends whatever the pointer is doing, without a click.</summary>
    static void LetGo()
    {
        clicked = null;
        Release();
        Hover(null);
        pointer.Target = null;
        pointer.Camera = null;
    }

    static void Forget()
    {
        pressed = clicked = dragged = null;
        pointer.Dragging = false;
    }

    /// <summary>An element counts as entered as long as the pointer is on it or on something in it.</summary>
    static void Hover(Node? target)
    {
        if (target == hovered) return;
        var before = hovered;
        hovered = target;
        for (var node = before; node != null; node = node.Parent)
            if (target == null || !target.IsWithin(node))
                Send<IPointerExit>(node, static it => it.OnPointerExit(pointer));
        for (var node = target; node != null; node = node.Parent)
            if (before == null || !before.IsWithin(node))
                Send<IPointerEnter>(node, static it => it.OnPointerEnter(pointer));
    }

    /// <summary>The nearest object, from the element up, that has a switched-on component of the type.</summary>
    static Node? Nearest<T>(Node? from) where T : class
    {
        for (var node = from; node != null; node = node.Parent)
        {
            var components = node.Components;
            for (int i = 0; i < components.Count; i++)
                if (components[i] is T && components[i].IsActive) return node;
        }
        return null;
    }

    static void Send<T>(Node? node, Action<T> call) where T : class
    {
        if (!node.IsAlive()) return;
        var listeners = Scratch<Component>.Take();
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T) listeners.Add(components[i]);
        foreach (var component in listeners)
            if (component.IsActive) Guard.Run((T)(object)component, call);
        Scratch<Component>.Return(listeners);
    }
}
