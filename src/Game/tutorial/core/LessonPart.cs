using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>A marker or window of a lesson. It goes by playing its tweens backwards, and tells when it is gone.</summary>
public abstract class LessonPart : Component
{
    private readonly OneShot<Unit> onCloseSubject = new();
    private bool isClosed;

    /// <summary>It is gone when the first of them has run back; without any, at once.</summary>
    protected abstract Tweener[] ClosingTweens { get; }

    public IObservable<Unit> OnCloseAsObservable() => onCloseSubject;

    public IObservable<Unit> CloseAsObservable() => Observable.Defer(() =>
    {
        Close();
        return onCloseSubject;
    });

    public IObservable<Unit> CloseAfterAsObservable(float delaySeconds) => Streams.Timer(delaySeconds).SelectMany(_ => CloseAsObservable());

    public virtual void Close()
    {
        if (isClosed || IsDestroyed) return;
        isClosed = true;
        Tweener[] tweens = ClosingTweens;
        if (tweens.Length == 0 || !IsActiveAndEnabled)
        {
            Go();
            return;
        }
        tweens[0].Finished.Add(Go);
        foreach (Tweener tween in tweens) tween.Play(forward: false);
    }

    /// <summary>Closes them now. The stream gives a value for each that is gone, or one at once when there are none.</summary>
    protected static IObservable<Unit> CloseAllOf<T>() where T : LessonPart
    {
        List<T> parts = SceneObject.FindAll<T>(includeInactive: true);
        foreach (T part in parts) part.Close();
        return parts.Count == 0 ? Observable.Return(Unit.Default) : parts.Select(static part => part.OnCloseAsObservable()).Merge();
    }

    private void Go()
    {
        Destroy(SceneObject);
        onCloseSubject.Fire(Unit.Default);
    }
}
