namespace Purlpaws.Engine;

/// <summary>A value that is dragged along the width of its rectangle.</summary>
public class Slider : Control, IPossibleDrag, IDrag
{
    float min, max = 1, value;
    bool wholeNumbers;
    UIRect? filled, handle;

    public float Min { get => min; set => SetRange(value, max); }
    public float Max { get => max; set => SetRange(min, value); }

    public bool WholeNumbers
    {
        get => wholeNumbers;
        set
        {
            wholeNumbers = value;
            Value = this.value;
        }
    }

    public float Value
    {
        get => value;
        set
        {
            float before = this.value;
            SetSilently(value);
            if (this.value != before) Changed?.Invoke(this.value);
        }
    }

    /// <summary>Where the value lies between the ends, from 0 to 1.</summary>
    public float Share => max > min ? (value - min) / (max - min) : 0;

    /// <summary>A direct child of the slider's object, which reaches from the left end to the value.</summary>
    public UIRect? Filled { get => filled; set => Show(filled = value, handle); }

    /// <summary>A direct child of the slider's object, which stands at the value.</summary>
    public UIRect? Handle { get => handle; set => Show(filled, handle = value); }

    public event Action<float>? Changed;

    /// <summary>Sets the value without raising events.</summary>
    public void SetSilently(float newValue)
    {
        if (float.IsNaN(newValue)) return;
        if (wholeNumbers) newValue = MathF.Round(newValue);
        value = Math.Clamp(newValue, min, Math.Max(min, max));
        Show(filled, handle);
    }

    public virtual void OnPossibleDrag(PointerEvent pointer)
    {
        pointer.UsesThreshold = false;
        Follow(pointer);
    }

    public virtual void OnDrag(PointerEvent pointer) => Follow(pointer);

    void Follow(PointerEvent pointer)
    {
        if (!IsUsable || Node.Rect is not { Width: > 0 } rect || !rect.TryFromScreen(pointer.Position, out var point))
            return;
        Value = min + (max - min) * Math.Clamp((point.X - rect.Local.Left) / rect.Width, 0, 1);
    }

    void SetRange(float newMin, float newMax)
    {
        (min, max) = (newMin, newMax);
        Value = value;
    }

    void Show(UIRect? fill, UIRect? knob)
    {
        if (fill != null)
        {
            fill.AnchorMin = fill.AnchorMin with { X = 0 };
            fill.AnchorMax = fill.AnchorMax with { X = Share };
        }
        if (knob == null) return;
        knob.AnchorMin = knob.AnchorMin with { X = Share };
        knob.AnchorMax = knob.AnchorMax with { X = Share };
    }
}
