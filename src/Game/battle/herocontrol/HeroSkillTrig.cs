namespace Vandrix;

/// <summary>A moment of a clip at which a skill takes effect.</summary>
/// <param name="index">which of the skill's effects, from 1</param>
public readonly record struct HeroSkillTrig(int index, float atk_rate, int atk_attr);
