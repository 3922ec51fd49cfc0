namespace Vandrix;

/// <summary>Lets a blast go off over a land.</summary>
public sealed class KyBattleSkillVidaverExplosionHero : Component
{
    public void CreateWarningEffect() => throw new NotSupportedException();
}
