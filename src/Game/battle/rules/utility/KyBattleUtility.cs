using battle;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>The formulas, questions and small services that all parts of a battle share.</summary>
public static partial class KyBattleUtility
{
    private const int LowestSkilledUserLevel = 11, LowestExpertUserLevel = 21;

    public static bool IsBattleRunning() => KyBattleController.IsGameRunning;
    public static bool IsBattleEnded() => KyBattleController.IsGameEnded;
    public static bool IsTutorial() => KyBattleController.IsTutorial();

    /// <summary>How well the computer plays for a user of that level, from 1 to 3.</summary>
    public static int GetAiLevel(int aUserLevel) => aUserLevel < LowestSkilledUserLevel ? 1 : aUserLevel < LowestExpertUserLevel ? 2 : 3;

    // Groups

    public static EGroupId GetGroupIdInverse(EGroupId aGroupId) => aGroupId switch
    {
        EGroupId.Blue => EGroupId.Red,
        EGroupId.Red => EGroupId.Blue,
        EGroupId.Free => EGroupId.Free,
        _ => EGroupId.None,
    };

    public static int GetGroupIdInverse(int aGroupId) => (int)GetGroupIdInverse((EGroupId)aGroupId);

    /// <summary>The side of a group as the player sees it; the numbers are those of <see cref="ETeamSide"/>.</summary>
    public static int GetTeamSide(int aGroupId)
    {
        if ((EGroupId)aGroupId is not (EGroupId.Blue or EGroupId.Red) || !KyBattlePlayerManager.IsBattlePlayerOwnerSetted())
            return aGroupId;
        return (int)(aGroupId == KyBattlePlayerManager.GetBattlePlayerOwnerGroupId() ? ETeamSide.Friend : ETeamSide.Enemy);
    }

    /// <returns>the target if it is of that kind and group; no group stands for any</returns>
    public static KyBattleObject? CheckTarget(KyBattleObject? aTarget, TARGET_TYPE aTargetType, EGroupId aGroupId,
        bool aIsGroupIdReverse) =>
        aTarget != null && aTarget.m_Type == aTargetType && IsOfGroup(aTarget, aGroupId, aIsGroupIdReverse) ? aTarget : null;

    // Skills

    /// <summary>The group whose heroes a skill of this hero reaches.</summary>
    public static int GetTargetGroupId(KyMasterDataCardSkillRecord record, int ownGroupId) =>
        (MASTER_CARD_ID)record.target is TARGET_ENEMY or TARGET_ENEMYONE or TARGET_ENEMYLAND or TARGET_FRIENDLAND or TARGET_LAND
            or TARGET_ALL_LAND
            ? GetGroupIdInverse(ownGroupId)
            : ownGroupId;

    public static bool IsNeedTargetSkill(KySkillParamGrowth? skill) => skill?.SkillParamLink is { } record
        && (MASTER_CARD_ID)record.target is >= TARGET_ENEMY and <= TARGET_LAND and not TARGET_ME
        && (MASTER_HERO_ID)record.area_shape is not (AREA_FRIEND or AREA_ENEMY or AREA_FRIEND_TEAM or AREA_ALL
            or AREA_SET_FAN or AREA_SET_SQUARE or AREA_SET_CIRCLE or AREA_SET_SQUARE_OFFSET);

    /// <summary>Skills that choose from the whole stage need not see their target.</summary>
    public static bool IsNeedRaycheckSkillTarget(KySkillParamGrowth? skill) => skill?.SkillParamLink is { } record
        && (MASTER_CARD_ID)record.target is TARGET_ENEMY or TARGET_ENEMYONE
        && (MASTER_HERO_ID)record.area_shape is not (AREA_FRIEND_TEAM or AREA_ENEMY_TEAM or AREA_FRIEND_LAND or AREA_ENEMY_LAND
            or AREA_ALL_LAND or AREA_ALL or AREA_ENEMY_ONE_SET_CIRCLE);

    public static bool IsAreaSideLongSquare(KySkillParamGrowth? skill) =>
        skill?.SkillParamLink is { area_shape: (int)AREA_SQUARE_OFFSET } record && record.area_param2 > skill.AreaRange;

    public static int GetSkillUseCount(KyBattlePlayer? aPlayer) => CountSkillUses(aPlayer, null);

    /// <summary>Only of the cards that the hero plays in that state.</summary>
    public static int GetSkillUseCount(KyBattlePlayer? aPlayer, int aSkillState) => CountSkillUses(aPlayer, aSkillState);

    private static int CountSkillUses(KyBattlePlayer? player, int? skillState)
    {
        int uses = 0;
        for (int slot = 0; slot < KyGameDefine.CARD_DECK_SLOT_NUM; slot++)
        {
            if (player?.GetCardReal(slot) is not { BattleCardSystem: { } system } card) continue;
            if (skillState is null || card.MdCardSkillRecordLink?.skill_state == skillState) uses += system.m_useCount;
        }
        return uses;
    }

    private static EGroupId Wanted(EGroupId group, bool isReversed) => isReversed ? GetGroupIdInverse(group) : group;

    private static bool IsOfGroup(KyBattleObject battleObject, EGroupId group, bool isReversed) =>
        group == EGroupId.None || battleObject.m_GroupId == (int)Wanted(group, isReversed);
}
