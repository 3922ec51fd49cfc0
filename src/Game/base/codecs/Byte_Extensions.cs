using System.Security.Cryptography;

namespace Vandrix;

public static class Byte_Extensions
{
    /// <summary>The hexadecimal digit; '?' from 16 on.</summary>
    public static char ToChar(this byte b, bool isLower) => b switch
    {
        < 10 => (char)('0' + b),
        < 16 => (char)((isLower ? 'a' : 'A') + b - 10),
        _ => '?',
    };

    // The digests tell files apart and protect nothing. They are also made off the main thread, so not with the shared builder.
#pragma warning disable CA5350
    public static string GetSHA1Hash(this byte[] bytes) => Convert.ToHexStringLower(SHA1.HashData(bytes));

    /// <summary>Of what the stream still holds.</summary>
    public static string GetSHA1Hash(this Stream stream) => Convert.ToHexStringLower(SHA1.HashData(stream));
#pragma warning restore CA5350
}
