namespace Vandrix;

/// <summary>Reacts to heroes that enter its trigger.</summary>
public sealed class KyBattleFxCollisionEnter : Component
{
    public KyBattleHeroControl? Owner { get; set; }
}
