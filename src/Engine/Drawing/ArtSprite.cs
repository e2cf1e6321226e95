using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>A sprite that gets its pixels from vector art when it is drawn.</summary>
sealed class ArtSprite : Sprite
{
    readonly ArtFile file;
    float sharpness;
    Task? making;

    public ArtSprite(ArtFile file) : base(file.Name, file.Size)
    {
        this.file = file;
        Border = file.Border;
    }

    /// <summary>Makes the pixels on another thread, unless they are there or on their way.</summary>
    public Task MakeInBackground()
    {
        if (sharpness >= Art.Sharpness) return Task.CompletedTask;
        if (making is { IsCompleted: false }) return making;
        return making = Make();

        async Task Make()
        {
            float wanted = Art.Sharpness;
            var image = await Task.Run(() => ArtCache.GetOrMake(file, wanted));
            if (sharpness < wanted) Take(image, wanted);
            else image.Dispose();
        }
    }

    private protected override void Refresh()
    {
        float wanted = Art.Sharpness;
        if (sharpness >= wanted) return;
        if (sharpness > 0 && Art.UsesThreads) MakeInBackground();
        else Take(ArtCache.GetOrMake(file, wanted), wanted);
    }

    void Take(SKImage image, float madeFor)
    {
        var (sheet, part) = Atlas.Place(image);
        SetPixels(sheet, part);
        sharpness = madeFor;
    }
}
