namespace Vandrix;

/// <summary>Whetted shears: for as long as a buff lasts, the hero has other strikes.</summary>
public sealed class SnippingRule : HeroRule
{
    public override void AddBuff(KyBattleObjectBuffDebuff entry)
    {
        if (entry.Effect == MASTER_CARD_ID.SKILL_NORMAL_ATTACK_TYPE) Hero.int_attack_type_or = (int)entry.Param2;
    }

    public override void RemoveBuff(KyBattleObjectBuffDebuff entry)
    {
        if (entry.Effect != MASTER_CARD_ID.SKILL_NORMAL_ATTACK_TYPE) return;
        if (!Hero.HasBuffDebuffBySkillId(entry.SkillId)) Hero.int_attack_type_or = 0;
    }
}
