namespace Purlpaws;

/// <summary>
/// A place on the wheel that opens the pattern shop. A drag on it turns the wheel. The wheel has none yet.
/// </summary>
public sealed class KnittingPatternsButton : Component, IPointerClick, IBeginDrag, IDrag, IEndDrag
{
    ScrollView? _parentScroll;

    public Action? OnClick { get; set; }
    public bool IsEnabledInput { get; set; } = true;

    public void OnPointerClick(PointerEvent pointer) => OnClick?.Invoke();
    public void OnBeginDrag(PointerEvent pointer) =>
        (_parentScroll = Node.GetAbove<ScrollView>())?.OnBeginDrag(pointer);
    public void OnDrag(PointerEvent pointer) => _parentScroll?.OnDrag(pointer);
    public void OnEndDrag(PointerEvent pointer) => _parentScroll?.OnEndDrag(pointer);
}
