namespace Vandrix;

/// <summary>Coded values in the rows of the competitions' prizes.</summary>
public enum MASTER_COMPE_ID
{
    // Kinds of prizes
    TYPE_BASIC = 10, TYPE_TOP = 20, TYPE_PERSONAL = 30, TYPE_SPECIAL = 40, TYPE_ROLE_TOP = 50,

    // Who wins them
    CONDITION_WIN = 10, CONDITION_JOIN = 20, CONDITION_TOP = 30, CONDITION_KILL_RANK = 40, CONDITION_SURVIVE_RANK = 50,
    CONDITION_RUN_RANK = 60, CONDITION_RECOVER_RANK = 70, CONDITION_PORTAL_RANK = 80, CONDITION_KILL_COUNT = 90,
    CONDITION_PORTAL_COUNT = 100, CONDITION_WIN_COUNT = 110, CONDITION_ROLE_TOP = 120,

    // Competitions that come by themselves
    AUTO_CREATE_TYPE_START_DATE = 1, AUTO_CREATE_TYPE_DAY = 2,
}
