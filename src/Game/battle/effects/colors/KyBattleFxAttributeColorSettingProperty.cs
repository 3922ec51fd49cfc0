namespace Vandrix;

/// <summary>Tints a skill's effect by the attribute of its card.</summary>
public sealed class KyBattleFxAttributeColorSettingProperty : YbComponent
{
    public KyBattleFxAttributeColorSettingPropertyTarget[] m_settingList = [];

    // A part that is still hidden is told its attribute before it knows its materials.
    private EAttributeType? m_lastAttribute;

    public void AdaptProperty(EAttributeType aAttributeType)
    {
        m_lastAttribute = aAttributeType;
        bool isBloom = EffectColors.IsBloom;
        foreach (KyBattleFxAttributeColorSettingPropertyTarget target in m_settingList)
        {
            target.AdaptMaterials(target.FloatValueList, target.ColorValueList, aAttributeType, isBloom);
            target.AdaptParticles(aAttributeType, isBloom);
        }
    }

    protected override void _onAwake()
    {
        foreach (KyBattleFxAttributeColorSettingPropertyTarget target in m_settingList) target.Collect(withProjectors: false);
        EffectColors.OwnMaterials(SceneObject);
        if (m_lastAttribute is { } attribute) AdaptProperty(attribute);
    }
}

/// <summary>A branch of an effect with the values that it takes from the attribute.</summary>
public sealed class KyBattleFxAttributeColorSettingPropertyTarget : AttributeColorTarget
{
    public KyBattleFxAttributeColorSettingPropertyTargetFloat[] FloatValueList = [];
    public KyBattleFxAttributeColorSettingPropertyTargetColor[] ColorValueList = [];

    protected override bool HasMaterialValues => FloatValueList.Length + ColorValueList.Length > 0;
}
