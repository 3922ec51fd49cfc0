namespace Vandrix;

/// <summary>Keeps a hero on its feet while it holds its beam.</summary>
public sealed class KyHeroActionContinueGeroBeamWork : KyHeroActionWork, IHeroActionGuardLargeDamageWork;
