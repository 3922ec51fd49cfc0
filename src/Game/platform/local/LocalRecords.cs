namespace Zt.Orv.Local;

/// <summary>What would go to a company's service stays on this machine, as a line in a file of the platform's folder.</summary>
internal static class LocalRecords
{
    public static void Append(string file, string line)
    {
        try
        {
            Directory.CreateDirectory(LocalPlatform.Folder);
            File.AppendAllLines(Path.Combine(LocalPlatform.Folder, file), [line]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Warning($"{file}: {e.Message}"); }
    }
}
