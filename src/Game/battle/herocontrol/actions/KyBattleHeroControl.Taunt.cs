/*
 * Starts a hero's taunt and tells the caller whether to pass it on. Taunt checks the local
 * player's state only, since a copy just follows; TB00 with a pod commands the pod instead and
 * leaves m_trgTaunt unset.
 */
namespace Vandrix;

public partial class KyBattleHeroControl
{
    /// <returns>whether the other clients are to be told</returns>
    public bool Taunt()
    {
        if (KyBattleController.IsGameResultCutting || KyBattleController.IsTutorial()) return false;
        if (IsLocalPlayer && !CanTaunt()) return false;
        Aim.Abort();
        // A taunt already under way is not started again, yet the answer is still true.
        if (m_trgTaunt) return true;
        if (Is(MASTER_HERO_ID.TB00) && PdControl != null)
        {
            CommandPod(PdControl);
            return true;
        }
        if (HasThreeWeapons) m_hero.int_tuant_type = WeaponTaunt();
        m_hero.Taunt();
        if (VarideControl != null) VarideControl.Taunt();
        m_trgTaunt = true;
        return true;
    }

    private bool CanTaunt() =>
        m_curState is { can_skill: true } && !m_trgSpecialAttack && !m_trgSpecialAttackEnd && !m_trgDashSkillJump && m_requestCardSlot < 0
        && !m_hero.IsSkillAttacking() && !m_hero.IsDashSkillJumping();

    /// <summary>One taunt for each light weapon, and for the heavy one a taunt with each of them on the back.</summary>
    private int WeaponTaunt()
    {
        // Mode 2 becomes 3 without the AS base type; other modes are used as they are.
        int weapon = (int)m_hero.param_mode_change;
        return weapon == 2 && !IsVezodidaBaseTypeAS ? 3 : weapon;
    }

    private void CommandPod(KyBattleHeroPdControl pod)
    {
        if (!IsManual || !menuContentSpecificHeroOption)
        {
            pod.ModeChange();
            return;
        }
        // The option is spent by this: the next call changes the mode again.
        m_hero.SelfDestruction();
        KyNetworkControllerHub.SendActionSelfDestruct(UserId);
        menuContentSpecificHeroOption = false;
    }
}
