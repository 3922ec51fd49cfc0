namespace Vandrix;

/// <summary>
/// Tells a tap on a card from a flick up and a flick down, and moves the card with them. Turning the finger round takes a flick back.
/// </summary>
public sealed class KyGuiUpDownFlickHelper : Component, IPointerDown, IPointerUp, IDrag
{
    [TemplateField(Required = true)] private KyBattleGuiDeckCardImage m_flickTarget = null!;

    /// <summary>Asked when a flick is let go; true means that it was carried out.</summary>
    [NotInTemplate] public Func<bool>? OnUpExec, OnDownExec;
    [NotInTemplate] public Action? OnSelectExec, OnUpFlickStart, OnDownFlickStart;

    private FlickState m_flickState;
    private bool m_isPressed;
    private int m_finger;
    private readonly KyBattleUiDeckCardDrag m_drag = new();

    public enum FlickState { None, Select, UpSetup, UpExec, UpCancel, DownSetup, DownExec, DownCancel }

    public KyBattleGuiDeckCardImage FlickTarget => m_flickTarget;

    public bool IsMatchFlickState(FlickState aState) => m_flickState == aState;

    public void OnPointerDown(PointerEvent e)
    {
        if (m_isPressed) return;
        m_isPressed = true;
        m_finger = e.PointerId;
        m_flickState = FlickState.Select;
        m_flickTarget.PlayTweenSelect(true);
        m_drag.Begin(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (e.PointerId != m_finger) return;
        switch (m_flickState)
        {
            case FlickState.Select when m_drag.IsDargUp(e):
                Turn(e, FlickState.UpSetup);
                OnUpFlickStart?.Invoke();
                break;
            case FlickState.Select when m_drag.IsDargDown(e):
                Turn(e, FlickState.DownSetup);
                OnDownFlickStart?.Invoke();
                break;
            case FlickState.UpSetup: FollowUpwards(e, FlickState.UpCancel); break;
            case FlickState.UpCancel: FollowDownwards(e, FlickState.UpSetup); break;
            case FlickState.DownSetup: FollowDownwards(e, FlickState.DownCancel); break;
            case FlickState.DownCancel: FollowUpwards(e, FlickState.DownSetup); break;
        }
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (e.PointerId != m_finger) return;
        m_isPressed = false;
        switch (m_flickState)
        {
            case FlickState.Select:
                m_flickState = FlickState.None;
                OnSelectExec?.Invoke();
                break;
            case FlickState.UpSetup when OnUpExec?.Invoke() == true:
                m_flickState = FlickState.UpExec;
                m_flickTarget.PlayTweenSkillExec(true);
                break;
            case FlickState.DownSetup when OnDownExec?.Invoke() == true:
                m_flickState = FlickState.DownExec;
                m_flickTarget.PlayTweenEquipExec(true);
                break;
            case not (FlickState.UpExec or FlickState.DownExec):
                CancelDrag();
                break;
        }
    }

    /// <summary>The owner tells that the animation of the flick is over.</summary>
    public void OnEndUpAction()
    {
        if (m_flickState == FlickState.UpExec) m_flickState = FlickState.None;
    }

    /// <inheritdoc cref="OnEndUpAction"/>
    public void OnEndDownAction()
    {
        if (m_flickState == FlickState.DownExec) m_flickState = FlickState.None;
    }

    public void CancelDrag()
    {
        if (m_flickState is FlickState.UpSetup or FlickState.UpExec) m_flickTarget.PlayTweenSkillSetup(false);
        if (m_flickState is FlickState.DownSetup or FlickState.DownExec) m_flickTarget.PlayTweenEquipSetup(false);
        (m_isPressed, m_flickState) = (false, FlickState.None);
    }

    /// <summary>A hidden card does not hear of the release, and would take no further press.</summary>
    protected override void DisablingStep()
    {
        if (m_isPressed && m_flickTarget != null) CancelDrag();
    }

    /// <summary>The turning point goes up with the finger; far enough below it, the finger has turned round.</summary>
    private void FollowUpwards(PointerEvent e, FlickState whenTurned)
    {
        if (m_drag.IsDargTurnDown(e)) Turn(e, whenTurned);
        else if (!m_drag.IsDragTurnDownStart(e)) m_drag.Turn(e);
    }

    private void FollowDownwards(PointerEvent e, FlickState whenTurned)
    {
        if (m_drag.IsDargTurnUp(e)) Turn(e, whenTurned);
        else if (!m_drag.IsDragTurnUpStart(e)) m_drag.Turn(e);
    }

    private void Turn(PointerEvent e, FlickState next)
    {
        m_drag.Turn(e);
        m_flickState = next;
        if (next is FlickState.UpSetup or FlickState.UpCancel) m_flickTarget.PlayTweenSkillSetup(next == FlickState.UpSetup);
        else m_flickTarget.PlayTweenEquipSetup(next == FlickState.DownSetup);
    }
}
