namespace Vandrix;

/// <summary>The materials of the lands' keys, for pictures with bloom and without.</summary>
[TemplateRecord]
public sealed class KyStageLandFxKeyColorMaterials
{
    /// <summary>Free, blue, red.</summary>
    public Material[] m_TeamColorMaterials = [], m_TeamColorMaterialsNonBloom = [];

    /// <summary>What skills make of a free land's.</summary>
    public Material[] m_SpecialEffectMaterials = [], m_SpecialEffectMaterialsNonBloom = [];

    public Material GetTeamColorMaterial(int groupId, int qualityLevel, KyStageLandEffectParam? randEffectParams)
    {
        bool hasBloom = qualityLevel >= KyConfigQualityLevelDefine.ENABLE_BLOOM;
        bool isFree = (EGroupId)groupId is not (EGroupId.Blue or EGroupId.Red);
        if (isFree && randEffectParams is { effectType: not 0 } special)
            return (hasBloom ? m_SpecialEffectMaterials : m_SpecialEffectMaterialsNonBloom)[special.effectType - 1];
        return (hasBloom ? m_TeamColorMaterials : m_TeamColorMaterialsNonBloom)[isFree ? 0 : groupId];
    }
}
