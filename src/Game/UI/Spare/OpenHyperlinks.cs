namespace Purlpaws;

/// <summary>Opens the links in the label beside it. <see cref="Device.Open"/> takes only web addresses.</summary>
public sealed class OpenHyperlinks : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer) => OpenLinkUnder(pointer, Node.Get<Label>());

    internal static void OpenLinkUnder(PointerEvent pointer, Label? label)
    {
        if (pointer.Camera is { } camera && label?.LinkAt(pointer.Position, camera) is { } link) WebPage.Open(link);
    }

    protected override void OnCreate() => Node.Get<Label>()?.CatchesTouches = true;
}

/// <summary>Opens the links in all labels of the scroll view on the same object. A drag opens nothing.</summary>
public sealed class OpenHyperlinksMultiple : Component, IPossibleDrag, IDrag, IPointerClick
{
    const float DRAG_LENGTH_THRESHOLD = 35;

    float _dragLength;

    public required IReadOnlyList<Label> _texts { get; init; }

    /// <summary>Each press is measured anew, or scrolling would spoil a later tap.</summary>
    public void OnPossibleDrag(PointerEvent pointer) => _dragLength = 0;

    public void OnDrag(PointerEvent pointer) => _dragLength += pointer.Delta.Length();

    public void OnPointerClick(PointerEvent pointer)
    {
        if (_dragLength > DRAG_LENGTH_THRESHOLD) return;
        foreach (var label in _texts) OpenHyperlinks.OpenLinkUnder(pointer, label);
    }
}
