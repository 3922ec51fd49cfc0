using System.Collections;
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>What streams of the whole game need.</summary>
public static class ObservableExtension
{
    /// <summary>
    /// After an error the handler decides: a value starts the source anew, an error becomes the result's, an end without a value ends it.
    /// </summary>
    public static IObservable<T> RetryWhen<T>(IObservable<T> source, Func<Exception, IObservable<Unit>> notificationHandler) =>
        StreamExtensions.RetryWhen(source, notificationHandler);

    /// <summary>How much each value differs from the one before.</summary>
    public static IObservable<long> Delta(this IObservable<long> source, long initial) => Observable.Defer(() =>
    {
        long previous = initial;
        return source.Select(value =>
        {
            long delta = value - previous;
            previous = value;
            return delta;
        });
    });

    /// <summary>Waits until the object has such a child.</summary>
    /// <param name="name">"a/b" for one further below</param>
    /// <param name="maxWaitFrame">0 waits without end</param>
    public static IObservable<Transform> GetChildTransformUntil(this SceneObject? sceneObject, string name, int maxWaitFrame) =>
        Streams.FromRoutine<Transform>((observer, _) => FindChild(sceneObject, name, maxWaitFrame, observer));

    /// <summary>Waits, without end, until the object has such a component.</summary>
    public static IObservable<T> GetComponentUntilAsObservable<T>(this SceneObject sceneObject) where T : Component =>
        Streams.FromRoutine<T>((observer, _) => FindComponent(sceneObject, observer));

    /// <summary>Writes everything that the stream does into the log.</summary>
    public static IDisposable Dump<T>(this IObservable<T> source, string name) =>
        source.DumpWith(name).Subscribe(static _ => { }, static _ => { });

    /// <summary>The same on the way to a listener.</summary>
    public static IObservable<T> DumpWith<T>(this IObservable<T> source, string name) => Observable.Create<T>(observer =>
    {
        bool isOver = false;
        IDisposable subscription = source.Subscribe(value =>
        {
            Log.Info($"{name} -> {value}");
            observer.OnNext(value);
        }, e =>
        {
            isOver = true;
            Log.Info($"{name} throws error : {e}");
            observer.OnError(e);
        }, () =>
        {
            isOver = true;
            Log.Info($"{name} is complete.");
            observer.OnCompleted();
        });
        return () =>
        {
            if (!isOver) Log.Info($"{name} is cancelled.");
            subscription.Dispose();
        };
    });

    private static IEnumerator FindChild(SceneObject? sceneObject, string name, int maxWaitFrame, IObserver<Transform> observer)
    {
#pragma warning disable CA2201 // Reports are searched for this kind of error.
        if (sceneObject == null) throw new NullReferenceException($"There is no object to find \"{name}\" below.");
#pragma warning restore CA2201
        for (int failed = 0; ;)
        {
            Transform? child = sceneObject!.Transform.Find(name);
            if (child != null)
            {
                observer.OnNext(child!);
                yield break;
            }
            if (++failed > maxWaitFrame && maxWaitFrame >= 1) throw new InvalidOperationException("Can't find child transform : " + name);
            yield return null;
        }
    }

    private static IEnumerator FindComponent<T>(SceneObject sceneObject, IObserver<T> observer) where T : Component
    {
        T? found;
        while ((found = sceneObject.GetComponent<T>()) == null) yield return null;
        observer.OnNext(found!);
    }
}
