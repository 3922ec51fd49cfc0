namespace Vandrix;

/// <summary>A small wall that hurts and pushes back whoever touches it.</summary>
public sealed class KyBattleSkillMiniWallField : Component
{
    public void Setup(KyBattleHeroControl owner, ref AttackParam attack, KySkillParamGrowth growth,
        KySkillParamGrowth.Parameter skillParam) => throw new NotSupportedException();
}
