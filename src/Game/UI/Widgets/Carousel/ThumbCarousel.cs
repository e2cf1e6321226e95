/*
 * Shows a row of thumbnails that fades in and out and takes touches only while fully shown. Setup
 * stores where views come from and hands the rest to the base carousel, which asks for views
 * through GenerateCarouselItem. Appear and Disappear either set a flag on the node's animator or,
 * without one, run a fade of the canvas group. The extension method builds the scrolling list, the
 * canvas group and the tooltip anchor that the component needs.
 */
namespace Purlpaws;

/// <summary>The carousel of pets, places, moods and effects. It is hidden until <see cref="Appear"/>.</summary>
public sealed class ThumbCarousel : Carousel<IThumb>
{
    const string ShowFlag = "show";

    /// <summary>
    /// The latest fade, kept so that the opposite call can stop it.
    /// </summary>
    Tween? _tween;
    /// <summary>
    /// Null if the node has no animator; Appear and Disappear then fade by themselves.
    /// </summary>
    Animator? _animator;
    Func<CarouselItemView>? _itemGetter;

    /// <summary>Above the thumbnail that was pressed last, for a tooltip that points to it.</summary>
    public required UIRect AnchorTooltipUpper { get; init; }

    public required CanvasGroup _canvasGroup { get; init; }

    public bool Interactable
    {
        get => _canvasGroup.Interactable;
        set => _canvasGroup.Interactable = value;
    }

    /// <param name="itemGetter">Such as <c>PoolManager.GetCatCarouselItem</c>; null for the usual thumbnails.</param>
    public void Setup(IEnumerable<IThumb> items, int minCheckedItemsCount, int maxCheckedItemsCount,
        IReadOnlyCollection<IThumb>? selectedItems, Func<CarouselItemView>? itemGetter)
    {
        // Stored before the base sets up, so that views made during that call already come from
        // this getter.
        _itemGetter = itemGetter;
        Setup(items, minCheckedItemsCount, maxCheckedItemsCount, selectedItems);
    }

    public override void AddItems(IEnumerable<IThumb> items, IReadOnlyCollection<IThumb>? selectedItems = null)
    {
        base.AddItems(items, selectedItems);
        // Goes over the whole row, not just the new items; an entry without an item gets the
        // default style.
        foreach (var entry in _items) entry.View.SetupVisualStyle(entry.Item?.VisualStyle ?? default);
    }

    /// <summary>Forgets the choice; the thumbnails keep their marks.</summary>
    public void ClearSelected() => _selectedItems.Clear();

    public void Appear(float fadeTime)
    {
        ScrollToFirstSelected();
        if (_animator != null)
        {
            _animator.Set(ShowFlag, true);
            return;
        }
        // A fade out that is still running would switch the node off at its end, so it has to go
        // first.
        _tween?.Kill();
        Node.Active = true;
        // Touches are accepted only once the fade has ended.
        _tween = _canvasGroup.FadeTo(1, fadeTime).Completed(() => TakeInput(true));
    }

    public void Disappear(float fadeTime)
    {
        if (_animator != null)
        {
            _animator.Set(ShowFlag, false);
            return;
        }
        _tween?.Kill();
        // Input goes off before the fade starts, so a thumbnail that is fading away can't be
        // pressed.
        TakeInput(false);
        _tween = _canvasGroup.FadeTo(0, fadeTime).Completed(() => Node.Active = false);
    }

    /// <summary>
    /// The base makes the view if there is no getter, or if the getter returns null.
    /// </summary>
    protected override CarouselItemView GenerateCarouselItem() => _itemGetter?.Invoke() ?? base.GenerateCarouselItem();

    protected override Task ItemOnItemClicked(CarouselItem<IThumb> entry, bool isChecked)
    {
        var above = AnchorTooltipUpper.Node;
        // Only X follows the pressed thumbnail; the height stays. It moves before the base handles
        // the click, so a tooltip opened there finds it in place.
        above.Position = above.Position with { X = entry.View.Node.Position.X };
        return base.ItemOnItemClicked(entry, isChecked);
    }

    protected override void OnCreate()
    {
        TakeInput(false);
        _canvasGroup.Alpha = 0;
        _animator = Node.Get<Animator>();
    }

    void TakeInput(bool takes) => _canvasGroup.CatchesTouches = Interactable = takes;
}

public static partial class Kit
{
    public static ThumbCarousel AddThumbCarousel(this IHasNode parent, string name, float width)
    {
        const float margin = Theme.Space.Normal;
        var strip = parent.AddRect(name, new(width, CarouselItemView.Height + 2 * margin));
        var window = strip.AddList("Window", default, margin, margin, Axis.Across).Fill();
        var line = window.Content.Mirrored().Node.Get<LineLayout>()!;
        // This flips the current order instead of setting a fixed one, so the result depends on
        // how often the callback runs.
        window.ForReadingWay(_ => line.Reversed = !line.Reversed);
        return strip.Node.Add(new ThumbCarousel
        {
            _scroll = window,
            _canvasGroup = strip.Node.Add(new CanvasGroup()),
            AnchorTooltipUpper = strip.AddRect("Tooltip Anchor").At(Anchor.Top),
        });
    }
}
