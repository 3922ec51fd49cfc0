using static Vandrix.KyBattleHeroControl;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>For how long the hero has dashed, what that allows it, and what shows of it.</summary>
public sealed class HeroDash(KyBattleHeroControl control) : HeroTopic(control)
{
    private float m_dashingTimer, m_hidingTimer, hidingTimeThresholdOffset;
    private bool m_isCounted;
    private SceneObject? m_goDashFx;
    private ParticleSystem[] m_paticleDashFx = [];

    /// <summary>Whether the dash has been long and fast enough to end in a strike.</summary>
    public bool CheckDashAttackThreshhold()
    {
        float time = Rule.DashTimeOf != 0 && SkillRecord(Rule.DashTimeOf) is { } quick
            ? quick.skill_type1_param1_min
            : ActionThreshold.param2;
        return m_dashingTimer >= time && Control.IsAsFastAs(ActionThreshold.param1);
    }

    public bool CheckDashSkillJumpThreshold() => m_dashingTimer >= ActionThreshold.param4 && Control.IsAsFastAs(ActionThreshold.param3);

    /// <summary>Whether it has been long and fast enough for who is hidden by it.</summary>
    public bool CheckHidingThreshold() =>
        m_hidingTimer >= ActionThreshold.param2 + hidingTimeThresholdOffset && Control.IsAsFastAs(ActionThreshold.param1);

    /// <summary>A passive skill hides its hero sooner or later than usual.</summary>
    public void TakePassive(KySkillParamGrowth passive)
    {
        if (FindEffect(passive, SKILL_INVISIBILITY_WHEN_DASHING) is { } hiding) hidingTimeThresholdOffset = hiding.param1;
    }

    public override void Forget(Moment moment)
    {
        if (moment == Moment.Frame && !Control.IsInputDash) m_isCounted = false;
        if (moment != Moment.State) return;
        if (!Hero.IsDashingAll()) m_hidingTimer = 0;
        if (Hero.IsDashing()) return;
        SetEmission(false);
        if (!Hero.IsDashAttacking()) Hero.ResetDashDamageAmount();
        if (!Hero.IsMoving()) m_dashingTimer = 0;
    }

    public void Update(float dt)
    {
        if (Control.IsInputDash && (Hero.IsMoving() || Hero.IsDashing()))
        {
            m_dashingTimer += dt;
            m_hidingTimer += dt;
        }
        CountDash();
        if (!Control.IsManual) EngineObject.Destroy(m_goDashFx);
        else if (Hero.IsDashing()) Show();
    }

    /// <summary>The dash is a sprinter's hero action. For as long as the button is held it is one, whatever leap lies in it.</summary>
    private void CountDash()
    {
        if (m_isCounted || !Control.IsInputDash || !Hero.IsDashing()) return;
        m_isCounted = true;
        Control.Hold.CountUse();
    }

    private void Show()
    {
        if (m_goDashFx == null)
        {
            m_goDashFx = KyBattleFactory.CreateEffect(
                "fx_hero_dash00", Vector3.Zero, Quaternion.Identity, Vector3.One, 1, Transform, true, true);
            m_paticleDashFx = m_goDashFx != null ? m_goDashFx.GetComponentsInChildren<ParticleSystem>() : [];
        }
        SetEmission(true);
        if (CheckDashAttackThreshhold()) Control.Marks.ResetHideTargetUIFlag(HideTargetUIFlag.Dash);
    }

    private void SetEmission(bool isOn)
    {
        foreach (ParticleSystem particles in m_paticleDashFx)
            if (particles != null) particles.Emission = isOn;
    }
}
