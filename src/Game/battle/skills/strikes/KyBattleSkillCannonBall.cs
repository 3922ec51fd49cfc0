namespace Vandrix;

/// <summary>A ball that flies in an arc and bursts where it lands.</summary>
public sealed class KyBattleSkillCannonBall : Component
{
    public void Setup(Vector3 from, Vector3 to, KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth, int objectId) =>
        throw new NotSupportedException();
}
