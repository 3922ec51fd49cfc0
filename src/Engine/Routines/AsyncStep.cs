namespace Engine;

/// <summary>An operation that takes frames, such as a load. A routine waits for it by yielding it.</summary>
public class AsyncStep
{
    public bool IsDone { get; private set; }

    /// <summary>0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>Raised on the main thread; at once for a listener that comes after the end.</summary>
    public event Action? Completed
    {
        add
        {
            if (IsDone) value?.Invoke();
            else _completed += value;
        }
        remove => _completed -= value;
    }

    private Action? _completed;

    /// <summary>One that has ended before it was asked for.</summary>
    public static AsyncStep<T> Done<T>(T result)
    {
        var step = new AsyncStep<T>();
        step.Finish(result);
        return step;
    }

    /// <summary>On the main thread.</summary>
    public void Report(float progress) => Progress = progress;

    /// <summary>On the main thread.</summary>
    public void Finish()
    {
        if (IsDone) return;
        IsDone = true;
        Progress = 1;
        Action? completed = _completed;
        _completed = null;
        completed?.Invoke();
    }
}

/// <summary>An operation with a result, which is the default until it is done.</summary>
public sealed class AsyncStep<T> : AsyncStep
{
    public T Result { get; private set; } = default!;

    public void Finish(T result)
    {
        Result = result;
        Finish();
    }
}
