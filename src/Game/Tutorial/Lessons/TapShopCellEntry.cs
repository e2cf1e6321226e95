/*
 * Finds the first garment on the shelves that the player can pay for, scrolls it into view and
 * keeps an overlay pointing at it. Progress then follows the shop's events in a chain: a press on
 * buy removes the overlay, the garment's popup arms the last step, and the completed purchase
 * calls Complete. Each handler detaches itself and attaches the next. A player who already has a
 * purchase skips all this.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Shows a garment that the player can afford, and ends with a purchase. It blocks no tap.</summary>
public sealed class TapShopCellEntry : BaseTutorialEntry
{
    TutorialUI? _ui;
    ShopController? _shop;

    public required TutorialUIParams _textParams { get; init; }
    public required TutorialUIParams _bigCircleParams { get; init; }
    public required LocalizedString _text { get; init; }

    public override void Execute()
    {
        base.Execute();
        if (Core.Get<Inventory>()?.HasPurchasedFreeClothes() == true)
        {
            GameLogger.Info("Not showing ShopCell tutorial, as user already has purchased an item.");
            Complete();
            return;
        }
        // The ways out stay open, and the back key is one of them.
        IsWaiting = true;
        if ((_shop = Core.Get<SceneManager>()?.GetScene<ShopController>()) is not { } shop) return;
        // All three handlers are removed here, whichever step has been reached; removing one that
        // is not attached has no effect.
        UndoLater(() =>
        {
            shop.buyOnClick -= BuyOnClick;
            shop.onClothPopupShow -= OnPopupClothShow;
            shop.onClothPurchaseComplete -= Complete;
        });
        StartRoutine(ExecuteRoutine(shop));
    }

    public override void Complete()
    {
        base.Complete();
        UndoAll();
        FinishSpecialQuest();
        Node.Destroy();
    }

    IEnumerator ExecuteRoutine(ShopController shop)
    {
        while (!shop.createdUI || !shop.canCheckCell) yield return null;
        // Attached before the search for a cell, so a purchase can still end the lesson when there
        // is no affordable garment to point at.
        shop.buyOnClick += BuyOnClick;
        if (Nodes.First<ShopUI>() is not { } shelves || FirstAffordable(shelves) is not { } cell) yield break;

        // Scrolls only if the cell is not wholly visible. The content moves by the distance
        // between the two middles: with the list's at 500 and the cell's at 200, it moves by 300.
        if (!shelves._scrollVisibilityRect.IsFullyVisible(cell.Node) && cell.Node.GetAbove<ScrollView>() is { } list)
            list.Content.Node.Position += new Vector2(0, list.MiddleOnScreen().Y - cell.MiddleOnScreen().Y);
        var overlay = _ui = SetupUi();
        // Ends when BuyOnClick hides the overlay, or when the shelves drop the cell.
        while (overlay.IsAlive() && cell.IsAlive())
        {
            overlay.PointAt(cell);
            yield return null;
        }
    }

    /// <summary>
    /// Takes the first match in shelf order, not the cheapest. Without an item database there is
    /// nothing to check availability against, so the result is null.
    /// </summary>
    static ShopCurrencyTemplateBase? FirstAffordable(ShopUI shelves) => Core.Get<ItemDB>() is not { } items ? null
        : shelves.ItemRows.SelectMany(static row => row.Items).OfType<ShopCurrencyTemplateBase>()
            .Where(cell => cell.Pack.itemType == ItemTag.ShopItem && cell.Pack.IsPackageAvailable(items))
            .FirstOrDefault(static cell => cell.Pack.CanPay(0));

    TutorialUI SetupUi()
    {
        var overlay = CreateOverlay();
        overlay.ResetBackgroundFade();
        overlay.SetupMaskRect(_bigCircleParams);
        overlay.SetupNewText(_textParams, _text);
        overlay.SetupGradient(true, Art.Get(TutorialUI.BoxSpot));
        overlay.SetBgRaycast(false);
        overlay.AnimateBackground(TutorialUI.Dark, TutorialUI.DarkeningTime);
        return overlay;
    }

    void BuyOnClick()
    {
        _shop?.buyOnClick -= BuyOnClick;
        _ui.Alive()?.HideAndDestroy();
        _shop?.onClothPopupShow += OnPopupClothShow;
    }

    /// <summary>
    /// Complete is attached only now, so a purchase counts only after buy was pressed and the popup
    /// appeared. It stays attached if that popup is closed, and a later purchase then ends the
    /// lesson.
    /// </summary>
    void OnPopupClothShow()
    {
        _shop?.onClothPopupShow -= OnPopupClothShow;
        _shop?.onClothPurchaseComplete += Complete;
    }
}
