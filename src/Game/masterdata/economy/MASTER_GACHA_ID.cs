namespace Vandrix;

/// <summary>Coded values in the rows of the gacha tables. Several lists use the same numbers.</summary>
public enum MASTER_GACHA_ID
{
    // Kinds of gachas. The parameter of a kind is a number of hours, of draws, or an hour of the day; a separator is a line of the list
    // with a title.
    GACHA_TYPE_NONE = 0, GACHA_TYPE_NORMAL = 10, GACHA_TYPE_TIME = 20, GACHA_TYPE_COUNT = 30, GACHA_TYPE_DAILY = 40,
    GACHA_TYPE_SELECTION = 50, GACHA_TYPE_COUNT_SHOW = 60, GACHA_TYPE_SEPARATOR = 1000,

    // What a draw costs: gems, paid gems, tickets or nothing
    GACHA_MB_NORMAL = 10, GACHA_MB_PAID = 20, GACHA_MB_HEROTICKET = 30, GACHA_MB_CARDTICKET = 40, GACHA_MB_FREE = 1000,

    // What players must have: nothing, a hero, a draw of another gacha
    GACHA_CONDITION_NONE = 0, GACHA_CONDITION_HERO = 10, GACHA_CONDITION_GACHA = 20,

    // Whom a row is for
    REGION_ALL = 0, REGION_JP = 1, REGION_TW = 2,

    // Kinds of battles
    BATTLE_TYPE_RANKING = 0, BATTLE_TYPE_CUSTOM = 1, BATTLE_TYPE_ENJOY = 2, BATTLE_TYPE_COMPETITION = 3, BATTLE_TYPE_NONE = 99,
}
