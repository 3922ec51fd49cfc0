using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Asks the gamepads again and again, also while a slow picture is drawn. Many tell only which buttons are down at that moment: what was
/// pressed and let go in between would be lost.
/// </summary>
internal sealed class PadWatch : IDisposable
{
    /// <summary>While no pad is there, looking for one now and then is enough.</summary>
    private const int Milliseconds = 8, MillisecondsWithoutPad = 500;

    private readonly ManualResetEvent _isOver = new(false);

    /// <summary>One of its own: those of the pool spin after each piece of work, which costs several times what the gamepads do.</summary>
    private readonly Thread _thread;

    public PadWatch()
    {
        _thread = new Thread(Watch) { Name = "Gamepads", IsBackground = true };
        _thread.Start();
    }

    public void Dispose()
    {
        _isOver.Set();
        _thread.Join();
        _isOver.Dispose();
    }

    private void Watch()
    {
        while (!_isOver.WaitOne(SDL_HasJoystick() ? Milliseconds : MillisecondsWithoutPad)) SDL_UpdateJoysticks();
    }
}
