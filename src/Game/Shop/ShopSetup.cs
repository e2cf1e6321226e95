/*
 * Ties the shop into the game at three points: the templates of its cells and popups, the service
 * behind the daily deals, and the screen that ShopController runs.
 */
namespace Purlpaws;

/// <summary>Sets up the shop: its screen, cells and popups, the daily deals and the dressing sequence.</summary>
sealed class ShopSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        ShopUI.Register();
        ShopCurrencyTemplateItem.Register();
        ShopOfferTemplatePackage.Register();
        ShopTemplateCategotyTitle.Register();
        ShopTemplateShowAllItems.Register();
        PackageEntryView.Register();

        ClothItemUI.Register();
        UiDressingCatSequenceController.Register();
        BoostersPopupUI.Register();
        SpecialPackPopupUI.Register();
        ShopPromotionUI.Register();
        ShopChangeCatNameUI.Register();
        DailyDealPopup.Register();

        YarnOfferUI.Register();
        ShopOfferButton.Register();
        ShopOfferTimer.Register();
        ShelfUI.Register();
    }

    public override void AddServices(StartStage stage, Node services)
    {
        // A call for another stage adds nothing, so going through the stages does not pile up
        // controllers.
        if (stage == StartStage.Profile) services.Add(new DailyDealsController());
    }

    public override void AddScreens(ScreenList screens) => screens.Add<ShopController>(nameof(ShopController));
}
