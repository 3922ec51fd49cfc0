namespace Engine.Reactive;

/// <summary>A stream made of its subscribe function alone: a listener that throws keeps its subscription.</summary>
internal sealed class Source<T>(Func<IObserver<T>, IDisposable> subscribe) : IObservable<T>
{
    public IDisposable Subscribe(IObserver<T> observer) => subscribe(observer);
}
