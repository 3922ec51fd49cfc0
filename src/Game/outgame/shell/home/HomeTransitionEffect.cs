using System.Reactive;

namespace Vandrix;

/// <summary>A flash that covers a change of screens.</summary>
public sealed class HomeTransitionEffect : Singleton<HomeTransitionEffect>
{
    public IObservable<Unit> ShowAndWaitEffect(float duration, Color? fadeColor, bool isForce) => Streams.NextFrame();
    public void HideEffect(float duration) { }
}
