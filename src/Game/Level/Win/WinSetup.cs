namespace Purlpaws;

/// <summary>Sets up what follows a won level.</summary>
sealed class WinSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        GameWinUI.Register();
        WinPopupBase.Register();
        EnvelopePopupUI.Register();
    }
}
