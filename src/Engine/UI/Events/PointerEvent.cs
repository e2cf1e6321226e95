namespace Purlpaws.Engine;

/// <summary>The pointer as an element hears of it. Positions are in units of the screen.</summary>
public sealed class PointerEvent
{
    internal PointerEvent() { }

    public Vector2 Position { get; internal set; }

    /// <summary>The movement since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The topmost element under the pointer.</summary>
    public Node? Target { get; internal set; }

    /// <summary>The camera that shows the target.</summary>
    public Camera? Camera { get; internal set; }

    public bool Dragging { get; internal set; }

    /// <summary>Does a drag wait for the threshold? Switch it off in
    /// <see cref="IPossibleDrag"/> to follow at once.</summary>
    public bool UsesThreshold { get; set; }
}
