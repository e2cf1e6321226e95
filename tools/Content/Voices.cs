/*
 * Defines the "voices" command, which pairs the name of each language in GameLanguage.All with its
 * voice and saves the table in the content's "speech" folder. The speech service's key goes in too
 * if a file with it is given.
 */
using System.CommandLine;

namespace Purlpaws.Tools;

/// <summary>Writes the file that tells the game which voice reads which language.</summary>
static class Voices
{
    public static Command Topic()
    {
        var folder = Check.FolderArgument;
        var key = new Option<FileInfo>("--key")
        {
            Description = "A file with the speech service's key, which is enciphered as SpeechSettings.json says",
        };
        var command = new Command("voices", "Writes the voices of all languages, after a change in GameLanguage")
        {
            folder, key,
        };
        command.SetAction(given => Write(given.GetValue(folder)!, given.GetValue(key)));
        return command;
    }

    static int Write(string folder, FileInfo? key)
    {
        ResetGame();
        Assets.Folder = Path.GetFullPath(folder);
        // Only a key needs the cipher settings. Without one the check is skipped and the table is
        // saved with a null apiKey; with one, missing settings or lengths other than 32 and 16 end
        // the command before anything is written.
        if (key != null && SpeechSettings.GetInstance() is not { CipherKey.Length: 32, CipherVector.Length: 16 })
        {
            Console.Error.WriteLine(
                "First give SpeechSettings.json a CipherKey of 32 characters and a CipherVector of 16");
            return 1;
        }
        var voices = GameLanguage.All.Select(static language => new LanguageVoiceData(language.Name, language.Voice));
        TTSConfigBinarySerializerUtility.SaveConfig(new LanguageVoiceConfig
        {
            apiKey = key == null ? null : File.ReadAllText(key.FullName).Trim(),
            data = [.. voices],
        }, Path.Combine(folder, "speech", SpecialAbilitiesConstants.CONFIG_FILE_NAME + ".bytes"));
        return 0;
    }
}
