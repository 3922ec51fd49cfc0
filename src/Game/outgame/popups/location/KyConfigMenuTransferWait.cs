using System.Reactive;
using System.Reactive.Concurrency;
using System.Reactive.Linq;
using Main.Common;

namespace Main.Windows;

/// <summary>Is shown while the device's position is being read.</summary>
public sealed class KyConfigMenuTransferWait : BaseWindow<VoidItem>
{
    /// <summary>A value whenever the window closes, by whatever means.</summary>
    public IObservable<Unit> OnCloseAsObservable() => Observable.FromEvent(OnClose.Add, OnClose.Remove, Scheduler.Immediate);

    /// <summary>The search may end with its scene.</summary>
    public void CloseIfThere()
    {
        if (!IsDestroyed) Close();
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }
}
