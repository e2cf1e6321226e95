namespace Purlpaws;

/// <summary>The game's door to the platform that it is played on; a desktop has none, so there it isn't registered.</summary>
public partial class OrvantaController : SingleCoreController
{
    public enum OverlayState { None, Locked, Unlocked }

    bool isLocked, isVisible;

    /// <summary>Shows or hides the platform's menu button. While it is locked, only the unlocking call changes it.</summary>
    /// <returns>Whether it was visible before.</returns>
    public bool ShowMenuButton(bool show, OverlayState state)
    {
        bool wasVisible = isVisible;
        if (isLocked && state != OverlayState.Unlocked) return wasVisible;
        isLocked = state == OverlayState.Locked;
        isVisible = show;
        return wasVisible;
    }
}
