using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// The time since the machine was started. It goes on while the machine sleeps, and does not jump when somebody sets the clock.
/// </summary>
internal static class MachineClock
{
    /// <summary>CLOCK_BOOTTIME</summary>
    private const int SinceBoot = 7;

    public static TimeSpan Now
    {
        get
        {
            if (OperatingSystem.IsWindows()) return TimeSpan.FromMilliseconds(GetTickCount64());
            if (OperatingSystem.IsLinux() && clock_gettime(SinceBoot, out Moment now) == 0)
                return TimeSpan.FromSeconds(now.Seconds) + TimeSpan.FromMicroseconds(now.Nanoseconds / 1000.0);
            return DateTime.UtcNow - DateTime.UnixEpoch;
        }
    }

    [DllImport("kernel32"), DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static extern ulong GetTickCount64();

    [DllImport("libc"), DefaultDllImportSearchPaths(DllImportSearchPath.SafeDirectories)]
    private static extern int clock_gettime(int clock, out Moment now);

    [StructLayout(LayoutKind.Sequential)]
    private struct Moment
    {
        public nint Seconds, Nanoseconds;
    }
}
