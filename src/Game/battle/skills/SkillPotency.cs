namespace Vandrix;

/// <summary>Which of a hero's buffs make its skills stronger.</summary>
public static class SkillPotency
{
    /// <summary>For fields and placed objects.</summary>
    public const EBuffDebuffPotencyType OfObjects = EBuffDebuffPotencyType.Attack | EBuffDebuffPotencyType.AttrAttack;

    /// <summary>For the blows that the hero strikes itself.</summary>
    public const EBuffDebuffPotencyType OfStrikes = OfObjects | EBuffDebuffPotencyType.SkillAttack;
}
