using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>A sprite that gets its pixels from vector art when it is drawn.</summary>
sealed class ArtSprite : Sprite
{
    /// <summary>The longest side of a picture in pixels, which every graphics card can hold.</summary>
    const float LargestSide = 4096;

    readonly ArtFile file;
    float sharpness, asked;
    Task? making;

    /// <summary>The pixels that another thread is making, and how sharp they will be.</summary>
    (Task<SKImage> Image, float Sharpness)? coming;

    public ArtSprite(ArtFile file) : base(file.Name, file.Size)
    {
        this.file = file;
        Border = file.Border;
    }

    public bool HasPixels => sharpness > 0;

    public bool IsBeingMade => making is { IsCompleted: false };

    public bool IsStandIn => file.IsStandIn;

    public bool HasOwnSheet { get; private set; }

    /// <summary>Frames leave the sprite out until it has pixels, instead of waiting for them.</summary>
    public bool MayComeLate { get; init; }

    /// <summary>How many pixels a unit should have: what the window needs, or
    /// more for what is drawn enlarged.</summary>
    float Wanted => WantedFor(asked);

    /// <summary>Makes the pixels on another thread, unless they are there or on their way.</summary>
    public Task MakeInBackground()
    {
        float wanted = Wanted;
        if (sharpness >= wanted) return Task.CompletedTask;
        if (making is { IsCompleted: false }) return making;
        return making = Make();

        async Task Make()
        {
            var image = Task.Run(() => ArtCache.GetOrMake(file, wanted));
            coming = (image, wanted);
            await image;
            // A whole list placed at once would hold up a frame.
            while (Atlas.IsBusy) await Tasks.NextFrame();
            if (coming?.Image == image) Take(image.Result, wanted);
        }
    }

    /// <summary>Wants so many pixels a unit from now on, and begins to make them if there are threads.</summary>
    public Task Ask(float pixelsPerUnit)
    {
        asked = Math.Max(asked, pixelsPerUnit);
        if (!Art.UsesThreads) return Task.CompletedTask;
        // If what is on its way is too coarse, it is dropped when it comes.
        if (!(coming?.Sharpness >= Wanted)) making = null;
        return MakeInBackground();
    }

    public Task DrawAhead(float pixelsPerUnit) => ArtCache.MakeLater(file, WantedFor(pixelsPerUnit));

    /// <summary>Waits until the pixels that were asked for are made.</summary>
    public void Finish()
    {
        TakeComing();
        Refresh();
    }

    internal override void Sharpen(float stretch) => asked = Math.Max(asked, Art.StepFor(sharpness * stretch));

    internal override bool IsLate()
    {
        if (HasPixels || !Art.UsesThreads || !(MayComeLate || Art.IsHidden)) return false;
        if (coming == null) MakeInBackground().Forget();
        return true;
    }

    private protected override void Refresh()
    {
        float wanted = Wanted;
        if (sharpness >= wanted) return;
        if (!Art.UsesThreads)
        {
            Take(ArtCache.GetOrMake(file, wanted), wanted);
            return;
        }
        MakeInBackground();
        if (sharpness > 0) return;

        // It is needed now. What comes with a new screen is needed together, so all cores make the rest.
        Art.PreloadUnseen();
        TakeComing();
    }

    void TakeComing()
    {
        if (coming is not var (image, madeFor)) return;
        // Cleared before the wait: the task may run right here, and whoever awaits it would use up the image as well.
        coming = null;
        Take(image.Result, madeFor);
    }

    float WantedFor(float pixelsPerUnit)
    {
        float most = Math.Min(file.Sharpest, LargestSide / Math.Max(Size.X, Size.Y));
        return Math.Min(Math.Max(Art.Sharpness, pixelsPerUnit), most);
    }

    void Take(SKImage image, float madeFor)
    {
        coming = null;
        (var sheet, var part, HasOwnSheet) = Atlas.Place(image, this);
        SetPixels(sheet, part);
        if (HasOwnSheet) Gpu.FreeWith(this, sheet);
        sharpness = madeFor;
    }
}
