/*
 * Turns a placed skill object and its attack data into records for the lounge's datagrams.
 * CreateSyncSkillObjInfo is the way in: it decides whether this client reports the object and
 * fills the record with the help of the converters below, which can also be called alone.
 */
using battle;
using common;

namespace Vandrix;

// What a hero has placed, as the lounge's datagrams tell it.
public static partial class KyLobbyNetworkUtility
{
    /// <summary>
    /// Without an object the result is a target of type NONE with id 0, not null, so a turret that
    /// aims at nothing still sends a target.
    /// </summary>
    public static Target CreateTargetId(KyBattleObject? aObj) =>
        aObj != null ? CreateTargetId(aObj.m_Type, aObj.Id) : CreateTargetId(TARGET_TYPE.NONE, 0);

    /// <returns>none for what another client runs, or what each client makes for itself</returns>
    public static SyncSkillObjInfo? CreateSyncSkillObjInfo(KyBattleSkillRange? obj)
    {
        if (obj == null || !obj.IsSyncObject || !obj.IsLocalPlayer()) return null;
        // Of the rotation only the turn about Y is sent. An object without an initial velocity
        // sends zero.
        return new SyncSkillObjInfo
        {
            objId = obj.m_Id,
            pos = ConvertVectorToPosition(obj.Transform.Position),
            rotY = obj.Transform.EulerAngles.Y,
            prepareTime = obj.PrepareTime,
            totalElapsedTime = obj.TotalElapsedTime,
            initialVelocity = ConvertVectorToPosition(obj.initialVelocity ?? Vector3.Zero),
            objName = obj.Name,
            ownerId = CreateTargetId(obj.HeroControl.Hero),
            baseAttackParam = ConvertAttackParam(obj.BaseAttackParam),
            skillParam = ConvertSkillParam(obj.HeroControl.UserId, obj.SkillParam),
            skillParamParameter = ConvertSkillParamParameter(obj.BaseSkillParamParameter),
            targetId = CreateTargetId(obj.TurretTarget),
        };
    }

    public static BattleAttackParam ConvertAttackParam(in AttackParam param)
    {
        var record = new BattleAttackParam
        {
            owner = CreateTargetId(param.owner),
            sender = CreateTargetId(param.sender),
            attr_ratio = param.attr_ratio,
            attr = (int)param.attr,
            attr2 = (int)param.attr2,
            power = param.power,
            cardId = param.card_id,
        };
        // The values are added to the record's own list; without any it stays empty.
        if (param.param is { } values) record.paramList.AddRange(values);
        return record;
    }

    public static BattleSkillParam ConvertSkillParam(int aUserId, KySkillParamGrowth aSkillParamGrowth)
    {
        // The shared converter gives a record of another type with the same name, so its fields
        // are moved over. The cast goes by number, which requires both Type enums to number their
        // members alike.
        structure.BattleSkillParam record = KyNetworkUtility.ConvertSkillParam(aUserId, aSkillParamGrowth);
        return new() { type = (BattleSkillParam.Type)record.type, user_id = record.user_id, data_id = record.data_id };
    }

    /// <summary>
    /// Copies field by field, so a value added to Parameter is not sent until it is added here.
    /// </summary>
    public static BattleSkillParamParameter ConvertSkillParamParameter(in KySkillParamGrowth.Parameter aParam) => new()
    {
        skillType = aParam.skillType,
        param1 = aParam.param1,
        param2 = aParam.param2,
        param3 = aParam.param3,
        param4 = aParam.param4,
    };
}
