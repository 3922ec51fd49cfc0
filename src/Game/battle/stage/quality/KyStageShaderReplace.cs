/*
 * Swaps the stage shader of the materials below this object for one of three cheaper ones when
 * KyStageMaterialChange.Wanted leaves High, and puts the old ones back when it returns to High or
 * the object is destroyed. The start routine waits for the stage and then takes the same path as a
 * change of quality. originalShaders remembers what each swapped material had, m_shaderQuarity
 * which quality was last applied.
 */
using System.Collections;

namespace Vandrix;

/// <summary>At a low quality, draws what lies below it with cheaper shaders than the stages' own.</summary>
public sealed class KyStageShaderReplace : Singleton<KyStageShaderReplace>, KyConfigParam.IEventReceiver
{
    public Shader? m_shBg, m_shBgCutout, m_shBgTransparent;

    private readonly Dictionary<Material, Shader> originalShaders = [];
    private EShaderQuality m_shaderQuarity = EShaderQuality.High;

    /// <summary>The values of a material's "_Mode".</summary>
    public enum EBlendMode { Opaque, Cutout, Fade, Transparent }

    /// <summary>Without effect: the quality decides.</summary>
    public static void Switch() { }

    public void OnQualityLevelChanged(int aLevel)
    {
        EShaderQuality wanted = KyStageMaterialChange.Wanted;
        if (wanted == m_shaderQuarity || m_shBg == null || m_shBgCutout == null || m_shBgTransparent == null) return;
        Renderer[] renderers = GetComponentsInChildren<Renderer>(includeInactive: true);
        // With no renderers yet, the quality must not be noted as applied, or the call after the
        // stage has loaded would return early.
        if (renderers.Length == 0) return;
        m_shaderQuarity = wanted;
        if (wanted == EShaderQuality.High) Restore();
        else
            foreach (Material? material in renderers.SelectMany(static renderer => renderer.SharedMaterials)) Replace(material);
    }

    protected override IEnumerator StartRoutineStep()
    {
        if (KyStageMaterialChange.Wanted == EShaderQuality.High) yield break;
        while (!KyBattleController.IsReadyStage()) yield return null;
        OnQualityLevelChanged(KyConfigParam.QualityLevel);
    }

    /// <summary>The materials outlive the stage.</summary>
    protected override void DestructionStep()
    {
        base.DestructionStep();
        Restore();
    }

    private void Replace(Material? material)
    {
        if (material == null || material.Shader != Shader.Stage) return;
        originalShaders.TryAdd(material, material.Shader);
        // Fade and Transparent, 2 and 3, both take the transparent shader, as does a number
        // outside the enum.
        material.Shader = (EBlendMode)material.GetInt("_Mode") switch
        {
            EBlendMode.Opaque => m_shBg!,
            EBlendMode.Cutout => m_shBgCutout!,
            _ => m_shBgTransparent!,
        };
    }

    private void Restore()
    {
        foreach ((Material material, Shader shader) in originalShaders) material.Shader = shader;
        originalShaders.Clear();
    }
}
