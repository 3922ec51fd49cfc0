/*
 * Finds the recorded messages in the Golden folder beside the test assembly. Names feeds the test
 * cases, and Bytes and Read take such a name, without the extension .bin.
 */
namespace Protocol.Tests;

/// <summary>Messages that another encoder has written; Golden/README.md tells how.</summary>
internal static class Golden
{
    private static string Folder => Path.Combine(AppContext.BaseDirectory, "Golden");

    /// <summary>
    /// Sorted, since the file system promises no order.
    /// </summary>
    public static IEnumerable<string> Names() =>
        Directory.GetFiles(Folder, "*.bin").Select(file => Path.GetFileNameWithoutExtension(file)!).Order();

    public static byte[] Bytes(string name) => File.ReadAllBytes(Path.Combine(Folder, name + ".bin"));

    public static T Read<T>(string name) where T : Record, new() => VdxSerializer.Decode<T>(Bytes(name));
}
