/*
 * Drives a hero's look through a state table: Initialize until the first frame, Ready at rest,
 * Running during a hero skill. SetParam and SetIsBigOutLine only store their values, so they
 * belong before _onStart, which picks the colours, binds the materials and opens Ready.
 * ExecHeroSkill enters Running, which starts the aura and the Flash routine; Flash finishes by
 * sending EndSkill, and leaving Running ends the aura. A change of team or quality writes the
 * colours anew through ApplyParameters.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Gives a hero its team's outline, lets that glow while the gauge is full, and flashes the body with the hero skill.</summary>
public sealed partial class KyBattleFxHeroExecSkillAura : YbComponent, ILobbyTeamColorChange, KyConfigParam.IEventReceiver
{
    public bool IsHeroSkillColorChangeIgnored;

    private readonly YbStateTableTask<EState, EEvent> m_stateTableTask = new(EState.Exception, EState.Ignore);
    private bool isBigOutLine, isSwitchToBigOutLineWhileAura;
    private KyBattleFxHeroExecSkillParam m_heroColorHigh, m_heroColorLow, m_heroColorHighNonHdr, m_currentHeroColor;
    private bool isHdrAvailable;
    private Routine? m_crtnHandleExecSkill;
    private EAuraState m_auraState;
    private int m_ownerUserId;
    private bool m_isBlueTeam;
    private EQualityType m_qualityType;

    /// <summary>
    /// All four share one object of default colours, so nothing reads null before SetParam.
    /// </summary>
    public KyBattleFxHeroExecSkillAura() => m_currentHeroColor = m_heroColorHigh = m_heroColorLow = m_heroColorHighNonHdr = new();

    public enum EState { Exception = 0, Initialize = 1, Ready = 2, Running = 3, Ignore = 4 }
    public enum EEvent { EndInitialize = 0, ExecSkill = 1, EndSkill = 2, Rematch = 3, EndBattle = 4 }
    public enum EAuraState { None = 0, Running = 1 }
    public enum EQualityType { None = 0, High = 1, Low = 2, HighNonHdr = 3 }

    /// <summary>For companions whose parts begin hidden.</summary>
    public bool IsIncludeInactiveRenderer { get; set; }
    public bool IsBlueTeam => m_isBlueTeam;
    public int OwnerUserId => m_ownerUserId;

    private EQualityType QualityNow =>
        !EffectColors.IsBloom ? EQualityType.Low : isHdrAvailable ? EQualityType.High : EQualityType.HighNonHdr;

    public void SetParam(
        int aUserId, KyBattleFxHeroExecSkillParam aHeroColorHigh, KyBattleFxHeroExecSkillParam aHeroColorLow,
        KyBattleFxHeroExecSkillParam aHeroColorHighNonHdr, bool aIsBlueTeam)
    {
        m_ownerUserId = aUserId;
        m_heroColorHigh = aHeroColorHigh;
        m_heroColorLow = aHeroColorLow;
        m_heroColorHighNonHdr = aHeroColorHighNonHdr;
        ChooseColors();
        m_isBlueTeam = aIsBlueTeam;
    }

    public void SetIsBigOutLine(bool isBigOutLine, bool isBigOutLineWhileAuraStart)
    {
        this.isBigOutLine = isBigOutLine;
        isSwitchToBigOutLineWhileAura = isBigOutLineWhileAuraStart;
    }

    /// <summary>From its first frame on.</summary>
    public bool IsReady() => m_stateTableTask.GetCurrentState() is EState.Ready or EState.Running;

    /// <summary>
    /// True tells that the event was sent; false means that the flash is ignored for this hero or
    /// that IsReady does not hold.
    /// </summary>
    public bool ExecHeroSkill() => !IsHeroSkillColorChangeIgnored && Send(EEvent.ExecSkill);
    public bool Rematch() => Send(EEvent.Rematch);
    public bool EndBattle() => Send(EEvent.EndBattle);

    public void SetTeamColor(EGroupId groupId) => ChangeTeamColor(groupId == EGroupId.Blue);

    public void ChangeTeamColor(bool aIsBlueTeam)
    {
        if (m_isBlueTeam == aIsBlueTeam) return;
        m_isBlueTeam = aIsBlueTeam;
        // Before _onStart no materials are bound, so this writes nothing, and the binding reads
        // the new side later.
        ApplyParameters();
    }

    public void OnQualityLevelChanged(int aLevel)
    {
        // The level itself is not used: QualityNow goes by bloom and HDR. m_qualityType begins as
        // None, which QualityNow never gives, so the first call goes through.
        if (QualityNow == m_qualityType) return;
        ChooseColors();
        ApplyParameters();
        m_qualityType = QualityNow;
    }

    protected override void _onAwake()
    {
        KyLobbyTeamColorChanger.Regist(this);
        isHdrAvailable = SystemInfoEx.IsHdrSupported;
        m_stateTableTask.RegistStateTransition(EState.Initialize, EEvent.EndInitialize, EState.Ready);
        m_stateTableTask.RegistStateTransition(EState.Running, EEvent.EndSkill, EState.Ready);
        // Initialize has no such transitions. Rematch and EndBattle cut a running skill short by
        // leading to Ready: the exit ends the aura, and EnterReady stops the flash.
        foreach (EState state in (ReadOnlySpan<EState>)[EState.Ready, EState.Running])
        {
            m_stateTableTask.RegistStateTransition(state, EEvent.ExecSkill, EState.Running);
            m_stateTableTask.RegistStateTransition(state, EEvent.Rematch, EState.Ready, EEvent.EndBattle, EState.Ready);
        }
        m_stateTableTask.RegistStateTask(EState.Ready, EnterReady, null, null, null);
        m_stateTableTask.RegistStateTask(EState.Running, EnterRunning, null, null, () => EndAura(false));
        m_stateTableTask.SetInitialState(EState.Initialize);
    }

    protected override void _onStart()
    {
        if (KyConfigParam.IsValid) OnQualityLevelChanged(KyConfigParam.QualityLevel);
        // Binding comes after the choice of colours, which it writes, and before Ready, so that
        // the materials are bound once IsReady holds.
        BindMaterials();
        m_stateTableTask.TransitionState(EEvent.EndInitialize);
    }

    protected override void _onDestroy()
    {
        ClearMaterials();
        KyLobbyTeamColorChanger.Unregist(this);
        m_stateTableTask.Dispose();
    }

    private void ChooseColors() => m_currentHeroColor = QualityNow switch
    {
        EQualityType.Low => m_heroColorLow,
        EQualityType.High => m_heroColorHigh,
        _ => m_heroColorHighNonHdr,
    };

    private bool Send(EEvent happening)
    {
        if (!IsReady()) return false;
        m_stateTableTask.TransitionState(happening);
        return true;
    }

    private void EnterReady()
    {
        StopRoutine(m_crtnHandleExecSkill);
        m_crtnHandleExecSkill = null;
        RevertColor();
    }

    private void EnterRunning()
    {
        // An aura that runs already is left alone. The older flash is stopped below, as its end
        // would otherwise send EndSkill in the middle of the new one.
        StartAura(false);
        StopRoutine(m_crtnHandleExecSkill);
        m_crtnHandleExecSkill = StartRoutine(Flash());
    }

    private IEnumerator Flash()
    {
        yield return null;
        // The colour is fixed here for the whole flash, while each duration is read as its step
        // starts. With the default durations the steps take 0.5 + 1.5 + 0.5 = 2.5 seconds, and
        // Running lasts until they are over.
        Color target = m_currentHeroColor.SpecialExecHeroColor;
        yield return TimedBlend.Run(m_currentHeroColor.SpecialInDuration, ratio => BlendBody(ratio, target, isForward: true));
        yield return new WaitSeconds(m_currentHeroColor.SpecialKeepDuration);
        yield return TimedBlend.Run(m_currentHeroColor.SpecialOutDuration, ratio => BlendBody(ratio, target, isForward: false));
        // The handle is cleared before sending, since EndSkill enters Ready, which would otherwise
        // hand this still running routine to StopRoutine.
        m_crtnHandleExecSkill = null;
        Send(EEvent.EndSkill);
    }
}
