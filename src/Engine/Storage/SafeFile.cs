using System.Diagnostics;
using System.Globalization;

namespace Engine;

/// <summary>Writes files so that whoever reads them finds the old or the new one whole, also after a kill, a full disk or a power cut.</summary>
public static class SafeFile
{
    private const string Unfinished = ".new";

    private static readonly HashSet<string> s_swept = [];

    /// <param name="waitsForDisk">false saves the milliseconds that a disk needs; then a power cut, but nothing less, can leave the file broken</param>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool waitsForDisk = true)
    {
        SweepOnce(Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!).FullName);
        string next = $"{path}.{Environment.ProcessId}{Unfinished}";
        var file = new FileStream(next, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
        try
        {
            using (file)
            {
                file.Write(bytes);
                file.Flush(waitsForDisk);
            }
            File.Move(next, path, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            File.Delete(next);
            throw;
        }
    }

    /// <summary>Removes what programs left behind that were killed while they wrote.</summary>
    private static void SweepOnce(string folder)
    {
        lock (s_swept)
            if (!s_swept.Add(folder)) return;
        foreach (string file in Directory.GetFiles(folder, "*" + Unfinished))
        {
            string writer = Path.GetExtension(file[..^Unfinished.Length]).TrimStart('.');
            if (int.TryParse(writer, NumberStyles.None, CultureInfo.InvariantCulture, out int id) && !IsRunning(id)) File.Delete(file);
        }
    }

    private static bool IsRunning(int processId)
    {
        try
        {
            Process.GetProcessById(processId).Dispose();
            return true;
        }
        catch (ArgumentException) { return false; }
    }
}
