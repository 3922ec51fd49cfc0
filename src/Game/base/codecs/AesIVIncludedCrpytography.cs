using System.Security.Cryptography;
using System.Text;

namespace Vandrix;

/// <summary>
/// The encryption of files from the content server: AES in CBC mode with the IV in front. Every failure is thrown. For any thread.
/// </summary>
public class AesIVIncludedCrpytography
{
    private const int IvLength = 16;

    public static byte[] Decrypt(string key, byte[] sourceBytes) => Decrypt(Encoding.UTF8.GetBytes(key), sourceBytes);

    public static byte[] Decrypt(byte[] keyBytes, byte[] sourceBytes)
    {
        using var aes = Aes.Create();
        aes.Key = keyBytes;
        if (sourceBytes.Length <= IvLength) throw new CryptographicException($"{sourceBytes.Length} bytes hold no encrypted block.");
        return aes.DecryptCbc(sourceBytes.AsSpan(IvLength), sourceBytes.AsSpan(0, IvLength));
    }

    public static byte[] Encrypt(string key, string iv, byte[] sourceBytes) =>
        Encrypt(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(iv), sourceBytes);

    public static byte[] Encrypt(byte[] keyBytes, byte[] ivBytes, byte[] sourceBytes)
    {
        if (ivBytes.Length != IvLength)
            throw new ArgumentOutOfRangeException(null, $"Initialization vector needs 16 bytes length. You used {ivBytes.Length} bytes.");
        using var aes = Aes.Create();
        aes.Key = keyBytes;
        return [.. ivBytes, .. aes.EncryptCbc(sourceBytes, ivBytes)];
    }
}
