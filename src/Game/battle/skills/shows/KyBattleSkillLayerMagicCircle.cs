namespace Vandrix;

/// <summary>A hopscotch ring about the hero; one hero draws a whole court before her instead.</summary>
public sealed class KyBattleSkillLayerMagicCircle : Component
{
    public const string NOT_LA00_EFFECT_OBJECT_NAME = "fx_skill_layer_other", LA00_EFFECT_OBJECT_NAME = "fx_skill_layer_magiccircle";

    private SceneObject? m_layerFxObj;

    /// <param name="skillParam">how far ahead; the radius; 1 to take no notice of triggers</param>
    public void Setup(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam)
    {
        Destroy(m_layerFxObj);
        if (heroControl.Is(MASTER_HERO_ID.LA00))
        {
            m_layerFxObj = ShowFx.Ahead(
                heroControl, LA00_EFFECT_OBJECT_NAME, skillParam.param1, skillParam.param2, skillParam.param3 == 1, selfManage: true);
            return;
        }
        m_layerFxObj = SkillFx.Under(heroControl.Transform.Parent, NOT_LA00_EFFECT_OBJECT_NAME);
        if (m_layerFxObj == null) return;
        var attachment = m_layerFxObj.GetOrAddComponent<KyAttachPosition>();
        attachment.AttachTransform = heroControl.Transform;
        attachment.FollowParam.followTransform = SkillFx.BodyOf(heroControl.Hero);
        heroControl.RegisterHeroRelatedEffect(m_layerFxObj);
    }
}
