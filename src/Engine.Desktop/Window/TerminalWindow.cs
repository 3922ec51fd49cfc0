using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Where the program can tell something while it has no window of its own.</summary>
public static class TerminalWindow
{
    private const int Parents = -1, WithErrorSign = 0x10, InFront = 0x10000;

    /// <summary>A program with windows has no terminal on Windows. Started from one, it writes there all the same.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows()) _ = AttachConsole(Parents);
    }

    /// <summary>For who started it by a click. On Linux the terminal, or the system's log, has it.</summary>
    public static unsafe void Tell(string title, string message)
    {
        // By the system's own means: what is missing may be SDL.
        if (OperatingSystem.IsWindows()) _ = MessageBoxW(0, message, title, WithErrorSign | InFront);
        else if (!OperatingSystem.IsLinux()) SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, message, null);
    }

    [DllImport("kernel32"), DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static extern int AttachConsole(int process);

    [DllImport("user32", CharSet = CharSet.Unicode), DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static extern int MessageBoxW(nint owner, string message, string title, int kind);
}
