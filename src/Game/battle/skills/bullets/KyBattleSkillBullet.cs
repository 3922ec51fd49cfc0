namespace Vandrix;

/// <summary>
/// The volume by which an effect strikes. The effect moves it; it counts its hits on each enemy and reports those that are due.
/// </summary>
public sealed partial class KyBattleSkillBullet : KyBattleObject
{
    /// <param name="interval">seconds since the last hit</param>
    private record struct HitInfo(KyBattleObject hitObj, int hitCount, float interval);

    public Collider? m_collider;

    private readonly List<HitInfo> m_hitInfoList = [];
    private readonly List<KyBattleObject> m_enterdList = [], m_hitList = [];
    private KySkillParamGrowth m_skillParam = null!;
    private KyBattleHeroControl m_owner = null!;
    private List<HeroSkillTrig>? m_selectedSkill;
    private AttackParam m_attackParam;
    private int m_objId, m_maxHitCount = 1;
    private float m_hitInterval = 1, m_delay, m_elapsedTime, m_checkHeightLength;
    private bool m_isCheckLobbyTarget, isForceStopHit, m_isHeightLengthCheck, m_isFrameOver;

    /// <summary>Told of those who are struck, before they are.</summary>
    public Action<List<KyBattleObject>>? OnHit { get; set; }

    private KyMasterDataCardSkillRecord Record => m_skillParam.SkillParamLink!;

    /// <summary>Readies it for one use.</summary>
    /// <param name="customParam">a charge or a power, for the few skills that have one</param>
    public void Setup(
        KyBattleHeroControl aOwner, KySkillParamGrowth aSkillParam, List<HeroSkillTrig>? aSelectedSkill, int aObjId, float customParam)
    {
        m_owner = aOwner;
        m_objId = aObjId;
        m_selectedSkill = aSelectedSkill;
        m_elapsedTime = 0;
        UseSkill(aSkillParam);
        SetupBySkill(aSkillParam, customParam);
    }

    public void SetCollider(Collider aCollider) => m_collider = aCollider;

    /// <summary>After their first hit, enemies farther above or below than this are spared.</summary>
    public void SetCheckHeightLength(float length)
    {
        m_isHeightLengthCheck = true;
        m_checkHeightLength = length;
    }

    public void SetForceStopHit() => isForceStopHit = true;

    public void Enter(KyBattleObject aObj)
    {
        if (!m_enterdList.Contains(aObj)) m_enterdList.Add(aObj);
    }

    public void EnterFromSubCollider(Collider aOther)
    {
        int layer = aOther.SceneObject.Layer;
        bool isMovable = layer == LayerId.MovableObj && m_isCheckLobbyTarget && KyBattleController.IsLobby();
        if (layer != LayerId.BattleObj && !isMovable) return;
        var other = aOther.GetComponent<KyBattleObject>();
        if (other != null && !other.IsHide()) Enter(other);
    }

    /// <summary>Counts a hit if one is due. Friends are not counted: for them one is due in every frame.</summary>
    public bool CheckHit(KyBattleObject aObj)
    {
        for (int i = 0; i < m_hitInfoList.Count; i++)
        {
            HitInfo info = m_hitInfoList[i];
            if (info.hitObj != aObj) continue;
            if (info.hitCount >= m_maxHitCount || info.interval < m_hitInterval) return false;
            if (m_isHeightLengthCheck && MathF.Abs(HeightOf(aObj)) > m_checkHeightLength) return false;
            m_hitInfoList[i] = new HitInfo(aObj, info.hitCount + 1, 0);
            return true;
        }
        if (aObj.GroupId != m_owner.Hero.GroupId) m_hitInfoList.Add(new HitInfo(aObj, 1, 0));
        return true;
    }

    protected override void EnablingStep()
    {
        m_hitInfoList.Clear();
        m_enterdList.Clear();
        isForceStopHit = false;
    }

    /// <summary>A long frame has several steps: who was inside in any of them is struck.</summary>
    protected override void FixedStep()
    {
        if (m_isFrameOver) m_enterdList.Clear();
        m_isFrameOver = false;
    }

    protected override void TriggerStayStep(Collider other) => EnterFromSubCollider(other);

    protected override void onUpdate()
    {
        m_isFrameOver = true;
        if (m_owner == null) return;
        float dt = KyGameTimer.Game.deltaTime;
        m_elapsedTime += dt;
        if (m_delay >= m_elapsedTime) return;

        for (int i = m_hitInfoList.Count - 1; i >= 0; i--)
        {
            if (m_hitInfoList[i].hitObj == null) m_hitInfoList.RemoveAt(i);
            else m_hitInfoList[i] = m_hitInfoList[i] with { interval = m_hitInfoList[i].interval + dt };
        }

        m_hitList.Clear();
        foreach (KyBattleObject inside in m_enterdList)
            if (inside != null && CheckHit(inside) && isValidTargert(inside) && !isForceStopHit) m_hitList.Add(inside);
        if (m_hitList.Count == 0) return;
        OnHit?.Invoke(m_hitList);
        KyBattleController.NotifySkillAttack(m_owner, ref m_attackParam, m_skillParam, m_hitList, null, m_isCheckLobbyTarget);
    }

    private void UseSkill(KySkillParamGrowth skill)
    {
        UseAttackOf(skill);
        m_maxHitCount = Math.Max(1, Record.effect_count);
        m_hitInterval = Record.effect_time / m_maxHitCount;
    }

    private void UseAttackOf(KySkillParamGrowth skill)
    {
        m_skillParam = skill;
        m_attackParam = KyBattleUtility.CreateAttackParamFromSkillParam(m_owner, skill, m_objId, m_selectedSkill, 1);
    }

    private float HeightOf(KyBattleObject other) => other.Transform.Position.Y - Transform.Position.Y;
}
