using System.Reactive;

namespace Vandrix;

public enum VideoState { NotReady, Ready, Ended, Playing, Paused, Stopped, Error }

/// <summary>Plays the film of the sign-up.</summary>
public sealed class KyTutorialVideoCtrl : Component
{
    public bool IsReady => true;
    public string VideoPath => "";
    public VideoState VideoState => VideoState.NotReady;
    public IObservable<Unit> OnEndAsObservable => throw new NotSupportedException();

    public void Load() { }
    public void Play() => throw new NotSupportedException();
    public void ShowErrorDialog() => throw new NotSupportedException();
}
