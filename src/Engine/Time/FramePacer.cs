using System.Diagnostics;

namespace Engine;

/// <summary>
/// Frames of real time lie on a grid of the target rate: each lasts a whole number of its steps, one as a rule. So a
/// moving thing goes the same way in every frame, though the system wakes us a little early or late.
/// </summary>
public sealed class FramePacer
{
    private long _last = Stopwatch.GetTimestamp();
    private int _rate;

    /// <summary>Waits until the next frame is due and gives its length in seconds.</summary>
    public float WaitForFrame()
    {
        int rate = Math.Max(1, Time.TargetFrameRate);
        if (rate != _rate) (_rate, _last) = (rate, Stopwatch.GetTimestamp() - Stopwatch.Frequency / rate);
        long step = Stopwatch.Frequency / rate;
        while (true)
        {
            long left = _last + step - Stopwatch.GetTimestamp();
            if (left <= 0) break;
            double milliseconds = left * 1000.0 / Stopwatch.Frequency;
            if (milliseconds > 2) Thread.CurrentThread.Join((int)(milliseconds - 1));   // sleeps; the last millisecond is spun
            else Thread.SpinWait(50);
        }
        long steps = Math.Max(1, (Stopwatch.GetTimestamp() - _last + step / 4) / step);
        _last += steps * step;
        return steps / (float)rate;
    }
}
