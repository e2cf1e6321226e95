namespace Purlpaws.Engine;

public class Button : Control, IPointerClick
{
    double switchedAt = double.NegativeInfinity;

    /// <summary>The listener that belongs to the template. It comes before those of <see cref="Clicked"/>, and stays
    /// when they are removed.</summary>
    public Action? Wired { get; set; }

    /// <summary>Raised by a click, for listeners that come and go.</summary>
    public event Action? Clicked;

    /// <summary>
    /// Raised by a click, for what always belongs to it, such as its sound. No other listener replaces or removes it.
    /// </summary>
    public event Action? Clicking;

    /// <summary>
    /// A click undoes the one before, or leads one step further, so that the two of a double click count as one.
    /// </summary>
    public bool IsSwitch { get; set; }

    /// <summary>Removes all listeners of <see cref="Clicked"/>.</summary>
    public void RemoveListeners() => Clicked = null;

    /// <summary>Raises the click, whether or not the button can be used.</summary>
    public void Click()
    {
        Clicking?.Invoke();
        Wired?.Invoke();
        Clicked?.Invoke();
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (!IsActive || !IsUsable || IsSwitch && DoublePress.IsSecond(switchedAt)) return;
        switchedAt = Time.Unscaled;
        Click();
    }
}
