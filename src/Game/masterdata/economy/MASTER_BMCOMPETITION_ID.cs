namespace Vandrix;

/// <summary>Kinds of campaigns that give gems for competitions.</summary>
public enum MASTER_BMCOMPETITION_ID
{
    TYPE_ARENA_VICTORY = 1,
}
