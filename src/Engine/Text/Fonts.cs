using System.Globalization;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// The game's own font, and for scripts that it lacks the fonts of the system that come nearest to it.
/// </summary>
static class Fonts
{
    // Letters are cut once for each size and outline. What the drawing library keeps of them by default is
    // less than one screen with large titles needs.
    const long RoomForCutLetters = 32 << 20;

    // Hardly two texts have the same size. Each costs some 50 KB beside its letters, which isn't counted above.
    const int SizesToKeep = 128;

    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "fonts");
    static readonly Dictionary<FontWeight, FontFace> own = new();

    // Mostly one font a script; some lack the rarer signs.
    static readonly Dictionary<(Script, FontWeight), List<FontFace>> ofScripts = new();
    static readonly HashSet<int> missing = new();
    static readonly HashSet<Script> missingScripts = new();

    static Fonts()
    {
        SKGraphics.SetFontCacheLimit(RoomForCutLetters);
        SKGraphics.SetFontCacheCountLimit(SizesToKeep);
    }

    public static FontFace Own(FontWeight weight)
    {
        if (!own.TryGetValue(weight, out var face)) own[weight] = face = LoadOwn(weight);
        return face;
    }

    /// <summary>The font that shows a character, or null where the system has none.</summary>
    public static FontFace? For(int character, FontWeight weight)
    {
        var main = Own(weight);
        if (main.Has(character)) return main;
        if (missing.Contains(character)) return null;

        var script = ScriptOf(character);
        if (!ofScripts.TryGetValue((script, weight), out var faces)) ofScripts[(script, weight)] = faces = new();
        foreach (var face in faces)
            if (face.Has(character)) return face;

        if (FindInSystem(character, weight) is { } found)
        {
            faces.Add(found);
            return found;
        }
        missing.Add(character);
        if (missingScripts.Add(script))
            EngineLog.Warning($"No font of this system shows all of the script {NameOf(script)}");
        return null;
    }

    /// <summary>The text with what no font shows replaced, sign for sign:
    /// by a plainer form of the same letter, else by a dot.</summary>
    public static string WithStandIns(string text, FontWeight weight)
    {
        var signs = text.ToCharArray();
        for (int i = 0; i < signs.Length;)
        {
            Rune.DecodeFromUtf16(signs.AsSpan(i), out var rune, out int length);
            bool isUnseen = Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.Format;
            if (!isUnseen && For(rune.Value, weight) == null)
            {
                char plainer = rune.ToString().Normalize(NormalizationForm.FormKD)[0];
                signs[i] = !char.IsSurrogate(plainer) && For(plainer, weight) != null ? plainer : '·';
                if (length == 2) signs[i + 1] = '\u200b';
            }
            i += length;
        }
        return new string(signs);
    }

    static FontFace LoadOwn(FontWeight weight)
    {
        string file = Path.Combine(folder, $"OpenSans-{weight}.ttf");
        if (SKTypeface.FromFile(file) is { } typeface) return new FontFace(typeface);
        EngineLog.Error($"The font {file} is missing; the system's own takes its place");
        return new FontFace(SKTypeface.Default);
    }

    static FontFace? FindInSystem(int character, FontWeight weight)
    {
        var system = SKFontManager.Default;
        var strokes = weight == FontWeight.ExtraBold ? SKFontStyleWeight.ExtraBold : SKFontStyleWeight.SemiBold;
        var style = new SKFontStyle(strokes, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
        // A Chinese font has the same signs, but draws many of them in a way that looks wrong in Japanese.
        string[] languages = ScriptOf(character) == Script.Han ? ["ja"] : [];
        if (system.MatchCharacter(null, style, languages, character) is { } match) return new FontFace(match);

        // Some systems match no characters: there the families are asked one by one.
        SKTypeface? best = null;
        foreach (string family in system.GetFontFamilies())
        {
            if (best != null && Suits(family) <= Suits(best.FamilyName)) continue;
            if (system.MatchFamily(family, style) is not { } typeface) continue;
            using var font = new SKFont(typeface);
            if (font.ContainsGlyph(character)) best = typeface;
        }
        return best == null ? null : new FontFace(best);
    }

    /// <summary>The game's letters have no serifs and even strokes; the nearer a
    /// family comes to that, the better.</summary>
    static int Suits(string family) =>
        family.Contains("Mono") || family.Contains("Serif") ? 0
        : family.StartsWith("Noto Sans") ? 3
        : family.Contains("Sans") ? 2
        : 1;

    // Full-width signs have no script of their own, but belong to the fonts that have ideographs. Kana do, too, or one
    // word would be drawn in two fonts. So would an Arabic one with its comma, or with the stroke that prolongs it.
    static Script ScriptOf(int character) => character switch
    {
        >= 0x3000 and <= 0x30ff or >= 0xff00 and <= 0xffef => Script.Han,
        >= 0x0600 and <= 0x06ff => Script.Arabic,
        _ => UnicodeFunctions.Default.GetScript(character),
    };

    static string NameOf(Script script) =>
        typeof(Script).GetFields().FirstOrDefault(field => script.Equals(field.GetValue(null)))?.Name
            ?? script.ToString();
}
