namespace Vandrix;

/// <summary>Plays the effects and sounds of a hero.</summary>
public sealed class KyBattleHeroEffect : Component;
