namespace Purlpaws;

public sealed partial class FashionWeekController
{
    FashionWeekAnnouncementPopup? _announcePopup;

    public void ShowFashionPowerGuide() => FpGuideUI.Open(Footprint.FPGuideUi).Forget();

    public void ShowFashionWeekTutorialPopup(bool goToSocialHubOnFinish, Action? onAfterHide)
    {
        if (!_announcePopup.IsAlive())
        {
            _announcePopup = Helpers.CreateInstance<FashionWeekAnnouncementPopup>(Footprint.FashionWeekTutorialPoup);
            if (_announcePopup == null)
            {
                onAfterHide.SafeInvoke();
                return;
            }
            _announcePopup.Node.Active = false;
            _announcePopup.OnAfterHide += () => _announcePopup = null;
            _announcePopup.Setup(ActiveFashionWeek, goToSocialHubOnFinish);
            _announcePopup.Show();
        }
        _announcePopup.OnAfterHide += () => onAfterHide.SafeInvoke();
    }
}
