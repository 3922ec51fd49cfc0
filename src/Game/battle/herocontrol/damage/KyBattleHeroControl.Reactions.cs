/*
 * Blows come in through the public methods, which turn to m_hero for the reaction and, except for
 * DashDamage, raise the two large-damage triggers. The Action methods run for the reaction itself.
 * They go through BeginsReaction, so the state flags are reset and the message is sent only when
 * TrigChangeStateTag reports a change, and only the local player's client sends it.
 */
namespace Vandrix;

// How a hero reels from a blow.
public partial class KyBattleHeroControl
{
    private bool CanBeShaken => !KyBattleController.IsGameResultCutting
        && !KyHeroActionWork.HasGuardLargeDamageWork(m_hero.m_heroActionWorks)
        && !m_hero.IsFreezeDebuff(false);

    public void MidDamage() => MidiumDamage();

    public void MidiumDamage()
    {
        if (!CanBeShaken) return;
        m_hero.MidiumDamage();
        m_trgLargeDamage = m_trgLargeDamageTrigger = true;
    }

    public void LargeDamage()
    {
        if (!CanBeShaken) return;
        m_hero.LargeDamage();
        m_trgLargeDamage = m_trgLargeDamageTrigger = true;
    }

    public void UpperDamage()
    {
        // A hero already thrown up is not thrown again, and its triggers are not raised a second
        // time.
        if (!CanBeShaken || m_hero.IsUpperDamage()) return;
        m_hero.UpperDamage();
        m_trgLargeDamage = m_trgLargeDamageTrigger = true;
    }

    public void DashDamage()
    {
        // Neither a guarding action nor a freeze stops this reaction; only the cut to the result
        // does.
        if (!KyBattleController.IsGameResultCutting) m_hero.DashDamage();
    }

    /// <summary>Lets the range of the special grow to so many times its size.</summary>
    public void SetGrowthSpecialSkillRange(float time, float range)
    {
        // The timer restarts from zero, so a call during an earlier growth replaces its time and
        // its limit.
        m_specialSkillRangeTimer = 0;
        m_specialSkillRangeTime = time;
        m_specialSkillRangeRateMax = range;
        m_isSpecialSkillRangeUpdate = true;
    }

    /// <summary>A stunned hero does nothing.</summary>
    private void ActionStan(float dt) { }

    private void ActionMidDamage(float dt)
    {
        if (BeginsReaction() && IsLocalPlayer) KyNetworkController.SendActionMidDamage(UserId);
    }

    private void ActionLargeDamage(float dt)
    {
        if (BeginsReaction() && IsLocalPlayer) KyNetworkController.SendActionLargeDamage(UserId);
    }

    private void ActionDashDamage(float dt)
    {
        if (!BeginsReaction()) return;
        m_trgDashAttaking = false;
        if (IsLocalPlayer) KyNetworkController.SendActionDashDamage(UserId);
    }

    private bool BeginsReaction()
    {
        if (!m_hero.TrigChangeStateTag()) return false;
        ResetStateFlag();
        return true;
    }
}
