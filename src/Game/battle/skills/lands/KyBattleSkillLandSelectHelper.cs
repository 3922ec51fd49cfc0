namespace Vandrix;

/// <summary>Keeps the place on the stage that a hero has picked for its special, and tells the other clients.</summary>
public sealed class KyBattleSkillLandSelectHelper : Component, ISynchronizableHeroComponent
{
    private KyBattleObject? m_target;
    private structure.Target m_syncTarget = new();

    public KyBattleObject? Target => m_target;

    public void SetUp(KyBattleHeroControl owner) => owner.Equipment.Synchronize(this);

    public void SetLastTarget(KyBattleObject? target)
    {
        m_target = target;
        m_syncTarget = KyNetworkUtility.CreateTargetId(target);
    }

    public void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.specialSkillTarget = m_syncTarget;

    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (syncInfo.specialSkillTarget is not { } told) return;
        m_syncTarget = told;
        m_target = KyBattleController.GetStageObject(told);
    }
}
