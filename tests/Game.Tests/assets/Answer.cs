namespace Game.Tests;

/// <summary>What a stream has given since it was subscribed to.</summary>
internal sealed class Answer<T> : IDisposable
{
    private readonly IDisposable _subscription;

    public Answer(IObservable<T> stream) => _subscription = stream.Subscribe(Values.Add, e =>
    {
        Error = e;
        IsOver = true;
    }, () => IsOver = true);

    public List<T> Values { get; } = [];
    public Exception? Error { get; private set; }
    public bool IsOver { get; private set; }

    public void Dispose() => _subscription.Dispose();
}
