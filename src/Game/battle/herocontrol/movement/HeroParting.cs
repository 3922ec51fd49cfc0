using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>How heroes that overlap make room for each other.</summary>
public sealed class HeroParting(KyBattleHeroControl control) : HeroTopic(control)
{
    private Vector3 m_dischargeVec;
    private bool ignoreDischarge;

    public bool IsIgnored => ignoreDischarge;

    /// <summary>Whether the hero makes room for others and others for it.</summary>
    public bool IsEnabled() => !Control.IsDead && !ignoreDischarge && !Hero.IsSpecialAttaking() && !Rule.IsIn(Rule.PassesOthers);

    /// <summary>For actions that carry the hero through others.</summary>
    public void Ignore(bool isIgnored) => ignoreDischarge = isIgnored;

    public void Touch(Collider other)
    {
        if (Physics.OwnCollider != Control.m_dischargeArea || other.SceneObject.Layer != LayerId.BattleArea) return;
        if (!HeroAreas.HasTag(other, "DischargeArea")) return;
        if (Hero.IsReady() && IsEnabled()) m_dischargeVec += Flat(Position - other.Bounds.Center).Normalized();
    }

    public void Move(ref Vector3 move, float dt)
    {
        Vector3 away = m_dischargeVec.Normalized() * Control.m_dischargePower;
        m_dischargeVec = Vector3.Zero;
        // A leap and a throw across the stage would miss their goals.
        if (away == Vector3.Zero || Control.IsPenetrateWall || Control.DashAttacks.IsJumpComing || Hero.IsDashSkillJumping()) return;
        move += away * Time.Scale;
        Control.Agent.Move(away * dt);
    }
}
