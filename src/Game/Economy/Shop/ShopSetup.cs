namespace Purlpaws;

/// <summary>Sets up the shop: its screen, its cells and its popups.</summary>
sealed class ShopSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        BoostersPopupUI.Register();
    }
}
