namespace Vandrix;

/// <summary>
/// A button of the deck, worked by flicks. Up aims its skill, down offers its other use; turning the finger round takes either back,
/// and letting go carries it out.
/// </summary>
/// <param name="threshold">a flick is longer, in pixels</param>
public abstract class DeckButton(float threshold) : YbComponent, IPointerDown, IDrag, IPointerUp
{
    protected const float BlockedAlpha = 0.5f;

    public Button m_btn = null!;
    public KyBattleGuiDeckCardImage m_cardImage = null!;
    public Image m_imgUseableArrow = null!;

    protected ECardOperationState m_cardOperationState;
    private readonly KyBattleUiDeckCardDrag m_drag = new(threshold);
    private ETouchState m_touchState;
    private ESkillInfomationState m_skillInfomationState;
    private int m_finger;

    /// <summary>What equips a card makes a hero taunt.</summary>
    protected enum ECardOperationState
    {
        None, Select, SkillSetup, SkillExec, SkillRunning, SkillCancel, EquipSetup, EquipExec, EquipCancel, AttributeExec,
        TauntSetup = EquipSetup, TauntExec = EquipExec, TauntCancel = EquipCancel,
    }

    private enum ETouchState { None, Press }
    private enum ESkillInfomationState { None, InfomationOpen }

    /// <summary>Under it the skill's range is shown; -1 without a skill.</summary>
    protected abstract int RangeId { get; }
    protected abstract bool CanPress { get; }
    protected abstract bool CanDrag { get; }
    protected virtual bool CanFlickDown => true;

    private static bool TakesInput =>
        KyBattleUtility.IsBattleRunning() && !KyBattlePlayerManager.IsForcusPlayerSilent() && !KyBattleController.IsReplayOrSpectate();

    private bool IsRaised => m_cardOperationState is ECardOperationState.SkillSetup or ECardOperationState.SkillExec;
    private bool IsLowered => m_cardOperationState is ECardOperationState.EquipSetup or ECardOperationState.EquipExec;

    public void OnPointerDown(PointerEvent e)
    {
        if (!TakesInput || !CanPress || m_touchState == ETouchState.Press) return;
        m_touchState = ETouchState.Press;
        m_finger = e.PointerId;
        m_cardImage.PlayTweenSelect(true);
        m_drag.Begin(e);
        m_cardOperationState = ECardOperationState.Select;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!IsPressedBy(e) || !TakesInput || !CanDrag) return;
        switch (m_cardOperationState)
        {
            case ECardOperationState.Select when m_drag.IsDargUp(e):
            case ECardOperationState.SkillCancel when m_drag.IsDargTurnUp(e):
                Turn(e, ECardOperationState.SkillSetup);
                break;
            case ECardOperationState.Select when m_drag.IsDargDown(e) && CanFlickDown:
            case ECardOperationState.EquipCancel when m_drag.IsDargTurnDown(e):
                Turn(e, ECardOperationState.EquipSetup);
                break;
            case ECardOperationState.SkillSetup when m_drag.IsDargTurnDown(e):
                Turn(e, ECardOperationState.SkillCancel);
                break;
            case ECardOperationState.EquipSetup when m_drag.IsDargTurnUp(e):
                Turn(e, ECardOperationState.EquipCancel);
                break;
            case ECardOperationState.SkillSetup or ECardOperationState.EquipCancel when !m_drag.IsDragTurnDownStart(e):
            case ECardOperationState.SkillCancel or ECardOperationState.EquipSetup when !m_drag.IsDragTurnUpStart(e):
                m_drag.Turn(e);
                break;
        }
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!IsPressedBy(e)) return;
        if (!TakesInput)
        {
            CancelCardSkill();
            return;
        }
        m_touchState = ETouchState.None;
        bool isRaised = IsRaised, isLowered = IsLowered;
        if (m_cardOperationState != ECardOperationState.SkillRunning) m_cardOperationState = ECardOperationState.None;
        CloseWindow();
        if (isRaised) ReleaseUp();
        else if (isLowered) ReleaseDown();
    }

    public void CancelCardSkill()
    {
        CloseWindow();
        CloseRange();
        if (IsLowered) m_cardImage.PlayTweenEquipSetup(false);
        if (IsRaised) TakeSkillBack();
        m_touchState = ETouchState.None;
        m_cardOperationState = ECardOperationState.None;
    }

    /// <summary>Shows the skill's window and range, and tells the hero.</summary>
    protected abstract void PrepareSkill();
    protected abstract void AbortSkill();
    protected abstract void OpenDownWindow();
    protected abstract void ReleaseUp();
    protected abstract void ReleaseDown();

    protected void TakeSkillBack()
    {
        m_cardImage.PlayTweenSkillSetup(false);
        CloseRange();
        AbortSkill();
    }

    /// <summary>Ends whatever the finger has begun, a plain press too.</summary>
    protected void Interrupt()
    {
        if (m_touchState == ETouchState.Press || IsRaised || IsLowered) CancelCardSkill();
    }

    protected void CloseRange() => KyBattleGuiUtility.CloseSkillRangeOwner(RangeId, false);

    private bool IsPressedBy(PointerEvent e) => m_touchState == ETouchState.Press && e.PointerId == m_finger;

    private void Turn(PointerEvent e, ECardOperationState next)
    {
        m_drag.Turn(e);
        m_cardOperationState = next;
        if (next is ECardOperationState.SkillCancel or ECardOperationState.EquipCancel) CloseWindow();
        else m_skillInfomationState = ESkillInfomationState.InfomationOpen;
        switch (next)
        {
            case ECardOperationState.SkillSetup:
                m_cardImage.PlayTweenSkillSetup(true);
                PrepareSkill();
                break;
            case ECardOperationState.SkillCancel:
                TakeSkillBack();
                break;
            case ECardOperationState.EquipSetup:
                m_cardImage.PlayTweenEquipSetup(true);
                OpenDownWindow();
                break;
            default:
                m_cardImage.PlayTweenEquipSetup(false);
                break;
        }
    }

    private void CloseWindow()
    {
        if (m_skillInfomationState == ESkillInfomationState.InfomationOpen) KyBattleGuiSkillInfoWindow.Close();
        m_skillInfomationState = ESkillInfomationState.None;
    }
}
