using System.Diagnostics;

namespace Engine;

/// <summary>What the program takes of the machine's memory, in bytes.</summary>
public static class MemoryUse
{
    /// <summary>The part of the heap that objects fill.</summary>
    public static long HeapUsed => GC.GetTotalMemory(forceFullCollection: false);
    public static long HeapSize => Math.Max(HeapUsed, GC.GetGCMemoryInfo().TotalCommittedBytes);

    /// <summary>Everything, the heap included.</summary>
    public static long Allocated => Environment.WorkingSet;

    /// <summary>With what has been asked for and not used yet.</summary>
    public static long Reserved
    {
        get
        {
            using var process = Process.GetCurrentProcess();
            return Math.Max(Allocated, process.PrivateMemorySize64);
        }
    }
}
