using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>A sprite that gets its pixels from vector art when it is drawn.</summary>
sealed class ArtSprite : Sprite
{
    /// <summary>In pixels; every graphics card can hold that.</summary>
    const float LargestSide = 4096;

    readonly ArtFile file;
    float sharpness, asked;
    Task? making;

    public ArtSprite(ArtFile file) : base(file.Name, file.Size)
    {
        this.file = file;
        Border = file.Border;
    }

    /// <summary>How many pixels a unit should have: what the window needs, or more for what is drawn enlarged.</summary>
    float Wanted => Math.Min(Math.Max(Art.Sharpness, asked), LargestSide / Math.Max(Size.X, Size.Y));

    /// <summary>Makes the pixels on another thread, unless they are there or on their way.</summary>
    public Task MakeInBackground()
    {
        float wanted = Wanted;
        if (sharpness >= wanted) return Task.CompletedTask;
        if (making is { IsCompleted: false }) return making;
        return making = Make();

        async Task Make()
        {
            var image = await Task.Run(() => ArtCache.GetOrMake(file, wanted));
            // A whole list placed at once would hold up a frame.
            while (Atlas.IsBusy) await Tasks.NextFrame();
            if (sharpness < wanted) Take(image, wanted);
            else image.Dispose();
        }
    }

    internal override void Sharpen(float stretch) => asked = Math.Max(asked, Art.StepFor(sharpness * stretch));

    private protected override void Refresh()
    {
        float wanted = Wanted;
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
