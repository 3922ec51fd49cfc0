namespace Vandrix;

/// <summary>Carries its hero ahead for as long as its effect lasts.</summary>
public sealed class KyBattleSkillSelfBeltConveyor : Component
{
    private KyBattleHeroControl? owner;
    private KyBeltConveyor? beltConveyor;

    public void Setup(KyBattleHeroControl hc, KySkillParamGrowth aSkillParam)
    {
        KySkillParamGrowth.Parameter move = Enumerable.Range(0, KyGameDefine.SKILL_TYPE_MAX).Select(aSkillParam.EffectAt)
            .FirstOrDefault(static effect => effect.skillType == (int)MASTER_CARD_ID.SKILL_HERO_FRONT_EXTEND_DAMAGE_AREA_CONSTANT_MOVE);
        beltConveyor = SceneObject.GetOrAddComponent<KyBeltConveyor>();
        beltConveyor.m_moveSpeed = move.param4;
        beltConveyor.m_priority = PULL_PRIORITY.HERO_SKILL;
        owner = hc;
    }

    protected override void FrameStep()
    {
        if (owner != null && !KyBattleTimeScaleManager.IsFreezeTime()) owner.AddSelfBeltConveyorList(beltConveyor);
    }
}
