namespace Vandrix;

/// <summary>Steers a skill object after its target.</summary>
public sealed class KyBattleSkillTracking : Component
{
    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth growth, KyBattleObject target, float trackingTime, float maxSpeed,
        RigidBody body, Action? trackingEndCallBack, bool stopTracking, bool trackStartVoice, Action? targetLostCallBack) =>
        throw new NotSupportedException();
    public void Warp(Vector3 position) => throw new NotSupportedException();
    public void SetStopTracking(bool isStopped) => throw new NotSupportedException();
}
