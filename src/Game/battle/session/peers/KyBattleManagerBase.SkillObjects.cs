using System.Runtime.InteropServices;
using battle;
using structure;
using static Vandrix.KyBattleSkillRange.ELifeType;

namespace Vandrix;

/// <summary>The copies of traps, bombs and zones are made, moved and ended as their owners' lists say.</summary>
public abstract partial class KyBattleManagerBase
{
    /// <summary>In seconds: a copy that has no longer to live is left to end by itself.</summary>
    private const float LastSecond = 1;

    /// <summary>In seconds.</summary>
    private const float LongestToss = 2;
    private const int MostSkillObjects = 200;

    public void OnMltSyncSkillObjectCallback(int aUserId, MltSyncSkillObject aPacket)
    {
        if (!IsTakingPlaces) return;
        foreach (SyncSkillObjInfo info in aPacket.objs)
        {
            TakeOwnersNumber(info, aPacket);
            _syncSkillObject(info);
        }
        _deleteSyncSkillObj(
            CollectionsMarshal.AsSpan(aPacket.ownerUserIds),
            CollectionsMarshal.AsSpan(aPacket.objs),
            CollectionsMarshal.AsSpan(aPacket.dontDeleteObjIds));
    }

    public void OnMltCreateSkillObjectCallback(int aUserId, MltCreateSkillObject aPacket)
    {
        if (IsTakingPlaces && aPacket.obj is { } info) _syncSkillObject(info);
    }

    public void OnMltPosSkillRangeObjectCallback(int aUserId, MltPosSkillRangeObject aPacket)
    {
        KyBattleSkillRange? placed = IsTakingPlaces ? GetSkillRangeObject(aPacket.objId) : null;
        if (placed == null || placed.IsLocalPlayer()) return;
        placed.IsRecievedFirstSync = true;
        placed.Transform.Position = aPacket.pos.ToVector3();
    }

    protected void _syncSkillObject(SyncSkillObjInfo objInfo)
    {
        if (objInfo.objId == 0) return;
        KyBattleSkillRange? placed = GetSkillRangeObject(objInfo.objId);
        if (placed == null) placed = CreateSkillObject(objInfo);
        if (placed == null || placed.IsLocalPlayer()) return;

        bool isFirst = !placed.IsRecievedFirstSync;
        placed.IsRecievedFirstSync = true;
        if (placed.IsNeedSyncPos()) placed.UpdatePositionByRemoteState(objInfo, isFirst);
        placed.UpdateTurretTarget(BodyOf(objInfo.targetId?.id ?? 0));
        foreach (ISynchronizableSkillRangeComponent part in placed.SynchronizableSkillRangeComponents) part.ApplySync(objInfo);
    }

    /// <summary>Ends the copies of those users' objects that neither list names.</summary>
    protected void _deleteSyncSkillObj(ReadOnlySpan<int> aUserIds, ReadOnlySpan<SyncSkillObjInfo> aObjs, ReadOnlySpan<int> dontDeleteObjIds)
    {
        foreach (KyBattleSkillRange placed in m_listSkillRangeObject)
        {
            if (placed == null || placed.m_Id == 0 || !placed.IsSyncObject) continue;
            if (placed.HeroControl == null || placed.IsLocalPlayer()) continue;

            // One with a higher number is newer than the lists.
            if (!aUserIds.Contains(placed.HeroControl.UserId) || placed.m_Id > placed.HeroControl.GetSkillSequenceNo()) continue;
            if (IsListed(placed.m_Id, aObjs) || (aObjs.Length > 0 && dontDeleteObjIds.Contains(placed.m_Id))) continue;
            if (placed.GetLifeType() is Permanent or Unknown || placed.LifeTime - placed.ElapsedTime > LastSecond)
                placed.NotifyRemoteDestroy();
        }
    }

    /// <summary>
    /// Each client counts a hero's objects in the order in which it makes them. What two of its skills place at about the same time can
    /// come in another order here, so a copy without a place on the list gets the number of its like.
    /// </summary>
    private void TakeOwnersNumber(SyncSkillObjInfo info, MltSyncSkillObject list)
    {
        KyBattleSkillRange? holder = GetSkillRangeObject(info.objId);
        if (info.ownerId is null || (holder != null && (holder.IsLocalPlayer() || IsLike(holder, info)))) return;
        foreach (KyBattleSkillRange placed in m_listSkillRangeObject)
        {
            if (placed == null || placed.m_Id == 0 || placed.HeroControl == null || placed.IsLocalPlayer()) continue;
            if (placed.HeroControl.UserId != info.ownerId.id || !IsLike(placed, info)) continue;
            if (list.dontDeleteObjIds.Contains(placed.m_Id) || IsListedAsItself(placed, list.objs)) continue;
            if (holder != null) holder.m_Id = placed.m_Id;
            placed.m_Id = info.objId;
            return;
        }
    }

    private static bool IsLike(KyBattleSkillRange placed, SyncSkillObjInfo info) =>
        placed.GetSkillType() == info.skillParamParameter?.skillType && placed.BaseAttackParam.card_id == info.baseAttackParam?.cardId;

    private static bool IsListedAsItself(KyBattleSkillRange placed, List<SyncSkillObjInfo> listed)
    {
        foreach (SyncSkillObjInfo info in listed)
            if (info.objId == placed.m_Id && IsLike(placed, info)) return true;
        return false;
    }

    private static bool IsListed(int objectId, ReadOnlySpan<SyncSkillObjInfo> listed)
    {
        foreach (SyncSkillObjInfo info in listed)
            if (info.objId == objectId) return true;
        return false;
    }

    private static bool HasEffect(KySkillParamGrowth skill, int effectId) =>
        effectId != 0 && Enumerable.Range(0, KyGameDefine.SKILL_TYPE_MAX).Any(index => skill.GetSkillId(index) == effectId);

    /// <returns>none for one that has been here before, or whose owner or skill is not known</returns>
    private KyBattleSkillRange? CreateSkillObject(SyncSkillObjInfo info)
    {
        KyBattleHeroControl? owner = info.ownerId is { type: (int)TARGET_TYPE.PLAYER } id ? GetCopy(id.id) : null;
        if (owner == null || owner.ContainSkillRangeObjectIdInCache(info.objId)) return null;
        if (_findSkillParamGrowth(info.skillParam) is not { SkillParamLink: not null } skill) return null;
        KySkillParamGrowth.Parameter effect = KyNetworkUtility.ConvertSkillParamParameter(info.skillParamParameter);
        if (m_listSkillRangeObject.Count >= MostSkillObjects || !HasEffect(skill, effect.skillType)) return null;

        KyBattleSkillRange placed = new SceneObject(info.objName).AddComponent<KyBattleSkillRange>();
        placed.IsRemoteCopy = true;

        // What was tossed is told where it is by now, and must not rise from there all over again.
        float flown = info.totalElapsedTime > 0 ? MathF.Min(info.totalElapsedTime, LongestToss) : 0;
        placed.initialVelocity = info.initialVelocity.ToVector3() + Physics.Gravity * flown;
        AttackParam attack = info.baseAttackParam is { } record ? AttackOf(record) : default;
        placed.Setup(owner, ref attack, skill, effect, info.objId, info.prepareTime, null);
        placed.Transform.Position = info.pos.ToVector3();
        placed.Transform.EulerAngles = placed.Transform.EulerAngles with { Y = info.rotY };
        return placed;
    }
}
