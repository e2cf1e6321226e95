/*
 * Shows the shop as shelves of cells or as one of two signs, and leaves the choice to
 * FashionHutShop. SetupModel keeps the model and calls UpdateUi, which creates the controller on
 * first use. The controller then calls back into SetVisualState, Fill and UpdateItemsState. Rows
 * and cells are kept in lists, so that they can be rebuilt together or marked one by one.
 */
namespace Purlpaws;

/// <summary>The shop corner of the hut: what the running week has on its shelves, two things on each.</summary>
public sealed partial class FashionHutShopUi : Component
{
    public enum ShopState { SomethingAvailableForPurchase = 0, OutOfOrder = 1, ClosedUntilNewFw = 2 }

    const int MaxItemsInRaw = 2;

    readonly List<Node> _raws = [];
    List<ShopCurrencyTemplateItem> _items = [];
    IFashionHutUiModel? _model;
    FashionHutShop? _controller;

    /// <summary>The note that everything is sold.</summary>
    public required Node _outOfOrder { get; init; }

    public required Node _closedUntilNew { get; init; }
    public required Node _itemsRoot { get; init; }
    public required Template _rawTemplate { get; init; }
    public required Template _itemTemplate { get; init; }
    public required FashionHutLobbyThemeWidgetUI theme { get; init; }

    public void SetActive(bool active) => Node.Active = active;

    public void SetupModel(IFashionHutUiModel model, FashionHutLobbyUI fh)
    {
        _model = model;
        // Has to come before the subscription. It creates the controller, whose own handler is
        // then first in line and can compare the old week with the new one before UpdateUi
        // replaces it.
        UpdateUi();
        model.DataUpdated += UpdateUi;
    }

    public void UpdateUi()
    {
        if (_model == null) return;
        _controller ??= new FashionHutShop(this, _model);
        // Without an active week the theme keeps what it last showed.
        if (_model.ActiveWeek is { } week) theme.SetTheme(week.Title.value, showRibbon: true, week.End);
        _controller.UpdateUi();
    }

    /// <summary>
    /// Each state turns on one of the three nodes and turns the other two off.
    /// </summary>
    public void SetVisualState(ShopState state)
    {
        _outOfOrder.Active = state == ShopState.OutOfOrder;
        _closedUntilNew.Active = state == ShopState.ClosedUntilNewFw;
        _itemsRoot.Active = state == ShopState.SomethingAvailableForPurchase;
    }

    public void Fill(IReadOnlyList<Package> packages, PackageTap onClick, Func<Package, bool> isOutOfOrder)
    {
        // The cells hang under their rows and go with them, so both lists start afresh.
        foreach (var row in _raws) row.Destroy();
        _raws.Clear();
        _items = [];
        // Five packages make shelves of two, two and one; none make no shelf.
        foreach (var row in packages.Chunk(MaxItemsInRaw))
        {
            var shelf = CreateRaw();
            foreach (var package in row)
            {
                var cell = _itemTemplate.Create(shelf).Get<ShopCurrencyTemplateItem>()!;
                cell.Setup(package, onClick, restrictionLevel: int.MaxValue, visibilityRect: null, isNew: true,
                    newPkgVisible: null, allowItemDownload: false);
                cell.NewStatusCanBeChanged = false;
                if (isOutOfOrder(package)) cell.SetOutOfOrder();
                _items.Add(cell);
            }
        }
    }

    /// <summary>Marks what has been sold meanwhile. Nothing is for sale again in the same week.</summary>
    public void UpdateItemsState(Func<Package, bool> isOutOfOrder)
    {
        // A mark is never taken off here. Only Fill, with new cells, can do that.
        foreach (var cell in _items)
            if (isOutOfOrder(cell.Pack)) cell.SetOutOfOrder();
    }

    public Node CreateRaw()
    {
        var row = _rawTemplate.Create(_itemsRoot);
        _raws.Add(row);
        return row;
    }

    protected override void OnDestroy()
    {
        _controller?.OnDestroy();
        _controller = null;
    }
}
