namespace Vandrix;

/// <summary>The kind of skill that an attack or a lasting effect comes from.</summary>
public enum ESkillSourceType { None = 0, Card = 1, Passive = 2, HeroAction = 3, Special = 4, Other = 5 }
