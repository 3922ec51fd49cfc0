namespace Vandrix;

/// <summary>Strikes the places that its hero points at on the map.</summary>
public sealed class KyBattleSkillMapPointingAttack : Component
{
    public static void SetDisableFog(KyBattleHeroControl heroControl) => throw new NotSupportedException();
    public void Setup(KyBattleHeroControl heroControl, KySkillParamGrowth skill) => throw new NotSupportedException();
    public void Exec() => throw new NotSupportedException();
    public void SyncAttack(Vector3 position) => throw new NotSupportedException();
}
