namespace Vandrix;

/// <summary>Hooks a wall or an enemy and pulls the hero there.</summary>
public sealed class KyHeroActionMoveToWallSmokePullAttack : UnbuiltHeroAction
{
    public KyHeroActionMoveToWallSmokePullAttack(KySkillParamGrowth growth) => throw new NotSupportedException();
    public void SetStopPullAttackProcess() => throw new NotSupportedException();
}
