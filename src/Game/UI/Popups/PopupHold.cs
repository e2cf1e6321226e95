namespace Purlpaws;

/// <summary>
/// Keeps away popups that come of their own accord. It counts once, however often it is taken, and ends with its owner
/// at the latest.
/// </summary>
public sealed class PopupHold
{
    UIManager? popups;
    CancellationTokenRegistration ending;

    public void Take(Component owner)
    {
        if (popups != null || Core.GetOrDefault<UIManager>() is not { } manager) return;
        popups = manager;
        popups.BlockPopups();
        ending = owner.DestroyToken.Register(LetGo);
    }

    public void LetGo()
    {
        ending.Dispose();
        popups?.UnblockPopups();
        popups = null;
    }
}
