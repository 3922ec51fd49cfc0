namespace Vandrix;

/// <summary>Decides what a hero does.</summary>
public sealed class KyBattleHeroControl : Component
{
    public NavAgent? m_agent;

    /// <summary>The body, where normal attacks find their targets, and what keeps heroes apart.</summary>
    public CapsuleCollider? m_colliderDamage, m_colliderAttack, m_dischargeArea;

    [NotInTemplate] public KyBattleHero? m_hero;
    [NotInTemplate] public KyBattleHeroZereviControl? ZereviControl;

    /// <summary>Switched in the config menu, for the one hero that has such an option.</summary>
    [NotInTemplate] public bool menuContentSpecificHeroOption;

    public int HeroId { get; private set; }

    /// <summary>How often the hero has used its special skill.</summary>
    public int SpecialSkillCount { get; private set; }

    public bool IsRemainSpecialSkillEndTime() => throw new NotSupportedException();
}
