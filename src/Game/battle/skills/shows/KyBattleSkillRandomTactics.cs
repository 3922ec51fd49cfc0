namespace Vandrix;

/// <summary>Draws one of four straws and carries it out.</summary>
public sealed class KyBattleSkillRandomTactics : Component
{
    public bool forceMotionChanging => throw new NotSupportedException();
    public void StartSkill(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam) =>
        throw new NotSupportedException();
}
