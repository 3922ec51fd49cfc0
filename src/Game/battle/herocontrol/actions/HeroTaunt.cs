namespace Vandrix;

/// <summary>The taunt, and the orders that the same button gives in its place.</summary>
public sealed class HeroTaunt(KyBattleHeroControl control) : HeroTopic(control)
{
    private bool m_trgTaunt, menuContentSpecificHeroOption;

    /// <summary>The taunt has been asked for and not begun.</summary>
    public bool IsComing => m_trgTaunt;

    /// <summary>The player has chosen in the menu that the next taunt is the hero's own order.</summary>
    public bool MenuContentSpecificHeroOption => menuContentSpecificHeroOption;

    public override void Forget(Moment moment)
    {
        if (moment == Moment.State) m_trgTaunt = false;
    }

    public void ChooseOrder(bool isChosen) => menuContentSpecificHeroOption = isChosen;

    /// <returns>whether the other clients are to be told</returns>
    public bool Taunt()
    {
        if (KyBattleController.IsGameResultCutting || KyBattleController.IsTutorial()) return false;
        if (Control.IsLocalPlayer && !CanTaunt()) return false;
        Control.Aim.Abort();
        if (m_trgTaunt) return true;
        if (Control.PdControl != null)
        {
            CommandPod(Control.PdControl);
            return true;
        }
        Rule.ChooseTaunt();
        Hero.Taunt();
        Control.Companions.Tell(static companion => companion.Taunt());
        m_trgTaunt = true;
        return true;
    }

    private bool CanTaunt() =>
        Control.State.Row is { can_skill: true } && !Control.SpecialSkill.IsComing && !Control.SpecialSkill.IsEndComing
        && !Control.DashAttacks.IsJumpComing && !Control.Cards.IsRequested && !Hero.IsSkillAttacking() && !Hero.IsDashSkillJumping();

    /// <summary>The button gives the pod its orders in place of a taunt.</summary>
    private void CommandPod(KyBattleHeroPdControl pod)
    {
        if (!Control.IsManual || !menuContentSpecificHeroOption)
        {
            pod.ModeChange();
            return;
        }
        Hero.SelfDestruction();
        KyNetworkControllerHub.SendActionSelfDestruct(Control.UserId);
        menuContentSpecificHeroOption = false;
    }
}
