/*
 * Looks a locale up in a fixed table, first by its language code and then by the variant after the
 * dash. GetLocaleMapping does the lookup and rejects languages that are not on offer; Convert
 * calls it for the wanted locale, then for the default one, and at last picks a language without
 * the table. Keys are compared by exact case, so "EN" is not found.
 */
namespace Purlpaws;

/// <summary>Finds the game's language for a locale code such as "pt-BR".</summary>
public static class LocaleConverter
{
    /// <param name="Key">Under which it was found.</param>
    /// <param name="Language">The name of the game's language.</param>
    /// <param name="Code">The locale that stands for it.</param>
    public sealed record LocaleMapping(string Key, string Language, string Code)
    {
        /// <summary>
        /// Key is left out, so the same language and code are equal however they were found: "en"
        /// from the table equals a fallback under "en-US". GetHashCode has to use the same two
        /// values.
        /// </summary>
        public bool Equals(LocaleMapping? other) => other != null && Language == other.Language && Code == other.Code;
        public override int GetHashCode() => HashCode.Combine(Language, Code);
    }

    /// <summary>
    /// A null Code means that the table key is itself the code, as with "de". Each variant pairs
    /// the part after the dash with a language.
    /// </summary>
    sealed record Entry(string Language, string? Code = null, params (string Key, string Language)[] Variants);

    static readonly Dictionary<string, Entry> LocaleMappings = new()
    {
        ["ar"] = new("Arabic"),
        ["cs"] = new("Czech"),
        ["da"] = new("Danish"),
        ["de"] = new("German"),
        ["el"] = new("Greek"),
        ["en"] = new("English", "en-US", ("AU", "English"), ("GB", "English"), ("IN", "English")),
        ["es"] = new("Spanish_LATAM", "es-419", ("ES", "Spanish")),
        ["fi"] = new("Finnish"),
        ["fil"] = new("Filipino"),
        ["fr"] = new("French", "fr-FR", ("CA", "French")),
        ["he"] = new("Hebrew"),
        ["hi"] = new("Hindi"),
        ["hr"] = new("Croatian"),
        ["hu"] = new("Hungarian"),
        ["id"] = new("Indonesian"),
        ["it"] = new("Italian"),
        ["ja"] = new("Japanese"),
        ["ko"] = new("Korean"),
        ["ms"] = new("Malay"),
        ["nb"] = new("NorwegianBokmal"),
        ["nl"] = new("Dutch"),
        ["no"] = new("Norwegian"),
        ["pl"] = new("Polish"),
        ["pt"] = new("Portuguese", "pt-BR", ("PT", "Portuguese")),
        ["ro"] = new("Romanian"),
        ["ru"] = new("Russian"),
        ["sv"] = new("Swedish"),
        ["th"] = new("Thai"),
        ["tr"] = new("Turkish"),
        ["uk"] = new("Ukrainian"),
        ["vi"] = new("Vietnamese"),
        ["zh"] = new("ChineseSimplified", "zh-Hans", ("Hant", "ChineseTraditional")),
    };

    /// <summary>
    /// The mapping of a locale, else that of the default, else the default language or the first on offer.
    /// </summary>
    public static LocaleMapping Convert(
        string? locale, string defaultLocale, string defaultLanguage, IReadOnlyList<string> languages)
    {
        if (GetLocaleMapping(locale, languages) is { } wanted) return wanted;
        if (GetLocaleMapping(defaultLocale, languages) is { } usual) return usual;
        // Needs at least one language on offer, or the index throws. The default locale serves as
        // key and code whichever language is picked.
        string language = languages.Contains(defaultLanguage) ? defaultLanguage : languages[0];
        return new LocaleMapping(defaultLocale, language, defaultLocale);
    }

    /// <param name="languages">Those on offer; null for all.</param>
    public static LocaleMapping? GetLocaleMapping(string? locale, IReadOnlyList<string>? languages)
    {
        // A null or empty locale yields no parts and so no mapping.
        string[] parts = (locale ?? "").Split('-', 2, StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length == 0 || !LocaleMappings.TryGetValue(parts[0], out var entry)) return null;

        var mapping = new LocaleMapping(parts[0], entry.Language, entry.Code ?? parts[0]);
        // "es-ES" matches a variant and gives Spanish with code "es-ES". "es-MX" matches none and
        // keeps the entry's own Spanish_LATAM with "es-419".
        if (parts.Length == 2)
            foreach (var (key, language) in entry.Variants)
                if (key == parts[1]) mapping = new LocaleMapping(key, language, $"{parts[0]}-{key}");
        // Null for a language not on offer is what sends Convert on to its next choice.
        return languages == null || languages.Contains(mapping.Language) ? mapping : null;
    }
}
