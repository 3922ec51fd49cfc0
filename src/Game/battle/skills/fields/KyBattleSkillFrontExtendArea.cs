namespace Vandrix;

/// <summary>Shows the circle that grows while a hero rides its special.</summary>
public sealed class KyBattleSkillFrontExtendArea : Component
{
    public void Setup(KySkillParamGrowth skill, KyBattleHeroControl heroControl) => throw new NotSupportedException();
}
