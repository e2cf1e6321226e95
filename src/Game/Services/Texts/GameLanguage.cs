namespace Purlpaws;

/// <summary>A language that players can choose. Its texts lie in the folder of that name in content/texts.</summary>
/// <param name="Name">As <see cref="LocaleConverter"/> has it.</param>
/// <param name="OwnName">Whoever can't read the present language still finds their own.</param>
/// <param name="Voice">What reads it out. The system's own voice goes by the language code alone.</param>
public sealed record GameLanguage(string Name, string OwnName, VoiceData Voice)
{
    /// <summary>All languages, in the order in which they are shown.</summary>
    public static IReadOnlyList<GameLanguage> All { get; } =
    [
        new("English", "English", new("en-GB", "en-GB-Standard-A")),
        new("German", "Deutsch", new("de-DE", "de-DE-Standard-A")),
        new("Japanese", "日本語", new("ja-JP", "ja-JP-Standard-A")),
        new("Thai", "ไทย", new("th-TH", "th-TH-Standard-A")),
        new("Arabic", "العربية", new("ar-XA", "ar-XA-Standard-A")),
    ];

    public static string OwnNameOf(string name) =>
        All.FirstOrDefault(language => language.Name == name)?.OwnName ?? name;
}
