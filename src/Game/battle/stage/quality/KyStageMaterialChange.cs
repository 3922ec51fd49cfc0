/*
 * Writes the high or the low values of a stage into its materials, as the player's quality
 * settings demand. The start step and each notice of a changed level go through
 * OnQualityLevelChanged, which compares the wanted quality with the one last written. Only a
 * difference, or the very first call, makes every entry write its colours, numbers and textures.
 */
namespace Vandrix;

/// <summary>Gives a stage's shared materials one set of values at a high quality, and another at a low one.</summary>
public sealed class KyStageMaterialChange : Component, KyConfigParam.IEventReceiver
{
    public StageChangeMaterialParam[] m_StageChangeMaterialParams = [];

    private EShaderQuality m_shaderQuarity = EShaderQuality.High;
    /// <summary>
    /// True until values have been written once. The quality field already says High, so without
    /// this a stage starting at High would be skipped and its materials would keep whatever values
    /// they had.
    /// </summary>
    private bool isFirst = true;

    /// <summary>As the player's settings are now.</summary>
    public static EShaderQuality Wanted =>
        KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_MAP_SHADER_HIGH) ? EShaderQuality.High : EShaderQuality.Low;

    /// <summary>
    /// The level passed in is not used; Wanted asks the settings instead. Moving between two levels
    /// that both want High therefore writes nothing.
    /// </summary>
    public void OnQualityLevelChanged(int aLevel)
    {
        if (Wanted == m_shaderQuarity && !isFirst) return;
        m_shaderQuarity = Wanted;
        isFirst = false;
        foreach (StageChangeMaterialParam entry in m_StageChangeMaterialParams) entry.Apply(isHigh: m_shaderQuarity == EShaderQuality.High);
    }

    protected override void StartStep()
    {
        // Without valid settings nothing is written here, and the first later notice does it.
        if (KyConfigParam.IsValid) OnQualityLevelChanged(KyConfigParam.QualityLevel);
    }

    /// <summary>The values of one material. Those that it has no property for change nothing.</summary>
    [TemplateRecord]
    public sealed class StageChangeMaterialParam
    {
        public Material? material;
        public ChangeColorParam[] colorDataArray = [];
        public ChangeFloatParam[] floatDataArray = [];
        public ChangeIntParam[] intDataArray = [];
        public ChangeTexParam[] texDataArray = [];

        /// <summary>
        /// An entry without a material is skipped. Entries run in array order, so if two set the
        /// same property of one material, the later one wins.
        /// </summary>
        public void Apply(bool isHigh)
        {
            if (material == null) return;
            foreach (ChangeColorParam item in colorDataArray) material.SetColor(item.propertyName, isHigh ? item.highColor : item.lowColor);
            foreach (ChangeFloatParam item in floatDataArray) material.SetFloat(item.propertyName, isHigh ? item.highFloat : item.lowFloat);
            foreach (ChangeIntParam item in intDataArray) material.SetInt(item.propertyName, isHigh ? item.highInt : item.lowInt);
            foreach (ChangeTexParam item in texDataArray) material.SetTexture(item.propertyName, isHigh ? item.highTex : item.lowTex);
        }
    }

    [TemplateRecord]
    public sealed class ChangeColorParam
    {
        public string propertyName = "";
        public Color highColor = Color.White, lowColor = Color.White;
    }

    [TemplateRecord]
    public sealed class ChangeFloatParam
    {
        public string propertyName = "";
        public float highFloat, lowFloat;
    }

    [TemplateRecord]
    public sealed class ChangeIntParam
    {
        public string propertyName = "";
        public int highInt, lowInt;
    }

    [TemplateRecord]
    public sealed class ChangeTexParam
    {
        public string propertyName = "";
        public Texture2D? highTex, lowTex;
    }
}
