/*
 * Sets up an aura whose radius and forward offset come from its hero's attack range.
 */
namespace Vandrix;

/// <summary>A special that strengthens those within its hero's attack range.</summary>
public sealed class KyBattleSkillAuraHero : AuraHero
{
    public void Initialize(KyBattleHeroControl heroControl, float duration, float interval, KySkillParamGrowth skillParamGrowth)
    {
        (float radius, float offset) = heroControl.GetAttackRangeInfo();
        CreateField<KyBattleSkillAuraField>(heroControl, "AuraField", duration, radius, offset)
            .Initialize(heroControl, interval, skillParamGrowth);
        // Must follow CreateField, which stores the hero and the offset that this reads.
        PrepareEffect("fx_rn00_special_loop", 1);
    }
}
