/*
 * Copies records field by field between the common types of the lounge and the structure types of
 * battles. Larger records hand their nested ones to the smaller conversions, and null goes through
 * as null, which the attributes tell the compiler. KyLobbyPlayerManager relies on ToPlayer when it
 * registers somebody. ToPlayer and ToLobbyPlayer carry only what both sides need, so going there
 * and back loses data.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vandrix;

/// <summary>Between the lounge's records and those of battles, which say the same under other names.</summary>
public static class KyLobbyExtensionMethod
{
    /// <summary>
    /// The result is a new object: moving the copy later leaves the source where it was.
    /// </summary>
    [return: NotNullIfNotNull(nameof(position))]
    public static common.Position? ToCommon(this structure.Position? position) =>
        position is null ? null : new() { x = position.x, y = position.y, z = position.z };

    [return: NotNullIfNotNull(nameof(position))]
    public static structure.Position? ToStructure(this common.Position? position) =>
        position is null ? null : new() { x = position.x, y = position.y, z = position.z };

    [return: NotNullIfNotNull(nameof(target))]
    public static common.Target? ToCommon(this structure.Target? target) =>
        target is null ? null : new() { id = target.id, type = target.type };

    [return: NotNullIfNotNull(nameof(target))]
    public static structure.Target? ToStructure(this common.Target? target) =>
        target is null ? null : new() { id = target.id, type = target.type };

    [return: NotNullIfNotNull(nameof(stick))]
    public static common.Stick? ToCommon(this structure.Stick? stick) => stick is null
        ? null
        : new() { id = stick.id, isDash = stick.isDash, rot = stick.rot, timer = stick.timer, x = stick.x, z = stick.z };

    [return: NotNullIfNotNull(nameof(stick))]
    public static structure.Stick? ToStructure(this common.Stick? stick) => stick is null
        ? null
        : new() { id = stick.id, isDash = stick.isDash, rot = stick.rot, timer = stick.timer, x = stick.x, z = stick.z };

    /// <summary>
    /// The nested records go through the null-tolerant conversions here, so an info without a
    /// target becomes a copy without a target instead of failing. A field added to the record has
    /// to be added here too, or it silently keeps its default in the copy.
    /// </summary>
    [return: NotNullIfNotNull(nameof(info))]
    public static structure.SyncSkillObjInfo? ToStructure(this common.SyncSkillObjInfo? info) => info is null
        ? null
        : new()
        {
            baseAttackParam = info.baseAttackParam.ToStructure(),
            initialVelocity = info.initialVelocity.ToStructure(),
            objId = info.objId,
            objName = info.objName,
            ownerId = info.ownerId.ToStructure(),
            pos = info.pos.ToStructure(),
            prepareTime = info.prepareTime,
            rotY = info.rotY,
            skillParam = info.skillParam.ToStructure(),
            skillParamParameter = info.skillParamParameter.ToStructure(),
            targetId = info.targetId.ToStructure(),
            totalElapsedTime = info.totalElapsedTime,
        };

    [return: NotNullIfNotNull(nameof(attack))]
    public static structure.BattleAttackParam? ToStructure(this common.BattleAttackParam? attack)
    {
        if (attack is null) return null;
        // The nested owner and sender are converted, not shared, so the battle's copy can be
        // changed without touching the lounge's.
        var copy = new structure.BattleAttackParam
        {
            attr = attack.attr,
            attr2 = attack.attr2,
            attr_ratio = attack.attr_ratio,
            cardId = attack.cardId,
            owner = attack.owner.ToStructure(),
            power = attack.power,
            sender = attack.sender.ToStructure(),
        };
        // The values are added to the copy's own list, so that adding to or clearing one list
        // later does not change the other.
        copy.paramList.AddRange(attack.paramList);
        return copy;
    }

    /// <summary>
    /// The type is cast by its number, not its name: both enums must give the same number to the
    /// same meaning, or a skill silently becomes one of another type.
    /// </summary>
    [return: NotNullIfNotNull(nameof(skill))]
    public static structure.BattleSkillParam? ToStructure(this common.BattleSkillParam? skill) => skill is null
        ? null
        : new() { data_id = skill.data_id, type = (structure.BattleSkillParam.Type)skill.type, user_id = skill.user_id };

    [return: NotNullIfNotNull(nameof(effect))]
    public static structure.BattleSkillParamParameter? ToStructure(this common.BattleSkillParamParameter? effect) => effect is null
        ? null
        : new()
        {
            param1 = effect.param1,
            param2 = effect.param2,
            param3 = effect.param3,
            param4 = effect.param4,
            skillType = effect.skillType,
        };

    /// <summary>Everybody is in the first team: nobody fights in the lounge.</summary>
    [return: NotNullIfNotNull(nameof(player))]
    public static structure.Player? ToPlayer(this common.LobbyPlayer? player)
    {
        if (player is null) return null;
        var hero = new structure.HeroInfo { heroId = player.heroId, costumeNo = player.costumeNo };
        // Medals are copied one by one in their order, and their colour is cast by number, as the
        // battle rank is below. Without medals the hero's list stays empty.
        foreach (common.LobbyHeroMedalInfo medal in player.heroMedalList)
        {
            hero.medalList.Add(new()
            {
                costumeNo = medal.costumeNo,
                heroId = medal.heroId,
                medalId = medal.medalId,
                medalIndex = medal.medalIndex,
                medalColor = (structure.HeroMedalInfo.Color)medal.medalColor,
            });
        }
        // A player without p2p data gets a record with address 0 and port 0, not null. The deck is
        // left unset: RegistPlayer fills battleDeckInfo right after this conversion. Guild name
        // and status are not carried over.
        return new()
        {
            user = new()
            {
                userId = player.userId,
                name = player.name,
                iconNo = player.iconNo,
                battleRank = (structure.BattleRank)player.battleRank,
            },
            heroInfo = hero,
            p2p = new() { ip = player.p2p?.ip ?? 0, port = player.p2p?.port ?? 0 },
            groupId = (int)EGroupId.Blue,
            groupIndex = 1,
            playerIndex = player.playerIndex,
        };
    }

    /// <summary>
    /// Missing parts give defaults instead of failing: without a user the id, icon and rank are 0
    /// and the name is empty, without heroInfo hero and costume are 0. The status is set to joined
    /// whatever the player did before. Medals and team are dropped: user 7 with hero 3 and two
    /// medals comes back as user 7 with hero 3 and none.
    /// </summary>
    [return: NotNullIfNotNull(nameof(player))]
    public static common.LobbyPlayer? ToLobbyPlayer(this structure.Player? player) => player is null
        ? null
        : new()
        {
            userId = player.user?.userId ?? 0,
            name = player.user?.name ?? "",
            playerIndex = player.playerIndex,
            heroId = player.heroInfo?.heroId ?? 0,
            costumeNo = player.heroInfo?.costumeNo ?? 0,
            iconNo = player.user?.iconNo ?? 0,
            battleRank = (common.BattleRank)(player.user?.battleRank ?? 0),
            statusInfo = new() { status = common.LobbyPlayerStatus.LOBBY_PLAYER_STATUS_JOIN },
            p2p = new() { ip = player.p2p?.ip ?? 0, port = player.p2p?.port ?? 0 },
        };
}
