namespace Purlpaws;

/// <summary>Sets up the photo booth and what shows while something is shared.</summary>
sealed class PhotoBoothSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        PhotoBoothUI.Register();
        ShareBackground.Register();
        SavePhotoAnimUI.Register();
        Assets.Offer(PhotoController.PHOTO_BOOTH_NAME, PhotoBoothSettings.GetInstance);
    }
}
