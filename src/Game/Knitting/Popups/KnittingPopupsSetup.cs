namespace Purlpaws;

/// <summary>Sets up the popups about yarn and needles, which many screens open.</summary>
sealed class KnittingPopupsSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        TimeKnittingPopup.Register();
        ReturnKnitYarns.Register();
        BuyMissingYarnPopUp.Register();
        BuyPatternUI.Register();
        BuyYarnPopUp.Register();
        BuyYarnPackagePopup.Register();
        FinishKnittingUI.Register();
        HalfPattern.Register();
        YarnUpdateRewardUI.Register();
    }
}
