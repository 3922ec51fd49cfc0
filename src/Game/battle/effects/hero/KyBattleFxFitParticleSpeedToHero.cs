namespace Vandrix;

/// <summary>Lets particles go at the speed of their hero's time.</summary>
public sealed class KyBattleFxFitParticleSpeedToHero : Component
{
    public void SetBattleHero(KyBattleHero hero) => throw new NotSupportedException();
}
