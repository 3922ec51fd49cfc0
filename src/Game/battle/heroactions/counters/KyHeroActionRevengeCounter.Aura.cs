/*
 * Makes the hero's particles and sword show how large the cumulated damage is. updateAuraEffect
 * runs when the sum changes, and with 0 after the blow, and first lets FindEffects look for the
 * parts. What is found stays in the fields, and what is missing is looked for again at the next
 * call. Until all three particle systems are there, none of them is changed.
 */
namespace Vandrix;

// The hero's own effects, which grow with the sum.
public sealed partial class KyHeroActionRevengeCounter
{
    private const string AuraEffect = "fx_sd00_HA_aura", PropEffect = "fx_sd00_katana";

    private readonly KyBattleFxUniqueHeroEffect? heroUniqueEffects;
    private ParticleSystem? sdAuraParticle, sdPetalParticle, sdSwordAuraParticle;
    private SceneObject? swordEffect;

    private void ShowSwordEffect(bool isShown)
    {
        if (swordEffect != null) swordEffect.SetActive(isShown);
    }

    private void updateAuraEffect(int value)
    {
        FindEffects();
        if (sdAuraParticle == null || sdPetalParticle == null || sdSwordAuraParticle == null) return;
        // The sum may be -1 or exceed MaxHp, hence the bounds. Glow is full from half of MaxHp on:
        // a quarter gives share 0.25, glow 0.5, an aura rate of 15 and a petal rate of 25.
        float share = Math.Clamp(ShareOfLife(value), 0, 1), glow = MathF.Min(2 * share, 1);
        sdAuraParticle.StartSpeed = 5 * glow;
        sdAuraParticle.Rate = 30 * glow;
        sdPetalParticle.Rate = 100 * share;
        sdPetalParticle.StartSpeed = 3 * share + 3;
        sdSwordAuraParticle.StartColor = new Color(glow, glow, glow, glow);
        sdSwordAuraParticle.StartSize = share + 1;
    }

    /// <summary>They are made after the action is.</summary>
    private void FindEffects()
    {
        if (sdAuraParticle == null) sdAuraParticle = FindPart(AuraEffect, "pt_sd00_HA_aura").Part<ParticleSystem>();
        if (sdPetalParticle == null) sdPetalParticle = FindPart(AuraEffect, "pt_sd00_HA_petal").Part<ParticleSystem>();
        if (sdSwordAuraParticle == null) sdSwordAuraParticle = FindPart(PropEffect, "pt_katana_blade_aura01").Part<ParticleSystem>();
        if (swordEffect == null) swordEffect = FindPart(PropEffect, "pt_sd00_katana02");
    }

    private SceneObject? FindPart(string effectName, string partName)
    {
        if (heroUniqueEffects == null) return null;
        foreach (KyBattleFxUniqueHeroEffect.EffectWrapper effect in heroUniqueEffects.Effects)
        {
            if (effect.EffectName != effectName || effect.EffectObject == null) continue;
            Transform? part = effect.EffectObject.Transform.FindDeepChild(partName);
            if (part != null) return part.SceneObject;
        }
        return null;
    }
}
