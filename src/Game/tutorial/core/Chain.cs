using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Plays the steps of an iterator one after another. A step is over with its first value, or when it ends without one.</summary>
/// <remarks>The iterator's <c>finally</c> blocks run at every kind of end: the last step, an error, the end of the subscription.</remarks>
internal sealed class Chain : IDisposable
{
    private readonly IEnumerator<IObservable<Unit>> m_steps;
    private readonly IObserver<Unit> m_observer;
    private readonly SerialDisposable m_present = new();
    private bool m_isInIterator;

    private Chain(IEnumerator<IObservable<Unit>> steps, IObserver<Unit> observer)
    {
        m_steps = steps;
        m_observer = observer;
    }

    public static IObservable<Unit> Of(IEnumerable<IObservable<Unit>> steps) => Observable.Create<Unit>(observer =>
    {
        var chain = new Chain(steps.GetEnumerator(), observer);
        chain.Advance();
        return chain;
    });

    public void Dispose()
    {
        m_present.Dispose();
        if (!m_isInIterator) m_steps.Dispose();
    }

    private void Advance()
    {
        bool hasStep;
        m_isInIterator = true;
        try
        {
            hasStep = m_steps.MoveNext();
        }
        catch (Exception error)
        {
            m_observer.OnError(error);
            return;
        }
        finally
        {
            m_isInIterator = false;
        }

        if (m_present.IsDisposed) m_steps.Dispose();
        else if (hasStep) Await(m_steps.Current);
        else Finish();
    }

    private void Await(IObservable<Unit> step)
    {
        // A step that is over at once has begun the next one before Subscribe returns.
        var subscription = new SingleAssignmentDisposable();
        m_present.Disposable = subscription;
        subscription.Disposable = step.Take(1).Subscribe(static _ => { }, Fail, Advance);
    }

    private void Fail(Exception error)
    {
        m_steps.Dispose();
        m_observer.OnError(error);
    }

    private void Finish()
    {
        m_observer.OnNext(Unit.Default);
        m_observer.OnCompleted();
    }
}
