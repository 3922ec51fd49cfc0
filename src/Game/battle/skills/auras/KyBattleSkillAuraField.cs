namespace Vandrix;

/// <summary>Gives the effects of the special's second and third slot, on entering and at every interval.</summary>
public sealed class KyBattleSkillAuraField : AuraField
{
    private readonly List<float> paramsBufferForEmemy = [], paramsBufferForSelf = [];

    public void Initialize(KyBattleHeroControl heroControl, float interval, KySkillParamGrowth skillParamGrowth)
    {
        Initialize(heroControl, interval);
        AddSkillParams(skillParamGrowth.EffectAt(1));
        AddSkillParams(skillParamGrowth.EffectAt(2));
        paramsBufferForEmemy.Add(skillParamGrowth.SkillParamLink!.id);
        paramsBufferForSelf.Add(skillParamGrowth.SkillParamLink.id);
    }

    protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper) => WorkOn(targetObjectWrapper);

    protected override void WorkOn(ObjectWrapper inside) =>
        Send(inside.TargetObject,
            new AttackParam { param = inside.TargetObject == heroControl ? paramsBufferForSelf : paramsBufferForEmemy });

    /// <summary>Attack and defence may have a factor of their own for the hero itself.</summary>
    private void AddSkillParams(KySkillParamGrowth.Parameter effect)
    {
        paramsBufferForEmemy.AddEffect(effect);
        bool hasOwnFactor = (MASTER_CARD_ID)effect.skillType is MASTER_CARD_ID.SKILL_UP_ATTACK or MASTER_CARD_ID.SKILL_UP_DEFENCE;
        if (hasOwnFactor && effect.param3 > 0) effect.param2 = effect.param3;
        paramsBufferForSelf.AddEffect(effect);
    }
}
