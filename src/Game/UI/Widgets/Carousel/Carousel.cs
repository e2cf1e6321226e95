/*
 * Fills a scroll view with pooled thumbnails, keeping _items in the order of display and
 * _selectedItems in the order of checking. Setup empties the strip, adds the new items and
 * requests a scroll, which OnFrame carries out. A click comes from the view through its
 * CarouselItem to ItemOnItemClicked, which may wait for the item's answer before it changes the
 * selection. Select and Deselect change an entry's mark and the list together, so that the two
 * agree.
 */
using Purlpaws.Pooling;

namespace Purlpaws;

/// <summary>
/// A strip of thumbnails to choose from. It keeps the number of checked ones between a minimum and a maximum. A click
/// asks its item first; a check too many takes the oldest one away unasked.
/// </summary>
public class Carousel<T> : Component where T : class, ICarouselActionsHolder
{
    protected readonly List<CarouselItem<T>> _items = new();

    /// <summary>The oldest check first.</summary>
    protected readonly List<CarouselItem<T>> _selectedItems = new();

    bool _needUpdateScroll = true;

    public required ScrollView _scroll { get; init; }

    public int MaxCheckedItemsCount { get; set; }
    public int MinCheckedItemsCount { get; set; }

    public IEnumerable<T> Items => _items.Select(static item => item.Item).OfType<T>();
    public IEnumerable<T> SelectedItems => _selectedItems.Select(static item => item.Item).OfType<T>();

    UIRect _content => _scroll.Content;
    /// <summary>
    /// The scroll position runs from 0 to 1, and an Arabic strip begins at the far end.
    /// </summary>
    static float FirstPosition => LocalizationAssistant.IsArabic ? 1 : 0;

    public virtual void Setup(
        IEnumerable<T> items, int minCheckedItemsCount, int maxCheckedItemsCount, IReadOnlyCollection<T>? selectedItems)
    {
        int count = selectedItems?.Count ?? 0;
        // No selection counts as 0, which passes only if the minimum allows it. The check comes
        // before any change, so a refused call leaves the present strip as it was.
        if (count < minCheckedItemsCount || count > maxCheckedItemsCount)
        {
            throw new ArgumentException("You should specify selectedItems with a count in a range between "
                + "minCheckedItemsCount and maxCheckedItemsCount");
        }
        MinCheckedItemsCount = minCheckedItemsCount;
        Setup(items, maxCheckedItemsCount, selectedItems);
    }

    /// <summary>
    /// Leaves MinCheckedItemsCount as it is, and doesn't hold the selection against either limit.
    /// </summary>
    public virtual void Setup(IEnumerable<T> items, int maxCheckedItemsCount, IReadOnlyCollection<T>? selectedItems)
    {
        MaxCheckedItemsCount = maxCheckedItemsCount;
        ClearItems();
        AddItems(items, selectedItems);
        ScrollToFirstSelected();
    }

    /// <param name="selectedItems">These start checked, whatever the maximum.</param>
    public virtual void AddItems(IEnumerable<T> items, IReadOnlyCollection<T>? selectedItems = null)
    {
        foreach (var item in items)
        {
            var view = GenerateCarouselItem();
            view.Node.SetParent(_content.Node, keepWorld: false);
            view.Node.Name = $"item_{_items.Count:D3}";

            var entry = new CarouselItem<T>();
            entry.Init(item, view);
            entry.ItemClicked += (clicked, isChecked) => ItemOnItemClicked(clicked, isChecked).Forget();
            _items.Add(entry);
            // Goes past the click handler, so the item's check requests aren't asked for a
            // starting selection.
            if (selectedItems?.Contains(item) == true) Select(entry);
        }
    }

    public void ClearItems()
    {
        foreach (var entry in _items)
        {
            entry.View.Release();
            // Sets Item to null, which tells a pending answer or a late picture that this entry is
            // out of use. It also unhooks the entry from the view, which has to happen before the
            // pool hands that view to another entry.
            entry.Reset();
            // The views of a strip that is being destroyed go with it.
            if (entry.View.IsAlive()) PoolManager.ReleaseCarouselItem(entry.View);
        }
        _items.Clear();
        _selectedItems.Clear();
    }

    /// <summary>Scrolls to the first checked item in the next frame.</summary>
    public void ScrollToFirstSelected() => _needUpdateScroll = true;

    protected virtual CarouselItemView GenerateCarouselItem() => PoolManager.GetCarouselItem();

    protected virtual async Task ItemOnItemClicked(CarouselItem<T> entry, bool isChecked)
    {
        // Clicks on one entry are ignored while its answer is awaited; other entries can still be
        // clicked.
        if (entry is not { Item: { } item, IsAsking: false }) return;
        // With a minimum of 1 and one item checked, a click on that item ends here, before the
        // item is asked.
        if (isChecked && _selectedItems.Count <= MinCheckedItemsCount) return;

        entry.IsAsking = true;
        try
        {
            bool allowed = isChecked
                ? await Ask(item.OnUncheckAsync, item.OnUncheck)
                : await Ask(item.OnCheckAsync, item.OnCheck);
            // The strip may have been filled anew meanwhile.
            if (!allowed || entry.Item == null) return;
        }
        finally
        {
            entry.IsAsking = false;
        }

        if (isChecked)
        {
            Deselect(entry);
            return;
        }
        while (_selectedItems.Count >= Math.Max(1, MaxCheckedItemsCount)) Deselect(_selectedItems[0]);
        // Room has been made by now: with a maximum of 3 and A, B, C checked in that order,
        // checking D drops A and leaves B, C, D. A maximum of 0 still lets one be checked.
        Select(entry);
    }

    protected override void OnEnable() => ScrollToFirstSelected();

    protected override void OnFrame()
    {
        if (!_needUpdateScroll) return;
        _needUpdateScroll = false;
        // The position below is worked out from the places and widths of the views, so the layout
        // has to be up to date first.
        UILayout.RunNow(_content);
        _scroll.Stop();
        // Goes by the order of display, so this is the checked item nearest the start of _items,
        // not the oldest check.
        _scroll.HorizontalPosition =
            _items.Find(_selectedItems.Contains) is { } first ? PositionOf(first.View) : FirstPosition;
    }

    protected override void OnDestroy() => ClearItems();

    /// <summary>Asks both requests; one yes is enough.</summary>
    static async Task<bool> Ask(ThumbActionRequestAsync? later, ThumbActionRequest? atOnce)
    {
        // An item without requests for this change allows it.
        if (later == null && atOnce == null) return true;
        bool answer = later != null && await later();
        // Invoked even after a yes from the other request, so whatever it does besides answering
        // happens either way.
        return atOnce?.Invoke() == true || answer;
    }

    void Select(CarouselItem<T> entry)
    {
        entry.Check();
        _selectedItems.Add(entry);
    }

    void Deselect(CarouselItem<T> entry)
    {
        entry.Uncheck();
        _selectedItems.Remove(entry);
    }

    float PositionOf(CarouselItemView view)
    {
        // Measured from the content's left edge. In a window of 1000 over a content of 3000, an x
        // of 400 gives 0, 1500 gives 0.5 and 2600 gives 1.
        float x = view.Node.LocalPosition.X - _content.Local.Left, halfWindow = _scroll.Viewport.Width / 2;
        if (x < halfWindow) return 0;
        return x > _content.Width - halfWindow ? 1 : x / _content.Width;
    }
}
