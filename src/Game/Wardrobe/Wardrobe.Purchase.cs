/*
 * Takes a purchase from the button in the garment's popup to the pet wearing the new piece.
 * SetupPurchase turns input off and asks the store. A refusal turns input on again, while a
 * success updates the shelf cell and starts ShowPurchasedItemAbility, which turns it on as its
 * last step. The popup, its preview and the coin bar are shared with the rest of the wardrobe and
 * are changed or replaced on the way.
 */
using System.Collections;
using Purlpaws.Tutorial;

namespace Purlpaws;

// Buying a garment from its shelf, and seeing it on the pet.
public sealed partial class Wardrobe
{
    const float PetDrop = 1500, PetMoveTime = 0.5f;
    const int SequenceOrder = 20;

    public void SetupPurchase(WardrobeItemView view)
    {
        if (!_acceptInput || view.Data is not { StoreData: { } package, Item: var item }) return;
        if (Core.Get<StoreManager>() is not { } store) return;
        SetAllInputActive(false);
        AnalyticHelper.LogFtue(FTUEEventType.tap_buy_clothes_button);
        // Both closing buttons lose their action while the store works, so that they can't take
        // the popup away from the running purchase.
        BindClosing(null);

        int actualDiscount = _clothPopup?.discount ?? 0;
        store.Purchase(package.packageGUID, () => OnItemPurchaseSuccess(view, item), OnRefused, 1, actualDiscount,
            locationType: AnalyticsIapReasons.Init_BuyClothes, deliver: Deliver);

        void Deliver()
        {
            // The counter waits for the crowns that fly to it.
            _coinView.Alive()?.SetFashionPowerLiveLabel(false);
            Belongings.AddPurchasedFashionPower(item);
        }

        // With too little money the popup stays open, the missing amount is offered for sale and
        // the closing buttons get their action back. Any other reason closes the popup.
        void OnRefused(Package? _, PurchaseFailCode reason)
        {
            // Comes before DestroyClothPopup, which turns _acceptInput off until the popup is
            // hidden. In the reverse order input would be back on during the hiding.
            SetAllInputActive(true);
            if (reason != PurchaseFailCode.NotEnoughMoney)
            {
                DestroyClothPopup();
                return;
            }
            int missing = store.GetMissingCurrencyAmount(package, 1, actualDiscount);
            Core.Get<UIManager>()?.InstantiateBuyCoins(null, package.Price.type, missing);
            BindClosing(DestroyClothPopup);
            AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyClothes, clearDeficit: false);
        }
    }

    void BindClosing(Action? close) => _clothPopup.Alive()?.BindPopup(
        new BindParams().Add("btn-crossSmall", (object?)close).Add("btn-back", (object?)close));

    /// <summary>
    /// The data of the cell is changed in place, so the same view now stands for an owned piece and
    /// the next tap on it dresses the pet.
    /// </summary>
    void OnItemPurchaseSuccess(WardrobeItemView view, Item item)
    {
        view.Data.Item = item;
        view.Data.InventoryItem = Belongings.GetInventoryItemByBaseGUID(item.guid);
        view.UpdateItem();
        UpdateEquiped(item.charSlotType);
        UpdateFashionConditions();
        _btmController?.UpdateShopBadge();

        // A purchase begins on the popup, which shows a preview.
        var preview = popupItem!;
        // Taken out of the popup so that it does not vanish with it; the sequence still needs it.
        preview.Node.SetParent(null);
        _clothPopup!.OnAfterHide += LeaveOnlyFashionPower;
        StartRoutine(ShowPurchasedItemAbility(item, preview));
    }

    /// <summary>
    /// Runs after the popup has hidden. The bar may be gone by then, hence the check.
    /// </summary>
    void LeaveOnlyFashionPower()
    {
        if (!_coinView.IsAlive()) return;
        _coinView.ApplySetupFlags(CoinView.Setups.FashionPower);
        _coinView.SetAnchor(CoinView.Anchor.FashionPowerCollect);
        _coinView.Node.Active = false;
    }

    /// <summary>
    /// Moves the pet away, plays the sequence, dresses the pet out of view and brings it back to
    /// the place remembered in seat. Input has been off since SetupPurchase and must be turned on
    /// at the end, or the screen stays locked.
    /// </summary>
    IEnumerator ShowPurchasedItemAbility(Item item, ItemView preview)
    {
        var pet = Core.Get<CatView>()!;
        var seat = pet.Node.LocalPosition;
        yield return pet.Node.MoveTo(pet.Node.Position - new Vector2(0, PetDrop), PetMoveTime).WithEase(Ease.OutBack);

        Helpers.ChangeRendererSortOrder(preview.Node, UiDressingCatSequenceController.PetOrder, delta: true);
        yield return UiDressingCatSequenceController.Create().PlaySequence(new SequenceContext(preview)
        {
            iconViewParams = new AbilityViewParams
            {
                animationOrderDelta = true,
                canvasOrderDelta = true,
                animationOrder = SequenceOrder,
                canvasOrder = SequenceOrder,
            },
            coinView = _coinView,
            clothItemUi = _clothPopup,
        });
        // By now the bar may be set up for fashion power alone. CreateCoins keeps a living bar, so
        // this one has to go for the later call to build a fresh one.
        _coinView.Alive()?.Destroy();
        yield return Pet.WearAccessories(pet, CancellationToken.None);

        // Sets layer and order for the whole pet again, now that WearAccessories has run.
        DrawOverScreen(pet);
        UpdateScrollView(item.charSlotType);
        UpdateFashionConditions();
        UpdateNewLabels();
        yield return pet.Node.MoveLocalTo(seat, PetMoveTime).WithEase(Ease.OutBack);

        // Destroys the node directly and not through DestroyClothPopup, so the bottom panel has to
        // be released by hand in the next step.
        _clothPopup.Alive()?.Node.Destroy();
        _btmController?.BlockBottomPanel(TutorialBlockingType.Unblock);
        CreateCoins();
        CheckCompletedTasks(afterPurchase: true);
        _btmController?.UpdateWardrobeBadge();
        SetAllInputActive(true);
    }
}
