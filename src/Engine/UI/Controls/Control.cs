using System.Collections;

namespace Purlpaws.Engine;

public enum ControlState { Normal, Pressed, Disabled }

/// <summary>What can be used with the pointer: it answers a press at once and shows when it can't be used.</summary>
public abstract class Control : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    bool interactable = true;
    bool pressed;
    float squeezeGoal = 1, squeezeSpeed;
    Routine? squeezing;
    (ControlState State, bool IsHovered)? shown;

    /// <summary>Whether the control can be used; if not, it looks disabled.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value) return;
            interactable = value;
            if (IsAttached) Refresh();
        }
    }

    /// <summary>The control can be used: its own switch is on, and so are those of all groups above it.</summary>
    public bool IsUsable => interactable && CanvasGroup.AllowsUse(Node);

    /// <summary>The image that shows the state; the one on the same object if none is given.</summary>
    public Image? Face { get; set; }

    /// <summary>How the control shows its state; the theme's way unless given.</summary>
    public ControlLook? Look { get; set; }

    public ControlState State =>
        !IsUsable ? ControlState.Disabled : pressed ? ControlState.Pressed : ControlState.Normal;

    public bool IsHovered { get; private set; }

    public virtual void OnPointerEnter(PointerEvent pointer)
    {
        IsHovered = true;
        Refresh();
    }

    public virtual void OnPointerExit(PointerEvent pointer)
    {
        IsHovered = false;
        Refresh();
    }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        pressed = true;
        Refresh();
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        pressed = false;
        Refresh();
    }

    /// <summary>Lets the control spring to a share of its size, on top of its own scale.</summary>
    public void SpringTo(float size, bool instantly = false)
    {
        squeezeGoal = size;
        if (!instantly && IsActive)
        {
            if (squeezing is not { IsDone: false }) squeezing = StartRoutine(Spring());
            return;
        }
        squeezing?.Stop();
        squeezeSpeed = 0;
        Node.Squeeze = size;
    }

    /// <summary>Called when the state changes, and at each switching on.</summary>
    protected virtual void ShowState(ControlState state, bool instantly) =>
        (Look ?? ControlLook.Theme).Show(this, state, instantly);

    protected override void OnEnable()
    {
        pressed = IsHovered = false;
        shown = null;
        Refresh();
    }

    protected override void OnDisable() => SpringTo(1, instantly: true);

    internal void Refresh()
    {
        var now = (State, IsHovered);
        if (now == shown || !IsActive) return;
        bool first = shown == null;
        shown = now;
        ShowState(now.State, first);
    }

    IEnumerator Spring()
    {
        const float stiffness = 1200, damping = 38, still = 0.001f;
        while (MathF.Abs(Node.Squeeze - squeezeGoal) > still || MathF.Abs(squeezeSpeed) > still)
        {
            squeezeSpeed += ((squeezeGoal - Node.Squeeze) * stiffness - squeezeSpeed * damping) * Time.UnscaledDelta;
            Node.Squeeze += squeezeSpeed * Time.UnscaledDelta;
            yield return null;
        }
        Node.Squeeze = squeezeGoal;
        squeezeSpeed = 0;
    }
}
