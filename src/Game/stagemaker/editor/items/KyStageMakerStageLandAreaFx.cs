/*
 * Fits a plate of dots and a circle image to a land's size and paints both in the colours of a
 * free land. SetLand gives each its own material and a colour control that repaints it;
 * DestructionStep releases them. Call SetLand once for each component, as only the materials last
 * held in the fields are destroyed.
 */
namespace Vandrix;

/// <summary>Shows how far a land will reach that is put here: dots on the ground, and a circle around them.</summary>
public sealed class KyStageMakerStageLandAreaFx : Component
{
    private static readonly int s_cutoff = Shader.PropertyId("_Cutoff");

    /// <summary>Of the dots: a plate of 1 by 1.</summary>
    [TemplateField(Required = true)] public Renderer m_renderer = null!;
    public Transform? m_areaEdgeScale;
    public Image? m_areaEdgeImage;

    private readonly KyMaterialColorControlBloomNonBloom m_circleColorParamControl = new(), m_dotColorParamControl = new();
    private Material? m_material, m_matLandArea;

    public void SetLand(float maxAreaSize)
    {
        KyStageLandFxKeyColorParamSet colors = KyStageLandFxManager.Instance.GetColorParamSet();
        m_renderer.Material = m_material = new Material(colors.MatFx);
        m_renderer.SceneObject.SetActive(true);
        KyStageLandAreaFx.FitToGrid(m_renderer, m_material, maxAreaSize);
        m_material.SetFloat(s_cutoff, 1);
        // Read after FitToGrid, so that the circle follows the plate's fitted scale.
        if (m_areaEdgeScale != null) m_areaEdgeScale.LocalScale = m_renderer.Transform.LocalScale;
        // The callback reads the field when it runs, so the material has to be set before
        // ForceUpdate.
        m_dotColorParamControl.SetupParam(
            colors.AreaDotColorParamBloom, colors.AreaDotColorParamNonBloom, _ => Paint(m_material, m_dotColorParamControl));
        m_dotColorParamControl.ForceUpdate();
        Material? edge = m_areaEdgeImage == null ? null : m_areaEdgeImage.Material;
        if (edge == null) return;
        // A copy, so that painting leaves the image's former material as it was.
        m_areaEdgeImage!.Material = m_matLandArea = new Material(edge);
        m_circleColorParamControl.SetupParam(
            colors.AreaCircleColorParamBloom, colors.AreaCircleColorParamNonBloom, _ => Paint(m_matLandArea, m_circleColorParamControl));
        m_circleColorParamControl.ForceUpdate();
    }

    protected override void DestructionStep()
    {
        Destroy(m_matLandArea);
        Destroy(m_material);
        m_circleColorParamControl.Dispose();
        m_dotColorParamControl.Dispose();
    }

    private static void Paint(Material? material, KyMaterialColorControlBloomNonBloom colors) =>
        LandColors.Paint(material, colors.CurrentColorParam, (int)EGroupId.Free);
}
