/*
 * Keeps a pool of views of one type below one node, so that lists can reuse them rather than build
 * new ones. Init gathers the views that are already there, and GetItem hands one out by index,
 * making it from the template where the slot is empty or its view is gone. Callers hide
 * everything, then fetch and show what they need.
 */
namespace Purlpaws.MonthlyCollection.Views;

/// <summary>Views below one object, which are used again and again.</summary>
public abstract class BaseItemsContainer<T> : Component where T : Component
{
    const int DEFAULT_RESIZE_VALUE = 3;

    bool _isInited;
    T?[] _infoItemViews = [];

    public event Action<T>? OnNewItemAdded;

    /// <summary>Makes a view when there are too few.</summary>
    public required Template ItemTemplate { get; init; }

    public int ResizeValue => DEFAULT_RESIZE_VALUE;
    /// <summary>
    /// Slots can be null after growth, and growth replaces the array, so a list that was read
    /// earlier no longer follows the pool.
    /// </summary>
    public IReadOnlyList<T?> InfoItemViews => _infoItemViews;
    public Node Container => Node;

    public void Init()
    {
        if (_isInited) return;
        _infoItemViews = [.. Container.GetAllBelow<T>(inactive: true)];
        _isInited = true;
    }

    public void HideAll()
    {
        for (int i = 0; i < _infoItemViews.Length; i++) SetItemVisibleState(GetItem(i), false);
    }

    public void SetItemVisibleState(T? item, bool isVisible)
    {
        if (item == null) GameLogger.Error("Item is null!");
        else item.Node.Active = isVisible;
    }

    public T? GetItem(int index)
    {
        if (index < 0)
        {
            GameLogger.Error("Index is incorrect!");
            return null;
        }
        // Growing by at least ResizeValue avoids a copy per item: with 4 slots, index 4 gives
        // max(7, 5) = 7, and index 9 gives max(7, 10) = 10.
        if (index >= _infoItemViews.Length)
            Array.Resize(ref _infoItemViews, Math.Max(_infoItemViews.Length + ResizeValue, index + 1));
        // A destroyed view counts as an empty slot and is replaced below.
        if (_infoItemViews[index].Alive() is { } item) return item;

        item = _infoItemViews[index] = CreateNewItem();
        OnNewItemAdded.SafeInvoke(item);
        return item;
    }

    public T? GetDefaultItem() => GetItem(0);

    protected T CreateNewItem() => ItemTemplate.Create(Container).Get<T>()!;
}
