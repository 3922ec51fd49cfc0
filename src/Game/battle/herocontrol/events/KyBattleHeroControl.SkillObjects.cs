using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What skill objects need of their hero: numbers that agree on all clients, its messages, and its colliders.
public partial class KyBattleHeroControl
{
    public List<KyStageLiveCameraSetting> EnteredLiveAreaSettingList => Areas.LiveSettings;

    public void HandleActionPacket(battle.MltAction packet)
    {
        if (!actionPacketHandlers.TryGetValue(packet.actionId, out List<IActionPacketHandler>? handlers)) return;
        foreach (IActionPacketHandler handler in handlers) handler.Handle(packet);
    }

    /// <summary>Hands out the next number.</summary>
    public int GetSkillRangeObjectId() => m_skillSequenceNo = ++m_skillRangeObjectId;

    /// <inheritdoc cref="GetSkillRangeObjectId"/>
    public int GetLandSkillObjectId() => GetSkillRangeObjectId();

    public int GetSkillSequenceNo() => m_skillSequenceNo;
    public void SyncSkillRangeObjectId(int objectId) => m_skillRangeObjectId = Math.Max(m_skillRangeObjectId, objectId);
    public void SyncSkillSequenceNo(int sequenceNo) => m_skillSequenceNo = Math.Max(m_skillSequenceNo, sequenceNo);

    /// <summary>The newest objects are remembered, so that a late record does not bring back one that has ended.</summary>
    public void AddSkillRangeObjectId(int objectId)
    {
        if (ContainSkillRangeObjectIdInCache(objectId)) return;
        if (m_skillRangeObjectIdCache.Count < MAX_SKILL_RANGE_OBJECT_ID_CACHE_COUNT) m_skillRangeObjectIdCache.Add(objectId);
        else m_skillRangeObjectIdCache[m_skillRangeObjectIdCacheIndex] = objectId;
        m_skillRangeObjectIdCacheIndex = (m_skillRangeObjectIdCacheIndex + 1) % MAX_SKILL_RANGE_OBJECT_ID_CACHE_COUNT;
    }

    public bool ContainSkillRangeObjectIdInCache(int objectId) => m_skillRangeObjectIdCache.Contains(objectId);

    public void AddDashAttackNoDefenceBuffCount() => m_hero.AddBuffDebuffCountint((int)SKILL_DASH_ATTACK_NODEFENCE_BUFF);
    public bool IsVuvudiruStun() => m_hero.IsVuvudiruStun();
    public void EndSkillTurretMoveMySelf() => m_hero.EndSkillTurretMoveMySelf(HeroId);

    public void SetEnableColliderDamage(bool isEnabled) => m_colliderDamage.Enabled = isEnabled;
    public bool IsEnableColliderDamage() => m_colliderDamage.Enabled;
    public float GetColliderDamageRadius() => m_colliderDamage.Radius;
    public void SetColliderDamageRadius(float radius) => m_colliderDamage.Radius = radius;

    public void SetColliderAttackScale(Vector3 scale)
    {
        if (m_colliderAttack != null) m_attackAreaTrans.LocalScale = scale;
    }

    public NavAgent GetNavMeshAgent() => m_agent;
    public int GetAgentAreaMask() => m_agent != null ? m_agent.AreaMask : -1;

    /// <summary>Not while one hero's special has shrunk her model to nothing.</summary>
    public bool isShowGuiPlayerNameStatus()
    {
        if (!Is(MASTER_HERO_ID.AA00) || !m_hero.IsSpecialAttaking() || m_hero.animator == null) return true;
        Transform? spine = m_hero.animator.GetBone(HumanBone.Spine);
        return spine == null || spine.WorldScale != Vector3.Zero;
    }

    /// <returns>whether this hero shows the skill's range in a way of its own</returns>
    public bool OverrideSpecificGuiSkillRange(int id, KySkillParamGrowth skill)
    {
        if (skill.SkillParamLink is not { } record) return false;
        switch ((MASTER_HERO_ID)HeroId, (MASTER_CARD_ID)record.id)
        {
            case (MASTER_HERO_ID.YK00, _) when record.skill_state == (int)STATE_SET:
                var landing = new Vector3(0, HeroReal.HeroPassiveParamGrowth.Skill01Param02, 0);
                KyBattleGuiUtility.OpenSkillRangeCircleOwner(id, skill.AreaRange, landing);
                return true;
            case (MASTER_HERO_ID.SK00, SP_SKILL65) or (MASTER_HERO_ID.BD00, SP_SKILL67)
                or (MASTER_HERO_ID.TB00, HR_ACTION70 or SP_SKILL70):
                KyBattleGuiUtility.OpenSkillRangeCircleOwner(id, 0, Vector3.Zero);
                return true;
            case (MASTER_HERO_ID.AT_CM00, CS_MINI_GREED):
                KyBattleGuiUtility.OpenSkillRangeOwner(id, record.area_shape, skill.AreaRange, skill.Skill01Param02, record.area_param3);
                return true;
            default:
                return false;
        }
    }

    /// <summary>A copy of the hero who throws her traps throws one as her owner has.</summary>
    public void SyncDizizouSetSkill(Vector3 from, Vector3 to, Vector3 objectPosition, int cardSlot)
    {
        if (IsLocalPlayer || m_hero.IsDead() || IsFalling) return;
        Warp(from, updateTargetPosition: false, isResetMove: true);
        Vector3 facing = to - from;
        m_hero.SetRotation(ref facing);
        DizizoSetSkillObjSyncStartPosition = objectPosition;
        m_effect.SendSkillEffect(
            m_hero.m_heroAnim.FindTransform("Character1_RightHandMiddle3"), "fx_yk00_skill_set", Vector3.Zero, Vector3.Zero, Vector3.One,
            1, false, HeroAttachType.All, m_battlePlayer.GetCardAttribute(cardSlot), null, cardSlot, isSpecial: false);
    }
}
