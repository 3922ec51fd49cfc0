using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.Common;

namespace Main.Windows;

/// <summary>One question of the review prompt.</summary>
public abstract class ReviewDialog : BaseWindow<VoidItem>
{
    public Button m_btnOk = null!, m_btnCancel = null!;
    private bool m_isAccepted;

    public override void OnBackKey() => RewardPages.PressShown(m_btnCancel);

    protected override void StartStep()
    {
        base.StartStep();
        m_btnCancel.Click.Add(Close);
        m_btnOk.Click.Add(() =>
        {
            m_isAccepted = true;
            Accept();
            Close();
        });
        SceneObject.SetActive(false);
    }

    protected virtual void Accept() { }

    /// <summary>Opens the dialog. When it has gone, the value tells whether the player said yes.</summary>
    protected IObservable<bool> Ask() => Observable.Create<bool>(observer =>
    {
        m_isAccepted = false;
        Ready(() =>
        {
            observer.OnNext(m_isAccepted);
            observer.OnCompleted();
        });
        Open();
        return Disposable.Empty;
    });
}
