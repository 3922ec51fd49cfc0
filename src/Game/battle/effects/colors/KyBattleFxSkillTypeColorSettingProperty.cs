namespace Vandrix;

/// <summary>Tints an effect that several kinds of skills share by the kind and the attribute.</summary>
public sealed class KyBattleFxSkillTypeColorSettingProperty : YbComponent
{
    public KyBattleFxSkillTypeColorSettingPropertyTarget[] m_settingList = [];

    // A part that is still hidden is told its skill before it knows its materials.
    private (EAttributeType Attribute, string SkillType)? m_lastSkill;

    public void AdaptProperty(EAttributeType aAttributeType, string skillType)
    {
        m_lastSkill = (aAttributeType, skillType);
        bool isBloom = EffectColors.IsBloom;
        foreach (KyBattleFxSkillTypeColorSettingPropertyTarget target in m_settingList)
        {
            if (target.Find(skillType) is { } values)
                target.AdaptMaterials(values.FloatValueList, values.ColorValueList, aAttributeType, isBloom);
            target.AdaptParticles(aAttributeType, isBloom);
        }
    }

    protected override void _onAwake()
    {
        foreach (KyBattleFxSkillTypeColorSettingPropertyTarget target in m_settingList) target.Collect(withProjectors: false);
        EffectColors.OwnMaterials(SceneObject);
        if (m_lastSkill is { } skill) AdaptProperty(skill.Attribute, skill.SkillType);
    }
}

/// <summary>A branch of an effect whose materials have values for each kind of skill.</summary>
public sealed class KyBattleFxSkillTypeColorSettingPropertyTarget : AttributeColorTarget
{
    public KyBattleFxSkillTypeColorSettingPropertyTargetSkillType[] SkillTypeValueList = [];

    protected override bool HasMaterialValues => SkillTypeValueList.Length > 0;

    internal KyBattleFxSkillTypeColorSettingPropertyTargetSkillType? Find(string skillType)
    {
        foreach (var values in SkillTypeValueList)
            if (values.SkillType == skillType) return values;
        return null;
    }
}

[TemplateRecord]
public sealed class KyBattleFxSkillTypeColorSettingPropertyTargetSkillType
{
    public string SkillType = "";
    public KyBattleFxAttributeColorSettingPropertyTargetFloat[] FloatValueList = [];
    public KyBattleFxAttributeColorSettingPropertyTargetColor[] ColorValueList = [];
}
