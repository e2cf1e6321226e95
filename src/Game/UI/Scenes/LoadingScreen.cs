using System.Collections;
using LoadScreenType = Purlpaws.FadeController.LoadScreenType;

namespace Purlpaws;

/// <summary>What the player sees between two screens, as the <see cref="FadeController"/> shows and hides it.</summary>
public abstract class LoadingScreen : BaseUI
{
    /// <summary>Takes a picture of the old screen, which the loading screen stands before.</summary>
    public abstract void MakeScreenShot();

    public abstract void InstantShowText(LoadScreenType type);
    public abstract IEnumerator WaitShow(LoadScreenType type);
    public abstract IEnumerator WaitHide();
    public abstract void Reset();
}
