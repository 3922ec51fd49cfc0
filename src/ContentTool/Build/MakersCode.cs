using System.Reflection;
using System.Security.Cryptography;

namespace Vandrix.ContentTool;

/// <summary>The makers' own source, which is built into the program, so that a change of it makes things anew.</summary>
internal static class MakersCode
{
    private static readonly Assembly s_assembly = typeof(MakersCode).Assembly;
    private static readonly string[] s_names = [.. s_assembly.GetManifestResourceNames().Order(StringComparer.Ordinal)];

    /// <summary>One hash for all files below some folders, such as "Makers/Heroes".</summary>
    public static byte[] HashOf(IEnumerable<string> folders)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string folder in folders)
        {
            string[] files = [.. s_names.Where(name => name.StartsWith($"code/{folder}/", StringComparison.Ordinal))];
            if (files.Length == 0) throw new ArgumentException($"There is no code in \"{folder}\".");
            foreach (string file in files)
            {
                using Stream stream = s_assembly.GetManifestResourceStream(file)!;
                hash.AppendData(SHA256.HashData(stream));
            }
        }
        return hash.GetHashAndReset();
    }
}
