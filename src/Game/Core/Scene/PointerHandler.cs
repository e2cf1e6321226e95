namespace Purlpaws;

/// <summary>Hands the pointer's moves on an element to whoever wants them.</summary>
public sealed class PointerHandler : Component, IPointerDown, IPointerUp, IDrag
{
    public Action<PointerEvent>? onPointerDown, onPointerUp, onDrag;

    public void OnPointerDown(PointerEvent pointer) => onPointerDown?.Invoke(pointer);
    public void OnPointerUp(PointerEvent pointer) => onPointerUp?.Invoke(pointer);
    public void OnDrag(PointerEvent pointer) => onDrag?.Invoke(pointer);
}

/// <summary>Something in the world that can be tapped; whoever looks what lies under the pointer calls it.</summary>
public sealed class ColliderClickHandler : Component
{
    public event Action? onClick;

    public void OnClick() => onClick.SafeInvoke();

    protected override void OnCall(string operation, object? with)
    {
        if (operation == nameof(OnClick)) OnClick();
    }
}
