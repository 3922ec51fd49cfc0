namespace Vandrix;

/// <summary>The taunt, and the orders that the same button gives in its place.</summary>
public sealed class HeroTaunt(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>
    /// In seconds. Only who stands begins to taunt: who runs on would keep its cards waiting for that, and taunt long after it was asked.
    /// A copy comes to rest after its owner.
    /// </summary>
    private const float LongestWait = 0.5f, LongestWaitOfCopy = 1;

    private bool m_trgTaunt, menuContentSpecificHeroOption;

    /// <summary>How much longer the body may begin it; none when nothing was asked of it.</summary>
    private float? m_waitTime;

    /// <summary>The taunt has been asked for and not begun.</summary>
    public bool IsComing => m_trgTaunt;

    /// <summary>The player has chosen in the menu that the next taunt is the hero's own order.</summary>
    public bool MenuContentSpecificHeroOption => menuContentSpecificHeroOption;

    public override void Forget(Moment moment)
    {
        if (moment == Moment.State) m_trgTaunt = false;
        if (moment == Moment.Frame && m_waitTime is { } left) WaitOn(left);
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
        m_waitTime = Control.IsLocalPlayer ? LongestWait : LongestWaitOfCopy;
        return true;
    }

    /// <summary>However long a frame lasts, the body has had one to begin.</summary>
    private void WaitOn(float left)
    {
        if (left > 0)
        {
            m_waitTime = left - Hero.deltaTime;
            return;
        }
        m_waitTime = null;
        m_trgTaunt = false;
        Hero.CancelTaunt();
        Control.Companions.Tell(static companion => companion.CancelTaunt());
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
