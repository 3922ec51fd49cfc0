/*
 * Builds a healing field centred on its hero and fits the visible effect to the field's range.
 */
namespace Vandrix;

/// <summary>A special that heals those around its hero.</summary>
public sealed class KyBattleSkillHealAuraHero : AuraHero
{
    private const float EffectRadius = 6;

    public void Initialize(KyBattleHeroControl heroControl, int skillRecordId, float duration, float ratio, float interval, float range)
    {
        CreateField<KyBattleSkillHealAuraField>(heroControl, "HealAuraField", duration, range)
            .Initialize(heroControl, skillRecordId, ratio, interval);
        // The scale follows the range: 9 against an effect radius of 6 gives 1.5.
        PrepareEffect("fx_mk00_special_loop", range / EffectRadius);
    }
}
