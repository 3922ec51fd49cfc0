using System.Security.Cryptography;
using System.Text;

namespace Vandrix;

/// <summary>Encrypts single messages as <see cref="MessageCipher"/> does. For any thread.</summary>
public static class YbAes
{
    /// <summary>False: everything passes as it is.</summary>
    public static bool DO_CRYPT = true;

    private static byte[] NetworkKey => SharedSettings.Current.NetworkKeyBytes;

    /// <returns>none when it fails</returns>
    public static byte[]? EncryptWithIV(byte[] src) => DO_CRYPT ? EncryptWithIV(src, NetworkKey, PaddingMode.PKCS7) : src;

    public static byte[]? EncryptWithIV(byte[] src, byte[] key, PaddingMode padmode)
    {
        if (!DO_CRYPT) return src;
        using var cipher = new MessageCipher(key, padmode);
        try { return cipher.Encrypt(src).ToArray(); }
        catch (Exception e) when (e is CryptographicException or ArgumentException) { return null; }
    }

    /// <returns>none for what is no message under this key</returns>
    public static byte[]? DecryptWithIV(byte[] src) => DO_CRYPT ? DecryptWithIV(src, NetworkKey, PaddingMode.PKCS7) : src;

    public static byte[]? DecryptWithIV(byte[] src, byte[] key, PaddingMode padmode)
    {
        if (!DO_CRYPT) return src;
        if (src.Length < MessageCipher.IvLength)
            throw new ArgumentException($"{src.Length} bytes hold no initialization vector.", nameof(src));
        using var cipher = new MessageCipher(key, padmode);
        return cipher.TryDecrypt(src, out ReadOnlySpan<byte> plain) ? plain.ToArray() : null;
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
