namespace Vandrix;

/// <summary>Shows where a special's spears will fly.</summary>
public sealed class KyBattleSkillPodSpearArea : Component
{
    public void Setup(KySkillParamGrowth skill, KyBattleHeroControl heroControl) => throw new NotSupportedException();
}
