namespace Vandrix;

/// <summary>The figure that stalks an enemy for its hero.</summary>
public sealed class KyBattleSkillLayerStand : Component
{
    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth growth, KySkillParamGrowth.Parameter skillParam, int objId,
        KyBattleSkillRange skillRange, RigidBody body) => throw new NotSupportedException();
    public void RemoteFire() => throw new NotSupportedException();
    public void RespawnEffect() => throw new NotSupportedException();
    public void Win1Effect() => throw new NotSupportedException();
}
