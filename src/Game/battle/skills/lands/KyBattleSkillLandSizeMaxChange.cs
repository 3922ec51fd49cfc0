namespace Vandrix;

/// <summary>
/// Has the host, whose the lands are, lay a hero's special on the land that its owner has picked, once for each use.
/// </summary>
public sealed class KyBattleSkillLandSizeMaxChange : Component, ISynchronizableHeroComponent, IAimedSpecial
{
    /// <summary>In seconds. A host does it at once, and one that is lost is replaced sooner: what is older has been done.</summary>
    private const float LatestWork = 10;

    /// <summary>The special's first effect only calls this component; the other two work on the land.</summary>
    private readonly List<HeroSkillTrig> m_selectedSkill = [new(2, 1, 0), new(3, 1, 0)];

    private KyBattleHeroControl m_owner = null!;
    private KyBattleObject? m_target;
    private structure.VuzirLandSizeStatus m_synkLandSizeStatus = new();

    /// <summary>The use that this client last knows to be applied.</summary>
    private int m_lastSkillLinkId;

    /// <summary>For how long the host's word on the latest use has been missing.</summary>
    private float m_unconfirmedSeconds;

    /// <summary>The number of the latest use.</summary>
    public int SkillLinkId => m_synkLandSizeStatus.skillLinkId;

    public KyBattleObject? Target => m_target;

    public void SetUp(KyBattleHeroControl owner)
    {
        m_owner = owner;
        owner.Equipment.Synchronize(this);
    }

    public void SetLastTarget(KyBattleObject? target)
    {
        m_target = target;
        m_synkLandSizeStatus.targetLand = KyNetworkUtility.CreateTargetId(target);
    }

    public void Aim(KyBattleObject? target) => SetLastTarget(target);
    public void SyncSkillLinkId(int skillLinkId) => m_lastSkillLinkId = skillLinkId;

    public void HeroSkillExec()
    {
        if (m_target == null || !m_owner.IsLocalPlayer) return;
        LocalHeroExecSkill(m_target);
        HostExecSkill();
    }

    public void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.vuzirLandSizeStatus = m_synkLandSizeStatus;

    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (syncInfo.vuzirLandSizeStatus is not { } status) return;
        m_synkLandSizeStatus = status;
        m_target = KyBattleController.GetTargetObject(status.targetLand);
        ExecIfNew();
    }

    protected override void FrameStep()
    {
        ExecIfNew();
        m_unconfirmedSeconds = m_lastSkillLinkId == SkillLinkId ? 0 : m_unconfirmedSeconds + Time.UnscaledDelta;
        if (m_unconfirmedSeconds > LatestWork) m_lastSkillLinkId = SkillLinkId;
    }

    private void ExecIfNew()
    {
        if (m_lastSkillLinkId != SkillLinkId) HostExecSkill();
    }

    private void LocalHeroExecSkill(KyBattleObject target)
    {
        m_lastSkillLinkId = m_synkLandSizeStatus.skillLinkId = m_owner.GetLandSkillObjectId();
        KyNetworkController.SendActionVuzirHSLocal(m_owner.UserId, SkillLinkId, target.m_Id, (int)target.m_Type);
    }

    private void HostExecSkill()
    {
        if (!KyBattleController.IsHost()) return;
        structure.Target? named = m_synkLandSizeStatus.targetLand;
        m_target = KyBattleController.GetTargetObject(named);
        if (m_target is KyStageLand land && !land.GetLandBuffDebuffList().Exists(buff => buff.SkillLinkId == SkillLinkId))
            KyBattleController.NotifySpecialAttack(
                m_owner, m_owner.HeroReal.HeroSpecialParamGrowth, SkillLinkId, [land], land, m_selectedSkill);
        m_lastSkillLinkId = SkillLinkId;
        KyNetworkController.SendActionVuzirHSHost(m_owner.UserId, SkillLinkId, named?.id ?? 0, named?.type ?? 0);
    }
}
