using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>A step of a <see cref="Chain"/> whose result the later steps need.</summary>
internal sealed class Awaited<T>(IObservable<T> source) : IObservable<Unit>
{
    /// <summary>There once the step is over.</summary>
    public T Value { get; private set; } = default!;

    public IDisposable Subscribe(IObserver<Unit> observer) => source.Do(value => Value = value).AsUnit().Subscribe(observer);
}
