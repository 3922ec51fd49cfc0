namespace Vandrix;

/// <summary>The body of a hero.</summary>
public sealed partial class KyBattleHero : KyBattleHeroBase, XeIsReady, IAnimatorHolder;
