namespace Vandrix;

/// <summary>The notices that a card puts up.</summary>
public sealed class KyBattleSkillWantedLady : Component
{
    public void Inactivate() => throw new NotSupportedException();
    public void Setup(KyBattleHeroControl owner, ref KySkillParamGrowth.Parameter skillParam) => throw new NotSupportedException();
}
