namespace Vandrix;

/// <summary>An attack or a skill takes effect.</summary>
[TemplateRecord]
public sealed class HeroAttackEvent : TimelineEvent
{
    /// <summary>Which of a skill's effects, from 1.</summary>
    public int skill_index;
    public float atk_rate = 1;
    public int atk_attr;
    public int hero_custom_level;
    public KyBattleHeroCustomLevel.Conditions hero_custom_level_condition;

    public HeroAttackEvent Clone() => (HeroAttackEvent)MemberwiseClone();
}
