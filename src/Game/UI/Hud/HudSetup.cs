namespace Purlpaws;

/// <summary>Sets up the money on the screen: its bar, its flights and its popups.</summary>
sealed class HudSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        CoinView.Register();
        CurrencyEffects.Register();
        CurrencyGuideUI.Register();
        PurchaseFailPopupUI.Register();
        PurchaseUI.Register();
    }
}
