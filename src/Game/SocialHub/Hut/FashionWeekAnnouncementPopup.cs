namespace Purlpaws;

/// <summary>Tells the theme and the prizes of a fashion week as a little play in three acts.</summary>
public sealed partial class FashionWeekAnnouncementPopup : BaseUI, IBackable
{
    public event Action? onLetsGo, onClose;

    public bool CanBack => true;
    public bool CanBackMore => false;

    public void Back() => onClose.SafeInvoke();

    public void LetsGo() => onLetsGo.SafeInvoke();

    /// <param name="goToSocialHubOnFinish">Saying yes leads to the fashion hut.</param>
    public void Setup(IFashionWeekData? fashionWeek, bool goToSocialHubOnFinish) =>
        throw new NotImplementedException();
}
