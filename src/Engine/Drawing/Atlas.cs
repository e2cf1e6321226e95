using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// Packs small pictures onto shared sheets, so that a board is drawn from one or two of them.
/// Large pictures stay on their own. Right of each picture stand copies of half and a quarter of its size: mipmaps
/// would have to be made anew for the whole sheet after every new picture, which can be felt.
/// </summary>
static class Atlas
{
    const int Side = 2048;
    const int LargestPacked = 600;

    /// <summary>Around each picture its outermost pixels are repeated.</summary>
    const int Rim = 1;

    /// <summary>Between two rims stays an empty pixel, so that softened edges don't mix neighbours.</summary>
    const int Gap = 2 * Rim + 1;

    /// <summary>Pictures lower than this get no smaller copies.</summary>
    const int LeastWithCopies = 12;

    /// <summary>How many pixels can be placed in a frame before players would notice the delay.</summary>
    const int MostInFrame = 2_000_000;

    /// <summary>Up to this many sheets are not worth tidying.</summary>
    const int UsualSheets = 3;

    static readonly SKSamplingOptions shrinking = new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    static readonly SKPaint replace = new() { BlendMode = SKBlendMode.Src };
    static readonly List<Page> pages = new();
    static int placedIn, placedPixels;

    /// <summary>The limit for this frame is reached: what can wait should be placed later.</summary>
    public static bool IsBusy => placedIn == Time.Frame && placedPixels >= MostInFrame;

    public static bool IsCrowded => pages.Count > UsualSheets;

    /// <summary>
    /// Finds a place for a picture, perhaps on a sheet of its own. The image itself must not be used afterwards.
    /// </summary>
    public static (Sheet Sheet, SKRect Part, bool IsOwn) Place(SKImage image, ArtSprite sprite)
    {
        if (placedIn != Time.Frame) (placedIn, placedPixels) = (Time.Frame, 0);
        placedPixels += image.Width * image.Height;

        var part = SKRect.Create(image.Width, image.Height);
        if (image.Width > LargestPacked || image.Height > LargestPacked)
            return (new Sheet(Gpu.Upload(image)), part, true);

        var (sheet, place) = FindPlace(part, sprite);
        var canvas = sheet.Open();
        if (HasCopies(part))
        {
            DrawWithRim(canvas, image, Quarter(place));
            DrawWithRim(canvas, image, Half(place));
        }
        DrawWithRim(canvas, image, place);
        image.Dispose();
        return (sheet, place, false);
    }

    /// <summary>
    /// Frees the emptiest sheet, if what is still in use there fills less than half of it: that moves to the newest.
    /// </summary>
    public static void Tidy()
    {
        if (!IsCrowded) return;
        foreach (var page in pages) page.Sprites.RemoveAll(sprite => page.PartOf(sprite) == null);
        var emptiest = pages.SkipLast(1).MinBy(static page => page.PixelsInUse)!;
        if (emptiest.PixelsInUse > Side * Side / 2) return;

        pages.Remove(emptiest);
        foreach (var reference in emptiest.Sprites)
        {
            if (!reference.TryGetTarget(out var sprite) || emptiest.PartOf(reference) is not { } part) continue;
            var (sheet, place) = FindPlace(part, sprite);
            var all = SKRect.Inflate(WithCopies(part), Rim, Rim);
            sheet.Open().DrawImage(emptiest.Sheet.Image, all,
                SKRect.Create(place.Left - Rim, place.Top - Rim, all.Width, all.Height),
                SKSamplingOptions.Default, replace);
            sprite.SetPixels(sheet, place);
        }
        emptiest.Sheet.Free();
    }

    /// <summary>
    /// Draws a picture with its rim. Mixed with nothing, its edges would be pale, and the ground would shine through
    /// wherever pictures join.
    /// </summary>
    static void DrawWithRim(SKCanvas canvas, SKImage image, SKRect place)
    {
        var toPlace = SKMatrix.CreateTranslation(place.Left, place.Top)
            .PreConcat(SKMatrix.CreateScale(place.Width / image.Width, place.Height / image.Height));
        using var pixels = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, shrinking, toPlace);
        replace.Shader = pixels;
        canvas.DrawRect(SKRect.Inflate(place, Rim, Rim), replace);
        replace.Shader = null;
    }

    /// <summary>Which copy of a picture to draw at that part of its size. Below half of it single pixels would be
    /// skipped, and the picture would glitter as it moves.</summary>
    public static SKRect PartFor(float stretch, SKRect picture) =>
        stretch >= 0.5f || !HasCopies(picture) ? picture
            : stretch >= 0.25f ? Half(picture) : Quarter(picture);

    static SKRect Half(SKRect picture) => SKRect.Create(picture.Right + Gap, picture.Top,
        MathF.Floor(picture.Width / 2), MathF.Floor(picture.Height / 2));

    static SKRect Quarter(SKRect picture) => SKRect.Create(picture.Right + Gap, Half(picture).Bottom + Gap,
        MathF.Floor(picture.Width / 4), MathF.Floor(picture.Height / 4));

    static bool HasCopies(SKRect picture) => picture.Height >= LeastWithCopies;

    static SKRect WithCopies(SKRect picture) =>
        HasCopies(picture) ? SKRect.Union(picture, Half(picture)) : picture;

    /// <summary>Finds room on the newest sheet, or begins another one if that is full.</summary>
    static (Sheet Sheet, SKRect Part) FindPlace(SKRect picture, ArtSprite sprite)
    {
        var all = WithCopies(picture);
        int width = (int)all.Width + Gap, height = (int)all.Height + Gap;
        var place = pages.LastOrDefault()?.Places.Place(width, height);
        if (place == null)
        {
            StartPage();
            place = pages[^1].Places.Place(width, height)!;
        }
        pages[^1].Sprites.Add(new WeakReference<ArtSprite>(sprite));
        return (pages[^1].Sheet,
            SKRect.Create(place.Value.X + Rim, place.Value.Y + Rim, picture.Width, picture.Height));
    }

    /// <summary>Begins a new sheet. The full one lives on as long as a sprite uses it.</summary>
    static void StartPage()
    {
        pages.LastOrDefault()?.Sheet.Leave();
        pages.RemoveAll(static page => page.Sheet.IsGone);
        pages.Add(new Page());
        pages[^1].Sheet.Take();
    }

    sealed class Page
    {
        public Sheet Sheet { get; } = new(Side, Side, isShared: true);
        public Skyline Places { get; } = new(Side);
        public List<WeakReference<ArtSprite>> Sprites { get; } = new();

        public double PixelsInUse => Sprites.Sum(sprite =>
            PartOf(sprite) is { } part ? (double)WithCopies(part).Width * part.Height : 0);

        /// <summary>
        /// Where the sprite lies on this sheet; null if it is gone, or has got sharper pixels elsewhere.
        /// </summary>
        public SKRect? PartOf(WeakReference<ArtSprite> reference) =>
            reference.TryGetTarget(out var sprite) ? sprite.PartOn(Sheet) : null;
    }
}
