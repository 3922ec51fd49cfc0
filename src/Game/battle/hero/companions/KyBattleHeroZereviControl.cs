namespace Vandrix;

/// <summary>Leads the companion of one of the heroes.</summary>
public sealed class KyBattleHeroZereviControl : Component
{
    public bool IsAlive { get; private set; }
    public void SpecialAttack() => throw new NotSupportedException();
    public void EndSpecialAttack() => throw new NotSupportedException();
}
