namespace Vandrix;

/// <summary>How a hero reels from a blow.</summary>
public sealed class HeroReactions(KyBattleHeroControl control) : HeroTopic(control)
{
    private bool m_trgLargeDamage, m_trgLargeDamageTrigger;

    /// <summary>A blow has thrown the hero, or is about to.</summary>
    public bool IsThrown => m_trgLargeDamage;

    /// <summary>News of a copy's fall can overtake that of the throw before it.</summary>
    private bool CanBeShaken => !Control.IsDead && !KyBattleController.IsGameResultCutting
        && !KyHeroActionWork.HasGuardLargeDamageWork(Hero.m_heroActionWorks)
        && !Hero.IsFreezeDebuff(false);

    public void MidDamage() => MidiumDamage();

    public void MidiumDamage()
    {
        if (!CanBeShaken) return;
        Hero.MidiumDamage();
        m_trgLargeDamage = m_trgLargeDamageTrigger = true;
    }

    public void LargeDamage()
    {
        if (!CanBeShaken) return;
        Hero.LargeDamage();
        m_trgLargeDamage = m_trgLargeDamageTrigger = true;
    }

    public void UpperDamage()
    {
        if (!CanBeShaken || Hero.IsUpperDamage()) return;
        Hero.UpperDamage();
        m_trgLargeDamage = m_trgLargeDamageTrigger = true;
    }

    public void DashDamage()
    {
        if (!KyBattleController.IsGameResultCutting) Hero.DashDamage();
    }

    /// <summary>What has not begun by now never does: the blow that kills would throw the hero once more when it is back.</summary>
    public void Drop()
    {
        Hero.CancelMediumDamage();
        Hero.CancelLargeDamage();
        Hero.CancelUpperDamage();
        Hero.Resettrg_dash_damage();
    }

    /// <summary>A stunned hero does nothing.</summary>
    internal static void ActionStan(float dt) { }

    internal void ActionMidDamage(float dt)
    {
        if (Begins() && Control.IsLocalPlayer) KyNetworkController.SendActionMidDamage(Control.UserId);
    }

    internal void ActionLargeDamage(float dt)
    {
        if (Begins() && Control.IsLocalPlayer) KyNetworkController.SendActionLargeDamage(Control.UserId);
    }

    internal void ActionDashDamage(float dt)
    {
        if (!Begins()) return;
        Control.DashAttacks.DropAttack();
        if (Control.IsLocalPlayer) KyNetworkController.SendActionDashDamage(Control.UserId);
    }

    public override void Forget(Moment moment)
    {
        if (moment == Moment.Frame) m_trgLargeDamageTrigger = false;
        if (moment == Moment.State) _resetTrgLargeDamage();
    }

    /// <summary>A knock-down of this very frame survives the end of the state that it interrupts.</summary>
    private void _resetTrgLargeDamage()
    {
        bool isComing = KyBattleController.BlockResetLargeDamageTrigger && m_trgLargeDamageTrigger && !Control.IsKnockedAbout;
        if (!isComing) m_trgLargeDamage = false;
    }

    private bool Begins()
    {
        if (!Hero.TrigChangeStateTag()) return false;
        Control.ResetStateFlag();
        return true;
    }
}
