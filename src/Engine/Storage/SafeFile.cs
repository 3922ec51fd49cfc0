using System.Diagnostics;
using System.Globalization;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>
/// Writes files so that whoever reads them finds the old or the new one whole, also after a kill, a full disk or a power cut.
/// </summary>
public static class SafeFile
{
    /// <summary>What every disk writes whole or not at all.</summary>
    public const int SectorSize = 512;

    private const string Unfinished = ".new";

    /// <summary>
    /// In milliseconds. On Windows a scanner for viruses holds for a moment what has just been written, and nobody else gets at it.
    /// </summary>
    private static readonly int[] s_patience = [1, 4, 15, 60];

    private static readonly HashSet<string> s_swept = [];

    /// <summary>Waits for the disk, which takes milliseconds, and many when it is busy.</summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        PrepareFolderOf(path);
        Replace(path, bytes, waitsForDisk: true);
    }

    /// <summary>
    /// For a file of exactly <see cref="SectorSize"/> bytes; does not wait for the disk. A power cut in the next seconds can bring back the old
    /// file, and leave a first one empty.
    /// </summary>
    public static void WriteSector(string path, ReadOnlySpan<byte> sector)
    {
        Debug.Assert(sector.Length == SectorSize);
        PrepareFolderOf(path);
        var old = new FileInfo(path);
        if (old is not { Exists: true, Length: SectorSize })
        {
            Replace(path, sector, waitsForDisk: old.Exists);
            return;
        }
        // One call that needs no new room: neither a kill nor a full disk can cut it short.
        SafeFileHandle? file = null;
        WhenFree(() => file = File.OpenHandle(path, FileMode.Open, FileAccess.Write, FileShare.None));
        using (file) RandomAccess.Write(file!, sector, 0);
    }

    /// <summary>Tries it with a file: there may be no right to write, or no room for as much as a program keeps in a while.</summary>
    public static bool CanWriteIn(string folder)
    {
        const int Room = 1 << 20;
        string path = Path.Combine(folder, "room");
        try
        {
            PrepareFolderOf(path);
            Replace(path, new byte[Room], waitsForDisk: false);
            File.Delete(path);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>Makes the folder if need be, and tries whether the program may write there. A full disk passes.</summary>
    /// <exception cref="IOException">says why not</exception>
    public static void RequireFolder(string folder)
    {
        string trial = Path.Combine(folder, $"trial.{Environment.ProcessId}{Unfinished}");
        try
        {
            Directory.CreateDirectory(folder);
            File.Create(trial).Dispose();
            File.Delete(trial);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"The accounts and settings are kept in {folder}, but nothing can be written there. --data names another folder. ({e.Message})", e);
        }
    }

    /// <summary>A folder in the place of a file gets another name: it may hold something of the player's.</summary>
    public static void SetFolderAside(string path)
    {
        if (!Directory.Exists(path)) return;
        string aside = $"{path}.{DateTime.UtcNow.Ticks}.old";
        Directory.Move(path, aside);
        Log.Warning($"There was a folder in the place of the file {path}. It is now {aside}.");
    }

    private static void Replace(string path, ReadOnlySpan<byte> bytes, bool waitsForDisk)
    {
        string next = $"{path}.{Environment.ProcessId}{Unfinished}";
        var file = new FileStream(next, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
        try
        {
            using (file)
            {
                file.Write(bytes);
                file.Flush(waitsForDisk);
            }
            SetFolderAside(path);
            WhenFree(() => File.Move(next, path, overwrite: true));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            File.Delete(next);
            throw;
        }
    }

    private static void WhenFree(Action work)
    {
        using var pause = new ManualResetEventSlim();
        foreach (int milliseconds in OperatingSystem.IsWindows() ? s_patience : [])
        {
            try
            {
                work();
                return;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { pause.Wait(milliseconds); }
        }
        work();
    }

    /// <summary>Makes it, and removes once a run what programs left there that were killed while they wrote.</summary>
    private static void PrepareFolderOf(string path)
    {
        string folder = Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!).FullName;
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
