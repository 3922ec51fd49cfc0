using System.Security.Cryptography;
using System.Text;

namespace Servers.Storage;

/// <summary>Secrets are stored as their hashes. They are long and random, so a quick hash is enough.</summary>
internal static class Secret
{
    /// <summary>Players type them: no two of these look alike.</summary>
    private const string Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    public static string NewCode(int length) => RandomNumberGenerator.GetString(Letters, length);

    public static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));
}
