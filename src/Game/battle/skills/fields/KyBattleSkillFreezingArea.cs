namespace Vandrix;

/// <summary>A hero's trail that sets whoever steps in it.</summary>
public sealed class KyBattleSkillFreezingArea : Component
{
    public void Warp(Vector3 from) => throw new NotSupportedException();
    public void SetUp(KyBattleHeroControl heroControl, float skillTime, float interval, float lifeTime, float freezeTime) =>
        throw new NotSupportedException();
    public void FreezeStart() => throw new NotSupportedException();
}
