/*
 * Subscribes to a source and, on an error, asks the handler for a stream whose first value starts
 * the next attempt. Attempt and Ask take turns in _current, which holds the subscription to the
 * source or to the answer, so one Dispose ends whichever is running.
 */
using System.Reactive;
using System.Reactive.Disposables;

namespace Engine.Reactive;

/// <summary>The attempts of one subscription. A loop, so that attempts that fail at once do not pile up on the stack.</summary>
internal sealed class Retries<T>(IObservable<T> source, Func<Exception, IObservable<Unit>> handler, IObserver<T> observer) : IDisposable
{
    private readonly SerialDisposable _current = new();
    private bool _isStarting, _startAgain;

    public IDisposable Start()
    {
        Attempt();
        return this;
    }

    public void Dispose() => _current.Dispose();

    private void Attempt()
    {
        _startAgain = true;
        if (_isStarting) return;                        // asked for inside an attempt's subscription: the loop below goes on
        _isStarting = true;
        while (_startAgain && !_current.IsDisposed)
        {
            _startAgain = false;
            // Goes into _current before subscribing, because a source may fail inside Subscribe
            // and Ask then replaces it. The late assignment is disposed at once and does not
            // displace the answer's subscription.
            var subscription = new SingleAssignmentDisposable();
            _current.Disposable = subscription;
            subscription.Disposable = source.Subscribe(observer.OnNext, Ask, observer.OnCompleted);
        }
        _isStarting = false;
    }

    private void Ask(Exception error)
    {
        IObservable<Unit> answer;
        try { answer = handler(error); }
        catch (Exception e)
        {
            observer.OnError(e);
            return;
        }
        var subscription = new SingleAssignmentDisposable();
        _current.Disposable = subscription;
        bool isAnswered = false;
        subscription.Disposable = answer.Subscribe(_ =>
        {
            // Only the first value counts; once it has come, the answer's own end or error no
            // longer reaches the observer.
            if (isAnswered) return;
            isAnswered = true;
            subscription.Dispose();
            Attempt();
        }, e => { if (!isAnswered) observer.OnError(e); }, () => { if (!isAnswered) observer.OnCompleted(); });
    }
}
