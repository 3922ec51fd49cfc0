using System.Collections.Concurrent;
using System.Reflection;
using System.Security.Cryptography;

namespace Vandrix.ContentTool;

/// <summary>The makers' own source, which is built into the program, so that a change of it makes things anew.</summary>
internal static class MakersCode
{
    /// <summary>The engine's files that decide on the bytes of a kind of asset.</summary>
    public static readonly string[] Meshes =
        ["Engine/Assets/Files/MeshFormat", "Engine/Assets/Files/DyedMeshFormat", "Engine/Assets/Files/AssetReader", "Engine/Assets/Mesh."],
        Clips = ["Engine/Assets/Files/ClipFormat", "Engine/Assets/Files/AssetReader", "Engine/Assets/AnimationClip"],
        Records = ["Engine/Assets/Files/Record", "Engine/Assets/Files/AssetReader"],
        Sprites = ["Engine/Assets/Files/SpriteFormat"];

    private static readonly Assembly s_assembly = typeof(MakersCode).Assembly;
    private static readonly string[] s_names = [.. s_assembly.GetManifestResourceNames().Order(StringComparer.Ordinal)];
    private static readonly ConcurrentDictionary<string, byte[]> s_hashes = [];

    /// <summary>One hash for all files whose paths begin so, such as "Makers/Heroes".</summary>
    public static byte[] HashOf(string start) => s_hashes.GetOrAdd(start, static start =>
    {
        string[] files = [.. s_names.Where(name => name.StartsWith("code/" + start, StringComparison.Ordinal))];
        if (files.Length == 0) throw new ArgumentException($"There is no code in \"{start}\".");
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string file in files)
        {
            using Stream stream = s_assembly.GetManifestResourceStream(file)!;
            hash.AppendData(SHA256.HashData(stream));
        }
        return hash.GetHashAndReset();
    });
}
