/*
 * Builds the records that tell other clients about the heroes, buffs and skill objects run here.
 * _createSyncHeroInfo gathers a hero's movement, fight, life and, if they are few, its buffs;
 * otherwise it sets IsSendSyncHeroBuff, and _createSyncHeroBuffInfo then supplies them once and
 * clears the flag. The hero record must therefore be made before the buff record. Making a record
 * is not free of effects: it can empty the hero's input buffer, and skill objects reuse one record
 * each.
 */
using structure;
using static Vandrix.KyNetworkUtility;

namespace Vandrix;

/// <summary>The records in which a client tells of what it runs. Each is none for what another client runs.</summary>
public abstract partial class KyBattleManagerBase
{
    /// <summary>
    /// Eight buffs still travel inside the hero record; nine go separately. The whole list is
    /// counted, including buffs that will not be described.
    /// </summary>
    private const int MostInlineBuffs = 8;

    /// <param name="aIsSendSyncHeroBuff">its buffs are left to a message of their own, however few they are</param>
    protected SyncHeroInfo? _createSyncHeroInfo(KyBattleHeroControl? ctrl, bool aIsSendSyncHeroBuff, float elapsedTime, bool isAreaWarp)
    {
        if (ctrl == null || !ctrl.IsLocalPlayer) return null;
        var info = new SyncHeroInfo { userId = ctrl.UserId, elapsedTime = elapsedTime, isAreaWarp = isAreaWarp };
        DescribeMovement(ctrl, info);
        DescribeFight(ctrl, info);
        DescribeLife(ctrl, info);
        info.lastKillerId = CreateTargetId(GetLastKillPlayer(ctrl.UserId));

        // The choice is stored on the hero because the buff record is made by a later call, which
        // has no other way to know that it is owed.
        ctrl.IsSendSyncHeroBuff = aIsSendSyncHeroBuff || ctrl.Hero.GetBuffDebuffList().Count > MostInlineBuffs;
        // The -1 tells the receiver to leave its buffs alone. With a real count beside the empty
        // list, it would remove them.
        info.buffDebuffCount = ctrl.IsSendSyncHeroBuff ? -1 : ctrl.Hero.m_buffdebuffCount;
        if (!ctrl.IsSendSyncHeroBuff) DescribeBuffs(ctrl, info.buffList);

        foreach (ISynchronizableHeroComponent? companion in ctrl.SynchronizableHeroComponents) companion?.PrepareSync(info);
        // Without the component the level stays at 0, which the receiver ignores.
        if (ctrl.SceneObject.TryGetComponent(out KyBattleSkillSuperNeet? neet))
            info.neetLevel = neet.GetNeetLevel();
        return info;
    }

    /// <summary>Once after each hero record that has left the buffs out.</summary>
    protected SyncHeroBuffInfo? _createSyncHeroBuffInfo(KyBattleHeroControl? ctrl)
    {
        if (ctrl == null || !ctrl.IsLocalPlayer || !ctrl.IsSendSyncHeroBuff) return null;
        // The true count goes here, since the hero record carried only -1.
        var info = new SyncHeroBuffInfo { userId = ctrl.UserId, buffDebuffCount = ctrl.Hero.m_buffdebuffCount };
        DescribeBuffs(ctrl, info.buffList);
        // Cleared once the buffs are described, so a second call gives none until another hero
        // record leaves them out.
        ctrl.IsSendSyncHeroBuff = false;
        return info;
    }

    protected BattleBuffParam? _createBattleBuffParam(KyBattleObjectBuffDebuff buf)
    {
        // A buff without a skill behind it gets no record, because the receiver can rebuild a buff
        // only by looking up its skill.
        if (!IsSynchronised(buf) || buf.ParamLink is not { } skill) return null;
        // The attack is sent only if it has an owner or a sender. Otherwise the field stays null,
        // and the receiver keeps what its newly built buff has.
        ref AttackParam dealt = ref buf.additionalAttackParam;
        return new BattleBuffParam
        {
            id = buf.Id,
            lastTime = buf.LastTime,
            outsideDelay = buf.OutsideDelay,
            isEnable = buf.IsEnable,
            userId = buf.UserId,
            area = ConvertBuffAreaType(buf.BuffArea),
            skillParam = ConvertSkillParam(buf.UserId, skill),
            param = buf.param,
            skillType = buf.EffectId,
            param1 = buf.Param1,
            param2 = buf.Param2,
            param3 = buf.Param3,
            param4 = buf.Param4,
            sourceType = (int)buf.sourceType,
            additionalAttackParam = dealt.owner != null || dealt.sender != null ? ConvertAttackParam(dealt) : null,
        };
    }

    protected static SyncSkillObjInfo? _createSyncSkillObjInfo(KyBattleSkillRange obj)
    {
        if (!obj.IsSyncObject || !obj.IsLocalPlayer()) return null;
        // The unchanging part is described once and kept on the object; later calls only refresh
        // what moves. The same instance is returned each time, so a record from an earlier call
        // changes with the next one and should be sent or copied before that.
        SyncSkillObjInfo info = obj.SyncRecord ??= DescribeForGood(obj);
        info.objId = obj.m_Id;
        // The position is written into the record's existing Position, which DescribeForGood has
        // created, so no new one is made for each record.
        Vector3 place = obj.Transform.Position;
        (info.pos!.x, info.pos.y, info.pos.z) = (place.X, place.Y, place.Z);
        info.rotY = obj.Transform.EulerAngles.Y;
        info.prepareTime = obj.PrepareTime;
        info.totalElapsedTime = obj.TotalElapsedTime;
        info.targetId = CreateTargetId(obj.TurretTarget);
        // Each part adds its own state last, when the common fields are already up to date.
        foreach (ISynchronizableSkillRangeComponent part in obj.SynchronizableSkillRangeComponents) part.PrepareSync(info);
        return info;
    }

    /// <summary>What never changes about a placed object.</summary>
    private static SyncSkillObjInfo DescribeForGood(KyBattleSkillRange obj) => new()
    {
        pos = new Position(),
        initialVelocity = (obj.initialVelocity ?? Vector3.Zero).ToPosition(),
        objName = obj.Name,
        ownerId = CreateTargetId(obj.HeroControl.Hero),
        baseAttackParam = ConvertAttackParam(obj.BaseAttackParam),
        skillParam = ConvertSkillParam(obj.HeroControl.UserId, obj.SkillParam),
        skillParamParameter = ConvertSkillParamParameter(obj.BaseSkillParamParameter),
    };

    /// <summary>What an area gives, each client's copy of that area gives.</summary>
    protected virtual bool IsSynchronised(KyBattleObjectBuffDebuff buff) => buff.Id != 0 && !buff.HasLinkArea;

    protected void DescribeBuffs(KyBattleHeroControl ctrl, List<BattleBuffParam> records)
    {
        // Buffs that give no record are left out, so the list can be shorter than the hero's own.
        // The receiver allows for this by counting with IsSynchronised too.
        foreach (KyBattleObjectBuffDebuff buff in ctrl.Hero.GetBuffDebuffList())
            if (_createBattleBuffParam(buff) is { } record) records.Add(record);
    }

    private static void DescribeMovement(KyBattleHeroControl ctrl, SyncHeroInfo info)
    {
        KyBattleHero hero = ctrl.Hero;
        info.pos = hero.Transform.Position.ToPosition();
        info.rotY = hero.Transform.EulerAngles.Y;
        info.speed = new Speed { x = hero.Speed.X, y = hero.Speed.Y, z = hero.Speed.Z };
        info.target = ctrl.TargetPos.ToPosition();
        info.isDash = ctrl.IsInputDash;
        info.isSyncDash = ctrl.IsSyncDash;
        // Both kinds of jump are sent as one flag, so the copy cannot tell them apart by it.
        info.isJump = hero.IsJump() || hero.IsDashJump();
        info.isCatchWall = ctrl.IsCatchWall;
        info.isUnderFloor = ctrl.IsUnderFloor;
        info.isOnBeltConveyor = ctrl.IsOnBeltConveyor;
        // Input is sent only for the player's owner. Whatever is added below this return would be
        // left out for other heroes.
        if (!ctrl.BattlePlayer.IsOwner()) return;
        foreach (Stick input in ctrl.StickInputBuffer) info.inputList.Add(input);
        // Emptied once copied, so that each input goes out in one record and is not merged twice
        // by the receiver. A record that is built but not sent loses its input.
        ctrl.ResetInputBuffer();
    }

    private static void DescribeFight(KyBattleHeroControl ctrl, SyncHeroInfo info)
    {
        KyBattlePlayer player = ctrl.BattlePlayer;
        info.id = CreateTargetId(ctrl.TargetObj);
        // A skill target that need not be synchronised is described as null, although the hero has
        // one.
        info.skill_target = CreateTargetId(ctrl.IsRequiredSyncSkillTargetObj ? ctrl.SkillTargetObj : null);
        info.attack_target = CreateTargetId(ctrl.AttackTargetObj);
        info.targetGenerateCount = ctrl.TargetGenerateCount;
        info.isHeroAction = ctrl.Hero.IsHeroAction();
        info.dashAttackCount = ctrl.DashAttackCount;
        info.skillIndex = ctrl.RemoteSkillIndex;
        info.skillSequenceNo = ctrl.GetSkillSequenceNo();
        info.equipSlot = player.GetCurrentEquipCardSlotNo();
        info.skillGauge = player.m_battlePlayerSkillGauge.CurrentValue;
        info.continuousKillCount = player.m_continuousKillCount;
        info.comboCount = ctrl.ComboCount;
        info.comboTimer = ctrl.ComboTimer;
        // One entry for each deck slot, in slot order; the receiver takes the position in the list
        // as the slot number.
        for (int slot = 0; slot < KyGameDefine.CARD_DECK_SLOT_NUM; slot++) info.cardSlotCoolTime.Add(player.GetCooldownTime(slot));
        // Outside a capture the land id stays 0, which the receiver reads as no capture. One whose
        // preparation has failed is told in the same way.
        if (ctrl.IsInCapturing && !ctrl.IsPrepareCaptureFailed)
        {
            info.captureLandId = ctrl.captureLandId;
            info.captureLandGuardingCount = ctrl.captureLandGuardingCount;
        }
        // Without a damage field both values stay 0, and the receiver skips them. This return ends
        // the method early, so fields for every hero belong above it.
        if (ctrl.GetDamageFieldCount() <= 0) return;
        info.damageFieldCount = ctrl.GetDamageFieldCount();
        info.damageFieldTotalDamage = ctrl.GetDamageFieldTotalDamage();
    }

    private static void DescribeLife(KyBattleHeroControl ctrl, SyncHeroInfo info)
    {
        // Hit points and the death flag go out together because the receiver weighs both against a
        // respawn that it has already begun.
        info.hp = ctrl.Hero.Hp;
        info.generateCount = ctrl.Hero.GenerateCount;
        info.isDead = ctrl.IsDead;
        info.isDeadReserve = ctrl.IsDeadReserve;
        info.isDeadWait = ctrl.GetDeadWait();
        // What is local invisibility here arrives as IsRemoteInvisible on the copy.
        info.isInvisible = ctrl.IsLocalInvisible;
    }
}
