namespace Vandrix;

/// <summary>What the hero's clips have called for in this frame: blows, and the moments at which skills take effect.</summary>
public sealed class ClipTriggers(KyBattleHeroControl control) : HeroTopic(control)
{
    private readonly List<KyBattleHeroControl.AttackRate> m_atkRateList = new(32);
    private readonly List<HeroSkillTrig> m_trigSkills = [], m_trigSpecialSkills = [];

    /// <summary>Of normal and dash attacks.</summary>
    public List<KyBattleHeroControl.AttackRate> Strikes => m_atkRateList;

    /// <summary>Of cards.</summary>
    public List<HeroSkillTrig> Skills => m_trigSkills;
    public List<HeroSkillTrig> Specials => m_trigSpecialSkills;

    public override void Forget(Moment moment)
    {
        if (moment != Moment.Frame) return;
        m_atkRateList.Clear();
        m_trigSkills.Clear();
        m_trigSpecialSkills.Clear();
    }
}
