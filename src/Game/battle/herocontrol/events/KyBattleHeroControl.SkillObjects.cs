/*
 * Most members pass straight on to a part of the hero, so that skill objects need to know only the
 * hero. A new object takes its number from GetSkillRangeObjectId; other clients raise their own
 * counters to it with the Sync methods. Numbers already met are noted with AddSkillRangeObjectId
 * and asked for with ContainSkillRangeObjectIdInCache. The rest shows ranges and replays a thrown
 * trap on copies of the hero.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What skill objects need of their hero: numbers that agree on all clients, its messages, and its colliders.
public partial class KyBattleHeroControl
{
    public IReadOnlyList<KyStageLiveCameraSetting> EnteredLiveAreaSettingList => Areas.LiveSettings;

    public void HandleActionPacket(battle.MltAction packet) => Equipment.Handle(packet);

    /// <summary>Hands out the next number.</summary>
    public int GetSkillRangeObjectId() => Numbers.Next();

    /// <inheritdoc cref="GetSkillRangeObjectId"/>
    public int GetLandSkillObjectId() => GetSkillRangeObjectId();

    /// <summary>
    /// Reading this does not advance it. Handing out an object number sets the sequence to that
    /// same number.
    /// </summary>
    public int GetSkillSequenceNo() => Numbers.SequenceNo;
    /// <summary>
    /// The counter only rises: at 12, a late 9 leaves it at 12 and a 15 lifts it to 15, so no
    /// number is handed out twice.
    /// </summary>
    public void SyncSkillRangeObjectId(int objectId) => Numbers.SyncSkillRangeObjectId(objectId);
    public void SyncSkillSequenceNo(int sequenceNo) => Numbers.SyncSkillSequenceNo(sequenceNo);

    /// <summary>
    /// Twenty numbers are kept and a repeated one is ignored. The twenty-first takes the place of
    /// the oldest, which is then no longer recognised.
    /// </summary>
    public void AddSkillRangeObjectId(int objectId) => Numbers.AddSkillRangeObjectId(objectId);
    public bool ContainSkillRangeObjectIdInCache(int objectId) => Numbers.Newest.Contains(objectId);

    public int AddDamageFieldCount() => Numbers.AddDamageField();
    public int GetDamageFieldCount() => Numbers.DamageFieldCount;
    /// <summary>
    /// Unlike the object numbers, the count is overwritten, even by a lower one.
    /// </summary>
    public void SetDamageFieldCount(int count) => Numbers.SyncDamageFields(count);
    /// <summary>
    /// The total is -1 until a first one has been set, which tells "none yet" from a field that did
    /// 0.
    /// </summary>
    public int GetDamageFieldTotalDamage() => Numbers.DamageFieldTotalDamage;
    public void SetDamageFieldTotalDamage(int damage) => Numbers.NoteFieldDamage(damage);

    public void AddDashAttackNoDefenceBuffCount() => m_hero.AddBuffDebuffCountint((int)SKILL_DASH_ATTACK_NODEFENCE_BUFF);
    public bool IsVuvudiruStun() => m_hero.IsVuvudiruStun();
    public void EndSkillTurretMoveMySelf() => m_hero.EndSkillTurretMoveMySelf(HeroId);

    public void SetEnableColliderDamage(bool isEnabled) => m_colliderDamage.Enabled = isEnabled;
    public bool IsEnableColliderDamage() => m_colliderDamage.Enabled;
    public float GetColliderDamageRadius() => m_colliderDamage.Radius;
    public void SetColliderDamageRadius(float radius) => m_colliderDamage.Radius = radius;

    public void SetColliderAttackScale(Vector3 scale)
    {
        if (m_colliderAttack != null) m_colliderAttack.Transform.LocalScale = scale;
    }

    public NavAgent GetNavMeshAgent() => m_agent;
    /// <summary>
    /// A mask of -1 has every bit set, so a hero without an agent is held to no particular area.
    /// </summary>
    public int GetAgentAreaMask() => m_agent != null ? m_agent.AreaMask : -1;

    /// <summary>Not while one hero's special has shrunk her model to nothing.</summary>
    public bool isShowGuiPlayerNameStatus()
    {
        // A missing animator or spine counts as visible, so the name is hidden only when the
        // spine's world scale is exactly zero.
        if (!Rule.IsIn(Rule.Vanishes & Deeds.Special) || m_hero.animator == null) return true;
        Transform? spine = m_hero.animator.GetBone(HumanBone.Spine);
        return spine == null || spine.WorldScale != Vector3.Zero;
    }

    /// <returns>whether this hero shows the skill's range in a way of its own</returns>
    public bool OverrideSpecificGuiSkillRange(int id, KySkillParamGrowth skill)
    {
        // False leaves the showing to the caller, as it does for a skill without a record. The
        // trap rule is tested before the single rows, so it wins where both would fit.
        if (skill.SkillParamLink is not { } record) return false;
        var row = (MASTER_CARD_ID)record.id;
        if (Rule.ThrowsTraps && record.skill_state == (int)STATE_SET)
        {
            var landing = new Vector3(0, HeroReal.HeroPassiveParamGrowth.Skill01Param02, 0);
            KyBattleGuiUtility.OpenSkillRangeCircleOwner(id, skill.AreaRange, landing);
        }
        else if (row is SP_SKILL65 or SP_SKILL67 or HR_ACTION70 or SP_SKILL70)
            KyBattleGuiUtility.OpenSkillRangeCircleOwner(id, 0, Vector3.Zero);
        else if (row == Rule.WideCard)
            KyBattleGuiUtility.OpenSkillRangeOwner(id, record.area_shape, skill.AreaRange, skill.Skill01Param02, record.area_param3);
        else return false;
        return true;
    }

    /// <summary>A copy of the hero who throws her traps throws one as her owner has.</summary>
    public void SyncDizizouSetSkill(Vector3 from, Vector3 to, Vector3 objectPosition, int cardSlot)
    {
        // The owner has already thrown. A dead or falling copy is left where it is.
        if (IsLocalPlayer || m_hero.IsDead() || IsFalling) return;
        // The copy is first put where its owner stood, so that the turn and the throw start from
        // the same place.
        Warp(from, updateTargetPosition: false, isResetMove: true);
        Vector3 facing = to - from;
        m_hero.SetRotation(ref facing);
        // This is set before the effect is sent, so that whatever the effect starts finds the
        // owner's position.
        DizizoSetSkillObjSyncStartPosition = objectPosition;
        m_effect.SendSkillEffect(
            m_hero.m_heroAnim.FindTransform("Character1_RightHandMiddle3"), "fx_yk00_skill_set", Vector3.Zero, Vector3.Zero, Vector3.One,
            1, false, HeroAttachType.All, m_battlePlayer.GetCardAttribute(cardSlot), null, cardSlot, isSpecial: false);
    }
}
