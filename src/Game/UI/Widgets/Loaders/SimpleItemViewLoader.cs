namespace Purlpaws;

/// <summary>Shows an item and how many there are of it.</summary>
public abstract class AmountViewLoader : SimpleViewLoaderBase
{
    public TextProxy? _amountText { get; init; }

    public int amount { get; set; }

    /// <param name="showSingleAmount">Writes "x1" too.</param>
    public void Setup(Item item, int amount, EItemPartViewMode viewMode, bool showSingleAmount = false)
    {
        Setup(item);
        (this.amount, this.viewMode) = (amount, viewMode);
        SetupAmountText(showSingleAmount);
    }

    public void SetupAmountText(bool showSingleAmount) =>
        _amountText?.text = amount > 1 || showSingleAmount ? $"x{amount}" : "";
}

/// <summary>Shows an item and its number on a canvas.</summary>
public class SimpleItemViewLoader : AmountViewLoader
{
    public required Image _icon { get; init; }

    protected override Drawable Icon => _icon;
    protected override void ShowSprite(Sprite? sprite) => _icon.Sprite = sprite;
}

/// <summary>Shows an item and its number in the world, as on the map.</summary>
public sealed class SimpleSpriteViewLoader : AmountViewLoader
{
    public required SpriteRenderer _icon { get; init; }

    protected override Drawable Icon => _icon;
    protected override void ShowSprite(Sprite? sprite) => _icon.Sprite = sprite;
}

/// <summary>Shows an item on a canvas. A knitted garment has the yarns in which somebody wears it.</summary>
public sealed class SimpleViewLoader : SimpleViewLoaderBase
{
    CatCloth? _cloth;

    public required Image _icon { get; init; }
    public TextProxy? _amountText { get; init; }

    protected override Drawable Icon => _icon;
    protected override void ShowSprite(Sprite? sprite) => _icon.Sprite = sprite;

    public void Setup(Item item, CatCloth? cloth, int amount, EItemPartViewMode viewMode)
    {
        // The same garment in other yarns has to be shown anew.
        if (cloth != _cloth) StopLoading();
        Setup(item);
        (_cloth, this.viewMode) = (cloth, viewMode);
        _amountText?.text = $"{amount}";
        _amountText?.Node.Active = amount > 1;
    }

    protected override void Show(ItemView view, Item item)
    {
        if (item.itemTag != ItemTag.KnittingItem)
        {
            ShowSprite(view.GetPartSprite(viewMode));
            return;
        }
        var yarns = view.GetViewParams();
        yarns.ApplyClothParams(_cloth, item.itemTag);
        PlaceView(view, item, yarns, layerOrder);
    }
}
