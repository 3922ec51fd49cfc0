using System.Security.Cryptography;
using System.Text;

namespace Vandrix.ContentTool;

/// <summary>Lets one build at a time write into a folder: several projects, and a watch, may ask for the content at once.</summary>
internal static class FolderGate
{
    public static T Alone<T>(string folder, Func<T> work)
    {
        using var gate = new Mutex(
            false, "vandrix-content-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(folder))))[..16]);
        try { gate.WaitOne(); }
        catch (AbandonedMutexException) { }             // the other build broke off: this one owns the gate now
        try { return work(); }
        finally { gate.ReleaseMutex(); }
    }
}
