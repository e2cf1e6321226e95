namespace Purlpaws;

public partial class PhotoController
{
    /// <summary>Whether the photo booth shows the pet with the player, or alone.</summary>
    public enum ScreenMode
    {
        Selfie = 0,
        CatLook = 1,
    }
}
