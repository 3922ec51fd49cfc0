namespace battle;

/// <summary>Why a hero died (<c>reason</c> of the death message).</summary>
public enum DEATH_REASON
{
    NONE = 0,
    NORMAL_ATTACK = 101,
    SKILL_ATTACK = 102,
    SPECIAL_ATTACK = 103,
    FALL_HELL = 901,
    SUICIDE_ATTACK = 902,
    SUSPEND_PENALTY = 903,
    TITAN_BODY = 904,
    TITAN_STAMP = 905,
}
