/*
 * Declares the setup, synchronisation, count and creation calls for the guns that a hero sets down
 * by its special. Each of them throws NotSupportedException, so a caller gets that exception and
 * no gun, count or sync data.
 */
namespace Vandrix;

/// <summary>Keeps the guns that a hero has set down by its special.</summary>
public sealed class KyBattleSkillGatlingGunHero : Component, ISynchronizableHeroComponent
{
    public void Initialize(
        KyBattleHeroControl heroControl, KySkillParamGrowth skill, float damageInterval, float damageReductionMinDistance,
        float damageReductionMaxDistance, float damageReductionValue) => throw new NotSupportedException();
    public void PrepareSync(structure.SyncHeroInfo syncInfo) => throw new NotSupportedException();
    public void ApplySync(structure.SyncHeroInfo syncInfo) => throw new NotSupportedException();
    public int GatlingGunObjectCount => throw new NotSupportedException();
    public void CreateNewGatlingGunByLocalSkill() => throw new NotSupportedException();
}
