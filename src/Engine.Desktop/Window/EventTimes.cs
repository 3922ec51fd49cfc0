using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// When the window's events have happened, which on a slow machine is long before somebody asks for them. X11 tells that only to who looks
/// at its own events: SDL takes the moment at which it was asked.
/// </summary>
internal static unsafe class EventTimes
{
    // Kinds of X11's events, and where the time stands in them.
    private const int KeyPress = 2, MotionNotify = 6, GenericEvent = 35;
    private const int TimeInEvent = 56, DataInGeneric = 48, TimeInData = 40;

    /// <summary>In milliseconds by X11's own clock: the event that is being translated, and the least that it has been behind ours.</summary>
    private static uint s_time, s_leastAge = uint.MaxValue;

    /// <summary>Before there is a window.</summary>
    public static void Begin()
    {
        if (SDL_GetCurrentVideoDriver() != "x11") return;
        SDL_SetX11EventHook(&NoteTime, 0);
        SDL_AddEventWatch(&Correct, 0);
    }

    /// <returns>by <see cref="Stopwatch"/></returns>
    public static long Of(in SDL_Event e)
    {
        double age = (SDL_GetTicksNS() - (double)e.common.timestamp) / SDL_NS_PER_SECOND;
        return Stopwatch.GetTimestamp() - (long)(age * Stopwatch.Frequency);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool NoteTime(IntPtr user, IntPtr e)
    {
        int kind = *(int*)e;
        IntPtr data = kind == GenericEvent ? *(IntPtr*)(e + DataInGeneric) : 0;
        if (kind is >= KeyPress and <= MotionNotify) s_time = (uint)*(nuint*)(e + TimeInEvent);
        else if (data != 0) s_time = (uint)*(nuint*)(data + TimeInData);
        return true;
    }

    /// <summary>Hears of each event that SDL makes of the one that <see cref="NoteTime"/> has seen.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Correct(IntPtr user, SDL_Event* e)
    {
        if (e->Type is < SDL_EventType.SDL_EVENT_KEY_DOWN or >= SDL_EventType.SDL_EVENT_JOYSTICK_AXIS_MOTION || s_time == 0) return true;
        uint age = (uint)SDL_GetTicks() - s_time;
        s_leastAge = Math.Min(s_leastAge, age);         // what is left then is the difference of the two clocks
        e->common.timestamp -= Math.Min(e->common.timestamp, (age - s_leastAge) * (ulong)SDL_NS_PER_MS);
        return true;
    }
}
