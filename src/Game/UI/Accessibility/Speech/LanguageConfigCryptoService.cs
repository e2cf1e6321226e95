using System.Security.Cryptography;
using System.Text;

namespace Purlpaws;

public interface ICryptoService
{
    string Encrypt(string text);
    string Decrypt(string text);
}

/// <summary>Keeps the speech service's key from a casual reader of the files: AES-256, as Base64.</summary>
/// <param name="key">32 ASCII characters.</param>
/// <param name="vector">16 ASCII characters.</param>
public sealed class LanguageConfigCryptoService(string key, string vector) : ICryptoService
{
    public string Encrypt(string text)
    {
        using var cipher = CreateCryptoProvider();
        return Convert.ToBase64String(cipher.EncryptCbc(Encoding.ASCII.GetBytes(text), cipher.IV));
    }

    public string Decrypt(string text)
    {
        using var cipher = CreateCryptoProvider();
        return Encoding.ASCII.GetString(cipher.DecryptCbc(Convert.FromBase64String(text), cipher.IV));
    }

    Aes CreateCryptoProvider()
    {
        var cipher = Aes.Create();
        (cipher.Key, cipher.IV) = (Encoding.ASCII.GetBytes(key), Encoding.ASCII.GetBytes(vector));
        return cipher;
    }
}
