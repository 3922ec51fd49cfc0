/*
 * Reloads the mission list on display only if the panel calls itself outdated, while the refresh
 * button asks the server regardless.
 */
using System.Reactive.Linq;
using Main.Common;

namespace Main.Sns.Mission;

/// <summary>The screen around the list of missions.</summary>
public sealed class MissionView : MainContentView
{
    public MissionPanel m_panel = null!;
    public Button m_refresh = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        m_panel.SetVisible(reload: m_panel.IsOutdated);
        // SetVisible gives nothing to wait for, so the screen does not wait for a load.
        return Observable.Return(true);
    }

    protected override void StartStep()
    {
        base.StartStep();
        m_refresh.OnClickUniqueAsObservable().Subscribe(_ => m_panel.SetVisible(reload: true)).BindTo(this);
    }
}
