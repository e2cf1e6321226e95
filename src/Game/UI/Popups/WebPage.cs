namespace Purlpaws;

/// <summary>A page outside the game. The player is told if the system has nothing to open it with.</summary>
public static class WebPage
{
    static readonly LocalizedString notOpened = new() { localizationKey = "network/no_browser" };

    public static void Open(string address)
    {
        if (!Device.Open(address)) MessagePool.ShowMessage(notOpened.value);
    }
}
