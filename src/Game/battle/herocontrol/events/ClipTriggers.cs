using System.Runtime.InteropServices;
using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>What the hero's clips have called for in this frame: blows, and the moments at which skills take effect.</summary>
public sealed class ClipTriggers(KyBattleHeroControl control) : HeroTopic(control)
{
    private readonly List<AttackRate> m_atkRateList = new(32);
    private readonly List<HeroSkillTrig> m_trigSkills = [], m_trigSpecialSkills = [];

    /// <summary>Of normal and dash attacks.</summary>
    public ReadOnlySpan<AttackRate> Strikes => CollectionsMarshal.AsSpan(m_atkRateList);

    /// <summary>Of cards.</summary>
    public ReadOnlySpan<HeroSkillTrig> Skills => CollectionsMarshal.AsSpan(m_trigSkills);
    public ReadOnlySpan<HeroSkillTrig> Specials => CollectionsMarshal.AsSpan(m_trigSpecialSkills);

    public void Strike(AttackRate strike) => m_atkRateList.Add(strike);
    public void UseSkill(HeroSkillTrig moment) => m_trigSkills.Add(moment);
    public void UseSpecial(HeroSkillTrig moment) => m_trigSpecialSkills.Add(moment);

    /// <summary>Who is steered away from its target does not strike any more.</summary>
    public void DropStrikes() => m_atkRateList.Clear();

    /// <summary>Takes out the moments of one of the special's effects, which strikes by itself.</summary>
    public List<HeroSkillTrig> TakeSpecials(int index)
    {
        List<HeroSkillTrig> taken = m_trigSpecialSkills.FindAll(moment => moment.index == index);
        m_trigSpecialSkills.RemoveAll(taken.Contains);
        return taken;
    }

    public override void Forget(Moment moment)
    {
        if (moment != Moment.Frame) return;
        m_atkRateList.Clear();
        m_trigSkills.Clear();
        m_trigSpecialSkills.Clear();
    }
}
