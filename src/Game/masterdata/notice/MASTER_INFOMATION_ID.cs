namespace Vandrix;

/// <summary>Coded values in the rows of banners and news. Several lists use the same numbers.</summary>
public enum MASTER_INFOMATION_ID
{
    // Where a row is shown.
    AREA_JP = 10, AREA_TW = 20, AREA_ALL = 999,

    // Languages.
    LANG_JP = 10, LANG_EN = 20, LANG_ALL = 999,

    // Places of fixed banners.
    FIX_BANNER_BATTLE = 10, FIX_BANNER_FRIEND = 20, FIX_BANNER_SHOP = 30, FIX_BANNER_TWITTER = 40,

    // What a tap opens.
    LINK_NONE = 0, LINK_URL = 10, LINK_TAPRI = 20, LINK_SNSVIEW = 100, LINK_MENU = 120, LINK_WEBVIEW = 130, LINK_ACCOUNT = 140,
    LINK_BATTLE = 150, LINK_CARDGACHA = 160, LINK_HEROGACHA = 170, LINK_SHOP = 180, LINK_HIGHLIGHT = 190, LINK_TIMELINE = 200,
    LINK_MISSION = 210, LINK_PRESENT = 220, LINK_PELUPELU = 230, LINK_FRIEND = 240, LINK_MINIGAME = 250, LINK_SEASONSHOP = 260,
    LINK_VANDRIXHISTORY = 270,

    // Priorities.
    PRIORITY_01 = 10, PRIORITY_02 = 20, PRIORITY_03 = 30, PRIORITY_04 = 40, PRIORITY_05 = 50,

    // Tabs of the highlights.
    CATEGORY_GAME = 10, CATEGORY_EVENT = 20, CATEGORY_MOVIE = 30, CATEGORY_OTHER = 40,

    // Limits.
    LIMIT_DAY = 10, LIMIT_COUNT = 20, LIMIT_NONE = 999,

    // The news that tell what a friend has done.
    ID_FRIEND_CARD_GET = 10001, ID_FRINED_CARD_REINFORCE = 10002, ID_FRIEND_BATTLERANK_UP = 10003,
}
