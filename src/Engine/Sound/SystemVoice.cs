using System.Diagnostics;
using System.Globalization;
using System.Runtime.Versioning;
using System.Text;
using Microsoft.Win32;

namespace Purlpaws.Engine;

/// <summary>
/// The voice that the operating system brings. A text reaches it on its standard input, never in a command line.
/// </summary>
public static class SystemVoice
{
    const int MostMilliseconds = 15_000;

    const string WindowsScript = """
        Add-Type -AssemblyName System.Speech
        $voice = New-Object System.Speech.Synthesis.SpeechSynthesizer
        $voice.SelectVoiceByHints('NotSet', 'NotSet', 0, [cultureinfo]::CreateSpecificCulture($env:VOICE_LANGUAGE))
        $voice.SetOutputToWaveFile($env:VOICE_FILE)
        $voice.Speak((New-Object IO.StreamReader([Console]::OpenStandardInput())).ReadToEnd())
        $voice.Dispose()
        """;

    static readonly Dictionary<string, string> macVoices =
        new() { ["en"] = "Samantha", ["de"] = "Anna", ["ja"] = "Kyoko", ["ar"] = "Majed", ["th"] = "Kanya" };

    static readonly Lazy<string?> program = new(static () => SystemPrograms.Find(OperatingSystem.IsWindows()
        ? "powershell.exe" : OperatingSystem.IsMacOS() ? "say" : "espeak-ng"));

    /// <summary>The languages of the voices that Windows has, by its own numbers for them.</summary>
    static readonly Lazy<int[]> windowsLanguages = new(static () =>
        OperatingSystem.IsWindows() ? ReadWindowsLanguages() : []);

    public static bool Exists => program.Value != null;

    /// <summary>
    /// Whether it can be understood in a language. That of Linux says "Chinese letter" for each kanji, and sounds
    /// Thai vowels in the order in which they are written. Windows has a voice for each of a few languages,
    /// and lets another one spell the rest.
    /// </summary>
    /// <param name="languageCode">Such as "de-DE"; only its language counts.</param>
    public static bool Speaks(string languageCode) => Exists && (OperatingSystem.IsWindows()
        ? windowsLanguages.Value.Contains(CultureInfo.GetCultureInfo(LanguageOf(languageCode)).LCID)
        : !OperatingSystem.IsLinux() || LanguageOf(languageCode) is not ("ja" or "th"));

    /// <summary>
    /// Lets the system's voice speak a text into a clip. This waits for the voice: call it in the background.
    /// </summary>
    /// <param name="languageCode">Such as "de-DE"; only its language counts.</param>
    /// <exception cref="InvalidOperationException">There is no voice, or it fails or takes too long.</exception>
    public static SoundClip Record(string text, string languageCode, CancellationToken cancellation = default)
    {
        cancellation.ThrowIfCancellationRequested();
        string language = LanguageOf(languageCode);
        var folder = Directory.CreateTempSubdirectory("purlpaws-voice");
        try
        {
            string file = Path.Combine(folder.FullName, "speech.wav");
            Run(CommandFor(language, file), text, cancellation);
            return Recordings.FromWav("speech", File.ReadAllBytes(file));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [SupportedOSPlatform("windows")]
    static int[] ReadWindowsLanguages()
    {
        using var voices = Registry.LocalMachine.OpenSubKey(@"SOFTWARE\Microsoft\Speech\Voices\Tokens");
        string[] names = voices?.GetSubKeyNames() ?? [];
        return Array.ConvertAll(names, name => LanguageOfVoice($@"{voices!.Name}\{name}\Attributes"));
    }

    [SupportedOSPlatform("windows")]
    static int LanguageOfVoice(string key)
    {
        const int withoutCountry = 0x3ff;
        // Such as "407", or "409;9".
        string numbers = Registry.GetValue(key, "Language", null) as string ?? "";
        return int.TryParse(numbers.Split(';')[0], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int number)
            ? number & withoutCountry : 0;
    }

    static string LanguageOf(string languageCode) => string.Concat(languageCode.TakeWhile(char.IsAsciiLetterLower));

    static ProcessStartInfo CommandFor(string language, string file)
    {
        string[] arguments = OperatingSystem.IsWindows() ? ["-NoProfile", "-NonInteractive", "-Command", WindowsScript]
            : OperatingSystem.IsMacOS()
                ? ["-v", macVoices.GetValueOrDefault(language, "Samantha"), "--data-format=LEI16@22050", "-o", file]
            : ["--stdin", "-b", "1", "-v", language, "-w", file];
        return new(program.Value ?? throw new InvalidOperationException("This system has no voice"), arguments)
        {
            Environment = { ["VOICE_LANGUAGE"] = language, ["VOICE_FILE"] = file },
            RedirectStandardInput = true,
            StandardInputEncoding = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false),
            CreateNoWindow = true,
        };
    }

    /// <summary>Cancelled, it ends the program, which may hang and would keep this thread from other work.</summary>
    static void Run(ProcessStartInfo command, string text, CancellationToken cancellation)
    {
        using var voice = Process.Start(command) ?? throw new InvalidOperationException("The voice didn't start");
        using (var input = voice.StandardInput) input.WriteLine(text);
        using var end = cancellation.Register(voice.Kill);
        if (!voice.WaitForExit(MostMilliseconds))
        {
            voice.Kill();
            throw new InvalidOperationException("The voice took too long");
        }
        cancellation.ThrowIfCancellationRequested();
        if (voice.ExitCode != 0) throw new InvalidOperationException($"The voice ended with {voice.ExitCode}");
    }
}
