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

/// <summary>On a canvas.</summary>
public sealed class SimpleItemViewLoader : AmountViewLoader
{
    public required Image _icon { get; init; }

    protected override Drawable Icon => _icon;
    protected override void ShowSprite(Sprite? sprite) => _icon.Sprite = sprite;
}

/// <summary>In the world, as on the map.</summary>
public sealed class SimpleSpriteViewLoader : AmountViewLoader
{
    public required SpriteRenderer _icon { get; init; }

    protected override Drawable Icon => _icon;
    protected override void ShowSprite(Sprite? sprite) => _icon.Sprite = sprite;
}

// TODO(wardrobe): SimpleViewLoader, which shows clothes in the colours of a CatCloth
