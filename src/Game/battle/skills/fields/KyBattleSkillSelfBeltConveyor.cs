namespace Vandrix;

/// <summary>Carries its hero ahead.</summary>
public sealed class KyBattleSkillSelfBeltConveyor : Component
{
    public void Setup(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth) => throw new NotSupportedException();
}
