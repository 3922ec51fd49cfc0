/*
 * Answers whose a competition is and turns its terms into texts for the screens. Each method takes
 * a room that may be null and then gives false or an empty text, so callers need no check of their
 * own. Names and comments pass through the word filter, and the other texts are filled in by Text
 * from the text table.
 */
using common;
using Main.CacheData;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;

namespace Vandrix;

/// <summary>Whose a competition is, and its terms in words. Without a room all of it is empty.</summary>
public static class CompetitionRoom_Extensions
{
    public static bool IsOwner(this CompetitionRoom? aCompeRoom) =>
        aCompeRoom is not null && ObservableUserData.User.IsMyself(aCompeRoom.createUserId);
    /// <summary>
    /// IsOwner is false without a room, so the second half is reached only with one.
    /// </summary>
    public static bool IsOwnerAndDontBattle(this CompetitionRoom? aCompeRoom) => aCompeRoom.IsOwner() && !aCompeRoom!.isJoinHost;
    public static bool Is2on2(this CompetitionRoom? aCompeRoom) => aCompeRoom?.regulationList?.Is2on2() ?? false;

    public static string Name(this CompetitionRoom? aCompeRoom) => (aCompeRoom?.name ?? "").ApplyNgword();
    public static string OwnerName(this CompetitionRoom? aCompeRoom) => (aCompeRoom?.sponsorUserName ?? "").ApplyNgword();
    public static string Comment(this CompetitionRoom? aCompeRoom) => (aCompeRoom?.comment ?? "").ApplyNgword();

    public static string IsJoinHostTxt(this CompetitionRoom? aCompeRoom) =>
        aCompeRoom is null ? "" : Text(aCompeRoom.isJoinHost ? TX_COMPE_ITEM_JOIN : TX_COMPE_ITEM_NOT_JOIN);

    public static string CompeTimeTxt(this CompetitionRoom? aCompeRoom) =>
        aCompeRoom is null ? "" : Text(TX_COMPE_ITEM_COMPE_TIME_MINUTE, aCompeRoom.competitionTermMinutes);

    public static string StartTimeTxt(this CompetitionRoom? aCompeRoom) =>
        aCompeRoom is null
            ? ""
            : Text(TX_COMPE_ITEM_START_TIME_DATE, ServerDateTime.FromUnixTime(aCompeRoom.competitionStartTime).Format08());

    /// <summary>
    /// No room gives no type, which ends in the last arm like a type that has no text here.
    /// </summary>
    public static string TeamDivisionTxt(this CompetitionRoom? aCompeRoom) => aCompeRoom?.distType switch
    {
        TeamDistributeType.DIST_POSSIBLE_GUILD => Text(TX_COMPE_ITEM_DIVISION_POSSIBLE_GUILD),
        TeamDistributeType.DIST_RANDOM => Text(TX_COMPE_ITEM_DIVISION_RANDOM),
        _ => "",
    };

    public static string CustomRuleTxt(this CompetitionRoom? aCompeRoom)
    {
        if (aCompeRoom is null) return "";
        // One enabled rule is enough. A missing list, or one whose rules are all off, counts as no
        // rules.
        bool hasRules = aCompeRoom.regulationList?.regulations.Exists(static rule => rule.enabled) ?? false;
        return Text(hasRules ? TX_COMPE_ITEM_CUSTOM_ON : TX_COMPE_ITEM_CUSTOM_OFF);
    }

    /// <summary>
    /// The lower limit is the first value and the upper the second, and the table's text must
    /// number its places accordingly.
    /// </summary>
    public static string RankTxt(this CompetitionRoom? aCompeRoom) => aCompeRoom is null ? "" : Text(
        TX_COMPE_DETAIL_RANK_RESTRICTION,
        KyBattleRankUtility.GetBattleRankAlphabet((int)aCompeRoom.rankLimitLower),
        KyBattleRankUtility.GetBattleRankAlphabet((int)aCompeRoom.rankLimitUpper));

    public static string CapacityTxt(this CompetitionRoom? aCompeRoom) =>
        aCompeRoom is null ? "" : Text(TX_COMPE_ITEM_CAPACITY_NUM, aCompeRoom.capacity);

    /// <summary>
    /// Texts without values are formatted too, so a brace meant literally has to be doubled in the
    /// table. A text with more places than values throws a FormatException.
    /// </summary>
    private static string Text(TEXT_ID_MAIN id, params object[] values) => string.Format(KyMasterDataText.GetText(id), values);
}
