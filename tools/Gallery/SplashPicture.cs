using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>The splash as it begins: the program shows this picture while the game gets up.</summary>
static class SplashPicture
{
    const int Width = 1080, Height = 1920, Quality = 88;

    public static void Draw(string file)
    {
        using var stage = new Stage(Width, Height);
        using var picture = stage.Take();
        using var jpeg = picture.Encode(SKEncodedImageFormat.Jpeg, Quality);
        using var stream = File.Create(file);
        jpeg.SaveTo(stream);
    }
}
