namespace Purlpaws;

/// <summary>Sets up the menu behind the curtain, and the pages that it leads to.</summary>
sealed class CurtainSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        CurtainMenuUI.Register();
        SupportUI.Register();
        ScrollableInfoUI.Register();
        UserDeletePopup.Register();
        MenuUI.Register();
    }
}
