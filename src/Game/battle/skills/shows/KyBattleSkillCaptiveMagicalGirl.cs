namespace Vandrix;

/// <summary>A cross hen flaps up at the hero; one hero sets her down under a basket, where she scolds whoever comes near.</summary>
public sealed class KyBattleSkillCaptiveMagicalGirl : Component
{
    public const string NOT_LR00_EFFECT_OBJECT_NAME = "fx_skill_lr_2021_other", LR00_EFFECT_OBJECT_NAME = "fx_skill_lr_2021";

    private SceneObject? m_createdFxObj;

    /// <param name="skillParam">how far ahead; the radius; 1 to take no notice of triggers</param>
    public void Setup(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam)
    {
        SceneObject? effect = heroControl.Is(MASTER_HERO_ID.LR00)
            ? SetDown(heroControl, skillParam)
            : ShowFx.AtChest(heroControl, NOT_LR00_EFFECT_OBJECT_NAME);
        ShowFx.Replace(ref m_createdFxObj, effect);
        if (effect != null && effect.TryGetComponent(out KyDestroyTimer? timer)) timer.OnSuspend = OnEffectSuspend;
    }

    public void OnEffectSuspend() => m_createdFxObj = null;

    private static SceneObject? SetDown(KyBattleHeroControl hero, KySkillParamGrowth.Parameter values)
    {
        SceneObject? basket = ShowFx.Ahead(hero, LR00_EFFECT_OBJECT_NAME, values.param1, values.param2, values.param3 == 1);
        if (basket == null) return null;
        foreach (KyBattleFxTriggerPlaySe sound in basket.GetComponentsInChildren<KyBattleFxTriggerPlaySe>()) sound.SetInvokeHero(hero.Hero);
        if (basket.TryGetComponent(out KyDisableColliderTimer? colliders)) colliders.Reset();
        return basket;
    }
}
