namespace Vandrix;

/// <summary>The blot on the ground below a hero.</summary>
public sealed class KyBattleHeroShadow : Component
{
    public void InitializeAsync(KyBattleHero battleHero, MASTER_HERO_ID heroId, int costumeNo, bool isScaling) { }
    public void SetShadowEnable(bool isEnable) { }
}
