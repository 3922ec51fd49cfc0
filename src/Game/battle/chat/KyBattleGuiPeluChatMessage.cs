/*
 * Lets one text with a name and icons flow across the screen, and is used again for later remarks.
 * Remark and RemarkLocal restore the usual flow, set the texts and raise the event that starts the
 * tween, then choose colours and icons. When the tween ends, OnFlowEnd leads back to Wait, where
 * the slot is hidden. A long text changes the tween's duration and target for one remark, and
 * m_isLongSentence records that this must be undone.
 */
namespace Vandrix;

/// <summary>One remark after another flows across the battle in it.</summary>
public sealed class KyBattleGuiPeluChatMessage : YbComponent
{
    /// <summary>A longer text may flow farther, at the same speed.</summary>
    public const int DEFAULT_TARGET_TEXT_LENGTH = 25;
    private const int FlowGroup = 1;

    public KyTweenTarget m_twTarget = new();
    public KyUguiTweenGroupList m_twGroupList = new();
    public TextLabel m_txtMessage = null!, m_txtName = null!;
    public RectTransform m_rtransRoot = null!;
    public KyUguiOutline m_outlineMessage = null!;
    public Image m_Icon = null!, m_IconEx = null!, m_IconStar = null!, m_IconStarEx = null!;
    public LayoutGroup m_layout = null!;
    public float m_normalSpacing = 10, m_iconSpacing = 5;

    private readonly YbStateTableTask<EState, EEvent> m_stateTableTask = new(EState.Exception, EState.Ignore);
    private PositionTween? m_tweenPosition;
    /// <summary>
    /// Read in _onAwake before any stretching. StretchFlow works from these values, so one stretch
    /// does not build on another.
    /// </summary>
    private float m_originalDuration, m_originalToX;
    private bool m_isLongSentence;

    private enum EState { Exception, Setup, Wait, Remark, Ignore }

    private enum EEvent { EndSetup, Remark, EndRemark, Rematch, EndBattle }

    public bool IsRemarking() => m_stateTableTask.GetCurrentState() == EState.Remark;
    public void SetCommentPos(Vector3 aPos) => m_rtransRoot.LocalPosition = aPos;
    public void SetTeamColor(Color aColor) => m_txtName.Color = aColor;
    public void Rematch() => m_stateTableTask.TransitionState(EEvent.Rematch);
    public void EndBattle() => m_stateTableTask.TransitionState(EEvent.EndBattle);

    /// <summary>
    /// An empty text leaves the slot as it is. The flow is restored first, because the slot may be
    /// taken while a long remark still runs in it.
    /// </summary>
    public void Remark(string aText, string aName, EGroupId aGroupId, EChatColor aColor, float randomIconRate)
    {
        if (aText.Length == 0) return;
        RestoreFlow();
        Begin(aText, aName);
        SetTeamColor(KyBattleUtility.GetTeamColor((int)aGroupId));
        // One lot serves both calls, so that text and outline are chosen by the same draw.
        float lot = Randoms.Range(0f, 1f);
        Paint(KyBattleUtility.GetChatColor(aColor, lot), KyBattleUtility.GetChatOutlineColor(aColor, lot));
        setupIcon(aColor, randomIconRate);
    }

    public void RemarkLocal(string aText, Color aTextColor, Color aOutlineColor, bool isLongSentence)
    {
        if (aText.Length == 0) return;
        RestoreFlow();
        if (isLongSentence) StretchFlow(aText.Length);
        Begin(aText, "");
        Paint(aTextColor, aOutlineColor);
        setupIcon(EChatColor.Normal, 0);
    }

    protected override void _onAwake()
    {
        KyUguiTweenGroup flow = m_twGroupList.TweenGroupList![0];
        flow.RegistTweenListEndCallback(OnFlowEnd);
        // Null if the first tween is of another kind; StretchFlow then does nothing, and long
        // texts flow like the others.
        m_tweenPosition = flow.TweenList![0] as PositionTween;
        if (m_tweenPosition != null)
        {
            m_originalDuration = m_tweenPosition.Duration;
            m_originalToX = m_tweenPosition.To.X;
        }
        BuildStateTable();
    }

    /// <summary>
    /// Remark leads back to itself, since the manager may take a slot whose text still flows. A
    /// rematch or the end of the battle during a remark leads to Wait, from which the next remark
    /// can start.
    /// </summary>
    private void BuildStateTable()
    {
        m_stateTableTask.RegistStateTransition(EState.Setup, EEvent.EndSetup, EState.Wait);
        m_stateTableTask.RegistStateTransition(EState.Wait, EEvent.Remark, EState.Remark);
        m_stateTableTask.RegistStateTransition(EState.Remark, EEvent.Remark, EState.Remark);
        m_stateTableTask.RegistStateTransition(EState.Remark, EEvent.EndRemark, EState.Wait);
        foreach (EEvent stop in (EEvent[])[EEvent.Rematch, EEvent.EndBattle])
        {
            m_stateTableTask.RegistStateTransition(EState.Wait, stop, EState.Ignore);
            m_stateTableTask.RegistStateTransition(EState.Remark, stop, EState.Wait);
        }
        m_stateTableTask.RegistStateTask(EState.Wait, EnterWait, null, null, null);
        m_stateTableTask.RegistStateTask(EState.Remark, EnterRemark, null, null, null);
        // The tasks are registered by now, so going on to Wait runs EnterWait, which hides the
        // slot.
        m_stateTableTask.SetInitialState(EState.Setup);
        m_stateTableTask.TransitionState(EEvent.EndSetup);
    }

    private void EnterWait()
    {
        m_twTarget.Initialize(aIsDisableTarget: true);
        m_twGroupList.Initialize();
    }

    /// <summary>
    /// EnterWait left the target inactive, so it must be switched on here, after the tweens have
    /// been put back to their start.
    /// </summary>
    private void EnterRemark()
    {
        m_twGroupList.Initialize();
        m_twGroupList.Play(FlowGroup, true);
        m_twTarget.SetIsTargetActive(true);
    }

    private void OnFlowEnd()
    {
        RestoreFlow();
        // EndRemark has a row from Remark alone, so it is not raised in another state.
        if (IsRemarking()) m_stateTableTask.TransitionState(EEvent.EndRemark);
    }

    private void Begin(string text, string name)
    {
        m_txtMessage.Text = text;
        m_txtName.Text = name;
        m_stateTableTask.TransitionState(EEvent.Remark);
    }

    private void Paint(Color text, Color outline)
    {
        m_txtMessage.Color = text;
        m_txtMessage.OutlineColor = m_outlineMessage.EffectColor = outline;
    }

    /// <summary>
    /// Pink shows m_Icon, Orange shows m_IconStar, and Normal shows none. A mixed colour shows
    /// either both of these or both Ex icons: at a rate of 0.3, a lot of 0.2 gives the Ex pair and
    /// 0.7 the usual one.
    /// </summary>
    private void setupIcon(EChatColor aColor, float randomIconRate)
    {
        bool isMixed = aColor == EChatColor.Mix_Pink_Orange;
        bool isSpecial = isMixed && Randoms.Range(0f, 1f) <= randomIconRate;
        m_Icon.SceneObject.SetActive(aColor == EChatColor.Pink || (isMixed && !isSpecial));
        m_IconStar.SceneObject.SetActive(aColor == EChatColor.Orange || (isMixed && !isSpecial));
        m_IconEx.SceneObject.SetActive(isSpecial);
        m_IconStarEx.SceneObject.SetActive(isSpecial);
        m_layout.Spacing = m_layout.Spacing with { X = aColor == EChatColor.Normal ? m_normalSpacing : m_iconSpacing };
    }

    /// <summary>
    /// Distance and duration grow by the same factor, which keeps the speed. A text of 50
    /// characters gives 50 / 25 = 2: a flow from 1000 to -1000 in 5 seconds becomes one from 1000
    /// to -3000 in 10. Up to 25 characters the factor stays 1.
    /// </summary>
    private void StretchFlow(int length)
    {
        if (m_tweenPosition == null) return;
        float factor = MathF.Max(1, length / (float)DEFAULT_TARGET_TEXT_LENGTH), fromX = m_tweenPosition.From.X;
        m_tweenPosition.Duration = factor * m_originalDuration;
        m_tweenPosition.To = m_tweenPosition.To with { X = fromX - factor * (fromX - m_originalToX) };
        m_isLongSentence = true;
    }

    private void RestoreFlow()
    {
        // Only StretchFlow sets the flag, and only when there is a tween, so the tween is not null
        // below.
        if (!m_isLongSentence) return;
        m_tweenPosition!.Duration = m_originalDuration;
        m_tweenPosition.To = m_tweenPosition.To with { X = m_originalToX };
        m_isLongSentence = false;
    }
}
