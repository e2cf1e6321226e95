/*
 * Stores the speech configuration as JSON in which the API key alone is enciphered. Loading parses
 * the bytes first, then deciphers the key inside the parsed object; saving enciphers it into a new
 * object. Without a cipher, loading returns the key as the file has it.
 */
using System.Security.Cryptography;
using System.Text.Json;
using static Purlpaws.SpecialAbilitiesConstants;

namespace Purlpaws;

/// <summary>Reads and writes the file of the <see cref="LanguageVoiceConfig"/>.</summary>
public static class TTSConfigBinarySerializerUtility
{
    /// <summary>
    /// Comments and trailing commas are accepted on reading, but saving doesn't bring them back.
    /// </summary>
    static readonly JsonSerializerOptions form =
        new() { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, WriteIndented = true };

    /// <summary>Null if the settings have none: then the key stands in the file as it is.</summary>
    static ICryptoService? Cipher => SpeechSettings.GetInstance() is { CipherKey: not "" } settings
        ? new LanguageConfigCryptoService(settings.CipherKey, settings.CipherVector)
        : null;

    public static LanguageVoiceConfig? LoadConfig() => LoadConfig(Cipher, CONFIG_SAVE_PATH);

    public static LanguageVoiceConfig? LoadConfig(ICryptoService? cipher, string path)
    {
        if (!File.Exists(path))
        {
            GameLogger.Error("Unable to load LanguageVoiceConfig");
            return null;
        }
        var config = LoadConfig(File.ReadAllBytes(path));
        // A null config, or a null or empty key, also leaves here, so the steps below have
        // something to decipher.
        if (config?.apiKey is not { Length: > 0 } key || cipher == null) return config;
        try
        {
            config.apiKey = cipher.Decrypt(key);
        }
        catch (Exception error) when (error is CryptographicException or FormatException or ArgumentException)
        {
            // A failed key costs only itself; the other settings are still returned.
            GameLogger.Error("The speech service's key can't be deciphered, and is left out");
            config.apiKey = null;
        }
        return config;
    }

    /// <summary>
    /// Malformed JSON gives the default, while a literal null in the file gives null.
    /// </summary>
    public static LanguageVoiceConfig? LoadConfig(byte[] bytes)
    {
        try
        {
            return JsonSerializer.Deserialize<LanguageVoiceConfig>(bytes, form);
        }
        catch (JsonException)
        {
            GameLogger.Error("Unable to parse config data! Return default.");
            return LanguageVoiceConfig.Default;
        }
    }

    /// <summary>
    /// The new object leaves the caller's key readable. A field that isn't copied here is saved
    /// with its default value.
    /// </summary>
    public static void SaveConfig(LanguageVoiceConfig config, ICryptoService cipher, string path) =>
        File.WriteAllBytes(path, JsonSerializer.SerializeToUtf8Bytes(new LanguageVoiceConfig
        {
            apiKey = config.apiKey == null ? null : cipher.Encrypt(config.apiKey),
            data = config.data,
        }, form));
}
