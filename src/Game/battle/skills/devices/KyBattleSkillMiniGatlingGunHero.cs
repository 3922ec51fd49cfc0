namespace Vandrix;

/// <summary>Keeps the small guns that a hero has set down by a card.</summary>
public sealed class KyBattleSkillMiniGatlingGunHero : Component, ISynchronizableHeroComponent
{
    public void Initialize(KyBattleHeroControl heroControl, KySkillParamGrowth skill, float damageInterval, float damageReductionValue) =>
        throw new NotSupportedException();
    public void PrepareSync(structure.SyncHeroInfo syncInfo) => throw new NotSupportedException();
    public void ApplySync(structure.SyncHeroInfo syncInfo) => throw new NotSupportedException();
    public void CreateNewGatlingGunByLocalSkill() => throw new NotSupportedException();
}
