namespace Purlpaws;

public sealed partial class FashionWeekController
{
    FashionWeekAnnouncementPopup? _announcePopup;

    public void ShowFashionPowerGuide() => FpGuideUI.Open(Footprint.FPGuideUi).Forget();

    public void ShowFashionWeekTutorialPopup(bool goToSocialHubOnFinish, Action? onAfterHide)
    {
        // The machine may have slept beyond the contest's end.
        if (ActiveFashionWeek == null)
        {
            onAfterHide.SafeInvoke();
            return;
        }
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
            CloseWithScreen(_announcePopup);
            _announcePopup.Setup(ActiveFashionWeek, goToSocialHubOnFinish);
            _announcePopup.Show();
            // Who has been told on the way to the hut isn't told again there.
            Saved?.fwInfoGraphicsWasShown = true;
            Save();
        }
        _announcePopup.OnAfterHide += () => onAfterHide.SafeInvoke();
    }

    /// <summary>
    /// Closes a popup when the screen changes. Its pets may still be loading, and it would open over the next screen.
    /// </summary>
    static void CloseWithScreen(BaseUI popup)
    {
        if (Core.GetOrDefault<SceneManager>() is not { } screens) return;
        screens.SceneLoading += Close;
        popup.OnAfterHide += () => screens.SceneLoading -= Close;

        void Close(Scene? from, Scene to)
        {
            popup.Hide();
            popup.Node.Destroy();
        }
    }
}
