/*
 * Shows a reward with its name or number, and adds a label and a background once its view has
 * loaded. Setup records the wanted extras but shows the plain look. The base class then calls
 * ItemWasLoaded after a successful load, and that brings the recorded extras out.
 */
namespace Purlpaws;

/// <summary>A reward of an event, with what is special about it.</summary>
public sealed class FashionRewardViewLoader : SimpleViewLoaderBase
{
    public enum LabelDisplayType { None, Exclusive, TimeLimited }
    public enum ItemBgType { Default, Blue }

    /// <summary>
    /// Holds the wanted label from Setup until the view arrives.
    /// </summary>
    LabelDisplayType _labelDisplayType;
    ItemBgType _itemBgType;

    public required Image _icon { get; init; }
    public required TextProxy _descriptionText { get; init; }
    public Node? _exclusiveLabel { get; init; }
    public Node? _timeLimitedLabel { get; init; }
    public Node? _bgRegular { get; init; }
    public Node? _bgBlue { get; init; }

    protected override Drawable Icon => _icon;
    protected override void ShowSprite(Sprite? sprite) => _icon.Sprite = sprite;

    /// <summary>Shows an item with its name, or several with their number.</summary>
    public void Setup(Item item, int amount, EItemPartViewMode viewMode, ItemBgType itemBgType = ItemBgType.Default,
        LabelDisplayType labelDisplayType = LabelDisplayType.None, bool showDescriptionForSingle = true)
    {
        Setup(item);
        // Must be set before Load, since the base picks the picture by it when the view arrives.
        this.viewMode = viewMode;
        (_itemBgType, _labelDisplayType) = (itemBgType, labelDisplayType);
        // An amount of 3 gives "×3"; 1 or less gives the item's name, which the next line hides if
        // single items should go without text.
        _descriptionText.text = amount > 1 ? $"×{amount}" : item.localizedName.value;
        _descriptionText.Node.Active = amount > 1 || showDescriptionForSingle;
        ShowExtras(ItemBgType.Default, LabelDisplayType.None);
    }

    protected override void ItemWasLoaded(ItemView view)
    {
        ShowExtras(_itemBgType, _labelDisplayType);
        // The blue background takes the button text style, but the words keep their own size.
        if (_itemBgType == ItemBgType.Blue && _descriptionText.Label is { } words)
            words.Style = Theme.ButtonText with { Size = words.Style.Size };
    }

    /// <summary>
    /// Shows at most one label and one background. Each node is optional, and a missing one is
    /// skipped.
    /// </summary>
    void ShowExtras(ItemBgType background, LabelDisplayType label)
    {
        _exclusiveLabel?.Active = label == LabelDisplayType.Exclusive;
        _timeLimitedLabel?.Active = label == LabelDisplayType.TimeLimited;
        _bgRegular?.Active = background == ItemBgType.Default;
        _bgBlue?.Active = background == ItemBgType.Blue;
    }
}
