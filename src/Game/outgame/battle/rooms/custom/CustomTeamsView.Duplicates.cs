/*
 * Finds the roles, cards and heroes that a room's regulations forbid twice in one team, and tells
 * whether a given player has one of them. The three list getters share one helper, which picks a
 * side's players and leaves the comparison to RegulationCheck.InGame. Their result is a pair
 * indexed by team, and the caller passes its player's entry on to GetFriendDeckWarningInfo. No
 * state is kept here.
 */
using common;
using message;
using static common.BattleRegulation.RegulationType;
using BattleDeckInfo = structure.BattleDeckInfo;
using CardInfo = structure.CardInfo;
using HeroInfo = structure.HeroInfo;
using Player = structure.Player;

namespace Main.Battle.Custom;

// What stands twice in a team, where the room's rules forbid it.
public abstract partial class CustomTeamsView
{
    private const int Blue = (int)EGroupId.Blue, Red = (int)EGroupId.Red;

    /// <returns>the roles of the blue team's, and those of the red team's</returns>
    public static List<int>[] GetDuplicateRoleIdList(PshCustomRoom aCustomRoomInfo, BattleRegulationList? aBattleRegulationList) =>
        Duplicates(aCustomRoomInfo, aBattleRegulationList, TEAM_SAME_ROLE_LIMITED);

    /// <inheritdoc cref="GetDuplicateRoleIdList"/>
    public static List<int>[] GetDuplicateCardIdList(PshCustomRoom aCustomRoomInfo, BattleRegulationList? aBattleRegulationList) =>
        Duplicates(aCustomRoomInfo, aBattleRegulationList, TEAM_SAME_CARD_LIMITED);

    /// <inheritdoc cref="GetDuplicateRoleIdList"/>
    public static List<int>[] GetDuplicateHeroIdList(PshCustomRoom aCustomRoomInfo, BattleRegulationList? aBattleRegulationList) =>
        Duplicates(aCustomRoomInfo, aBattleRegulationList, TEAM_SAME_HERO_LIMITED);

    /// <param name="sameRoleIdList">with the other lists: of the player's own team</param>
    public static FriendDeckListItem.WarningInfo GetFriendDeckWarningInfo(
        Player player, List<int>? sameRoleIdList, List<int>? sameCardIdList, List<int>? sameHeroIdList) => new(
        IsWarningRole(player.heroInfo, sameRoleIdList),
        IsWarningCard(player.battleDeckInfo, sameCardIdList),
        IsWarningHero(player.heroInfo, sameHeroIdList));

    /// <summary>
    /// A null or empty list gives false before the hero is looked up.
    /// </summary>
    public static bool IsWarningRole(HeroInfo? heroInfo, List<int>? sameRoleIdList) =>
        sameRoleIdList is { Count: > 0 } && RoleOf(heroInfo) is { } role && sameRoleIdList.Contains(role);

    /// <summary>
    /// One listed card in the deck is enough.
    /// </summary>
    public static bool IsWarningCard(BattleDeckInfo? deck, List<int>? sameCardIdList) =>
        sameCardIdList is { Count: > 0 } && CardsOf(deck).Any(sameCardIdList.Contains);

    public static bool IsWarningHero(HeroInfo? heroInfo, List<int>? sameHeroIdList) =>
        sameHeroIdList is { Count: > 0 } && heroInfo is not null && sameHeroIdList.Contains(heroInfo.heroId);

    public static bool IsWarningLimitedCard(BattleDeckInfo? deck, List<int>? limitedCardIdList) => IsWarningCard(deck, limitedCardIdList);

    /// <summary>
    /// A missing hero is looked up as id 0. Where no record is found the role is null, and
    /// IsWarningRole answers false.
    /// </summary>
    private static int? RoleOf(HeroInfo? hero) => KyMasterDataHero.GetById(hero?.heroId ?? 0)?.hero_type;

    /// <summary>
    /// OfType drops null places, so cardId is read from real cards; no deck yields no cards.
    /// </summary>
    private static IEnumerable<int> CardsOf(BattleDeckInfo? deck) =>
        (deck?.ToArrayCards() ?? []).OfType<CardInfo>().Select(static card => card.cardId);

    private static List<int>[] Duplicates(PshCustomRoom room, BattleRegulationList? rules, BattleRegulation.RegulationType rule)
    {
        // Blue must stay first: ShowTeams indexes this pair with groupId minus Blue.
        return [In(EGroupId.Blue), In(EGroupId.Red)];

        List<int> In(EGroupId side) => RegulationCheck.InGame.Duplicates(rules ?? new(), rule, TeamOf(room, side));
    }
}
