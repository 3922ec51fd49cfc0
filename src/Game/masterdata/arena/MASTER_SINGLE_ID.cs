namespace Vandrix;

/// <summary>Coded values in the rows of the single-player tables. Several lists use the same numbers.</summary>
public enum MASTER_SINGLE_ID
{
    // The lines of a board that earn a reward.
    NORMAL_ROW_1 = 0, NORMAL_ROW_2 = 1, NORMAL_ROW_3 = 2, NORMAL_ROW_4 = 3, NORMAL_COLUMN_1 = 4, NORMAL_COLUMN_2 = 5, NORMAL_COLUMN_3 = 6,
    NORMAL_COLUMN_4 = 7,

    // When a challenge opens: at once, after a certain other, after a neighbour on the board.
    OPEN_NONE = 1, OPEN_SEQUENCE = 2, OPEN_TOUCH = 3,

    // What a challenge asks for.
    RULE_NORMAL = 1, RULE_USE_SPSKILL = 2, RULE_USE_SKILL = 3, RULE_KILL = 4, RULE_KILL_SPSKILL = 5, RULE_KILL_SKILL = 6,
    RULE_LANDPOINT = 7, RULE_SCOREPOINT = 8, RULE_DISTANCE_MOVE = 9, RULE_DISTANCE_DASH = 10, RULE_HEROACTION = 11,
    RULE_USE_SKILL_TYPE = 12, RULE_CHANGE_ATTR = 13, RULE_ATTACK = 14, RULE_ATTACK_DASH = 15, RULE_ATTACK_ADVANTAGE = 16,
    RULE_LANDEXTEND = 17,

    // Team-mates: none, two decks of friends, the challenge's own.
    SUPPORT_NONE = 1, SUPPORT_FREE = 2, SUPPORT_FIXED = 3,
}
