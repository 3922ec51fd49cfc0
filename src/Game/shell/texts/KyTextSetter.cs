/*
 * Gives the common words and letters of the interface, each from the table of group COMMON or,
 * when that yields nothing, from a literal in the code. The getters hand an id and their literal
 * to the private GetText, which uses the id's number as the text's key and asks the public
 * overload; that one checks the group and passes the question on to KyMasterDataText. Nothing is
 * kept between calls, so a getter's answer follows the tables as they are at that moment. The
 * literals don't look at KyLanguageDefine: most are Japanese, even when the game runs in another
 * language.
 */
namespace Vandrix;

/// <summary>The words that turn up everywhere. Each has a built-in form, which stands in for one that the tables leave empty.</summary>
public static class KyTextSetter
{
    public static string GetHourText() => GetText(TEXT_ID_COMMON.TX_COMMON_HOUR, "時間");
    public static string GetDayText() => GetText(TEXT_ID_COMMON.TX_COMMON_DAY, "日");
    public static string GetMinuteText() => GetText(TEXT_ID_COMMON.TX_COMMON_MENU_MINUTE, "分");
    public static string GetLeftText() => GetText(TEXT_ID_COMMON.TX_COMMON_MENU_LEFT, "あと");
    public static string GetSheetText() => GetText(TEXT_ID_COMMON.TX_COMMON_SHEET, "枚");
    public static string GetGoToShop() => GetText(TEXT_ID_COMMON.TX_COMMON_GOTO_SHOP, "ショップへ行く");
    public static string GetFreeText() => GetText(TEXT_ID_COMMON.TX_COMMON_FREE, "無料");
    public static string GetCloseText() => GetText(TEXT_ID_COMMON.TX_COMMON_DIALOG_CLOSE, "閉じる");
    public static string GetFinsihText() => GetText(TEXT_ID_COMMON.TX_COMMON_MENU_FINISH, "終了");
    public static string GetDayBeforeText() => GetText(TEXT_ID_COMMON.TX_COMMON_DAY_BEFORE, "日前");
    /// <summary>
    /// The built-in form already holds the unit, "hours ago", though the id speaks only of
    /// "before". A table text under this id has to carry the unit too, or the hours go missing on
    /// screen.
    /// </summary>
    public static string GetHourBeforeText() => GetText(TEXT_ID_COMMON.TX_COMMON_MENU_BEFORE, "時間前");
    public static string GetMinuteBeforeText() => GetText(TEXT_ID_COMMON.TX_COMMON_MINUTES_BEFORE, "分前");
    /// <summary>
    /// Stands alone as "a little while ago", unlike the three above, whose built-in forms are
    /// endings that need a number before them.
    /// </summary>
    public static string GetCommonBeforeText() => GetText(TEXT_ID_COMMON.TX_COMMON_BEFORE, "ちょっと前");

    /// <summary>The pattern of a date until which something lasts.</summary>
    public static string GetYYYYMMDDText() => GetText(TEXT_ID_COMMON.TX_COMMON_TO_YYYYMMDD, "yyyy/MM/dd まで");
    public static string GetLimitText() => GetText(TEXT_ID_COMMON.TX_COMMON_TO_LIMIT, "限界突破");
    /// <summary>
    /// Has an id of its own but the same built-in form as GetLimitText, so the two can differ only
    /// through the tables.
    /// </summary>
    public static string GetToLimitAbilityText() => GetText(TEXT_ID_COMMON.TX_COMMON_TO_LIMIT_ABILITY, "限界突破");

    public static string GetA() => GetText(TEXT_ID_COMMON.TX_COMMON_A, "A");
    public static string GetB() => GetText(TEXT_ID_COMMON.TX_COMMON_B, "B");
    public static string GetC() => GetText(TEXT_ID_COMMON.TX_COMMON_C, "C");
    public static string GetD() => GetText(TEXT_ID_COMMON.TX_COMMON_D, "D");
    public static string GetE() => GetText(TEXT_ID_COMMON.TX_COMMON_E, "E");
    public static string GetF() => GetText(TEXT_ID_COMMON.TX_COMMON_F, "F");
    public static string GetG() => GetText(TEXT_ID_COMMON.TX_COMMON_G, "G");

    // The letters of the lands. The sixth and the seventh are second ones.
    public static string GetPortalA() => GetText(TEXT_ID_COMMON.TX_COMMON_PORTAL_A, "A");
    public static string GetPortalB() => GetText(TEXT_ID_COMMON.TX_COMMON_PORTAL_B, "B");
    public static string GetPortalC() => GetText(TEXT_ID_COMMON.TX_COMMON_PORTAL_C, "C");
    public static string GetPortalD() => GetText(TEXT_ID_COMMON.TX_COMMON_PORTAL_D, "D");
    public static string GetPortalE() => GetText(TEXT_ID_COMMON.TX_COMMON_PORTAL_E, "E");
    /// <summary>
    /// Falls back to "B2" where GetF falls back to "F", so the letters of the lands and the plain
    /// ones can't stand in for each other.
    /// </summary>
    public static string GetPortalF() => GetText(TEXT_ID_COMMON.TX_COMMON_PORTAL_F, "B2");
    public static string GetPortalG() => GetText(TEXT_ID_COMMON.TX_COMMON_PORTAL_G, "D2");

    public static string GetS1() => GetText(TEXT_ID_COMMON.TX_COMMON_S1, "S1");
    public static string GetS2() => GetText(TEXT_ID_COMMON.TX_COMMON_S2, "S2");
    public static string GetS3() => GetText(TEXT_ID_COMMON.TX_COMMON_S3, "S3");
    public static string GetS4() => GetText(TEXT_ID_COMMON.TX_COMMON_S4, "S4");
    public static string GetS5() => GetText(TEXT_ID_COMMON.TX_COMMON_S5, "S5");
    public static string GetS6() => GetText(TEXT_ID_COMMON.TX_COMMON_S6, "S6");

    public static string GetFollowText() => GetText(TEXT_ID_COMMON.TX_COMMON_FOLLOW, "フォローしよう");
    public static string GetToFollowText() => GetText(TEXT_ID_COMMON.TX_COMMON_TO_FOLLOW, "フォローします");
    public static string GetRemoveFollow() => GetText(TEXT_ID_COMMON.TX_COMMON_REMOVE_FOLLOW, "フォロー解除");
    public static string GetRelease() => GetText(TEXT_ID_COMMON.TX_COMMON_RELEASE, "解除する");
    public static string GetTweet() => GetText(TEXT_ID_COMMON.TX_COMMON_TWITTER, "つぶやく");
    public static string GetComment() => GetText(TEXT_ID_COMMON.TX_COMMON_COMMENT, "コメントする");
    public static string GetDevice() => GetText(TEXT_ID_COMMON.TX_COMMON_DEVICE, "デバイス情報");
    /// <summary>
    /// Not the same text as GetCloseText: another id, and a built-in form in Latin capitals instead
    /// of "閉じる".
    /// </summary>
    public static string GetClose() => GetText(TEXT_ID_COMMON.TX_COMMON_CLOSE, "CLOSE");
    public static string GetCopy() => GetText(TEXT_ID_COMMON.TX_COMMON_COPY, "コピー");
    public static string GetReCalc() => GetText(TEXT_ID_COMMON.TX_COMMON_RECALUATE, "再計算");

    /// <summary>A text of the tables; "" also for a group that does not exist.</summary>
    /// <param name="key">the hash of the text's name</param>
    public static string GetText(TEXT_GROUP_INDEX id, int key) =>
        id is >= 0 and < TEXT_GROUP_INDEX.MAX ? KyMasterDataText.GetText(id, key) : "";

    /// <summary>
    /// The cast works because the ids' numbers are the keys by which the tables are asked. With a
    /// group and an int as arguments the inner call binds to the public overload, so this doesn't
    /// call itself. The pattern turns down null as well as "", but lets a text of blanks through.
    /// For GetDayText, a table text "days" comes back as it is, while "" gives "日".
    /// </summary>
    private static string GetText(TEXT_ID_COMMON id, string builtIn) =>
        GetText(TEXT_GROUP_INDEX.COMMON, (int)id) is { Length: > 0 } text ? text : builtIn;
}
