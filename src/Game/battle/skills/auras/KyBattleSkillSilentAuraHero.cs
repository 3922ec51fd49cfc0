namespace Vandrix;

/// <summary>Silences those around its hero. A special gives one to every member of its team.</summary>
public sealed class KyBattleSkillSilentAuraHero : AuraHero
{
    private const float EffectRadius = 10;

    public void Initialize(KyBattleHeroControl heroControl, float duration, float time, float interval, float range,
        KyMasterDataCardSkillRecord skillRecord)
    {
        CreateField<KyBattleSkillSilentAuraField>(heroControl, "SilentAuraField", duration, range)
            .Initialize(heroControl, time, interval, skillRecord);
        PrepareEffect("fx_dv00_special_loop", range / EffectRadius);
    }

    /// <summary>A hero who is away takes no aura along.</summary>
    protected override void FrameStep()
    {
        if (lifeTime > 0 && effect != null && heroControl.Hero.LeavesInSpecial)
            effect.SceneObject.SetActive(!heroControl.Hero.IsAway);
        base.FrameStep();
    }
}
