namespace Purlpaws;

/// <summary>
/// The server is too new for this version of the game. It can be closed, but playing online needs the update.
/// </summary>
public sealed class ProtocolMismatchPopup : AnimatedUIBackable
{
    public required Button confirmButton { get; init; }
    public required Button downloadButton { get; init; }

    protected override bool IsUpdateOverlayOnShow => false;
    protected override bool IsUpdateOverlayOnHide => false;

    protected override void OnCreate()
    {
        base.OnCreate();
        confirmButton.Clicked += Back;
        downloadButton.Clicked += ForceUpdateHelper.OpenStoreURL;
    }
}
