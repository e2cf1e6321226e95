using System.Globalization;

namespace Purlpaws;

public sealed partial class LocalizationAssistant
{
    // Some systems know no Thai months.
    static readonly string[] ThaiMonthsNames =
    [
        "มกราคม", "กุมภาพันธ์", "มีนาคม", "เมษายน", "พฤษภาคม", "มิถุนายน",
        "กรกฎาคม", "สิงหาคม", "กันยายน", "ตุลาคม", "พฤศจิกายน", "ธันวาคม",
    ];

    /// <summary>How dates are written in the current language.</summary>
    public CultureInfo CurrentCulture => _currentCulture ??= CultureOf(current_language);

    /// <summary>The date that the player's calendar shows at a time of the server.</summary>
    public (string Month, int Day) GetDate(DateTime serverTime)
    {
        var here = DateTime.SpecifyKind(serverTime, DateTimeKind.Utc).ToLocalTime();
        return (GetLocalizedMonthName(here), here.Day);
    }

    public string GetLocalizedMonthName(DateTime date)
    {
        string name = date.ToString("MMMM", CurrentCulture);
        return name.Length == 0 && CurrentCulture.EnglishName == "Thai" ? ThaiMonthsNames[date.Month - 1] : name;
    }

    /// <summary>The device's language by the name that the tables have.</summary>
    static string SystemLanguage =>
        LocaleConverter.GetLocaleMapping(SystemLocale, languages: null)?.Language ?? DEFAULT_LANGUAGE;

    static string SystemLocale =>
        $"{LocalizationHelper.GetDeviceLanguage()}-{LocalizationHelper.GetDeviceCountryCode()}";

    static CultureInfo CultureOf(string language)
    {
        string name = language switch
        {
            "ChineseSimplified" => "Chinese (Simplified)",
            "ChineseTraditional" => "Chinese (Traditional)",
            "Spanish_LATAM" => "Spanish",
            "Portuguese_PT" => "Portuguese",
            _ => language,
        };
        var british = CultureInfo.GetCultureInfo("en-GB");
        var found = Array.Find(
            CultureInfo.GetCultures(CultureTypes.AllCultures), culture => culture.EnglishName == name);
        if (found == null || language != DEFAULT_LANGUAGE) return found ?? british;
        // Half of those who read English take 3/4 for a day in March, the other half for one in April.
        var english = (CultureInfo)found.Clone();
        english.DateTimeFormat = (DateTimeFormatInfo)british.DateTimeFormat.Clone();
        english.DateTimeFormat.ShortDatePattern = "d MMM yyyy";
        return english;
    }
}
