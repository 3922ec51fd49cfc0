namespace Vandrix;

/// <summary>Runs from one marked enemy to the next.</summary>
public sealed class KyBattleSkillSmokeTracking : Component
{
    public void StartConnectSmoke() => throw new NotSupportedException();
    public void StartFire() => throw new NotSupportedException();
    public void Setup(KyBattleHeroControl heroControl, KySkillParamGrowth skill) => throw new NotSupportedException();
}
