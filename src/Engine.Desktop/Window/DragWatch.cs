using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// While somebody drags the window or its edge, Windows does not return from asking for events. Only event watches hear that time goes on: this
/// one lets the game run meanwhile.
/// </summary>
internal sealed unsafe class DragWatch : IDisposable
{
    private readonly Action _runFrame;
    private readonly GCHandle _self;

    public DragWatch(Action runFrame)
    {
        _runFrame = runFrame;
        _self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Hear, GCHandle.ToIntPtr(_self));
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Hear, GCHandle.ToIntPtr(_self));
        _self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Hear(IntPtr self, SDL_Event* e)
    {
        // The number 1 tells a picture that is wanted during a drag from one that was only covered.
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == 1)
            ((DragWatch)GCHandle.FromIntPtr(self).Target!)._runFrame();
        return true;
    }
}
