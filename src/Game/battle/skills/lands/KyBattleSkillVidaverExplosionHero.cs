namespace Vandrix;

/// <summary>Lets a blast go off over a land.</summary>
public sealed class KyBattleSkillVidaverExplosionHero : Component, ISynchronizableHeroComponent
{
    public void CreateWarningEffect() => throw new NotSupportedException();
    public void SetLastStatus(KyBattleObject? target) => throw new NotSupportedException();
    public void PrepareSync(structure.SyncHeroInfo syncInfo) => throw new NotSupportedException();
    public void ApplySync(structure.SyncHeroInfo syncInfo) => throw new NotSupportedException();
    public void Invoke() => throw new NotSupportedException();
}
