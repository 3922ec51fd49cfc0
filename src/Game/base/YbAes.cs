using System.Security.Cryptography;
using System.Text;

namespace Vandrix;

/// <summary>Encrypts what goes over the network: AES in CBC mode, each message with the IV of its own in front. For any thread.</summary>
public static class YbAes
{
    private const int IvLength = 16;

    /// <summary>False: everything passes as it is.</summary>
    public static bool DO_CRYPT = true;

    private static byte[] NetworkKey => SharedSettings.Current.NetworkKeyBytes;

    /// <returns>none when it fails</returns>
    public static byte[]? EncryptWithIV(byte[] src) => DO_CRYPT ? EncryptWithIV(src, NetworkKey, PaddingMode.PKCS7) : src;

    public static byte[]? EncryptWithIV(byte[] src, byte[] key, PaddingMode padmode)
    {
        if (!DO_CRYPT) return src;
        using var aes = Aes.Create();
        aes.Key = key;
        try
        {
            var message = new byte[IvLength + aes.GetCiphertextLengthCbc(src.Length, padmode)];
            RandomNumberGenerator.Fill(message.AsSpan(0, IvLength));
            aes.EncryptCbc(src, message.AsSpan(0, IvLength), message.AsSpan(IvLength), padmode);
            return message;
        }
        catch (Exception e) when (e is CryptographicException or ArgumentException) { return null; }
    }

    /// <returns>none for what is no message under this key</returns>
    public static byte[]? DecryptWithIV(byte[] src) => DO_CRYPT ? DecryptWithIV(src, NetworkKey, PaddingMode.PKCS7) : src;

    public static byte[]? DecryptWithIV(byte[] src, byte[] key, PaddingMode padmode)
    {
        if (!DO_CRYPT) return src;
        if (src.Length < IvLength) throw new ArgumentException($"{src.Length} bytes hold no initialization vector.", nameof(src));
        using var aes = Aes.Create();
        aes.Key = key;
        if (src.Length == IvLength && padmode == PaddingMode.PKCS7) return null;        // the empty message has a block of padding, too
        try { return aes.DecryptCbc(src.AsSpan(IvLength), src.AsSpan(0, IvLength), padmode); }
        catch (CryptographicException) { return null; }
    }

    /// <summary>With a fixed IV, the key itself, which is not part of the result.</summary>
    public static byte[] Encrypt(byte[] src)
    {
        if (!DO_CRYPT) return src;
        using var aes = Aes.Create();
        aes.Key = NetworkKey;
        return aes.EncryptCbc(src, aes.Key);
    }

    public static byte[] Decrypt(byte[] src) =>
        DO_CRYPT ? Decrypt(src, SharedSettings.Current.NetworkKey, SharedSettings.Current.NetworkKey, PaddingMode.PKCS7) : src;

    public static byte[] Decrypt(byte[] src, string key, string iv, PaddingMode padmode)
    {
        if (!DO_CRYPT) return src;
        using var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key);
        return aes.DecryptCbc(src, Encoding.UTF8.GetBytes(iv), padmode);
    }
}
