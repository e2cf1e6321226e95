using System.Globalization;

namespace Purlpaws;

/// <summary>
/// Decides which language the game speaks, and knows its texts by key. A text that the language lacks is there in
/// English; a key without any text shows itself.
/// </summary>
public sealed partial class LocalizationAssistant : SingleCoreController
{
    public const string DEFAULT_LANGUAGE = "English";
    public const string DEFAULT_LOCALE = "en-US";

    /// <summary>The preference with the player's choice.</summary>
    public const string LANGUAGE_KEY = "Language";

    /// <summary>The preference with a tester's choice, which wins over the platform's.</summary>
    public const string LANGUAGE_KEY_DEBUG = "Language_Debug";

    readonly HashSet<string> reportedKeys = new();
    CultureInfo? _currentCulture;

    /// <summary>The languages on offer, in the order in which they are shown.</summary>
    public IReadOnlyList<string> languages { get; init; } =
        [.. GameLanguage.All.Select(static language => language.Name)];

    /// <summary>The language of each start if <see cref="use_system_language_by_default"/> is off.</summary>
    public string default_language { get; init; } = DEFAULT_LANGUAGE;
    public bool use_system_language_by_default { get; init; } = true;

    public string current_language { get; private set; } = DEFAULT_LANGUAGE;

    /// <summary>All texts of the current language, over the English ones.</summary>
    public IReadOnlyDictionary<string, string> phrases => merged;

    /// <summary>Raised after the texts have changed: another language, or newer texts of the same.</summary>
    public event Action? OnPhrasesChange;

    public static bool IsArabic => Core.GetOrDefault<LocalizationAssistant>()?.current_language == "Arabic";
    public static bool IsThai => Core.GetOrDefault<LocalizationAssistant>()?.current_language == "Thai";

    public string this[string key]
    {
        get
        {
            // Asked at each look, as the pet may have changed since the last one.
            var pet = Core.GetOrDefault<IPet>();
            key = pet?.GetTextKey(key) ?? key;
            if (merged.TryGetValue(key, out string? text))
                return pet != null && text.Contains(IPet.NameToken) ? pet.FormatStringWithCurrentCatName(text) : text;
            if (key.Length == 0) return key;
            if (reportedKeys.Add(key)) GameLogger.Warn("No text for '{0}'", key);
            MissingContent.Tell("text", key);
            return key;
        }
    }

    /// <summary>The text of a key with {0}, {1} and so on filled in.</summary>
    public string Format(string key, params ReadOnlySpan<object?> arguments)
    {
        if (TryFormat(this[key], arguments, out string text)) return text;
        if (reportedKeys.Add(key))
            GameLogger.Warn("The text of '{0}' in {1} has a broken placeholder", key, current_language);

        string? english = builtIn.GetValueOrDefault(DEFAULT_LANGUAGE)?.GetValueOrDefault(key);
        return english != null && TryFormat(english, arguments, out text) ? text : this[key];
    }

    /// <summary>Speaks that language from now on, also after the next start.</summary>
    public void LearnLanguage(string language)
    {
        if (!languages.Contains(language))
        {
            GameLogger.Warn("The game doesn't speak {0}; it stays with {1}", language, current_language);
            return;
        }
        DebugPanel.Log("Language", "System", language);
        current_language = language;
        Preferences.SetText(LANGUAGE_KEY, language);
        Preferences.Flush();
        newer.Clear();
        JoinPhrases();
        RefreshLocalizedTexts();
        LoadNewerPhrases();
    }

    /// <summary>Follows the language that the platform reports for the player, such as "de" or "pt-BR".</summary>
    public void TryLoadLocale(string? locale)
    {
        string forced = Core.Exists<DebugPanel>() ? Preferences.GetText(LANGUAGE_KEY_DEBUG) : "";
        string language = languages.Contains(forced)
            ? forced
            : LocaleConverter.Convert(locale, DEFAULT_LOCALE, DEFAULT_LANGUAGE, languages).Language;
        GameLogger.Info("[Platform locale]: {0}. Game language: {1}, current: {2}", locale, language, current_language);
        if (language != current_language && IsLegible(language)) LearnLanguage(language);
    }

    /// <summary>
    /// A text for a message box of the system, which may come before the game has started or after its end. Where such
    /// a box has only Latin letters, other scripts give way to English.
    /// </summary>
    /// <param name="detail">Fills in {0}.</param>
    public static string ForSystemBox(string key, object? detail = null)
    {
        const char rightToLeft = '\u202b';
        string language = new LocalizationAssistant().GetCurrentLanguage();
        string phrase = LoadLocal(language).GetValueOrDefault(key, key);
        if (Device.Facts.BoxesShowOnlyLatin)
        {
            if (phrase.Any(static sign => char.IsLetter(sign) && sign > 'ɏ'))
                phrase = LoadLocal(DEFAULT_LANGUAGE).GetValueOrDefault(key, key);
            phrase = phrase.Replace('’', '\'');
        }
        if (TryFormat(phrase, [detail], out string text)) phrase = text;
        // Windows lets the text of a box begin on the left, and would swap what stands before and after a name.
        return language == "Arabic" && Device.Facts.System == "Windows" ? rightToLeft + phrase : phrase;
    }

    /// <summary>Lets every text on the screen read its phrase again, and begin on the right side.</summary>
    public void RefreshLocalizedTexts()
    {
        foreach (var part in Nodes.All<ILocalized>(inactive: true)) part.Refresh();
    }

    protected override void OnRegister()
    {
        AddDebug();
        LearnLanguage(GetCurrentLanguage());
    }

    string GetCurrentLanguage()
    {
        string wanted = !use_system_language_by_default ? default_language
            : Preferences.Has(LANGUAGE_KEY) ? Preferences.GetText(LANGUAGE_KEY)
            : SystemLanguage;
        if (languages.Contains(wanted) && IsLegible(wanted)) return wanted;
        return languages.Contains(DEFAULT_LANGUAGE) ? DEFAULT_LANGUAGE : languages[0];
    }

    /// <summary>The machine has letters for the language, which isn't always so.</summary>
    static bool IsLegible(string language) => Label.CanShow(GameLanguage.OwnNameOf(language));

    static bool TryFormat(string phrase, ReadOnlySpan<object?> arguments, out string text)
    {
        try
        {
            text = string.Format(CultureInfo.InvariantCulture, phrase, arguments);
            return true;
        }
        catch (FormatException)
        {
            text = phrase;
            return false;
        }
    }
}
