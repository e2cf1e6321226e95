using System.Text.Json;
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Compares the colours that a ready-made garment counts as in a contest with those of its drawing.</summary>
static class Colours
{
    const ClothColor Greys = ClothColor.White | ClothColor.Grey | ClothColor.Black;

    /// <summary>Less of a colour than this share of the drawing goes unseen.</summary>
    const float Visible = 0.03f;

    /// <summary>More than this makes a colour what the garment would be called by.</summary>
    const float Striking = 0.3f;

    const float PixelsPerUnit = 0.25f, WeightOfLightness = 0.4f;

    /// <summary>How many of a palette's tones are its colour; the last one is for outlines.</summary>
    const int Tones = 3;

    public static IEnumerable<string> FindFaults()
    {
        var tables = new Tables(report: static _ => { });
        var worn = ItemTables.Read(tables).ConvertAll(static entry => entry.Item)
            .FindAll(static item => item.clothColor != ClothColor.None);
        var swatches = ReadSwatches();
        foreach (var item in worn)
        {
            string drawing = ItemLooks.DrawingOf(item);
            if (!File.Exists(Path.Combine(Art.Folder, $"{drawing}.svg"))) continue;
            var seen = Measure(drawing, swatches);
            var place = tables.Declared[$"item/{item.name}"];
            foreach (var color in Enum.GetValues<ClothColor>())
            {
                if (color is not (ClothColor.None or ClothColor.Everything) && item.clothColor.HasFlag(color)
                    && seen.GetValueOrDefault(color) < Visible)
                    yield return $"{place}: its drawing has no {color}";
            }
            var (main, share) = seen.Where(static it => (it.Key & Greys) == 0).OrderByDescending(static it => it.Value)
                .FirstOrDefault();
            if (share > Striking && !item.clothColor.HasFlag(main))
                yield return $"{place}: its drawing is mostly {main}";
        }
    }

    /// <summary>The share of each colour in a drawing.</summary>
    static Dictionary<ClothColor, float> Measure(string art, List<(ClothColor Color, Vector3 Tone)> swatches)
    {
        var sprite = Art.Get(art);
        Art.SharpenNow([sprite], PixelsPerUnit);
        using var drawing = sprite.Image.Subset(SKRectI.Truncate(sprite.Part));
        using var pixels = SKBitmap.FromImage(drawing);
        var solid = pixels.Pixels.Where(static pixel => pixel.Alpha > 200).Select(Perceived).ToList();
        return solid.CountBy(pixel => swatches.MinBy(swatch => Vector3.DistanceSquared(swatch.Tone, pixel)).Color)
            .ToDictionary(static count => count.Key, count => (float)count.Value / solid.Count);
    }

    /// <summary>Every colour as the wardrobe shows it, and the tones of those that have a palette in the art.</summary>
    static List<(ClothColor Color, Vector3 Tone)> ReadSwatches()
    {
        string file = File.ReadAllText(Path.Combine(Art.Folder, "palettes.json"));
        var palettes = JsonSerializer.Deserialize<Dictionary<string, string[]>>(file)!;
        return
        [
            .. Enum.GetValues<ClothColor>()
                .Where(static color => color is not (ClothColor.None or ClothColor.Everything))
                .Select(static color =>
                    (color, Perceived(SKColor.Parse(Svg.Hex(ClothTagSettings.GetCustomColor(color)))))),
            .. palettes.SelectMany(static palette => palette.Value.Take(Tones).Select(tone =>
                (Types.ToClothColor(Enum.Parse<ChipColor>(palette.Key, ignoreCase: true)),
                    Perceived(SKColor.Parse(tone))))),
        ];
    }

    /// <summary>The colour in CIELAB, where distances are as the eye sees them. Shade counts less than hue.</summary>
    static Vector3 Perceived(SKColor color)
    {
        float r = Linear(color.Red), g = Linear(color.Green), b = Linear(color.Blue);
        float x = Root((0.4124f * r + 0.3576f * g + 0.1805f * b) / 0.9505f),
            y = Root(0.2126f * r + 0.7152f * g + 0.0722f * b),
            z = Root((0.0193f * r + 0.1192f * g + 0.9505f * b) / 1.089f);
        return new((116 * y - 16) * MathF.Sqrt(WeightOfLightness), 500 * (x - y), 200 * (y - z));

        static float Linear(byte part) =>
            part / 255f is var share and > 0.04045f ? MathF.Pow((share + 0.055f) / 1.055f, 2.4f) : part / 255f / 12.92f;
        static float Root(float part) => part > 0.008856f ? MathF.Cbrt(part) : 7.787f * part + 16 / 116f;
    }
}
