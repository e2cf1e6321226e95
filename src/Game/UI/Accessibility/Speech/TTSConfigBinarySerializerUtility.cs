/*
 * Loads the voice configuration from its file and deciphers the service key in it, or enciphers
 * the key and writes the file. A missing file gives null, and an unreadable one gives the empty
 * default. Loading from bytes alone parses them but leaves the key enciphered.
 */
using System.Security.Cryptography;
using static Purlpaws.SpecialAbilitiesConstants;

namespace Purlpaws;

/// <summary>Reads and writes the file of the <see cref="LanguageVoiceConfig"/>.</summary>
public static class TTSConfigBinarySerializerUtility
{
    static LanguageConfigCryptoService Cipher =>
        new(SpeechSettings.GetInstance().CipherKey, SpeechSettings.GetInstance().CipherVector);

    public static LanguageVoiceConfig? LoadConfig() => LoadConfig(Cipher);

    public static LanguageVoiceConfig? LoadConfig(ICryptoService cipher, string? path = null)
    {
        path ??= CONFIG_SAVE_PATH;
        if (!File.Exists(path))
        {
            GameLogger.Error("Unable to load LanguageVoiceConfig");
            return null;
        }
        var config = LoadConfig(File.ReadAllBytes(path));
        // Without a key there is nothing to decipher, and the voices are returned as they are.
        if (config?.apiKey is not { } key) return config;
        try
        {
            config.apiKey = cipher.Decrypt(key);
        }
        catch (Exception error) when (error is CryptographicException or FormatException or ArgumentException)
        {
            // Only the key is dropped. The voices stay, so the system's own voice can still use
            // their language codes.
            GameLogger.Error("The speech service's key can't be deciphered, and is left out");
            config.apiKey = null;
        }
        return config;
    }

    public static LanguageVoiceConfig? LoadConfig(byte[] bytes)
    {
        try
        {
            return VoiceConfigFormat.Read(bytes);
        }
        catch (Exception)
        {
            GameLogger.Error("Unable to parse config data! Return default.");
            return LanguageVoiceConfig.Default;
        }
    }

    /// <summary>
    /// The key is enciphered in a new object, so the caller's config keeps its plain key.
    /// </summary>
    public static void SaveConfig(LanguageVoiceConfig config, string path) => SaveConfig(config, Cipher, path);

    /// <summary>Writes the file. Only the tool that makes it does so; the game only reads it.</summary>
    public static void SaveConfig(LanguageVoiceConfig config, ICryptoService cipher, string path) =>
        File.WriteAllBytes(path, VoiceConfigFormat.Write(new LanguageVoiceConfig
        {
            apiKey = config.apiKey == null ? null : cipher.Encrypt(config.apiKey),
            data = config.data,
        }));
}
