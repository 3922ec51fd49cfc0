namespace Vandrix;

/// <summary>The body of a hero.</summary>
public sealed class KyBattleHero : KyBattleObject;
