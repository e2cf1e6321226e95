/*
 * Names a shared photo for analytics by the screen mode it was taken in; a mode without an arm
 * here throws.
 */
namespace Purlpaws;

// What events say of photos.
public static partial class AnalyticHelper
{
    public static EAnalyticShareName ToAnalyticShareName(this PhotoController.ScreenMode mode) => mode switch
    {
        PhotoController.ScreenMode.Selfie => EAnalyticShareName.SelfieShare,
        PhotoController.ScreenMode.CatLook => EAnalyticShareName.PhotoShare,
        _ => throw new NotSupportedException($"PhotoType {mode} is not supported yet."),
    };
}
