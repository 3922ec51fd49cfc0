namespace Vandrix;

/// <summary>Things that are blown over the enemy's home.</summary>
public sealed class KyBattleSkillStarstorm : Component
{
    public void StartSkill(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam) =>
        throw new NotSupportedException();
}
