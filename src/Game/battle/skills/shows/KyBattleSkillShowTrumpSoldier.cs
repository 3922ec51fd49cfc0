namespace Vandrix;

/// <summary>A row of little figures that march with the hero.</summary>
public sealed class KyBattleSkillShowTrumpSoldier : Component
{
    public void StartSkill(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam) =>
        throw new NotSupportedException();
}
