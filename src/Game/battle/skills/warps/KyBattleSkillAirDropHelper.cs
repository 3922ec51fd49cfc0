/*
 * Holds one delivery at a time for its hero and shares the id of the last target with the other
 * clients. Initialize registers it for that with the hero's equipment. Aim sets the target,
 * SetAirDrop takes over the delivery, and FrameStep ends it once the game is over.
 */
namespace Vandrix;

/// <summary>Keeps the place to which a hero has ordered a delivery, and the delivery while it lies there.</summary>
public sealed class KyBattleSkillAirDropHelper : Component, IHeroComponent, ISynchronizableHeroComponent, IAimedSpecial
{
    private KyBattleSkillRange? m_airDrop;
    private structure.VezodidaAirDropStatus statusCache = new();

    /// <summary>
    /// Only an id is kept, so the object is looked up anew at each reading.
    /// </summary>
    public KyBattleObject? LastTarget => KyBattleController.GetTargetObject(statusCache.target);

    public void Initialize(int heroId, int heroVariation) => GetComponent<KyBattleHeroControl>()!.Equipment.Synchronize(this);

    public void SetLastTarget(KyBattleObject? target) => statusCache.target = KyNetworkUtility.CreateTargetId(target);

    public void Aim(KyBattleObject? target)
    {
        SetLastTarget(target);
        GetComponent<KyBattleHeroControl>()!.Targets.Take(target);
    }

    public void SetAirDrop(KyBattleSkillRange airDrop)
    {
        // The former delivery must end first, for its only reference here is about to be
        // overwritten.
        DestroyAirDrop();
        m_airDrop = airDrop;
    }

    public void DestroyAirDrop()
    {
        if (m_airDrop != null) m_airDrop.SkillEnd();
        m_airDrop = null;
    }

    public void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.vezodidaAirDropStatus = statusCache;

    /// <summary>
    /// A message without this status leaves the cache as it was.
    /// </summary>
    public void ApplySync(structure.SyncHeroInfo syncInfo) => statusCache = syncInfo.vezodidaAirDropStatus ?? statusCache;

    protected override void FrameStep()
    {
        if (KyBattleController.IsGameEnded) DestroyAirDrop();
    }
}
