namespace Purlpaws.Engine;

// What a component can hear of the pointer. A call goes to the topmost element under the pointer, or to the nearest
// object above it that has a component for it; enter and exit go to all objects above it as well.

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

public interface IPointerUp
{
    /// <summary>
    /// Called at the end of a press, wherever the pointer is by then, and when something else takes over the drag.
    /// </summary>
    void OnPointerUp(PointerEvent pointer);
}

public interface IPointerClick
{
    /// <summary>Pressed and released on the same element. After a drag of the element's own,
    /// <see cref="PointerEvent.Dragging"/> is set.</summary>
    void OnPointerClick(PointerEvent pointer);
}

public interface IPossibleDrag
{
    /// <summary>The pointer went down on the element that would get the drag, or on something in it.</summary>
    void OnPossibleDrag(PointerEvent pointer);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent pointer);
}

/// <summary>Makes its element the one that is dragged; without it there is no begin and no end either.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}

public interface IEndDrag
{
    void OnEndDrag(PointerEvent pointer);
}

public interface IWheel
{
    /// <param name="notches">As in <see cref="Input.Wheel"/>.</param>
    void OnWheel(Vector2 notches);
}

/// <summary>Told when the element becomes the selected one, and when it no longer is.</summary>
public interface ISelectable
{
    void OnSelect();
    void OnDeselect();
}

/// <summary>Something that decides for everything below it whether the pointer meets it: a mask, a group.</summary>
interface ITouchFilter
{
    bool LetsTouch(Vector2 worldPoint);
}
