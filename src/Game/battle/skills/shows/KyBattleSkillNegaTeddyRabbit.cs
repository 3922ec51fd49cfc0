namespace Vandrix;

/// <summary>The rag rabbit that a card lets its hero carry.</summary>
public sealed class KyBattleSkillNegaTeddyRabbit : Component
{
    public void Inactivate() => throw new NotSupportedException();
    public void Setup(KyBattleHeroControl owner, ref KySkillParamGrowth.Parameter skillParam) => throw new NotSupportedException();
}
