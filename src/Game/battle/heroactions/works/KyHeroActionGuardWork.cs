namespace Vandrix;

/// <summary>Shelter: its holder takes a share of the damage only, and stays on its feet.</summary>
public sealed class KyHeroActionGuardWork(float damageRatio)
    : KyHeroActionWork, IHeroActionDamageModifierWork, IHeroActionGuardLargeDamageWork
{
    private readonly float modifier = damageRatio;

    public float GetModifier() => modifier;
}
