namespace Purlpaws;

public sealed partial class FashionWeekController
{
    public void ShowFashionPowerGuide() => FpGuideUI.Open(Footprint.FPGuideUi).Forget();

    public void ShowFashionWeekTutorialPopup(bool goToSocialHubOnFinish, Action? onAfterHide) =>
        throw new NotImplementedException("It waits for the FashionWeekAnnouncementPopup");
}
