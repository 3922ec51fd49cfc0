/*
 * Takes a band through Setup, Ready and Empty and back to Setup for a rematch. StartStep enters
 * Setup, which puts the parts in their start pose and at once raises the event that leads to
 * Ready. There the band slides in, unless the battle still waits for its start. Derived bands
 * supply that slide and may extend the start pose.
 */
namespace Vandrix;

/// <summary>A band at an edge of the battle's interface, which slides in and out once it is ready.</summary>
public abstract class HudBand<T> : Singleton<T> where T : HudBand<T>
{
    public KyTweenTarget[] m_twTargetList = [];
    public KyUguiTweenGroupList m_twGroupList = new();
    private readonly YbStateTableTask<EState, EEvent> m_stateTableTask = new(EState.Exception, EState.Ignore);

    private enum EState { Exception, Empty, Setup, Ready, Ignore }
    private enum EEvent { EndSetup, EndBattle, Rematch }

    protected bool IsReady => m_stateTableTask.GetCurrentState() == EState.Ready;

    /// <summary>
    /// False when there is no band of this type or the table answers with Exception. The end is
    /// registered from Ready only, and the rematch from Empty only.
    /// </summary>
    public static bool EndBattle() => IsValid && Instance.Raise(EEvent.EndBattle);
    public static bool Rematch() => IsValid && Instance.Raise(EEvent.Rematch);

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        // The table must be complete before StartStep sets the first state.
        m_stateTableTask.RegistStateTransition(EState.Empty, EEvent.Rematch, EState.Setup);
        m_stateTableTask.RegistStateTransition(EState.Setup, EEvent.EndSetup, EState.Ready);
        m_stateTableTask.RegistStateTransition(EState.Ready, EEvent.EndBattle, EState.Empty);
        m_stateTableTask.RegistStateTask(EState.Empty, TakeStartPose, null, null, null);
        m_stateTableTask.RegistStateTask(EState.Setup, EnterSetup, null, null, null);
        m_stateTableTask.RegistStateTask(EState.Ready, EnterReady, null, null, null);
    }

    protected override void StartStep() => m_stateTableTask.SetInitialState(EState.Setup);

    protected abstract void SlideInFirst();

    protected virtual void TakeStartPose()
    {
        foreach (KyTweenTarget target in m_twTargetList) target.Initialize(false);
        m_twGroupList.Initialize();
    }

    /// <summary>Where the band's parts come to rest when they have slid in.</summary>
    /// <param name="isMovedNow">they are there now</param>
    protected void SetRestingHeight(float y, bool isMovedNow)
    {
        foreach (KyTweenTarget target in m_twTargetList)
        {
            if (target.m_twInitialPosition != null) target.m_twInitialPosition.To = target.m_twInitialPosition.To with { Y = y };
            if (target.m_twInitialAnchoredPosition != null)
                target.m_twInitialAnchoredPosition.To = target.m_twInitialAnchoredPosition.To with { Y = y };
            RectTransform? rect = target.GetTargetRectTransform();
            if (isMovedNow && rect != null) rect.SetAnchoredY(y);
        }
    }

    private void EnterSetup()
    {
        // Needed here as well as in Empty, because the first Setup is not preceded by Empty.
        TakeStartPose();
        Raise(EEvent.EndSetup);
    }

    private void EnterReady()
    {
        if (!KyBattleGuiController.IsWaitingForStart()) SlideInFirst();
    }

    private bool Raise(EEvent stateEvent) => m_stateTableTask.TransitionState(stateEvent) != EState.Exception;
}
