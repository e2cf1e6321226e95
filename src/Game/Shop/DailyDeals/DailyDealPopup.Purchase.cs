/*
 * Plays what follows a purchase, by the kind of thing bought. Boosters, and things not found in
 * the inventory, are only celebrated; a cat is celebrated and then named; anything else is put on
 * the player's cat. These paths end in PurchaseComplete, which hands over to the base. They also
 * pass through HideBonus, which sets _bonusHided, so a later Hide doesn't play the leaving again.
 */
using System.Collections;

namespace Purlpaws;

// After the purchase. The owner hears of the success also if the garment or the naming popup can't be shown.
public abstract partial class DailyDealPopup
{
    const int AbilityOrder = 35;
    const float AbilityDelay = 1.5f;

    protected override void OnPurchaseSuccess()
    {
        _inputEnabled = applyButton.Interactable = false;
        var bought = Core.Get<Inventory>()?.GetInventoryItemByBaseGUID(DailyItemGuid ?? "")?.item;
        StartRoutine(bought switch
        {
            null or { itemTag: ItemTag.BoosterItem } => Celebrate(PurchaseComplete),
            { itemTag: ItemTag.CatItem } => Celebrate(() => SlidePanelOut(() => SetupCatName(bought))),
            _ => Dress(bought),
        });
    }

    /// <summary>
    /// Called at the end of a path, so the base's handling of the success waits until the show is
    /// over.
    /// </summary>
    void PurchaseComplete() => base.OnPurchaseSuccess();

    IEnumerator Celebrate(Action then)
    {
        yield return PlayClaimAnimations();
        // HideBonus calls the continuation after its wait of BonusHideTime, once the bonus has
        // been told to leave.
        yield return HideBonus(then);
    }

    void SlidePanelOut(Action? done = null) => uiAnimator!.Hide(mainPanel, done, []);

    void SetupCatName(Item pet)
    {
        // A naming popup that is already there is used again; if none can be created either, the
        // purchase completes without a name.
        if ((Nodes.First<ShopChangeCatNameUI>() ?? Helpers.CreateInstance<ShopChangeCatNameUI>(Footprint.PopupCatName))
            is not { } naming)
        {
            PurchaseComplete();
            return;
        }
        naming.onConfirmButtonClick += OnCatNameConfirm;
        naming.Activate(null, Core.Get<StoreDB>()?.FindSingeItemPackage(pet.guid) ?? _giftPackage, bonusItemImg.Sprite);

        void OnCatNameConfirm(string catGuid, string name)
        {
            // Unhooked at the first confirmation, so that a second one can't adopt the cat or
            // complete the purchase again.
            naming.onConfirmButtonClick -= OnCatNameConfirm;
            var home = Core.GetOrDefault<IPetHome>();
            ShopController.Adopt(catGuid, name, needUpdateView: home != null);
            naming.HideAndDestroy();
            home?.UpdateCatName();
            PurchaseComplete();
        }
    }

    IEnumerator Dress(Item garment)
    {
        // Counted at once, with the purchase; the bar learns of it when the crowns fly.
        var loan = new CoinViewLoan(this, Node, CoinView.Anchor.FashionPowerCollect, CoinView.Setups.Coins);
        // Must precede the next call, or the bar's live label could show the new sum too early.
        loan.Bar.SetFashionPowerLiveLabel(false);
        Core.Get<Inventory>()?.AddPurchasedFashionPower(garment);

        yield return ShopController.WaitAndHideCoinView(loan.Bar);
        yield return PlayClaimAnimations();
        // Not waited for: the bonus leaves while the garment's view loads.
        StartRoutine(HideBonus(null));
        var loading = ShopViews.CopyOf(garment, DestroyToken);
        yield return loading;
        // Without a view the dressing is skipped, but the loan is still given back and the
        // purchase completed.
        if (loading.Result is { } view) yield return PutOn(view, garment, loan.Bar);

        loan.GiveBack();
        PurchaseComplete();
    }

    IEnumerator PutOn(ItemView view, Item garment, CoinView bar)
    {
        view.Setup(garment, EItemPartViewMode.UIView);
        // Taken before the panel slides out, so the garment starts where its picture stood.
        view.Node.Position = bonusItemImg.Node.Position;
        SlidePanelOut();

        yield return UiDressingCatSequenceController.Create().PlaySequence(new SequenceContext(view)
        {
            coinView = bar,
            isShort = true,
            iconViewParams = new AbilityViewParams
            {
                canvasOrder = AbilityOrder,
                animationOrder = AbilityOrder,
                animationOrderDelta = true,
                changeFxLayer = true,
                fxDelay = AbilityDelay,
            },
        });
    }
}
