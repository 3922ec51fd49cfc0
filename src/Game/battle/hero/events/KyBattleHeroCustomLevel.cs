namespace Vandrix;

/// <summary>Whether something counts at the level that a hero has reached in battle.</summary>
public static class KyBattleHeroCustomLevel
{
    public enum Conditions { GreaterEquals, LessEquals, Equals, NotEqual }

    /// <summary>A level, and how the hero's own must compare to it.</summary>
    [TemplateRecord]
    public sealed class Param
    {
        public int level;
        public Conditions condition;
    }

    /// <summary>Every hero fulfils it.</summary>
    public static readonly Param defaultParam = new();

    public static bool CheckCondition(int checkLevel, Conditions checkCond, int nowLevel) => checkCond switch
    {
        Conditions.GreaterEquals => nowLevel >= checkLevel,
        Conditions.LessEquals => nowLevel <= checkLevel,
        Conditions.Equals => nowLevel == checkLevel,
        Conditions.NotEqual => nowLevel != checkLevel,
        _ => false,
    };
}
