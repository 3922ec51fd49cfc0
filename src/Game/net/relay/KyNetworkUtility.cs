/*
 * Translates between the game's vectors, enums and battle objects and the records that battle
 * datagrams carry. The extension methods ToPosition, ToVector3 and their like only forward to the
 * Convert methods, so a rule such as the clamp of WithinWorld belongs in those. Targets go through
 * CreateTargetId to Target, which the action builders share. CreateMltDamage works in two stages,
 * the AttackParam overload completing what the long one has filled in. No state is kept between
 * calls.
 */
using battle;

namespace Vandrix;

/// <summary>Converts the game's values to the records of a battle's datagrams.</summary>
public static partial class KyNetworkUtility
{
    /// <summary>
    /// Bounds each axis separately: in WithinWorld a told x of 5000 becomes 2000 and one of -3000
    /// becomes -2000, while a y or z within the range keeps its value.
    /// </summary>
    private const float WorldReach = 2000;

    /// <summary>
    /// The player's user record must be present, since userId and battlePoint are read from it.
    /// </summary>
    public static structure.BattleRoomPlayer ConvertPlayerToBattleRoomPlayer(structure.Player aPlayer, bool aIsAi, int aHostId) => new()
    {
        index = aPlayer.playerIndex,
        userId = aPlayer.user!.userId,
        groupId = aPlayer.groupId,
        battlePoint = aPlayer.user.battlePoint,
        isAI = aIsAi,
        status = structure.BattlePlayerStatus.ONLINE,
        localHostId = aHostId,
    };

    public static structure.BattleRoomAudience ConvertProfileToBattleRoomAudience(structure.Profile aProfile) =>
        new() { userId = aProfile.userId, status = structure.BattlePlayerStatus.ONLINE };

    // Places and turns. An absent record reads as zero.

    public static structure.Position ConvertVectorToPosition(Vector3 aPos) => new() { x = aPos.X, y = aPos.Y, z = aPos.Z };
    /// <summary>
    /// The structure and common namespaces each have their own Position and Rotation with the same
    /// fields, hence the pairs of methods from here on.
    /// </summary>
    public static common.Position ConvertVectorToCommonPosition(Vector3 aPos) => new() { x = aPos.X, y = aPos.Y, z = aPos.Z };
    public static structure.Rotation ConvertVectorToRotation(Vector4 aRot) => new() { x = aRot.X, y = aRot.Y, z = aRot.Z, w = aRot.W };
    public static common.Rotation ConvertVectorToCommonRotation(Vector4 aRot) => new() { x = aRot.X, y = aRot.Y, z = aRot.Z, w = aRot.W };

    public static Vector3 ConvertPositionToVector(structure.Position? position) =>
        position is null ? Vector3.Zero : WithinWorld(new Vector3(position.x, position.y, position.z));

    /// <summary>A place or a speed that a peer has told, cut to what no stage comes near.</summary>
    public static Vector3 WithinWorld(Vector3 told) => Vector3.Clamp(told, new Vector3(-WorldReach), new Vector3(WorldReach));

    public static Vector3 ConvertCommonPositionToVector(common.Position? position) =>
        position is null ? Vector3.Zero : new Vector3(position.x, position.y, position.z);

    /// <summary>
    /// An absent record gives four zeros, w included, which the caller cannot tell from a record
    /// that holds zeros.
    /// </summary>
    public static Vector4 ConvertRotationToVector(structure.Rotation? rotation) =>
        rotation is null ? Vector4.Zero : new Vector4(rotation.x, rotation.y, rotation.z, rotation.w);

    public static Vector4 ConvertCommonRotationToVector(common.Rotation? rotation) =>
        rotation is null ? Vector4.Zero : new Vector4(rotation.x, rotation.y, rotation.z, rotation.w);

    public static structure.Position ToPosition(this Vector3 aPos) => ConvertVectorToPosition(aPos);
    public static common.Position ToCommonPosition(this Vector3 aPos) => ConvertVectorToCommonPosition(aPos);
    public static structure.Rotation ToRotation(this Vector4 aRot) => ConvertVectorToRotation(aRot);
    public static common.Rotation ToCommonRotation(this Vector4 aRot) => ConvertVectorToCommonRotation(aRot);
    /// <summary>
    /// May be called on a null record, as an extension method gets it as an ordinary argument: a
    /// message without a position gives a zero vector.
    /// </summary>
    public static Vector3 ToVector3(this structure.Position? position) => ConvertPositionToVector(position);
    public static Vector3 ToVector3(this common.Position? position) => ConvertCommonPositionToVector(position);
    public static Vector4 ToVector4(this structure.Rotation? rotation) => ConvertRotationToVector(rotation);
    public static Vector4 ToVector4(this common.Rotation? rotation) => ConvertCommonRotationToVector(rotation);

    // Targets

    public static structure.Target CreateTargetId(KyBattleObject? aObj) =>
        aObj != null ? CreateTargetId(aObj.m_Type, aObj.m_Id) : CreateTargetId(TARGET_TYPE.NONE, 0);

    /// <summary>
    /// Passes the enum on as its number, so the values of TARGET_TYPE are part of what goes into
    /// the message.
    /// </summary>
    public static structure.Target CreateTargetId(TARGET_TYPE aTargetType, int aTargetId) => Target((int)aTargetType, aTargetId);

    // Skills and attacks

    public static structure.BattleBuffParam.AreaType ConvertBuffAreaType(EBuffDebuffArea area) =>
        Enum.IsDefined(area) ? (structure.BattleBuffParam.AreaType)area : structure.BattleBuffParam.AreaType.None;

    /// <summary>
    /// The cast keeps the number, so both enums must give an area the same one. It is the source
    /// enum that is checked: a number that AreaType does not define becomes None.
    /// </summary>
    public static EBuffDebuffArea ConvertBuffAreaType(structure.BattleBuffParam.AreaType area) =>
        Enum.IsDefined(area) ? (EBuffDebuffArea)area : EBuffDebuffArea.None;

    /// <summary>
    /// A SkillType outside its enum is written as the default, number 0; a defined one keeps its
    /// number, which ties the two enums together.
    /// </summary>
    public static structure.BattleSkillParam ConvertSkillParam(int aUserId, KySkillParamGrowth aSkillParamGrowth) => new()
    {
        type = Enum.IsDefined(aSkillParamGrowth.SkillType) ? (structure.BattleSkillParam.Type)aSkillParamGrowth.SkillType : default,
        user_id = aUserId,
        data_id = aSkillParamGrowth.DataId,
    };

    public static structure.BattleSkillParamParameter ConvertSkillParamParameter(KySkillParamGrowth.Parameter aParam) =>
        new()
        {
            skillType = aParam.skillType,
            param1 = aParam.param1,
            param2 = aParam.param2,
            param3 = aParam.param3,
            param4 = aParam.param4
        };

    public static KySkillParamGrowth.Parameter ConvertSkillParamParameter(structure.BattleSkillParamParameter? aParam)
    {
        var effect = new KySkillParamGrowth.Parameter();
        // Without a record the result is a Parameter as its constructor leaves it, not null.
        if (aParam is not null) effect.Set(aParam.skillType, aParam.param1, aParam.param2, aParam.param3, aParam.param4);
        return effect;
    }

    public static structure.BattleAttackParam ConvertAttackParam(in AttackParam param)
    {
        var record = new structure.BattleAttackParam
        {
            owner = CreateTargetId(param.owner),
            sender = CreateTargetId(param.sender),
            attr_ratio = param.attr_ratio,
            attr = (int)param.attr,
            attr2 = (int)param.attr2,
            power = param.power,
            cardId = param.card_id,
        };
        // Copies the values into the record's list; a null source adds nothing.
        if (param.param is not null) record.paramList.AddRange(param.param);
        return record;
    }

    /// <summary>
    /// Does not set to_id, isMuteki or the protect lists; the overload for AttackParam adds those.
    /// A null aFrom is written as a NONE target with id 0.
    /// </summary>
    public static MltDamage CreateMltDamage(KyBattleObject? aFrom, int aFromObjId, int aDamageId, Vector3 aFromPos, Vector3 aToPos,
        Vector3 aHitPos, int aDamage, ATK_ATTR aAttr, ATK_ATTR_2 aAttr2, bool aIsWeak, List<float>? aParams, int aCardId,
        int repeatedHitCnt, float repeatedHitRate, int skillIndex)
    {
        var damage = new MltDamage
        {
            from_id = CreateTargetId(aFrom),
            fromObjectId = aFromObjId,
            damageId = aDamageId,
            from = aFromPos.ToPosition(),
            to = aToPos.ToPosition(),
            hitPos = aHitPos.ToPosition(),
            value = aDamage,
            attr = (int)aAttr,
            attr2 = (int)aAttr2,
            isWeak = aIsWeak,
            cardId = aCardId,
            repeatedHitCnt = repeatedHitCnt,
            repeatedHitRate = repeatedHitRate,
            skillIndex = skillIndex,
        };
        if (aParams is not null) damage.paramList.AddRange(aParams);
        return damage;
    }

    /// <summary>An attack as the client of its target has resolved it.</summary>
    public static MltDamage CreateMltDamage(in AttackParam aParam, KyBattleObject? aTo, bool aIsWeak, bool aIsMuteki)
    {
        MltDamage damage = CreateMltDamage(aParam.owner, aParam.object_id, aParam.id, aParam.from_pos, aParam.to_pos, aParam.hit_pos,
            aParam.power, aParam.attr, aParam.attr2, aIsWeak, aParam.param, aParam.card_id,
            aParam.repeatedHitCnt, aParam.repeatedHitRate, aParam.skillIndex);
        damage.to_id = CreateTargetId(aTo);
        damage.isMuteki = aIsMuteki;
        // Null and an empty list end here alike, so powers or rates without a protector are left
        // out.
        if (aParam.protectHeros is not { Count: > 0 } protectors) return damage;

        foreach (KyBattleObject protector in protectors) damage.protectHeroId.Add(CreateTargetId(protector));
        // Each list is added whole, and a null one adds nothing: two protectors without powers
        // give two ids and no values.
        damage.protectDamageValue.AddRange(aParam.protectPowers ?? []);
        damage.protectDamageValueRate.AddRange(aParam.protectPowerRates ?? []);
        return damage;
    }

    /// <summary>Messages are not dumped: the text is always empty.</summary>
    public static string DumpMessage(object message, int depth) => "";
}
