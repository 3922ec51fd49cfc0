using System.Collections;

namespace Engine;

/// <summary>An iterator that a component runs frame by frame.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> _inner = new();
    private IEnumerator _steps;
    private object? _waitsFor;
    private double _until;
    private int _notBefore;

    internal Routine(Component? owner, IEnumerator steps, string name) => (Owner, _steps, Name) = (owner, steps, name);

    public string Name { get; }
    public bool IsRunning { get; private set; } = true;

    /// <summary>Null when it belongs to a stream.</summary>
    internal Component? Owner { get; }

    /// <summary>Called when it has ended by itself.</summary>
    internal Action? Done { get; init; }

    /// <summary>Takes what it throws, which is otherwise reported.</summary>
    internal Action<Exception>? Failed { get; init; }

    /// <summary>It never goes on; whoever waits for it does. Its iterator can be started again where it stopped.</summary>
    public void Stop() => IsRunning = false;

    internal bool WaitsForFixedStep => _waitsFor is WaitFixedStep;
    internal bool WaitsForEndOfFrame => _waitsFor is WaitEndOfFrame;

    /// <summary>Goes on with what is due in the frame's pass of routines.</summary>
    internal void Advance()
    {
        if (IsRunning && !WaitsForFixedStep && !WaitsForEndOfFrame && IsDue()) MoveOn();
    }

    internal void MoveOn()
    {
        while (IsRunning)
        {
            bool goesOn;
            try { goesOn = _steps.MoveNext(); }
            catch (Exception e)
            {
                IsRunning = false;
                if (Failed is null) Log.Uncaught(e, Owner);
                else Tell(() => Failed(e));
                return;
            }
            if (!IsRunning) return;                     // it stopped itself
            if (!goesOn)
            {
                if (_inner.Count == 0)
                {
                    IsRunning = false;
                    if (Done is not null) Tell(Done);
                    return;
                }
                _steps = _inner.Pop();
                continue;
            }
            if (_steps.Current is IEnumerator inner)    // runs as a part of this one, its first part at once
            {
                _inner.Push(_steps);
                _steps = inner;
                continue;
            }
            _waitsFor = _steps.Current;
            _until = _waitsFor is WaitSeconds wait ? Time.NowExact + wait.ScaledSeconds : 0;
            _notBefore = Time.FrameCount + 1;
            return;
        }
    }

    private static void Tell(Action listener)
    {
        try { listener(); }
        catch (Exception e) { Log.Uncaught(e); }
    }

    private bool IsDue() => _waitsFor switch
    {
        // A hair of tolerance: six frames of a thirtieth are 0.2 seconds.
        WaitSeconds => Time.FrameCount >= _notBefore && Time.NowExact >= _until - 1e-6,
        Routine other => !other.IsRunning,
        AsyncStep step => step.IsDone,
        _ => Time.FrameCount >= _notBefore,
    };
}
