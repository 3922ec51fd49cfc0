namespace Vandrix;

/// <summary>Shouts that follow the hero about.</summary>
public sealed class KyBattleSkillPushingActivity : Component
{
    public void StartSkill(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam) =>
        throw new NotSupportedException();
}
