namespace Vandrix;

/// <summary>Sets a painted backdrop up behind a card's user.</summary>
public sealed class KyBattleSkillFallenAngelBackground : Component
{
    public void Intialize(KyBattleHeroControl heroControl, KySkillParamGrowth skill) => throw new NotSupportedException();
    public void StartSkill(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam) =>
        throw new NotSupportedException();
}
