namespace Vandrix;

/// <summary>The values that lasting effects scale.</summary>
[Flags]
public enum EBuffDebuffPotencyType
{
    None = 0,
    Attack = 1 << 0,
    Defence = 1 << 1,
    Clock = 1 << 2,
    Speed = 1 << 3,
    SkillCooling = 1 << 4,
    SkillAttack = 1 << 5,
    SkillHeal = 1 << 6,
    AttrAttack = 1 << 7,
    Capture = 1 << 8,
    SkillSetTime = 1 << 9,
    AttackSpeed = 1 << 10,
    AttackRange = 1 << 11,

    /// <summary>All that makes a blow stronger or weaker.</summary>
    AnyAttack = Attack | SkillAttack | AttrAttack,
}
