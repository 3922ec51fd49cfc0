namespace Vandrix;

/// <summary>The states that an object's lasting effects put it in.</summary>
[Flags]
public enum EBuffDebuffFlag
{
    NONE = 0,
    GUARD = 1 << 0,
    FREEZE = 1 << 1,
    FREEZETIME = 1 << 2,
    FALL_DEATH = 1 << 3,
    STUN = 1 << 4,
    PENALTY_STUN = 1 << 5,
    SILENT = 1 << 6,
    RESTRAINT = 1 << 7,
    BERSERK = 1 << 8,
    SKILL_DISABLED = 1 << 9,
}
