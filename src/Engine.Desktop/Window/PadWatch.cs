using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Asks the gamepads again and again, also while a slow picture is drawn. Many tell only which buttons are down at that moment: what was
/// pressed and let go in between would be lost.
/// </summary>
internal sealed class PadWatch : IDisposable
{
    private const int Milliseconds = 8;
    private readonly Timer _timer = new(static _ => SDL_UpdateJoysticks(), null, Milliseconds, Milliseconds);

    public void Dispose()
    {
        using var hasEnded = new ManualResetEvent(false);
        if (_timer.Dispose(hasEnded)) hasEnded.WaitOne();
    }
}
