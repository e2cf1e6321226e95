namespace Purlpaws;

/// <summary>Ties an item of a carousel to the pooled view that shows it, from <see cref="Init"/> to
/// <see cref="Reset"/>.</summary>
public class CarouselItem<T> : ISpriteInjectable where T : class, ICarouselActionsHolder
{
    bool _checked;

    /// <summary>Raised with the item, and whether it was checked at the time of the click.</summary>
    public event Action<CarouselItem<T>, bool>? ItemClicked;

    /// <summary>The item that is shown; null once its view has been given back.</summary>
    public T? Item { get; private set; }

    public CarouselItemView View { get; private set; } = null!;   // Init comes before any use.

    /// <summary>The answer to a click is still awaited.</summary>
    internal bool IsAsking { get; set; }

    public void Init(T item, CarouselItemView view)
    {
        (Item, View, _checked) = (item, view, false);
        item.InjectSpriteTo(this);
        view.ItemClicked += OnItemClicked;
    }

    public void Check() => View.SetActiveCheckedSprite(_checked = true);

    public void Uncheck() => View.SetActiveCheckedSprite(_checked = false);

    public void Reset()
    {
        Item = null;
        Uncheck();
        View.ItemClicked -= OnItemClicked;
        View.Node.Active = false;
    }

    public virtual void OnItemClicked()
    {
        if (!View.IsLoading) ItemClicked?.Invoke(this, _checked);
    }

    // A picture may arrive when the view already shows another item.
    void ISpriteInjectable.InjectSprite(Sprite? sprite)
    {
        if (Item != null) View.InjectSprite(sprite);
    }
}
