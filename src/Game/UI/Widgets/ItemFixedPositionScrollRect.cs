namespace Purlpaws;

/// <summary>One of the slots between which a <see cref="ItemFixedPositionScrollRect{T, TSlot}"/> chooses.</summary>
public interface IFixedPositionSlot : IHasNode
{
    void SetScale(float scale);
    void SetAlpha(float alpha);

    /// <summary>Moves the pictures within the slot.</summary>
    void SetChildrenLocalPosition(float x, float y);
}

/// <summary>
/// A row of overlapping slots, one for each value. The one in front is the chosen value; the row always comes to rest
/// with one in front.
/// </summary>
/// <typeparam name="T">What a slot stands for.</typeparam>
/// <typeparam name="TSlot">The slots: components on the content's children.</typeparam>
public abstract class ItemFixedPositionScrollRect<T, TSlot> : ScrollView, IPointerClick, IPointerDown, IPointerUp
    where T : class
    where TSlot : class, IFixedPositionSlot
{
    const float SlowEnoughToSnap = 100, Still = 0.03f;
    const float SmoothSpeed = 660, SnapTime = 0.2f;

    // The curves count in hundreds of units.
    const float CurveUnit = 100;

    readonly List<TSlot> _allChildren = new();
    readonly List<TSlot> _children = new();
    readonly Dictionary<TSlot, T> _itemBySlot = new();
    readonly List<Node> hits = new();
    T? _selectedItem;
    float _halfItemWidth, _distanceBetweenCenters, wheelTurn, goalX;
    bool _needCorrection;
    Tween? _tween;

    protected ItemFixedPositionScrollRect() => (Horizontal, Vertical) = (true, false);

    /// <summary>The space between neighbours. It is negative, because they overlap.</summary>
    public int _spacingBetweenItems { get; init; } = -150;

    public event Action<T?>? SelectedItemChanged;
    public event Action<TSlot>? onItemClick;
    public event Action? onPointerDown;
    public event Action? onPointerUp;
    public event Action? onWheel;

    public T? SelectedItem
    {
        get => _selectedItem;
        set
        {
            if (_selectedItem == value) return;
            _selectedItem = value;
            OnSelectedItemChanged(value);
        }
    }

    /// <summary>The size of a slot by its distance from the front.</summary>
    protected abstract Curve ScaleCurve { get; }
    protected abstract Curve OffsetCurve { get; }
    protected abstract Curve AlphaCurve { get; }

    /// <summary>Gives each value a slot. Nothing is chosen yet.</summary>
    public void Init(IReadOnlyList<T> values)
    {
        StopScrolling();
        CollectSlots();
        if (values.Count > _allChildren.Count)
            EngineLog.Error($"{this}: {values.Count} values, but only {_allChildren.Count} slots");

        _children.Clear();
        _itemBySlot.Clear();
        float width = _allChildren.Count > 0 ? _allChildren[0].Node.Rect!.Width : 0;
        _halfItemWidth = width / 2;
        _distanceBetweenCenters = _spacingBetweenItems + (int)width;
        for (int i = 0; i < _allChildren.Count; i++)
        {
            var slot = _allChildren[i];
            slot.Node.Active = i < values.Count;
            if (i >= values.Count) continue;
            slot.Node.Rect!.HangAt(Anchor.Left, new Vector2(_halfItemWidth + i * _distanceBetweenCenters, 0));
            _itemBySlot[slot] = values[i];
            _children.Add(slot);
        }

        Content.Width = _children.Count == 0 ? 0 : _children.Count * _distanceBetweenCenters - _spacingBetweenItems;
        if (_children.Count == 0) SelectedItem = null;
        else Content.Height = _children[0].Node.Rect!.Height;
    }

    /// <summary>Brings the slot at that place from the left to the front.</summary>
    public void SelectItemByIndex(int index, bool smooth)
    {
        if (index >= 0 && index < _children.Count) SelectItem(_allChildren[index], smooth);
    }

    public void SelectItem(TSlot slot, bool smooth) =>
        ScrollToPosition(new Vector2(_halfItemWidth - PlaceOf(slot), 0), smooth);

    public override void OnBeginDrag(PointerEvent pointer)
    {
        StopScrolling();
        base.OnBeginDrag(pointer);
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        base.OnEndDrag(pointer);
        _needCorrection = true;
    }

    /// <summary>A notch brings the neighbour to the front.</summary>
    public override void OnWheel(Vector2 notches)
    {
        wheelTurn += notches.X - notches.Y;
        int steps = (int)wheelTurn;
        if (steps == 0 || _children.Count == 0) return;
        onWheel.SafeInvoke();
        wheelTurn -= steps;
        // Counted from where the row is heading, or a quick turn would lose most of its notches.
        float from = _tween is { IsPlaying: true } ? goalX : Content.AnchoredPosition.X;
        int front = (int)MathF.Round(-from / _distanceBetweenCenters);
        SelectItemByIndex(Math.Clamp(front + steps, 0, _children.Count - 1), smooth: false);
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.Dragging) return;
        UIEvents.ElementsAt(pointer.Position, hits);
        foreach (var hit in hits)
        {
            if (_children.Find(slot => hit.IsWithin(slot.Node)) is not { } slot) continue;
            SelectItem(slot, smooth: false);
            onItemClick.SafeInvoke(slot);
            return;
        }
    }

    public void OnPointerDown(PointerEvent pointer) => onPointerDown.SafeInvoke();
    public void OnPointerUp(PointerEvent pointer) => onPointerUp.SafeInvoke();

    protected virtual void OnSelectedItemChanged(T? value) => SelectedItemChanged?.Invoke(value);

    protected override void OnFrame()
    {
        base.OnFrame();
        if (_children.Count == 0) return;
        if (_needCorrection && MathF.Abs(Velocity.X) < SlowEnoughToSnap) Snap();
        if (Velocity.Length() >= Still) FollowContent();
    }

    void CollectSlots()
    {
        if (_allChildren.Count > 0) return;
        foreach (var child in Content.Node.Children)
            if (child.Get<TSlot>() is { } slot) _allChildren.Add(slot);
    }

    void Snap()
    {
        float last = (_children.Count - 1) * _distanceBetweenCenters;
        float place = Math.Clamp(Content.AnchoredPosition.X, -last, 0);
        float nearest = MathF.Round(place / _distanceBetweenCenters) * _distanceBetweenCenters;
        ScrollToPosition(Content.AnchoredPosition with { X = nearest }, smooth: false);
    }

    /// <param name="smooth">At an even speed; else in a moment, however far it is.</param>
    public void ScrollToPosition(Vector2 target, bool smooth)
    {
        _tween?.Kill();
        _needCorrection = false;
        goalX = target.X;
        Inertia = false;
        Velocity = Vector2.Zero;
        // The scroll rect has pulled meanwhile, and its speed would carry the row on.
        _tween = Content.SlideTo(target, SnapTime).Stepped(FollowContent)
            .Completed(() => (Inertia, Velocity) = (true, Vector2.Zero));
        if (smooth) _tween.AtSpeed(SmoothSpeed);
    }

    void StopScrolling()
    {
        _tween?.Kill();
        Inertia = true;
    }

    void FollowContent()
    {
        ScaleAndSortItems();
        if (_children.Count > 0) SelectedItem = _itemBySlot[_children[^1]];
    }

    /// <summary>Sizes the slots by their distance from the front, the nearest on top.</summary>
    public void ScaleAndSortItems()
    {
        foreach (var slot in _children) slot.SetScale(ScaleCurve.At(MathF.Abs(DistanceOf(slot))));
        _children.Sort(static (a, b) => a.Node.LocalScale.X.CompareTo(b.Node.LocalScale.X));
        foreach (var slot in _children)
        {
            float distance = DistanceOf(slot);
            slot.Node.MoveLast();
            slot.SetChildrenLocalPosition(OffsetCurve.At(distance) * CurveUnit, 0);
            slot.SetAlpha(AlphaCurve.At(distance));
        }
    }

    float PlaceOf(TSlot slot) => slot.Node.Rect!.AnchoredPosition.X;

    float DistanceOf(TSlot slot) => (_halfItemWidth - PlaceOf(slot) - Content.AnchoredPosition.X) / CurveUnit;
}
