using System.Diagnostics;
using System.Runtime;
using System.Runtime.InteropServices;

namespace Servers.Tests.Clients;

/// <summary>What this thread has worked: other programs on the machine do not lengthen it, and compiling is left out.</summary>
public static class ThreadWork
{
    private const int ThreadProcessorTime = 3;

    /// <summary>Where the system does not tell a thread's processor time, the time that has passed.</summary>
    public static double Milliseconds =>
        ProcessorTime.TotalMilliseconds - JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds;

    public static TimeSpan ProcessorTime =>
        OperatingSystem.IsLinux() && clock_gettime(ThreadProcessorTime, out TimeSpec time) == 0
            ? TimeSpan.FromSeconds(time.Seconds) + TimeSpan.FromMicroseconds(time.Nanoseconds / 1000.0)
            : Stopwatch.GetElapsedTime(0);

    [DllImport("libc"), DefaultDllImportSearchPaths(DllImportSearchPath.SafeDirectories)]
    private static extern int clock_gettime(int clock, out TimeSpec time);

    private readonly record struct TimeSpec(nint Seconds, nint Nanoseconds);
}
