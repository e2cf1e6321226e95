using System.Security.Cryptography;
using System.Text;
using Org.BouncyCastle.Crypto.Engines;
using Org.BouncyCastle.Crypto.Modes;
using Org.BouncyCastle.Crypto.Paddings;
using Org.BouncyCastle.Crypto.Parameters;

namespace Purlpaws;

/// <summary>
/// Enciphers texts under a pass phrase. The blocks have 256 bits, twice those of AES, so the base library can't
/// read them.
/// </summary>
public static class AESStringCipher
{
    const int Keysize = 256;
    const int KeyBytes = Keysize / 8;
    const int DerivationIterations = 1000;

    /// <returns>In Base64: the salt, the initial vector, the enciphered text.</returns>
    public static string Encrypt(string plainText, string passPhrase)
    {
        byte[] salt = Generate256BitsOfRandomEntropy();
        byte[] vector = Generate256BitsOfRandomEntropy();
        byte[] text = Cipher(forEncryption: true, passPhrase, salt, vector).DoFinal(Encoding.UTF8.GetBytes(plainText));
        return Convert.ToBase64String([.. salt, .. vector, .. text]);
    }

    /// <summary>Throws if the text is no such text or the pass phrase is another one.</summary>
    public static string Decrypt(string cipherText, string passPhrase)
    {
        byte[] all = Convert.FromBase64String(cipherText);
        byte[] salt = all[..KeyBytes];
        byte[] vector = all[KeyBytes..(2 * KeyBytes)];
        byte[] text = Cipher(forEncryption: false, passPhrase, salt, vector).DoFinal(all[(2 * KeyBytes)..]);
        return Encoding.UTF8.GetString(text);
    }

#pragma warning disable RS0030 // A key must not follow from the seed.
    public static byte[] Generate256BitsOfRandomEntropy() => RandomNumberGenerator.GetBytes(KeyBytes);
#pragma warning restore RS0030

    static PaddedBufferedBlockCipher Cipher(bool forEncryption, string passPhrase, byte[] salt, byte[] vector)
    {
        byte[] key = Rfc2898DeriveBytes.Pbkdf2(
            passPhrase, salt, DerivationIterations, HashAlgorithmName.SHA1, KeyBytes);
        var cipher = new PaddedBufferedBlockCipher(new CbcBlockCipher(new RijndaelEngine(Keysize)), new Pkcs7Padding());
        cipher.Init(forEncryption, new ParametersWithIV(new KeyParameter(key), vector));
        return cipher;
    }
}
