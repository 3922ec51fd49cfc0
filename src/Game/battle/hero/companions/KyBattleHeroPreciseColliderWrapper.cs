namespace Vandrix;

/// <summary>Leads from the collider that skills hit back to its hero.</summary>
public sealed class KyBattleHeroPreciseColliderWrapper : Component
{
    public KyBattleHeroControl? HeroControl { get; set; }
}
