namespace Vandrix;

/// <summary>The light that the hero holds out for a moment goes with the deed for which it is there.</summary>
public sealed class CandleRule : HeroRule
{
    public override void EndFrame()
    {
        KyBattleHeroEffect effect = Control.Effect;
        if (effect.CaptureHandgunEffectObject != null && !Hero.IsLandCaptureSuccess()) Destroy(effect.CaptureHandgunEffectObject);
        else if (!Hero.IsSkillAttacking()) Destroy(effect.SkillComboHandgunEffectObject);
    }
}
