namespace Vandrix;

/// <summary>Takes from all in range and in sight the buffs and debuffs of one effect, one kind of skill or one skill.</summary>
public sealed class KyHeroActionEndRemoveBuffDebuff(float chargeTime, float effectId, float filterId, float skillId)
    : ChargedHeroAction(chargeTime)
{
    private readonly List<float> parameterBuffer = [];

    public override void Initialize()
    {
        base.Initialize();
        parameterBuffer.AddEffect(MASTER_CARD_ID.SKILL_REMOVE_DEBUFF, effectId, filterId, skillId);
        parameterBuffer.AddEffect(MASTER_CARD_ID.SKILL_DESTROY_BUFF, effectId, filterId, skillId);
        parameterBuffer.Add(Record.id);
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        foreach (KyBattleObject target in GetAffectObjects())
            if (CanSee(target)) Send(target, NewAttackAhead(target, ATK_ATTR.HERO_ACTION, parameterBuffer));
    }
}
