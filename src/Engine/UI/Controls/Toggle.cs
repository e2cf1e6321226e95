namespace Purlpaws.Engine;

/// <summary>A switch: each click turns it on or off, and a double click counts as one.</summary>
public class Toggle : Control, IPointerClick
{
    bool isOn;
    Node? mark;
    double switchedAt = double.NegativeInfinity;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            SetSilently(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>The object that is shown while the toggle is on.</summary>
    public Node? Mark
    {
        get => mark;
        set
        {
            mark = value;
            if (value != null) value.Active = isOn;
        }
    }

    public event Action<bool>? Changed;

    /// <summary>Sets the state without raising events.</summary>
    public void SetSilently(bool value)
    {
        isOn = value;
        if (mark != null) mark.Active = value;
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (!IsActive || !IsUsable || DoublePress.IsSecond(switchedAt)) return;
        switchedAt = Time.Unscaled;
        IsOn = !isOn;
    }
}
