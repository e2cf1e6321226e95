/*
 * Takes a pet from its cell in the shop to its name. SetupCatPopup loads the popup that sells it
 * and hangs the next steps on its callbacks; a successful purchase closes that popup and opens the
 * one for the name through SetupCatShopName. Confirming there runs OnCatNameConfirm, which lets
 * Adopt store the name and then closes the popup.
 */
namespace Purlpaws;

// Buying a pet, and naming it.
public sealed partial class ShopController
{
    BaseOfferPackPopupUI? _catPopupUI;
    ShopChangeCatNameUI? _catChangeNameShopUI;

    public void SetupCatShopName(Package package)
    {
        _catChangeNameShopUI = _catChangeNameShopUI.Alive() ?? Nodes.First<ShopChangeCatNameUI>()
            ?? Helpers.CreateInstance<ShopChangeCatNameUI>(Footprint.PopupCatName);
        _catChangeNameShopUI?.onConfirmButtonClick += OnCatNameConfirm;
        _catChangeNameShopUI?.Activate(null, package, PreviewOf(package));
    }

    /// <summary>A pet that has been bought gets its name, and becomes the player's current one.</summary>
    internal static void Adopt(string catGuid, string name, bool needUpdateView)
    {
        var inventory = Core.Get<Inventory>();
        // An unchanged name is not saved again, but the steps below still run, so the pet becomes
        // the current one in either case.
        if (inventory?.Cats.Find(cat => cat.baseGUID == catGuid) is { } pet
            && pet.GetCustomData(Character.NameKey) != name)
        {
            pet.SetCustomData(Character.NameKey, name, forceOverride: true);
            inventory.SaveInventoryItem(pet);
        }

        Core.Get<Character>()?.SetCat(catGuid, CancellationToken.None, name, needUpdateView);
        Core.GetOrDefault<IMapScreen>()?.UpdateAvatarPet();
        Core.GetOrDefault<IDynamicAppIconsService>()?.SetIconForItem(catGuid);
    }

    public void OnCatNameConfirm(string catGuid, string name)
    {
        // Taken off before anything else, so that a second confirm does not adopt the pet again.
        _catChangeNameShopUI?.onConfirmButtonClick -= OnCatNameConfirm;
        Adopt(catGuid, name, needUpdateView: false);
        _catChangeNameShopUI.Alive()?.HideAndDestroy();
        CheckAchievementsAndQuests();
    }

    async Task SetupCatPopup(Package package, CancellationToken token)
    {
        // The callbacks hold on to this local, so they still close the right popup once
        // BackOnClick has cleared the field.
        var popup = _catPopupUI = _catPopupUI.Alive() ?? await Load<BaseOfferPackPopupUI>(Footprint.PopupCat, token);
        LendCoinView(popup, CoinView.SetupOf(package.Price.type));
        popup.SetAnalyticLocation(AnalyticsIapReasons.Init_BuyCat);
        popup.onDeclineClick = () => PopupBackOnClick(popup);
        popup.onApplyClick = () => Block(popup);
        popup.onFailurePurchaise = () => PopupBackOnClick(popup, force: true, () => SetupPurchaseFailPopup(package));
        popup.onSuccessPurchase = () =>
        {
            // The force gets past the lock. The name is asked for in the hide callback, and not at
            // all if the shop has been left by then.
            PopupBackOnClick(popup, force: true, () => SetupCatShopName(package));
            SyncUiAfterPurchase(package);
            RegisterShopSuccessfulPurchase(package);
        };

        popup.Setup(package, PreviewOf(package), package.GetPrice(PriceContext.Popups).DiscountAmount);
        popup.Activate(Unlock);
    }

    Sprite? PreviewOf(Package pet) => _ui?.catPreviewHelper.GetCatPreview(pet.GetFirstEntry()?.itemGUID ?? "");
}
