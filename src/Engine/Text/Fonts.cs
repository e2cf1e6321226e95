using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// The game's own font, and for scripts that it lacks the best font of the system, looked for once a script.
/// </summary>
public static class Fonts
{
    static readonly Dictionary<FontWeight, FontFace> own = new();
    static readonly Dictionary<(Script, FontWeight), FontFace?> ofScripts = new();

    /// <summary>Where the game's own font lies.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "fonts");

    internal static FontFace Own(FontWeight weight)
    {
        if (!own.TryGetValue(weight, out var face)) own[weight] = face = LoadOwn(weight);
        return face;
    }

    /// <summary>The font that shows a character, or null where the system has none.</summary>
    internal static FontFace? For(int character, FontWeight weight)
    {
        var main = Own(weight);
        if (main.Has(character)) return main;

        // Full-width signs belong to no script of their own.
        var script = character is >= 0x3000 and <= 0x303f or >= 0xff00 and <= 0xffef
            ? Script.Han
            : UnicodeFunctions.Default.GetScript(character);
        if (!ofScripts.TryGetValue((script, weight), out var face))
        {
            face = FindInSystem(character, weight);
            if (face == null) EngineLog.Warning($"No font of this system shows the script {NameOf(script)}");
            ofScripts[(script, weight)] = face;
        }
        return face?.Has(character) == true ? face : null;
    }

    /// <summary>The text with what no font shows replaced, sign for sign: by a plainer form of the same letter, else by a dot.</summary>
    internal static string WithStandIns(string text, FontWeight weight)
    {
        var signs = text.ToCharArray();
        for (int i = 0; i < signs.Length; )
        {
            Rune.DecodeFromUtf16(signs.AsSpan(i), out var rune, out int length);
            if (!char.IsControl(signs[i]) && For(rune.Value, weight) == null)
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
        string file = Path.Combine(Folder, $"OpenSans-{weight}.ttf");
        if (SKTypeface.FromFile(file) is { } typeface) return new FontFace(typeface);
        EngineLog.Error($"The font {file} is missing; the system's own takes its place");
        return new FontFace(SKTypeface.Default);
    }

    static FontFace? FindInSystem(int character, FontWeight weight)
    {
        var system = SKFontManager.Default;
        var style = new SKFontStyle(weight == FontWeight.ExtraBold ? SKFontStyleWeight.ExtraBold : SKFontStyleWeight.SemiBold,
            SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
        if (system.MatchCharacter(null, style, null, character) is { } match) return new FontFace(match);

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

    /// <summary>The game's letters have no serifs and even strokes; the nearer a family comes to that, the better.</summary>
    static int Suits(string family) =>
        family.Contains("Mono") || family.Contains("Serif") ? 0
        : family.StartsWith("Noto Sans") ? 3
        : family.Contains("Sans") ? 2
        : 1;

    static string NameOf(Script script) =>
        typeof(Script).GetFields().FirstOrDefault(field => script.Equals(field.GetValue(null)))?.Name ?? script.ToString();
}
