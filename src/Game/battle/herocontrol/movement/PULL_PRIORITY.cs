namespace Vandrix;

/// <summary>Who moves a hero when several want to: the higher one wins.</summary>
public enum PULL_PRIORITY { NONE = 0, BG = 100, SKILL = 200, HERO_ACTION = 300, HERO_SKILL = 400 }
